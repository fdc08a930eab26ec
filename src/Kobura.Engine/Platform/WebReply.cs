using System.Text;

namespace Kobura.Engine;

/// <summary>The one outcome of a web request.</summary>
public sealed record WebReply(bool IsOk, byte[] Body, string Error)
{
    public string Text => Encoding.UTF8.GetString(Body);

    public static WebReply Failed(string error) => new(false, [], error);
}
