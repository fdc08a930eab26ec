namespace Kobura.Protocol.Social;

public sealed class ContestLook
{
    /// <summary>Number of the look; below 0 for the school's own looks.</summary>
    public long Id { get; set; }

    /// <summary>The player; null for the school's own looks.</summary>
    public ListedPlayer? Player { get; set; }

    /// <summary>Name of a look in "sample-looks.txt"; empty for looks of players.</summary>
    public string Sample { get; set; } = "";

    public string Look { get; set; } = "";

    /// <summary>Number of the avatar's stance.</summary>
    public int Idle { get; set; }

    public int Votes { get; set; }

    /// <summary>The latest voters.</summary>
    public List<ContestVoter> Voters { get; set; } = [];
}
