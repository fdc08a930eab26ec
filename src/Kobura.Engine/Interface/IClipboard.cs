/*
 * Gives access to a clipboard's text, for reading and replacing alike.
 */
namespace Kobura.Engine;

public interface IClipboard
{
    string Text { get; set; }
}
