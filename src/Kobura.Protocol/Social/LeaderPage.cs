namespace Kobura.Protocol.Social;

/// <summary>A page of the leaderboard, the highest score first.</summary>
public sealed class LeaderPage
{
    /// <summary>Number of players on all pages.</summary>
    public int Total { get; set; }

    /// <summary>Rank and score of the asking player; 0 for none yet.</summary>
    public int OwnRank { get; set; }

    public long OwnScore { get; set; }

    public List<LeaderRow> Rows { get; set; } = [];
}
