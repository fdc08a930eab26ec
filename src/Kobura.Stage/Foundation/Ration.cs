namespace Kobura.Stage;

/// <summary>What may happen a few times at once after a while without, and else only every so many seconds.</summary>
public sealed class Ration(double pause, int atOnce)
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
