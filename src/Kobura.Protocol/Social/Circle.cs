namespace Kobura.Protocol.Social;

/// <summary>Everybody to whom a player stands in some way, and what the player lets them see.</summary>
public sealed class Circle
{
    public List<ListedFriend> People { get; set; } = [];

    /// <summary>Whose buildings the player lets in, besides those of friends. The game keeps their numbers and asks for the rest.</summary>
    public List<ListedPlayer> Builders { get; set; } = [];

    /// <summary>The line beside the player's own name.</summary>
    public string Status { get; set; } = "";

    /// <summary>Friends see the room that the player is in, and can come.</summary>
    public bool ShowsRoom { get; set; }

    /// <summary>Others see how much and how the player plays.</summary>
    public bool ShowsPlay { get; set; }

    /// <summary>Players who are no friends can send messages, too.</summary>
    public bool StrangersWrite { get; set; }
}
