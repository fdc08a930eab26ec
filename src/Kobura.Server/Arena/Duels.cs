using System.Collections.Concurrent;

namespace Kobura.Server.Arena;

/// <summary>Brings together what both games tell of a duel in the paint arena: it counts as won once both have told the same.</summary>
public sealed class Duels(TimeProvider clock)
{
    /// <summary>What one side has told is forgotten after that.</summary>
    private static readonly TimeSpan Waits = TimeSpan.FromSeconds(30);

    /// <summary>Whoever has lost rests for longer than that.</summary>
    private static readonly TimeSpan Rests = TimeSpan.FromSeconds(4);

    private readonly ConcurrentDictionary<long, DateTimeOffset> _lost = [];
    private readonly Dictionary<(long Winner, long Loser, bool ByLoser), DateTimeOffset> _told = [];
    private readonly Lock _telling = new();

    /// <summary>Whether that player can have lost again so soon.</summary>
    public bool CanLose(long loser)
    {
        var now = clock.GetUtcNow();
        bool can = now - _lost.GetValueOrDefault(loser) > Rests;
        if (can)
        {
            _lost[loser] = now;
        }

        return can;
    }

    /// <summary>Notes what one side tells; true if the other one has told it, too.</summary>
    public bool Tell(long winner, long loser, bool byLoser)
    {
        var now = clock.GetUtcNow();
        lock (_telling)
        {
            foreach (var old in _told.Where(t => now - t.Value > Waits).Select(static t => t.Key).ToArray())
            {
                _told.Remove(old);
            }

            if (_told.Remove((winner, loser, !byLoser)))
            {
                return true;
            }

            _told[(winner, loser, byLoser)] = now;
            return false;
        }
    }
}
