namespace Kobura.Engine;

/// <summary>The text that was last copied, in any program.</summary>
public interface IClipboard
{
    string Text { get; set; }
}
