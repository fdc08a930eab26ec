namespace Kobura.Protocol.Social;

public sealed class ClanMate
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Index of <see cref="ClanRanks"/>.</summary>
    public int Rank { get; set; }

    public bool IsApproved { get; set; }

    /// <summary>Time of joining or of the request, in universal time.</summary>
    public DateTime Since { get; set; }
}
