namespace Kobura.Protocol.Social;

/// <summary>All players whom a player has added, blocked or been asked by, and what the player lets them see.</summary>
public sealed class Circle
{
    public List<ListedFriend> People { get; set; } = [];

    /// <summary>Former account numbers of blocked players who have deleted their accounts. Their buildings still carry these numbers.</summary>
    public List<long> Gone { get; set; } = [];

    /// <summary>Whose buildings the player lets in, besides those of friends. The game keeps their numbers and asks for the rest.</summary>
    public List<ListedPlayer> Builders { get; set; } = [];

    /// <summary>The line beside the player's own name.</summary>
    public string Status { get; set; } = "";

    /// <summary>Friends see the room that the player is in, and can come.</summary>
    public bool ShowsRoom { get; set; }

    /// <summary>Others see how much and how the player plays.</summary>
    public bool ShowsPlay { get; set; }

    /// <summary>Strangers can send messages, too.</summary>
    public bool StrangersWrite { get; set; }
}
