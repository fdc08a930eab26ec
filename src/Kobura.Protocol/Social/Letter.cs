namespace Kobura.Protocol.Social;

/// <summary>A message in a player's inbox.</summary>
public sealed class Letter
{
    public const string Message = "message", Notice = "notice", FriendRequest = "friend";

    public long Id { get; set; }

    /// <summary>One of the words above, or one that another part of the game adds.</summary>
    public string Kind { get; set; } = "";

    /// <summary>What was written, or for a notice a text of the game's.</summary>
    public string Text { get; set; } = "";

    /// <summary>Null for notices of the server.</summary>
    public ListedPlayer? From { get; set; }

    /// <summary>In universal time.</summary>
    public DateTime Sent { get; set; }

    public bool IsSeen { get; set; }
}
