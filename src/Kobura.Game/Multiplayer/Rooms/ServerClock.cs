namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Estimates the server's clock from the times in its messages, even if they arrive unevenly.</summary>
internal sealed class ServerClock(TimeProvider time)
{
    /// <summary>Most seconds that the two clocks drift apart in a second.</summary>
    private const double Drift = 0.001;

    private double _ahead = double.NegativeInfinity;
    private double _toldAt;

    /// <summary>Late by the delay of the fastest message; 0 before the first message.</summary>
    public double Now => double.IsNegativeInfinity(_ahead) ? 0 : Local + _ahead;

    public double Local => time.GetElapsedTime(0).TotalSeconds;

    /// <param name="arrived">Arrival of the message, in seconds on this machine's clock.</param>
    public void Hear(long milliseconds, double arrived)
    {
        // The fastest message gives the best estimate, since all others were delayed on their way.
        _ahead = Math.Max((milliseconds / 1000.0) - arrived, _ahead - ((arrived - _toldAt) * Drift));
        _toldAt = arrived;
    }

    /// <summary>Needed for another or restarted server, which has another clock.</summary>
    public void Forget() => _ahead = double.NegativeInfinity;
}
