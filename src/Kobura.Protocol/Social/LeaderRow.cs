namespace Kobura.Protocol.Social;

/// <summary>A player on the leaderboard.</summary>
public sealed class LeaderRow
{
    public int Rank { get; set; }

    public ListedPlayer Player { get; set; } = new();

    public long Score { get; set; }

    /// <summary>Further numbers by the names that the game's table of columns uses. What a player has none of is missing.</summary>
    public Dictionary<string, long> Values { get; set; } = [];

    /// <summary>The same for what is no number.</summary>
    public Dictionary<string, string> Texts { get; set; } = [];
}
