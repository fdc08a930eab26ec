/*
 * Holds a web request's outcome and decodes the body at each read of its text.
 */
using System.Text;

namespace Kobura.Engine;

public sealed record WebReply(bool IsOk, byte[] Body)
{
    public static WebReply Failed { get; } = new(false, []);

    public string Text => Encoding.UTF8.GetString(Body);
}
