namespace Kobura.Stage;

/// <summary>Allows some actions at once, and then one after each pause.</summary>
public sealed class RateLimit(double pauseSeconds, int atOnce)
{
    private double _next = double.NegativeInfinity;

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
