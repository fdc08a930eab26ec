namespace Kobura.Server.Web;

/// <summary>Ends an action without any change; the player reads the message.</summary>
public sealed class Refusal(string message) : Exception(message)
{
    /// <summary>With an answer to it the same request may come again; null if there is none.</summary>
    public string? Task { get; init; }
}
