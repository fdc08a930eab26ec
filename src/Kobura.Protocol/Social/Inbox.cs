namespace Kobura.Protocol.Social;

/// <summary>The newest letters of a player, the latest first, with the last message of each other one.</summary>
public sealed class Inbox
{
    public List<Letter> Letters { get; set; } = [];

    /// <summary>How many were not read yet.</summary>
    public int Unread { get; set; }
}
