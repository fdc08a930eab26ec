namespace Kobura.Protocol.Social;

/// <summary>A player's newest letters, the latest first. Of each conversation there is only the last message.</summary>
public sealed class Inbox
{
    public List<Letter> Letters { get; set; } = [];

    public int Unread { get; set; }
}
