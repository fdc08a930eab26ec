using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

/// <summary>The places of the story, each a scene of its own.</summary>
public static class PlacePlans
{
    private static readonly Lazy<IReadOnlyDictionary<string, Lazy<PlacePlan>>> Read = new(static () =>
        TextTable.Read("places", "").Blocks.ToDictionary(static b => b.Name, static b => new Lazy<PlacePlan>(() => new PlacePlan(b))));

    [Listed]
    private static readonly Maps.PlaceCount Grounds = new(
        AllStaticMemberVariable.SCENE_NAME_STORY_MODE, static () => Of(AllStaticMemberVariable.SCENE_NAME_STORY_MODE).NamedPlaces);

    /// <summary>All that are scenes; the others are groups of houses in one of them.</summary>
    public static IEnumerable<string> Scenes => Read.Value.Keys.Where(static n => !IsGroup(n));

    public static PlacePlan Of(string scene) => Read.Value[scene].Value;

    /// <summary>Whether it is one of these places and lies under the sky.</summary>
    public static bool IsOutside(string scene) => Read.Value.TryGetValue(scene, out var plan) && plan.Value.IsOutside;

    [CatalogueFamily("story places")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string name in Scenes)
        {
            catalogue.AddScene(name, scene => Build(scene, Of(name)));
        }

        foreach (string name in Read.Value.Keys.Where(IsGroup))
        {
            catalogue.AddTemplate(TerrainBuildingManager.Folder + name, it => Of(name).BuildBelow(it));
        }
    }

    /// <summary>Gives a place the light of an hour.</summary>
    internal static void Light(Scene scene, PlacePlan plan, float hour)
    {
        if (hour is < 5.5f or >= 19.5f && plan.RoomViews.Any())
        {
            scene.Add("DarkRooms").Add<DarkRooms>(r => r.Hour = hour);
        }

        TimeOfDay.Set(scene.World, hour);
    }

    /// <summary>Models the places behind the doors of one, while the player looks round in it, and frees those further away.</summary>
    /// <param name="from">Where the player is: the nearest door may be the next one.</param>
    internal static void KeepNear(PlacePlan here, Vector3 from)
    {
        List<string> near = [here.Scene, .. Behind(here.Doors.OrderBy(d => Vector3.Distance(d.At, from)))];
        if (near.Distinct().Count() == 2)
        {
            // There is but one way to go, and what lies under the open sky takes the longest to model.
            near.AddRange(near.SelectMany(static n => Behind(Of(n).Doors)).Where(static n => Of(n).IsOutside).ToArray());
        }

        foreach (var (name, plan) in Read.Value)
        {
            if (plan.IsValueCreated && !IsGroup(name) && !near.Contains(name))
            {
                plan.Value.Forget();
            }
        }

        foreach (var plan in near.Distinct().Select(Of))
        {
            plan.Prepare();
            TerrainBuildingManager.Prepare(plan.Spots);
        }
    }

    /// <summary>Frees all that was modelled ahead once the player is in another place than those of the story.</summary>
    private static void LeaveFor(Scene next)
    {
        if (next.Name == AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE)
        {
            return;
        }

        next.World.SceneEntered -= LeaveFor;
        if (!Read.Value.ContainsKey(next.Name))
        {
            foreach (var plan in Read.Value.Values.Where(static p => p.IsValueCreated))
            {
                plan.Value.ForgetUnvisited();
            }
        }
    }

    private static IEnumerable<string> Behind(IEnumerable<PlanDoor> doors) =>
        doors.Select(static d => SceneManagerStoryModus.Portals.GetValueOrDefault(d.Key)?.Scene).OfType<string>();

    private static bool IsGroup(string name) => name.StartsWith("INSTENTIATE_", StringComparison.Ordinal);

    private static IEnumerable<float> Build(Scene scene, PlacePlan plan)
    {
        Light(scene, plan, StoryDays.Instance.Hour);
        foreach (float progress in plan.Build(scene))
        {
            yield return progress * 0.95f;
        }

        foreach (var door in plan.Doors)
        {
            StoryDoor.AddTo(scene, door);
        }

        foreach (var info in plan.Infos)
        {
            StoryInfo.AddTo(scene, plan.Label, info);
        }

        var (at, yaw) = SceneManagerStoryModus.Instance.ArrivalIn(plan);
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

    /// <summary>What begins once the player is there.</summary>
    private sealed class Arrival : Component
    {
        private const float Settled = 1.5f;

        public PlacePlan Plan { get; set; } = null!;

        protected override void OnStart()
        {
            if (Plan.Screen.Length > 0)
            {
                World.Interface.Open(Plan.Screen);
            }

            StartRoutine(LookAhead());
        }

        protected override void OnDestroy() => World.SceneEntered += LeaveFor;

        private IEnumerable<Wait> LookAhead()
        {
            yield return Wait.Until(() => !World.Get<Graphics>().IsHeld);
            yield return Wait.Seconds(Settled);
            KeepNear(Plan, Avatar.Own(World)?.Transform.Position ?? Plan.Start.At);
        }
    }
}
