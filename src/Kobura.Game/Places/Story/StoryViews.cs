/*
 * Registers gallery scenes that show each story place from a set of fixed cameras, by morning and
 * by night. Show covers the whole place and its doors, and ShowRooms looks into the rooms. Both
 * are iterators: they set the light, pass on the progress of the plan's Build, and add the cameras
 * once everything stands, ending with 1.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Scenes;

namespace Kobura.Game.Places.Story;

internal static class StoryViews
{
    private const int MostViews = 12;

    private const float EyeHeight = 1.7f;

    [CatalogueFamily("views of story places")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string name in PlacePlans.Scenes)
        {
            catalogue.AddScene("gallery-" + name, scene => Show(scene, PlacePlans.Of(name), SchoolClock.Morning));
            catalogue.AddScene($"gallery-{name}-night", scene => Show(scene, PlacePlans.Of(name), SchoolClock.Night));
            if (PlacePlans.Of(name).RoomViews.Any())
            {
                catalogue.AddScene($"gallery-{name}-rooms", scene => ShowRooms(scene, PlacePlans.Of(name), SchoolClock.Morning));
                catalogue.AddScene($"gallery-{name}-rooms-night", scene => ShowRooms(scene, PlacePlans.Of(name), SchoolClock.Night));
            }
        }
    }

    internal static IEnumerable<float> Show(Scene scene, PlacePlan plan, float hour)
    {
        PlaceScenes.Light(scene, plan, hour);
        foreach (float progress in plan.Build(scene))
        {
            yield return progress;
        }

        // Puts whole building groups at their markers at once, without the distance check that
        // TerrainBuildingManager makes around a player.
        TerrainBuildingManager.PlaceAll(scene, plan.Spots);

        scene.World.Get<Atmosphere>().FogEndMetres = 3000f;
        var (low, high) = plan.Extent;
        var middle = new Vector3(low.X + high.X, 0f, low.Y + high.Y) / 2f;
        // For an extent of 100 by 60 this gives max(78, 60) + 1 = 79, so the upper camera hangs
        // 86.9 above the middle. Its offset of -0.02 keeps the line of sight from being exactly
        // vertical.
        float wide = MathF.Max((high.X - low.X) * 0.78f, high.Y - low.Y) + 1f;
        ViewSheet.Add(scene, [
            (middle + new Vector3(0f, wide * 1.1f, -0.02f), middle, 50f),
            (middle + new Vector3(0f, wide * 0.62f, -wide * 0.7f), middle, 50f),
            .. plan.Spots.Where(static s => s.Name.StartsWith("Spot_", StringComparison.Ordinal)).Select(static s => (s.At, s.Yaw))
                .Concat(plan.Doors.Select(static d => (d.Arrival, d.Yaw))).Take(MostViews - 2).Select(static s => View(s.Item1, s.Item2)),
        ]);
        yield return 1f;
    }

    internal static IEnumerable<float> ShowRooms(Scene scene, PlacePlan plan, float hour)
    {
        PlaceScenes.Light(scene, plan, hour);
        foreach (float progress in plan.Build(scene))
        {
            yield return progress;
        }

        // Each room gives two pictures, from the door to the corner and back.
        ViewSheet.Add(scene, [.. plan.RoomViews.SelectMany(static v => new[] { (v.Door, v.Corner with { Y = 1f }, 74f), (v.Corner, v.Door with { Y = 0.7f }, 74f) })]);
        yield return 1f;
    }

    private static (Vector3 From, Vector3 To, float View) View(Vector3 at, float yaw)
    {
        var from = at + new Vector3(0f, EyeHeight, 0f);
        // The view drops 0.16 for each 1 forward, about 9 degrees, before the yaw turns it.
        return (from, from + Vector3.Transform(new Vector3(0f, -0.16f, 1f), Angles.ToRotation(0f, yaw, 0f)), 68f);
    }
}
