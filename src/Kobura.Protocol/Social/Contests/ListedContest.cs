namespace Kobura.Protocol.Social;

public sealed class ListedContest
{
    public int Id { get; set; }

    public string Name { get; set; } = "";

    public string Theme { get; set; } = "";

    public ContestState State { get; set; }

    public DateTime Begins { get; set; }

    public DateTime Ends { get; set; }

    /// <summary>Name of the winning player or of the school's winning look; empty before the end.</summary>
    public string Winner { get; set; } = "";
}
