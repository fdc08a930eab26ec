namespace Kobura.Protocol.Social;

/// <summary>The looks of a contest that stand side by side, and what the player can do there.</summary>
public sealed class ContestRow
{
    /// <summary>Looks in a row. The school's own looks fill free places.</summary>
    public const int Places = 7;

    public List<ContestLook> Looks { get; set; } = [];

    /// <summary>How many such rows the contest has.</summary>
    public int Rows { get; set; }

    public bool HasEntered { get; set; }

    /// <summary>When the player can vote again; null if they can now.</summary>
    public DateTime? NextVote { get; set; }

    /// <summary>What the player lacks for voting; empty for nothing.</summary>
    public string LacksToVote { get; set; } = "";

    /// <summary>What the player lacks for handing in a look; empty for nothing.</summary>
    public string LacksToEnter { get; set; } = "";
}
