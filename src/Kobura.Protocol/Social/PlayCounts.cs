namespace Kobura.Protocol.Social;

/// <summary>Statistics on how much a player plays.</summary>
public sealed class PlayCounts
{
    public long Joined { get; set; }

    public long Hosted { get; set; }

    public long Alone { get; set; }

    public long Scans { get; set; }

    public long Minutes { get; set; }
}
