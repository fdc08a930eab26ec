namespace Kobura.Protocol.Social;

public sealed class LeaderRow
{
    public int Rank { get; set; }

    public ListedPlayer Player { get; set; } = new();

    public long Score { get; set; }

    /// <summary>Further numbers, by their names in the table "leaderboard". Missing numbers are 0.</summary>
    public Dictionary<string, long> Values { get; set; } = [];

    /// <summary>Further texts, by their names in the same table.</summary>
    public Dictionary<string, string> Texts { get; set; } = [];
}
