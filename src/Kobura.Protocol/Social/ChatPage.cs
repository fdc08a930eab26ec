namespace Kobura.Protocol.Social;

/// <summary>New messages to the whole school, and the result of the player's own message.</summary>
public sealed class ChatPage
{
    public List<ChatRow> Rows { get; set; } = [];

    /// <summary>Result of the player's message: "OK", "BAD_WORD", "BANNED_SHORT", "BANNED_LONG" or another word; empty without a message.</summary>
    public string Status { get; set; } = "";

    /// <summary>An explanation of the result; empty for none.</summary>
    public string Message { get; set; } = "";
}
