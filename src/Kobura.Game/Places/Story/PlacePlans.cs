using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Places.Story;

/// <summary>The places of the story, each a scene of its own.</summary>
public static class PlacePlans
{
    private static readonly Lazy<IReadOnlyDictionary<string, Lazy<PlacePlan>>> Read = new(static () =>
        TextTable.Read("places", "").Blocks.ToDictionary(static b => b.Name, static b => new Lazy<PlacePlan>(() => new PlacePlan(b))));

    /// <summary>All that are scenes; the others are groups of houses in one of them.</summary>
    public static IEnumerable<string> Scenes => Read.Value.Keys.Where(static n => !IsGroup(n));

    public static PlacePlan Of(string scene) => Read.Value[scene].Value;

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

    private static bool IsGroup(string name) => name.StartsWith("INSTENTIATE_", StringComparison.Ordinal);

    private static IEnumerable<float> Build(Scene scene, PlacePlan plan)
    {
        TimeOfDay.Set(scene.World, StoryDays.Instance.Hour);
        foreach (float progress in plan.Build(scene))
        {
            yield return progress * 0.95f;
        }

        foreach (var door in plan.Doors)
        {
            StoryDoor.AddTo(scene, door);
        }

        var (at, yaw) = SceneManagerStoryModus.Instance.ArrivalIn(plan);
        scene.Add("SPAWNING_POINT_PLAYER", at, new Vector3(0f, yaw, 0f));
        scene.Add("StandInCamera", at + new Vector3(0f, 1.6f, 0f), new Vector3(0f, yaw, 0f)).Add<StandInCamera>();
        scene.Add("VisitHour").Add<Maps.VisitHour>(static v => v.Hour = StoryDays.Instance.Hour);
        TerrainBuildingManager.AddTo(scene, plan.Spots);
        MapEntry.AddTo(scene);
        if (plan.Screen.Length > 0)
        {
            scene.Add("Screen").Add<OpensScreen>(o => o.Name = plan.Screen);
        }

        yield return 1f;
    }

    private sealed class OpensScreen : Component
    {
        public string Name { get; set; } = "";

        protected override void OnStart() => World.Interface.Open(Name);
    }
}
