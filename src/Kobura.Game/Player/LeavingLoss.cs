using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>What gets lost with the map: the player is asked first. Mark a static one with [Listed], and it is found.</summary>
/// <param name="Threatens">Whether something would be lost now.</param>
public sealed record LeavingLoss(Func<World, bool> Threatens, string Title, string Text)
{
    /// <summary>Saves it when the player is removed from the map by others, or loses the room.</summary>
    public Action<World>? Spare { get; init; }

    /// <summary>Leaves the map, if something would be lost only once the player agrees.</summary>
    public static void Ask(World world, Action leave)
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
