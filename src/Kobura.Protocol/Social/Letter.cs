namespace Kobura.Protocol.Social;

public sealed class Letter
{
    public const string Message = "message", Notice = "notice", FriendRequest = "friend";

    public long Id { get; set; }

    /// <summary>The kind of letter: one of the words above, or one that another part of the game adds.</summary>
    public string Kind { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>The sender; null for notices of the server.</summary>
    public ListedPlayer? From { get; set; }

    public DateTime Sent { get; set; }

    public bool IsSeen { get; set; }
}
