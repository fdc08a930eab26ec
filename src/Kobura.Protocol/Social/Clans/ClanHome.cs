namespace Kobura.Protocol.Social;

public sealed class ClanHome
{
    public string Name { get; set; } = "";

    public string ShortName { get; set; } = "";

    /// <summary>Number of the clan's flag, from 1.</summary>
    public int Flag { get; set; }

    public bool IsMine { get; set; }

    /// <summary>The members by rank, then the open requests. A player who waits for an answer sees no other requests.</summary>
    public List<ClanMate> Members { get; set; } = [];
}
