namespace Kobura.Protocol.Social;

/// <summary>A page of the leaderboard, the highest score first.</summary>
public sealed class LeaderPage
{
    /// <summary>How many players there are on all pages.</summary>
    public int Total { get; set; }

    public List<LeaderRow> Rows { get; set; } = [];
}
