namespace Kobura.Protocol.Social;

/// <summary>New messages to the whole school, and the result of the player's own message.</summary>
public sealed class ChatPage
{
    public List<ChatRow> Rows { get; set; } = [];

    /// <summary>"OK" if the player's own message was sent, otherwise a word for the reason; empty if the player wrote none.</summary>
    public string Status { get; set; } = "";

    /// <summary>An explanation of the result; empty for none.</summary>
    public string Message { get; set; } = "";
}
