namespace Kobura.Protocol.Social;

/// <summary>A page of the leaderboard, the highest score first.</summary>
public sealed class LeaderPage
{
    /// <summary>How many players there are on all pages.</summary>
    public int Total { get; set; }

    /// <summary>The place and the score of the asker; 0 for none yet.</summary>
    public int OwnRank { get; set; }

    public long OwnScore { get; set; }

    public List<LeaderRow> Rows { get; set; } = [];
}
