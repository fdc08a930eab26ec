namespace Kobura.Protocol.Social;

/// <summary>A page of the clans' leaderboard, the highest score first.</summary>
public sealed class ClanPage
{
    /// <summary>Number of clans on all pages.</summary>
    public int Total { get; set; }

    public List<ListedClan> Clans { get; set; } = [];
}
