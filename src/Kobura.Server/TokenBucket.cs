/*
 * Limits how often something may happen: Take spends tokens, which return at perSecond up to
 * atOnce. No timer runs; Take and IsFull call Refill first, and only while they hold _gate.
 */
namespace Kobura.Server;

internal sealed class TokenBucket(double perSecond, double atOnce, TimeProvider time)
{
    private readonly Lock _gate = new();
    private readonly double _mostTokens = atOnce;
    private double _left = atOnce;
    private long _lastRefill = time.GetTimestamp();

    public bool IsFull
    {
        get
        {
            lock (_gate)
            {
                Refill();
                return _left >= _mostTokens;
            }
        }
    }

    /// <summary>A large amount may overdraw the bucket, which then needs longer to refill.</summary>
    public bool Take(double amount = 1)
    {
        lock (_gate)
        {
            Refill();
            if (_left < 1)
            {
                return false;
            }

            // With 5 left, Take(10) leaves -5. At one token a second, Take succeeds again after 6
            // seconds.
            _left -= amount;
            return true;
        }
    }

    private void Refill()
    {
        long now = time.GetTimestamp();
        _left = Math.Min(_mostTokens, _left + (time.GetElapsedTime(_lastRefill, now).TotalSeconds * perSecond));
        _lastRefill = now;
    }
}
