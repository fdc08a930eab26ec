namespace Kobura.Protocol.Social;

/// <summary>A player's newest letters, the latest first. Of the messages from one sender there is only the last.</summary>
public sealed class Inbox
{
    public List<Letter> Letters { get; set; } = [];

    public int Unread { get; set; }
}
