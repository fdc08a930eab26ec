/*
 * Releases groups of creeps, sends them home and tells the player where the nearest one is. The
 * menu rows and the traps both lead to LetOut, which spawns creeps around the corners of a
 * waypoint object and then calls TellWhere. The counter button uses TellWhere too.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public static class Creeps
{
    private const int RequestedCount = 20, TrapReleaseCount = 5;

    private const float ScatterMetres = 3f;

    /// <summary>
    /// Gives no content when the count is zero.
    /// </summary>
    [Listed(Order = 15)]
    private static readonly ClockButton Counter = new(
        "creeps", static world => world.Live<Creep>().Count is > 0 and var left ? new("paw", "Creeps left", left.ToString(CultureInfo.CurrentCulture)) : null,
        TellWhere);

    public static void LetOutFew(World world) => LetOut(world, "Waypoints_CreepExtra", TrapReleaseCount);

    /// <summary>
    /// While creeps are out, sending them home is the one choice. Otherwise the release is offered,
    /// provided the scene has its waypoints; without them there are no rows.
    /// </summary>
    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 3)]
    private static IReadOnlyList<ActionRow> Rows() => GameState.World.Live<Creep>().Count > 0 ? [new("Send creeps home", SendHome, "home")]
        : GameState.World.Find("Waypoints_Creep") is null ? [] :
    [
        new("Let twenty creeps out", static () =>
        {
            ActionMenu.Instance.CloseList();
            LetOut(GameState.World, "Waypoints_Creep", RequestedCount);
        }, "paw"),
    ];

    private static void SendHome()
    {
        ActionMenu.Instance.CloseList();
        foreach (var creep in GameState.World.All<Creep>())
        {
            creep.Object.Destroy();
        }
    }

    private static void LetOut(World world, string path, int count)
    {
        // A missing waypoint object gives an empty array, and the loop then releases nothing.
        Vector3[] corners = [.. world.Find(path)?.Children.Select(static c => c.Transform.Position) ?? []];
        for (int i = 0; i < count && corners.Length > 0; i++)
        {
            // Each creep starts near a random corner but gets all corners for its patrol.
            Creep.Release(world, Acts.FreeSpot(world, corners[world.Random.Next(corners.Length)], ScatterMetres), corners);
        }

        MotionTextManager.Instance.instentiateTextWithMotion2D($"{count} creeps are out");
        TellWhere(world);
    }

    private static void TellWhere(World world)
    {
        // Without an own avatar, distances are measured from the world's origin.
        var here = Avatar.Own(world)?.Transform.Position ?? default;
        // The place is the one nearest to the creep, not to the player. If there is no creep or no
        // place, nothing is said.
        if (Nearest(world.Live<Creep>(), here) is { } creep && Nearest(world.All<Place>(), creep.Transform.Position) is { } place)
        {
            world.Interface.Notice($"The nearest creep is here: {TranslationManager.Instance.Translate(PlaceNames.ReadableName(place.Object.Name))}");
        }
    }

    /// <summary>
    /// Null for an empty list. Squared distances give the same order as real ones.
    /// </summary>
    private static Component? Nearest(IEnumerable<Component> all, Vector3 to) => all.MinBy(c => Vector3.DistanceSquared(c.Transform.Position, to));
}
