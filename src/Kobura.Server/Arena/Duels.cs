/*
 * Keeps recent defeats and unanswered reports in memory, each with its time, under one lock. Both
 * public methods drop expired notes before they look, so no timer is needed.
 */
namespace Kobura.Server.Arena;

/// <summary>Compares the reports of both players' games about a duel in the paint arena. A win counts only if both agree.</summary>
public sealed class Duels(TimeProvider clock)
{
    private static readonly TimeSpan ReportLifetime = TimeSpan.FromMinutes(5);

    private static readonly TimeSpan LeastTimeBetweenDefeats = TimeSpan.FromSeconds(4);

    private readonly Dictionary<long, DateTimeOffset> _lastDefeats = [];
    private readonly Dictionary<(long Winner, long Loser, bool ByLoser), DateTimeOffset> _reports = [];
    private readonly Lock _gate = new();

    /// <summary>
    /// False if the player's last noted defeat is at most four seconds old. A refused try keeps the
    /// old time, so repeating it doesn't prolong the wait.
    /// </summary>
    public bool TryRecordDefeat(long loser)
    {
        lock (_gate)
        {
            return WithoutExpired(_lastDefeats, LeastTimeBetweenDefeats).TryAdd(loser, clock.GetUtcNow());
        }
    }

    /// <summary>
    /// True only for the report that completes a pair. The winner's (7, 9, false) is noted and
    /// gives false; the loser's (7, 9, true) within five minutes finds it, removes it and gives
    /// true. A repeat from the same side only renews the time.
    /// </summary>
    public bool Report(long winner, long loser, bool byLoser)
    {
        lock (_gate)
        {
            var reports = WithoutExpired(_reports, ReportLifetime);
            if (reports.Remove((winner, loser, !byLoser)))
            {
                return true;
            }

            reports[(winner, loser, byLoser)] = clock.GetUtcNow();
            return false;
        }
    }

    /// <summary>
    /// Call it only while holding the lock. A Dictionary allows removal during enumeration, so no
    /// copy is needed.
    /// </summary>
    private Dictionary<T, DateTimeOffset> WithoutExpired<T>(Dictionary<T, DateTimeOffset> notes, TimeSpan age)
        where T : notnull
    {
        var now = clock.GetUtcNow();
        foreach (var (key, noted) in notes)
        {
            if (now - noted > age)
            {
                notes.Remove(key);
            }
        }

        return notes;
    }
}
