using System.Collections.Concurrent;

namespace Kobura.Server.Accounts;

/// <summary>
/// What players were called until lately, also those who have deleted their accounts, and what their pets are called and they themselves at the card table: who
/// has met them goes on calling them so.
/// </summary>
public sealed class NamesOfLate(TimeProvider time)
{
    private const int Longest = 30;

    // Pets tell theirs once a day.
    private static readonly TimeSpan Lately = TimeSpan.FromDays(2), BetweenLooks = TimeSpan.FromHours(1);

    // As others say them.
    private readonly ConcurrentDictionary<string, DateTimeOffset> _names = [];
    private DateTimeOffset _nextLook;

    /// <summary>Those that stand in a text. It takes no longer where accounts made for it have told millions of them.</summary>
    /// <param name="text">As <see cref="Names.Key"/> has it.</param>
    public IEnumerable<string> In(string text) => Enumerable.Range(0, text.Length)
        .SelectMany(from => Enumerable.Range(1, Math.Min(Longest, text.Length - from)).Select(length => text.Substring(from, length))).Where(_names.ContainsKey).Distinct();

    /// <param name="key">As <see cref="Names.Key"/> has it.</param>
    public void Add(string key)
    {
        var now = time.GetUtcNow();
        _names[Names.Said(key)] = now;
        if (now < _nextLook)
        {
            return;
        }

        _nextLook = now + BetweenLooks;
        foreach (var (old, _) in _names.Where(n => now - n.Value > Lately))
        {
            _names.TryRemove(old, out _);
        }
    }
}
