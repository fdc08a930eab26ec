using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Places.Story;

/// <summary>The places of the story, each a scene of its own.</summary>
internal static class PlacePlans
{
    private static readonly Lazy<IReadOnlyDictionary<string, Lazy<PlacePlan>>> Read = new(static () =>
        TextTable.Read("places", "").Blocks.ToDictionary(static b => b.Name, static b => new Lazy<PlacePlan>(() => new PlacePlan(b))));

    public static IEnumerable<string> Scenes => Read.Value.Keys;

    public static PlacePlan Of(string scene) => Read.Value[scene].Value;

    [CatalogueFamily("story places")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string name in Scenes)
        {
            catalogue.AddScene(name, scene => Build(scene, Of(name)));
        }
    }

    private static IEnumerable<float> Build(Scene scene, PlacePlan plan)
    {
        TimeOfDay.Set(scene.World, SchoolClock.Morning);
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
        scene.Add("VisitHour").Add<Maps.VisitHour>(static v => v.Hour = SchoolClock.Morning);
        MapEntry.AddTo(scene);
        yield return 1f;
    }
}
