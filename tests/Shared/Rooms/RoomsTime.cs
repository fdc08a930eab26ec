using Kobura.Engine;

namespace Kobura.GameTests.Multiplayer;

/// <summary>
/// The clock of a test's server and players. Where the test has a world it goes with that one's frames: on a fast machine nobody is too quick for the server,
/// and on a slow one nothing is over before it was seen.
/// </summary>
public sealed class RoomsTime : TimeProvider
{
    private long _now;

    public override long GetTimestamp() => Interlocked.Read(ref _now) is > 0 and var now ? now : base.GetTimestamp();

    /// <summary>Goes with this world from now on, an hour after the last one: of what the server allows somebody in a while, nothing is used up yet.</summary>
    public void Follow(World world)
    {
        Interlocked.CompareExchange(ref _now, base.GetTimestamp(), 0);
        Pass(3600f);
        world.Add(new Hand(this));
    }

    /// <summary>So much time passes in which the world stands, as where a game is held up.</summary>
    public void Pass(float seconds) => Interlocked.Add(ref _now, (long)(seconds * TimestampFrequency));

    private sealed class Hand(RoomsTime time) : WorldSystem
    {
        protected override void OnFrame(float seconds) => time.Pass(World.Time.RealDelta);
    }
}
