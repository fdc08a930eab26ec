using System.Collections.Concurrent;

namespace Kobura.Server.Pacing;

/// <summary>Counts how fast something comes, for as long as the server runs.</summary>
public sealed class Pace(TimeProvider time)
{
    private const int Few = 1000;

    private readonly ConcurrentDictionary<string, Allowance> _allowances = [];

    // New ones since the idle ones were forgotten, and how many there may be. To count all at each question has the processors wait for each other.
    private int _new, _many = Few;

    /// <summary>
    /// Whether one more is allowed: <paramref name="atOnce"/> at first, then <paramref name="amount"/> more in each period.
    /// </summary>
    /// <param name="key">What it is and who does it.</param>
    /// <param name="cost">How much of the amount it takes.</param>
    public bool Allows(string key, int atOnce, int amount, TimeSpan period, double cost = 1) => Of(key, amount / period.TotalSeconds, atOnce).Take(cost);

    /// <summary>Logs that something failed, once a minute: what fails may do so many times a second, and would fill the disk.</summary>
    public void Log(ILogger log, Exception failure, string what)
    {
        if (Allows($"failure of {what}: {failure.GetType()}", 1, 1, TimeSpan.FromMinutes(1)))
        {
            log.LogError(failure, "{What} failed", what);
        }
    }

    /// <summary>What everybody shares who asks by that key.</summary>
    public Allowance Of(string key, double perSecond, double atOnce)
    {
        if (_allowances.TryGetValue(key, out var known))
        {
            return known;
        }

        if (Interlocked.Increment(ref _new) > _many)
        {
            ForgetIdle();
        }

        return _allowances.GetOrAdd(key, _ => new Allowance(perSecond, atOnce, time));
    }

    private void ForgetIdle()
    {
        foreach (var (key, allowance) in _allowances)
        {
            if (allowance.IsFull)
            {
                _allowances.TryRemove(key, out _);
            }
        }

        (_new, _many) = (0, Math.Max(Few, _allowances.Count));
    }
}
