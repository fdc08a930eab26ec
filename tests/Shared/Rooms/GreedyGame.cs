using Kobura.Protocol.Rooms;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ben's game is a program that does what each deed allows, as often and as far away as it can.</summary>
public abstract class GreedyGame(RoomsFixture rooms) : GameWithBen(rooms)
{
    /// <summary>What Ann reads from now on.</summary>
    protected List<string> Notices()
    {
        var read = new List<string>();
        World.Interface.Noticed += read.Add;
        return read;
    }

    protected void Claim(string deed, params object?[] values) => BensGame.Call(CallTarget.All, deed, values);

    /// <summary>Plays on for that long.</summary>
    protected Task For(float seconds, Action? each = null)
    {
        double end = World.Time.RealNow + seconds;
        return Until(() =>
        {
            each?.Invoke();
            return World.Time.RealNow > end;
        });
    }
}
