namespace Kobura.Protocol.Social;

/// <summary>A fashion contest in the list of all.</summary>
public sealed class ListedContest
{
    public int Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>What the looks should be like.</summary>
    public string Theme { get; set; } = "";

    public ContestState State { get; set; }

    /// <summary>In universal time.</summary>
    public DateTime Begins { get; set; }

    public DateTime Ends { get; set; }

    /// <summary>Name of a player or of one of the school's looks; empty before the end.</summary>
    public string Winner { get; set; } = "";
}
