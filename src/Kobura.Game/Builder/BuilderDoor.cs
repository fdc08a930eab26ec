/*
 * Leads players into building on maps that have a BuildingGround. It offers the same action in
 * three ways: the "Build" key, a button, and hints that name the key. Key and button both end in
 * Open, which either explains a refusal or opens the screen that fits the ground. The component is
 * attached to no fixed object here; the listed static fields work out their state from the world
 * they are given.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Builder;

[PartOf(Home.Map)]
public sealed class BuilderDoor : Component
{
    private static readonly (string, string)[] Keys = [("Build", "Place things")];

    /// <summary>
    /// Returning null hides the hints: on maps without building, and while FirstSteps is on the
    /// screen.
    /// </summary>
    [Listed(Order = 10)]
    private static readonly KeyHints Hints = new(
        static avatar => avatar.World.First<BuildingGround>() is null || avatar.World.Interface.Screen<FirstSteps>() is not null ? null : Keys);

    // Shown in place of the hints for the thing in the avatar's hand.
    [Listed(Order = -5)]
    private static readonly KeyHints EmptyGroundHints = new(static avatar =>
        (avatar.World.First<BuildingGround>() is { IsOnlyForBuilding: true, Things.Count: 0 } || avatar.World.First<CubeGround>() is { Cubes.Count: 0 })
            && avatar.World.Interface.Screen<BuildScreen>() is null ? Keys : null);

    /// <summary>
    /// The button is absent without a BuildingGround; a CubeGround only changes its icon from
    /// flower to cube.
    /// </summary>
    [Listed(Order = 70)]
    private static readonly ClockButton Button = new("build",
        static world => world.First<BuildingGround>() is null ? null : new(world.First<CubeGround>() is null ? "flower" : "cube", "Place things"), Open);

    /// <summary>
    /// The key is ignored while a BuildScreen is open, so it doesn't open a second one on top.
    /// </summary>
    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("Build") && World.Interface.Screen<BuildScreen>() is null)
        {
            Open(World);
        }
    }

    // Builders can walk through walls, which would be unfair in games.
    private static string? BuildingRefusal(World world) => world.First<GameField>()?.OwnRound?.Player is not null ? "Finish the game first"
        : Avatar.Own(world)?.Object.Get<ArenaPlayer>() is { IsIn: true } ? "Leave the paint arena first"
        : null;

    /// <summary>
    /// Checks in order: the ground, then a running game or arena, then whether the avatar is free
    /// to take up the view. The first two tell the player why. A map with cubes also needs a
    /// BuildingGround to get past the first check.
    /// </summary>
    private static void Open(World world)
    {
        if (world.First<BuildingGround>() is null)
        {
            world.Interface.Notice("You can't build here");
        }
        else if (BuildingRefusal(world) is { } refusal)
        {
            world.Interface.Notice(refusal);
        }
        else if (Engagements.OwnCan(Bars.View))
        {
            if (world.First<CubeGround>() is null)
            {
                world.Interface.Open<BuilderScreen>();
            }
            else
            {
                world.Interface.Open<CubeScreen>();
            }
        }
    }
}
