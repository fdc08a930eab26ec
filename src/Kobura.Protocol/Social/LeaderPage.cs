namespace Kobura.Protocol.Social;

public sealed class LeaderPage
{
    public int Total { get; set; }

    /// <summary>Rank and score of the asking player; 0 for none yet.</summary>
    public int OwnRank { get; set; }

    public long OwnScore { get; set; }

    public List<LeaderRow> Rows { get; set; } = [];
}
