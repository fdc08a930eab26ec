namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Estimates the server's clock from the times in its messages, even if they arrive unevenly.</summary>
internal sealed class ServerClock(TimeProvider time)
{
    /// <summary>Greatest difference in speed of the two clocks, in seconds per second.</summary>
    private const double Drift = 0.001;

    private double _ahead = double.NegativeInfinity;
    private double _toldAt;

    /// <summary>The server's time in seconds, late by the delay of the fastest message; 0 before the first message.</summary>
    public double Now => double.IsNegativeInfinity(_ahead) ? 0 : Local + _ahead;

    /// <summary>Seconds on this machine's clock.</summary>
    public double Local => time.GetElapsedTime(0).TotalSeconds;

    /// <summary>Takes the time in a message that arrived at a moment of <see cref="Local"/>.</summary>
    public void Hear(long milliseconds, double arrived)
    {
        // The fastest message gives the best estimate, since all others were delayed on their way.
        _ahead = Math.Max((milliseconds / 1000.0) - arrived, _ahead - ((arrived - _toldAt) * Drift));
        _toldAt = arrived;
    }

    /// <summary>Forgets the estimate. Another server, or a restarted one, has another clock.</summary>
    public void Forget() => _ahead = double.NegativeInfinity;
}
