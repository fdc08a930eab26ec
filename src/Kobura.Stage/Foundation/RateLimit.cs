namespace Kobura.Stage;

/// <summary>A rate limit: some actions at once, and then one after each pause of this many seconds.</summary>
public sealed class RateLimit(double pauseSeconds, int atOnce)
{
    private double _next = double.NegativeInfinity;

    /// <summary>Whether one more action is allowed now. An allowed one counts.</summary>
    /// <param name="now">Present time in seconds.</param>
    public bool Take(double now)
    {
        if (now < _next)
        {
            return false;
        }

        _next = Math.Max(_next, now - ((atOnce - 1) * pauseSeconds)) + pauseSeconds;
        return true;
    }
}
