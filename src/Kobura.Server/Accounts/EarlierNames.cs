using System.Collections.Concurrent;

namespace Kobura.Server.Accounts;

/// <summary>What players were called until lately, also those who have deleted their accounts: who has met them goes on calling them so.</summary>
public sealed class EarlierNames(TimeProvider time)
{
    private static readonly TimeSpan Lately = TimeSpan.FromDays(1);

    private readonly ConcurrentDictionary<string, DateTimeOffset> _givenUp = [];

    /// <summary>As <see cref="Names.Key"/> has them.</summary>
    public IEnumerable<string> All => _givenUp.Keys;

    public void Add(string key)
    {
        var now = time.GetUtcNow();
        _givenUp[key] = now;
        foreach (var (old, _) in _givenUp.Where(n => now - n.Value > Lately))
        {
            _givenUp.TryRemove(old, out _);
        }
    }
}
