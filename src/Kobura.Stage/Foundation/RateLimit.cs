namespace Kobura.Stage;

/// <summary>A rate limit: some actions at once after a pause, and then one every so many seconds.</summary>
public sealed class RateLimit(double pause, int atOnce)
{
    private double _next = double.NegativeInfinity;

    /// <summary>Whether it is time for one more.</summary>
    /// <param name="now">In seconds.</param>
    public bool Take(double now)
    {
        if (now < _next)
        {
            return false;
        }

        _next = Math.Max(_next, now - ((atOnce - 1) * pause)) + pause;
        return true;
    }
}
