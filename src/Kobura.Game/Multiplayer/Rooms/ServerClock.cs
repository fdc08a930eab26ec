namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Follows the server's clock from the times in its messages, however unevenly they arrive.</summary>
internal sealed class ServerClock(TimeProvider time)
{
    /// <summary>How fast the two clocks may drift apart, in seconds a second.</summary>
    private const double Drift = 0.001;

    private double _ahead = double.NegativeInfinity;
    private double _toldAt;

    /// <summary>The server's time in seconds, behind by the fastest message's way; 0 until one was heard.</summary>
    public double Now => double.IsNegativeInfinity(_ahead) ? 0 : Local + _ahead;

    /// <summary>Seconds on this machine's clock.</summary>
    public double Local => time.GetElapsedTime(0).TotalSeconds;

    /// <summary>Takes the time in a message that arrived at a moment of <see cref="Local"/>.</summary>
    public void Hear(long milliseconds, double arrived)
    {
        // The message that was quickest tells best; the others only waited somewhere.
        _ahead = Math.Max((milliseconds / 1000.0) - arrived, _ahead - ((arrived - _toldAt) * Drift));
        _toldAt = arrived;
    }

    /// <summary>Another server, or the same one started anew, has another clock.</summary>
    public void Forget() => _ahead = double.NegativeInfinity;
}
