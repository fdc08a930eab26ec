namespace Kobura.Server.Rooms;

/// <summary>Refills evenly and holds four seconds' worth, so that a busy moment passes and a flood doesn't.</summary>
internal sealed class Allowance(double perSecond, TimeProvider time)
{
    private double _left = perSecond * 4;
    private long _last = time.GetTimestamp();

    /// <summary>Takes that much if there is anything left; a large piece may overdraw it, and the next then waits.</summary>
    public bool Take(double amount = 1)
    {
        var now = time.GetTimestamp();
        _left = Math.Min(perSecond * 4, _left + time.GetElapsedTime(_last, now).TotalSeconds * perSecond);
        _last = now;
        if (_left <= 0)
        {
            return false;
        }

        _left -= amount;
        return true;
    }
}
