namespace Kobura.Stage;

/// <summary>Allows some actions at once, and then one after each pause.</summary>
public sealed class RateLimit(double pauseSeconds, int atOnce)
{
    private double _nextTime = double.NegativeInfinity;

    public bool TryTake(double now)
    {
        if (now < _nextTime)
        {
            return false;
        }

        _nextTime = Math.Max(_nextTime, now - ((atOnce - 1) * pauseSeconds)) + pauseSeconds;
        return true;
    }
}
