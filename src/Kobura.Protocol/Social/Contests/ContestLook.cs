namespace Kobura.Protocol.Social;

/// <summary>A look in a contest.</summary>
public sealed class ContestLook
{
    /// <summary>Below 0 for the school's own looks.</summary>
    public long Id { get; set; }

    /// <summary>Null for the school's own looks.</summary>
    public ListedPlayer? Player { get; set; }

    /// <summary>Name of one of the looks in "sample-looks.txt"; empty for those of players.</summary>
    public string Sample { get; set; } = "";

    /// <summary>JSON of what the player wears.</summary>
    public string Look { get; set; } = "";

    /// <summary>Number of the style in which the avatar stands.</summary>
    public int Idle { get; set; }

    public int Votes { get; set; }

    /// <summary>The latest voters.</summary>
    public List<ContestVoter> Voters { get; set; } = [];
}
