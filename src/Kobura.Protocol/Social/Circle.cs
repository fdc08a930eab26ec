namespace Kobura.Protocol.Social;

public sealed class Circle
{
    public List<ListedFriend> People { get; set; } = [];

    /// <summary>Numbers of blocked accounts that were deleted. The buildings of these players still have these numbers.</summary>
    public List<long> Gone { get; set; } = [];

    /// <summary>Strangers whose buildings the player has chosen to see.</summary>
    public List<ListedPlayer> Builders { get; set; } = [];

    public string Status { get; set; } = "";

    /// <summary>Whether friends see the player's room and can follow.</summary>
    public bool ShowsRoom { get; set; }

    /// <summary>Whether others see the player's statistics.</summary>
    public bool ShowsPlay { get; set; }

    public bool StrangersWrite { get; set; }
}
