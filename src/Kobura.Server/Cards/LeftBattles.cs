using System.Collections.Concurrent;
using Kobura.Server.Pacing;

namespace Kobura.Server.Cards;

/// <summary>
/// Counts the battles that new accounts of a network take from others and let run out. Whoever makes accounts for it would go on with the next one, so
/// their network answers for all of them.
/// </summary>
public sealed class LeftBattles(Pace pace, TimeProvider time)
{
    /// <summary>In a day. In a class that has just come some have to go.</summary>
    private const int Most = 5;

    /// <summary>Much longer than somebody waits for a battle, or for its next move. Some are never taken or never end.</summary>
    private static readonly TimeSpan Remembered = TimeSpan.FromDays(1);

    private readonly ConcurrentDictionary<long, (string Network, long Since)> _makers = [], _networks = [];

    /// <summary>Whether new accounts of a network can take no battle of that maker for now. Classmates can: battles between them count for nobody.</summary>
    public bool AreMany(string network, long maker) =>
        !Allows(network, cost: 0) && !(_makers.TryGetValue(maker, out var made) && made.Network == network);

    /// <summary>The player has made a battle there.</summary>
    public void Open(long maker, string network)
    {
        Forget(_makers);
        Forget(_networks);
        _makers[maker] = (network, time.GetTimestamp());
    }

    /// <summary>
    /// A new account has taken the battle of that number. One between two of the same network doesn't count: both could have been made to have others there
    /// blamed. Nor does one of a maker who is forgotten.
    /// </summary>
    public void Begin(long match, long maker, string network)
    {
        if (_makers.TryGetValue(maker, out var made) && made.Network != network)
        {
            _networks[match] = (network, time.GetTimestamp());
        }
    }

    public void End(long match, bool isLeft)
    {
        if (_networks.TryRemove(match, out var taken) && isLeft)
        {
            Allows(taken.Network, cost: 1);
        }
    }

    private void Forget(ConcurrentDictionary<long, (string Network, long Since)> all)
    {
        foreach (var (key, noted) in all)
        {
            if (time.GetElapsedTime(noted.Since) > Remembered)
            {
                all.TryRemove(key, out _);
            }
        }
    }

    private bool Allows(string network, double cost) => pace.Allows($"left battles of {network}", Most, Most, TimeSpan.FromDays(1), cost);
}
