using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// Spaces out what the game fetches only because somebody shows it. Whatever others wear or hang up, the server has patience left for
/// what the player does.
/// </summary>
public sealed class FetchPace : WorldSystem
{
    /// <summary>Seconds for each, and how many may come at once after a while without any.</summary>
    private const double Each = 0.1;

    private const int AtOnce = 50;

    private double _next = double.NegativeInfinity;

    /// <summary>Whether it is time for one more.</summary>
    public bool Take()
    {
        double now = World.Time.RealNow;
        if (now < _next)
        {
            return false;
        }

        _next = Math.Max(_next, now - (AtOnce * Each)) + Each;
        return true;
    }
}
