using System.Text;

namespace Kobura.Engine;

/// <summary>The result of a web request.</summary>
public sealed record WebReply(bool IsOk, byte[] Body)
{
    /// <summary>The result without an answer, or without one in time.</summary>
    public static WebReply Failed { get; } = new(false, []);

    public string Text => Encoding.UTF8.GetString(Body);
}
