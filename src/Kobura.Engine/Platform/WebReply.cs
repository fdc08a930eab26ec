using System.Text;

namespace Kobura.Engine;

/// <summary>The one outcome of a web request.</summary>
public sealed record WebReply(bool IsOk, byte[] Body)
{
    /// <summary>There was no answer, or none in time.</summary>
    public static WebReply Failed { get; } = new(false, []);

    public string Text => Encoding.UTF8.GetString(Body);
}
