namespace Kobura.Protocol.Social;

/// <summary>A player's newest letters, the latest first. Only the last message of each sender is included.</summary>
public sealed class Inbox
{
    public List<Letter> Letters { get; set; } = [];

    public int Unread { get; set; }
}
