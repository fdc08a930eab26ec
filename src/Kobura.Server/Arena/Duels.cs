namespace Kobura.Server.Arena;

/// <summary>Matches the reports of both games about a duel in the paint arena. A win counts once both agree.</summary>
public sealed class Duels(TimeProvider clock)
{
    /// <summary>How long one side's report waits for the other. A game that can't reach the server reports a minute later.</summary>
    private static readonly TimeSpan Waits = TimeSpan.FromMinutes(5);

    /// <summary>The shortest time between two defeats of one player.</summary>
    private static readonly TimeSpan Rests = TimeSpan.FromSeconds(4);

    private readonly Dictionary<long, DateTimeOffset> _lost = [];
    private readonly Dictionary<(long Winner, long Loser, bool ByLoser), DateTimeOffset> _told = [];
    private readonly Lock _gate = new();

    /// <summary>Whether the player's last defeat is long enough ago.</summary>
    public bool CanLose(long loser)
    {
        lock (_gate)
        {
            return Fresh(_lost, Rests).TryAdd(loser, clock.GetUtcNow());
        }
    }

    /// <summary>Notes what one side tells; true if the other one has told it, too.</summary>
    public bool Tell(long winner, long loser, bool byLoser)
    {
        lock (_gate)
        {
            var told = Fresh(_told, Waits);
            if (told.Remove((winner, loser, !byLoser)))
            {
                return true;
            }

            told[(winner, loser, byLoser)] = clock.GetUtcNow();
            return false;
        }
    }

    /// <summary>The same notes without those that are older.</summary>
    private Dictionary<T, DateTimeOffset> Fresh<T>(Dictionary<T, DateTimeOffset> notes, TimeSpan age)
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
