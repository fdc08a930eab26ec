namespace Kobura.Server;

/// <summary>A rate limit: tokens refill evenly up to a maximum.</summary>
internal sealed class TokenBucket(double perSecond, double atOnce, TimeProvider time)
{
    private readonly Lock _gate = new();
    private readonly double _most = atOnce;
    private double _left = atOnce;
    private long _last = time.GetTimestamp();

    public bool IsFull
    {
        get
        {
            lock (_gate)
            {
                Refill();
                return _left >= _most;
            }
        }
    }

    /// <summary>Takes tokens if at least one is left. A large amount may overdraw the bucket, which then needs longer to refill.</summary>
    public bool Take(double amount = 1)
    {
        lock (_gate)
        {
            Refill();
            if (_left < 1)
            {
                return false;
            }

            _left -= amount;
            return true;
        }
    }

    private void Refill()
    {
        long now = time.GetTimestamp();
        _left = Math.Min(_most, _left + (time.GetElapsedTime(_last, now).TotalSeconds * perSecond));
        _last = now;
    }
}
