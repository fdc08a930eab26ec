/*
 * Holds the plans of all places by name and decides which of them keep their models in memory.
 * Each plan is parsed when first asked for. KeepNear prepares the places behind the current doors
 * and frees the others, while FreeModelsAfterStory cleans up once a scene without a plan is
 * entered.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

public static class PlacePlans
{
    /// <summary>
    /// The outer Lazy reads the texts once, the inner ones parse each block on demand. A block that
    /// fails to parse throws the same exception again on each later use, and two blocks of one name
    /// make ToDictionary throw.
    /// </summary>
    private static readonly Lazy<IReadOnlyDictionary<string, Lazy<PlacePlan>>> Plans = new(static () =>
        TextTable.Read("places", "").Blocks.ToDictionary(static b => b.Name, static b => new Lazy<PlacePlan>(() => new PlacePlan(b))));

    [Listed]
    private static readonly Maps.PlaceCount YardPlaceCount = new(
        AllStaticMemberVariable.SCENE_NAME_STORY_MODE, static () => Of(AllStaticMemberVariable.SCENE_NAME_STORY_MODE).NamedPlaceCount);

    public static IEnumerable<string> Scenes => Plans.Value.Keys.Where(static n => !IsGroup(n));

    public static IEnumerable<string> HouseGroups => Plans.Value.Keys.Where(IsGroup);

    /// <summary>
    /// Throws for an unknown name, while IsOutside just answers false.
    /// </summary>
    public static PlacePlan Of(string scene) => Plans.Value[scene].Value;

    public static bool IsOutside(string scene) => Plans.Value.TryGetValue(scene, out var plan) && plan.Value.IsOutside;

    internal static void KeepNear(PlacePlan here, Vector3 from)
    {
        // The current place comes first, then the places behind its doors from the nearest on, and
        // modelling is started in this order.
        List<string> near = [here.Scene, .. PlacesBehind(here.Doors.OrderBy(d => Vector3.Distance(d.At, from)))];
        // Two means the current place and a single other one, even if several doors lead there.
        // The ToArray below is needed because adding to the list while reading from it would
        // throw.
        if (near.Distinct().Count() == 2)
        {
            // With a single exit, the outdoor places behind the next place are modelled too, since they take the longest.
            near.AddRange(near.SelectMany(static n => PlacesBehind(Of(n).Doors)).Where(static n => Of(n).IsOutside).ToArray());
        }

        foreach (var (name, plan) in Plans.Value)
        {
            // Checking IsValueCreated first avoids parsing plans just to free them. Groups of
            // houses are skipped and keep their models.
            if (plan.IsValueCreated && !IsGroup(name) && !near.Contains(name))
            {
                plan.Value.FreeModels();
            }
        }

        foreach (var plan in near.Distinct().Select(Of))
        {
            plan.ModelAhead();
            TerrainBuildingManager.ModelAhead(plan.Spots);
        }
    }

    internal static void FreeModelsAfterStory(Scene next)
    {
        // The loading scene only lies in between, so the handler stays attached and waits for the
        // next scene.
        if (next.Name == AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE)
        {
            return;
        }

        next.World.SceneEntered -= FreeModelsAfterStory;
        if (!Plans.Value.ContainsKey(next.Name))
        {
            foreach (var plan in Plans.Value.Values.Where(static p => p.IsValueCreated))
            {
                plan.Value.FreeUnvisitedModels();
            }
        }
    }

    /// <summary>
    /// Doors whose key has no portal, or whose portal has no scene, drop out, as OfType skips null.
    /// </summary>
    private static IEnumerable<string> PlacesBehind(IEnumerable<PlanDoor> doors) =>
        doors.Select(static d => SceneManagerStoryModus.Portals.GetValueOrDefault(d.Key)?.Scene).OfType<string>();

    private static bool IsGroup(string name) => name.StartsWith("INSTENTIATE_", StringComparison.Ordinal);
}
