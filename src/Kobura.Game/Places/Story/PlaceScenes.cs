/*
 * Registers the story's places in the catalogue and builds each from its PlacePlan when its scene
 * is built. Build is an iterator that reports progress: it sets the light, lets the plan draw
 * itself, then adds doors, infos, start spots and the Arrival component. Once the place runs,
 * Arrival opens the plan's arrival screen, if there is one, and later has PlacePlans look ahead
 * from where the player stands.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

public static class PlaceScenes
{
    [CatalogueFamily("story places")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string name in PlacePlans.Scenes)
        {
            catalogue.AddScene(name, scene => Build(scene, PlacePlans.Of(name)));
        }

        foreach (string name in PlacePlans.HouseGroups)
        {
            catalogue.AddTemplate(TerrainBuildingManager.Folder + name, it => PlacePlans.Of(name).BuildBelow(it));
        }
    }

    internal static void Light(Scene scene, PlacePlan plan, float hour)
    {
        // The pattern binds before &&, so the plan needs room views at either end of the night:
        // 19.5 already counts as dark, 5.5 no longer does.
        if (hour is < 5.5f or >= 19.5f && plan.RoomViews.Any())
        {
            scene.Add("DarkRooms").Add<DarkRooms>(r => r.StartHour = hour);
        }

        TimeOfDay.Set(scene.World, hour);
    }

    private static IEnumerable<float> Build(Scene scene, PlacePlan plan)
    {
        Light(scene, plan, StoryDays.Instance.Hour);
        foreach (float progress in plan.Build(scene))
        {
            // Keeps the last twentieth for the steps below, so that 1 is reported only when all of
            // them are done.
            yield return progress * 0.95f;
        }

        foreach (var door in plan.Doors)
        {
            StoryDoor.AddTo(scene, door);
        }

        foreach (var info in plan.Infos)
        {
            StoryInfo.AddTo(scene, plan.DiscoveryPlace, info);
        }

        var (at, yaw) = SceneManagerStoryModus.Instance.ArrivalIn(plan);
        // Nine starts: the arrival point, then two rows of four before it, turned by yaw. For i =
        // 5 the offset is X (1 - 1.5) * 1.1 = -0.55 and Z 1.2 + 1.2 = 2.4.
        Spots.AddStarts(
            scene, at, yaw,
            [
                at,
                .. Enumerable.Range(0, 8)
                    .Select(i => at + Vector3.Transform(new Vector3(((i % 4) - 1.5f) * 1.1f, 0f, 1.2f + (i / 4 * 1.2f)), Angles.ToRotation(0f, yaw, 0f))),
            ]);
        scene.Add("StandInCamera", at + new Vector3(0f, 1.6f, 0f), new Vector3(0f, yaw, 0f)).Add<StandInCamera>();
        if (GameState.World.Room is null)
        {
            scene.Add("VisitHour").Add<Maps.VisitHour>(static v => v.Hour = StoryDays.Instance.Hour);
        }

        TerrainBuildingManager.AddTo(scene, plan.Spots);
        MapEntry.AddTo(scene);
        scene.Add("Arrival").Add<Arrival>(a => a.Plan = plan);

        yield return 1f;
    }

    private sealed class Arrival : Component
    {
        private const float LookAheadDelaySeconds = 1.5f;

        public PlacePlan Plan { get; set; } = null!;

        protected override void OnStart()
        {
            if (Plan.ArrivalScreen.Length > 0)
            {
                World.Interface.Open(Plan.ArrivalScreen);
            }

            StartRoutine(LookAhead());
        }

        protected override void OnDestroy() => World.SceneEntered += PlacePlans.FreeModelsAfterStory;

        private IEnumerable<Wait> LookAhead()
        {
            yield return Wait.Until(() => !World.Get<Graphics>().IsPictureFrozen);
            yield return Wait.Seconds(LookAheadDelaySeconds);
            // The plan's starting point serves when the player has no avatar yet.
            PlacePlans.KeepNear(Plan, Avatar.Own(World)?.Transform.Position ?? Plan.Start.At);
        }
    }
}
