namespace Kobura.Server.Web;

/// <summary>Ends an action without any change; the player reads the message.</summary>
public sealed class Refusal(string message) : Exception(message)
{
    /// <summary>With an answer to that task the same request may come again, and how many times as long as usual it takes; null if there is none.</summary>
    public (string Task, int Times)? Effort { get; init; }
}
