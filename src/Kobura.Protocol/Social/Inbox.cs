namespace Kobura.Protocol.Social;

/// <summary>The newest letters of a player, latest first, with the last message of each conversation.</summary>
public sealed class Inbox
{
    public List<Letter> Letters { get; set; } = [];

    public int Unread { get; set; }
}
