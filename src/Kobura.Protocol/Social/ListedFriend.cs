namespace Kobura.Protocol.Social;

/// <summary>A friend, an open request, or a blocked player.</summary>
public sealed class ListedFriend
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Whether the player is online. Only friends get this.</summary>
    public bool IsOnline { get; set; }

    /// <summary>The friend's room, if the player can follow there; otherwise empty.</summary>
    public string Room { get; set; } = "";

    /// <summary>Time of the last game, in universal time; null for players who are no friends.</summary>
    public DateTime? Seen { get; set; }
}
