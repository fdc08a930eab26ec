using Kobura.Protocol.Rooms;

namespace Kobura.GameTests.Multiplayer;

/// <summary>For tests in which Ben's game claims more than a usual game would, even the same deed in each frame.</summary>
public abstract class GreedyGame(RoomsFixture rooms) : GameWithBen(rooms)
{
    protected List<string> RecordNotices()
    {
        var read = new List<string>();
        World.Interface.Noticed += read.Add;
        return read;
    }

    protected void Claim(string deed, params object?[] values) => BensGame.Call(CallTarget.All, deed, values);

    protected Task RunFor(float seconds, Action? each = null)
    {
        double end = World.Time.RealNow + seconds;
        return Until(() =>
        {
            each?.Invoke();
            return World.Time.RealNow > end;
        });
    }
}
