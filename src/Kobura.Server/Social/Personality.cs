/*
 * Derives a personality and a hostility from how often a player has done certain things. Each row
 * of a text table gives a name, a hint and weights for events; the score is the sum of weight
 * times count, and the highest wins.
 */
using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Social;

public sealed record Personality(string Name, string Hint, IReadOnlyDictionary<string, int> Weights)
{
    private const long LeastScore = 20;

    private static readonly string[] Fights = ["incrementKills", "incrementKillsPvP", "incrementEnergyHit"],
        Kindness = ["incrementHug", "incrementHoldHands", "incrementHighFive", "incrementGiveGift"];

    private static readonly Personality[] All = [.. TextTable.Read("personalities", "server").Rows.Select(static row => new Personality(row[0], row[1], Read(row[2])))];

    /// <summary>
    /// The first row of the table is the fallback when no score reaches LeastScore, so its place
    /// matters.
    /// </summary>
    public static Personality Of(IReadOnlyDictionary<string, long> counts) =>
        All.Where(p => p.Weigh(counts) >= LeastScore).MaxBy(p => p.Weigh(counts)) ?? All[0];

    /// <summary>From 0 to 100. It stays low for players who have done little yet.</summary>
    public static int Hostility(IReadOnlyDictionary<string, long> counts)
    {
        long fights = Sum(Fights), all = fights + Sum(Kindness);
        // LeastScore in the divisor damps small counts: 30 fights and 10 kind acts give 3000 / 60
        // = 50, but a single fight gives 100 / 21 = 4.
        return all == 0 ? 0 : (int)(fights * 100 / (all + LeastScore));

        long Sum(string[] events) => events.Sum(e => counts.GetValueOrDefault(e));
    }

    private long Weigh(IReadOnlyDictionary<string, long> counts) => Weights.Sum(w => w.Value * counts.GetValueOrDefault(w.Key));

    /// <summary>
    /// Reads pairs such as "incrementHug 2, incrementKills -1". An event named twice throws.
    /// </summary>
    private static Dictionary<string, int> Read(string weights) => weights.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(static w => w.Split(' ')).ToDictionary(static w => w[0], static w => int.Parse(w[1], CultureInfo.InvariantCulture));
}
