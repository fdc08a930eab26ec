/*
 * Tags its object when it wakes so that the prompt registered for that tag offers the bus journey,
 * with an empty label while the player is in a multiplayer room.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Places.Maps;

public sealed class BusHalt : Component
{
    private const string Tag = "BusHalt";

    [Listed]
    private static readonly Prompt Ride = new(Tag, static (_, _) => GameState.World.Room is null
        ? "Take the bus"
        : "", static (_, halt) => Board(halt.World))
    {
        RangeMetres = 3f,
        MiddleHeightMetres = 1.2f,
        CostBonus = 0.2f,
    };

    internal static void Board(World world) => SideMenu.Open(world, new MenuDoor("journeys", "Where to?", "map"));

    protected override void OnWake() => Object.Tag = Tag;
}
