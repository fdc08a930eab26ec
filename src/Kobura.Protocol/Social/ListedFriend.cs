namespace Kobura.Protocol.Social;

/// <summary>A friend, an open request, or a blocked player.</summary>
public sealed class ListedFriend
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Whether the friend is online; false for players who are no friends.</summary>
    public bool IsOnline { get; set; }

    /// <summary>Name of the friend's room; empty if the player can't follow the friend.</summary>
    public string Room { get; set; } = "";

    /// <summary>Time at which the friend last played, in universal time; null if unknown, and for players who are no friends.</summary>
    public DateTime? Seen { get; set; }
}
