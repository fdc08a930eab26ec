namespace Kobura.Server.Pacing;

/// <summary>Refills evenly up to what may come at once, so that a busy moment passes and a flood doesn't.</summary>
public sealed class Allowance(double perSecond, double atOnce, TimeProvider time)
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

    /// <summary>Takes that much if at least one is left; a large piece may overdraw it, and the next then waits.</summary>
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
