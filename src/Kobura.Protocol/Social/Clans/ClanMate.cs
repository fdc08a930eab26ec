namespace Kobura.Protocol.Social;

/// <summary>Somebody in a clan, or at its door.</summary>
public sealed class ClanMate
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>A place in <see cref="ClanRanks"/>.</summary>
    public int Rank { get; set; }

    /// <summary>False as long as the president has not agreed.</summary>
    public bool IsApproved { get; set; }

    /// <summary>In universal time.</summary>
    public DateTime Since { get; set; }
}
