using System.Collections.Concurrent;
using Kobura.Server.Pacing;

namespace Kobura.Server.Cards;

/// <summary>
/// Counts the battles that new accounts of a network take from others and let run out. Whoever makes accounts for it would go on with the next one, so
/// their network answers for all of them.
/// </summary>
public sealed class LeftBattles(Pace pace)
{
    /// <summary>In a day. In a class that has just come some have to go.</summary>
    private const int Most = 5;

    private readonly ConcurrentDictionary<long, string> _makers = [], _networks = [];

    public bool AreMany(string network) => !Allows(network, cost: 0);

    /// <summary>The player has made a battle there.</summary>
    public void Open(long maker, string network) => _makers[maker] = network;

    /// <summary>
    /// A new account has taken the battle of that number. One between two of the same network doesn't count: both could have been made to have others there
    /// blamed.
    /// </summary>
    public void Begin(long match, long maker, string network)
    {
        if (_makers.GetValueOrDefault(maker) != network)
        {
            _networks[match] = network;
        }
    }

    public void End(long match, bool isLeft)
    {
        if (_networks.TryRemove(match, out string? network) && isLeft)
        {
            Allows(network, cost: 1);
        }
    }

    private bool Allows(string network, double cost) => pace.Allows($"left battles of {network}", Most, Most, TimeSpan.FromDays(1), cost);
}
