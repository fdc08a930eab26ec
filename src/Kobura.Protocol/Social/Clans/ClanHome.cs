namespace Kobura.Protocol.Social;

/// <summary>A clan as its members see it.</summary>
public sealed class ClanHome
{
    public string Name { get; set; } = "";

    public string ShortName { get; set; } = "";

    /// <summary>Number of the clan's flag, from 1.</summary>
    public int Flag { get; set; }

    /// <summary>Whether the asking player is the president.</summary>
    public bool IsMine { get; set; }

    /// <summary>The members by rank. Open requests come last, and only members see them.</summary>
    public List<ClanMate> Members { get; set; } = [];
}
