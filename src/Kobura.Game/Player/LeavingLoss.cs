using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Something that the player loses by leaving the map. The player is asked first. Mark a static field of this type with [Listed].</summary>
public sealed record LeavingLoss(Func<World, bool> Threatens, string Title, string Text)
{
    /// <summary>Called when the player loses the room without choosing to leave, for example after a lost connection.</summary>
    public Action<World>? SaveThings { get; init; }

    public static void LeaveOrAsk(World world, Action leave)
    {
        if (Doors.All<LeavingLoss>().FirstOrDefault(l => l.Threatens(world)) is { } loss)
        {
            world.Interface.Ask(loss.Title, loss.Text, "Leave", leave, destroys: true);
        }
        else
        {
            leave();
        }
    }
}
