namespace Kobura.Protocol.Social;

/// <summary>What was said to the whole school since the last look, and what became of what the player said.</summary>
public sealed class ChatPage
{
    /// <summary>In the order in which it was said.</summary>
    public List<ChatRow> Rows { get; set; } = [];

    /// <summary>"OK", "BAD_WORD", "BANNED_SHORT", "BANNED_LONG" or another word; empty if the player said nothing.</summary>
    public string Status { get; set; } = "";

    /// <summary>Tells the player more, if there is more to tell.</summary>
    public string Message { get; set; } = "";
}
