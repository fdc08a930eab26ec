namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Estimates the server's clock from the times in its messages, even if they arrive unevenly.</summary>
internal sealed class ServerClock(TimeProvider time)
{
    /// <summary>Most seconds by which the server's clock and this machine's drift apart in a second.</summary>
    private const double Drift = 0.001;

    private double _secondsAhead = double.NegativeInfinity;
    private double _heardAt;

    /// <summary>Late by the delay of the fastest message; 0 before the first message.</summary>
    public double ServerSeconds => double.IsNegativeInfinity(_secondsAhead) ? 0 : LocalSeconds + _secondsAhead;

    public double LocalSeconds => time.GetElapsedTime(0).TotalSeconds;

    /// <param name="arrived">Arrival of the message, in seconds on this machine's clock.</param>
    public void Hear(long milliseconds, double arrived)
    {
        // The fastest message gives the best estimate, since all others were delayed on their way.
        _secondsAhead = Math.Max((milliseconds / 1000.0) - arrived, _secondsAhead - ((arrived - _heardAt) * Drift));
        _heardAt = arrived;
    }

    public void Forget() => _secondsAhead = double.NegativeInfinity;
}
