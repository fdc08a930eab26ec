namespace Kobura.Protocol.Social;

public sealed class ContestRow
{
    public const int LooksPerRow = 7;

    public List<ContestLook> Looks { get; set; } = [];

    public int Rows { get; set; }

    public bool HasEntered { get; set; }

    /// <summary>Time of the player's next vote; null if the player hasn't voted today.</summary>
    public DateTime? NextVote { get; set; }

    /// <summary>Why the player can't vote yet; empty if nothing is missing.</summary>
    public string LacksToVote { get; set; } = "";

    /// <summary>Why the player can't hand in a look yet; empty if nothing is missing.</summary>
    public string LacksToEnter { get; set; } = "";
}
