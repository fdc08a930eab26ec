using Kobura.Engine;

namespace Kobura.GameTests.Multiplayer;

/// <summary>
/// The clock of a test's server and players. In a test with a world it follows the world's frames. So on a fast machine no request comes too early,
/// and on a slow one nothing ends before the test has seen it.
/// </summary>
public sealed class RoomsTime : TimeProvider
{
    // 0 until the clock follows a world.
    private long _now;

    public override long GetTimestamp() => Interlocked.Read(ref _now) is > 0 and var now ? now : base.GetTimestamp();

    /// <summary>The clock first jumps an hour ahead, so that the server's rate limits are unused again.</summary>
    public void Follow(World world)
    {
        Interlocked.CompareExchange(ref _now, base.GetTimestamp(), 0);
        Pass(3600f);
        world.Add(new Ticker(this));
    }

    public void Pass(float seconds) => Interlocked.Add(ref _now, (long)(seconds * TimestampFrequency));

    private sealed class Ticker(RoomsTime time) : WorldSystem
    {
        protected override void OnFrame(float seconds) => time.Pass(World.Time.RealDelta);
    }
}
