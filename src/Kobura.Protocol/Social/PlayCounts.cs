/*
 * Carries counters of a player's activity for PlayerScan, each 0 until set.
 */
namespace Kobura.Protocol.Social;

public sealed class PlayCounts
{
    public long Joined { get; set; }

    public long Hosted { get; set; }

    public long Alone { get; set; }

    public long Scans { get; set; }

    public long Minutes { get; set; }
}
