using System.Threading.RateLimiting;

namespace Kobura.Server.Web;

/// <summary>Counts how fast something comes, for as long as the server runs.</summary>
public sealed class Pace : IDisposable
{
    private readonly PartitionedRateLimiter<Beat> _limiter = PartitionedRateLimiter.Create<Beat, Beat>(
        static beat => RateLimitPartition.GetTokenBucketLimiter(beat, static b => new TokenBucketRateLimiterOptions
        {
            TokenLimit = b.AtOnce,
            TokensPerPeriod = b.Amount,
            ReplenishmentPeriod = b.Period,
        }));

    /// <summary>
    /// Whether one more is allowed: <paramref name="atOnce"/> at first, then <paramref name="amount"/> more in each period.
    /// </summary>
    public bool Allows(string key, int atOnce, int amount, TimeSpan period)
    {
        using var lease = _limiter.AttemptAcquire(new Beat(key, atOnce, amount, period));
        return lease.IsAcquired;
    }

    public void Dispose() => _limiter.Dispose();

    private readonly record struct Beat(string Key, int AtOnce, int Amount, TimeSpan Period);
}
