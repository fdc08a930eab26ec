using System.Collections.Concurrent;

namespace Kobura.Server;

public sealed class RateLimits(TimeProvider time)
{
    private const int LeastNewBucketsBeforeCleanup = 1000;

    private readonly ConcurrentDictionary<string, TokenBucket> _buckets = [];

    // Counting the dictionary at each request would lock it.
    private int _newBuckets, _newBucketLimit = LeastNewBucketsBeforeCleanup;

    /// <summary>
    /// Whether one more action is allowed: <paramref name="atOnce"/> at first, then <paramref name="amount"/> more in each period.
    /// </summary>
    /// <param name="cost">Tokens that the action takes; 0 only checks the limit.</param>
    public bool Allows(string key, int atOnce, int amount, TimeSpan period, double cost = 1)
    {
        if (!_buckets.TryGetValue(key, out var bucket))
        {
            if (Interlocked.Increment(ref _newBuckets) > _newBucketLimit)
            {
                RemoveFullBuckets();
            }

            bucket = _buckets.GetOrAdd(key, _ => new TokenBucket(amount / period.TotalSeconds, atOnce, time));
        }

        return bucket.Take(cost);
    }

    private void RemoveFullBuckets()
    {
        foreach (var (key, bucket) in _buckets)
        {
            if (bucket.IsFull)
            {
                _buckets.TryRemove(key, out _);
            }
        }

        (_newBuckets, _newBucketLimit) = (0, Math.Max(LeastNewBucketsBeforeCleanup, _buckets.Count));
    }
}
