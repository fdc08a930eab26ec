/*
 * Opens the cube screen from two menu actions, which share Open and differ only in the value they
 * give to TakesAway.
 */
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Builder;

internal static class CubeActions
{
    [MenuAction("UTIL_LVL11", "V1", Needs = Bars.Hands)]
    private static void Build() => Open(takesAway: false);

    [MenuAction("UTIL_LVL11", "V3", Needs = Bars.Hands)]
    private static void TakeAway() => Open(takesAway: true);

    private static void Open(bool takesAway)
    {
        var world = GameState.World;
        // Without a CubeGround in the world, a notice says where to find one and no screen opens.
        if (world.First<CubeGround>() is null)
        {
            world.Interface.Notice("Cubes stand in the cube land: start menu, Places. With friends: Rooms, Open a room, Place");
        }
        else
        {
            world.Interface.Open<CubeScreen>(s => s.TakesAway = takesAway);
        }
    }
}
