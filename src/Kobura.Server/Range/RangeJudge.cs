/*
 * Keeps a tally in memory of what each player has broken, and decides which range challenges a
 * reported result fulfils. AddBroken and TakeBroken work on the player's Visit under its lock.
 * Judge never touches the tally, so its caller has to pass the final values in. Nothing here calls
 * AllowsReport either; a caller has to ask it first.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;

namespace Kobura.Server.Range;

/// <summary>Counts what each player has broken until the game reports that a whole group is gone.</summary>
public sealed class RangeJudge(TimeProvider clock, RateLimits rates)
{
    public const int MostShotMetres = 90, MostTargetPoints = 100;

    private const int MostBrokenPerReport = 20;

    private const int MostReportsAtOnce = 12, ReportsPerSecond = 8;

    private readonly ConcurrentDictionary<long, Visit> _visits = [];

    public bool AllowsReport(long player) => rates.Allows($"range {player}", MostReportsAtOnce, ReportsPerSecond, TimeSpan.FromSeconds(1));

    public void AddBroken(long player, string[] things)
    {
        var visit = _visits.GetOrAdd(player, static _ => new());
        lock (visit)
        {
            foreach (string thing in things.Take(MostBrokenPerReport))
            {
                visit.Broken[thing] = visit.Broken.GetValueOrDefault(thing) + 1;
            }
        }
    }

    public int TakeBroken(long player, string thing)
    {
        var visit = _visits.GetOrAdd(player, static _ => new());
        lock (visit)
        {
            // Taking the count also clears it, so a second call gives 0 until more of that thing
            // is reported.
            return visit.Broken.Remove(thing, out int count) ? count : 0;
        }
    }

    public async Task<string> Judge(KoburaDb db, Player player, string scenario, string kind, string thing, IReadOnlyDictionary<string, double> values)
    {
        var today = clock.GetUtcNow().UtcDateTime;
        // The scenario changes at midnight UTC, so yesterday's counts as well: on a B day, A and B
        // pass while C and D fail.
        if (scenario != RangeChallenge.ScenarioOf(today) && scenario != RangeChallenge.ScenarioOf(today.AddDays(-1)))
        {
            return Reply.Fail("");
        }

        // With a goal of 30, a "Time" of 30 or 0.5 passes but 0 doesn't; any other value passes
        // from 30 upwards. A value missing from the report fulfils nothing.
        var reached = RangeChallenge.All.Where(c => c.Scenario == scenario && c.Kind == kind && (c.Thing == "Any" || c.Thing == thing)
            && values.TryGetValue(c.ValueName, out double value) && (c.ValueName == "Time" ? value > 0 && value <= c.Goal : value >= c.Goal)).ToArray();
        if (reached.Length == 0)
        {
            return Reply.Ok("");
        }

        var done = await db.Owned(player.Id, RangeChallenge.PossessionKind);
        List<string> told = [];
        // Challenges that the player already owns are skipped, so their reward isn't paid again.
        foreach (var challenge in reached.Where(c => !done.Contains(Key(c))))
        {
            db.Give(player.Id, RangeChallenge.PossessionKind, Key(challenge));
            Purse.Earn(player, Currency.Loyalty, challenge.Reward);
            told.Add($"Challenge done: \"{challenge.Name}\". Loyalty points won: {challenge.Reward}");
        }

        return Reply.Ok(string.Join("; ", told));
    }

    private static string Key(RangeChallenge challenge) => challenge.Number.ToString(CultureInfo.InvariantCulture);

    private sealed class Visit
    {
        public Dictionary<string, int> Broken { get; } = [];
    }
}
