using System.Collections.Concurrent;

namespace Kobura.Server.Accounts;

/// <summary>
/// What players were called until lately, also those who have deleted their accounts, and what their pets are called: who has met them goes on calling them so.
/// </summary>
public sealed class NamesOfLate(TimeProvider time)
{
    // Pets tell theirs once a day.
    private static readonly TimeSpan Lately = TimeSpan.FromDays(2);

    private readonly ConcurrentDictionary<string, DateTimeOffset> _names = [];

    /// <summary>As <see cref="Names.Key"/> has them.</summary>
    public IEnumerable<string> All => _names.Keys;

    public void Add(string key)
    {
        var now = time.GetUtcNow();
        _names[key] = now;
        foreach (var (old, _) in _names.Where(n => now - n.Value > Lately))
        {
            _names.TryRemove(old, out _);
        }
    }
}
