using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

/// <summary>What the places of the story are like. <see cref="PlaceScenes"/> builds them.</summary>
public static class PlacePlans
{
    private static readonly Lazy<IReadOnlyDictionary<string, Lazy<PlacePlan>>> Read = new(static () =>
        TextTable.Read("places", "").Blocks.ToDictionary(static b => b.Name, static b => new Lazy<PlacePlan>(() => new PlacePlan(b))));

    [Listed]
    private static readonly Maps.PlaceCount Grounds = new(
        AllStaticMemberVariable.SCENE_NAME_STORY_MODE, static () => Of(AllStaticMemberVariable.SCENE_NAME_STORY_MODE).NamedPlaces);

    /// <summary>All that are scenes.</summary>
    public static IEnumerable<string> Scenes => Read.Value.Keys.Where(static n => !IsGroup(n));

    /// <summary>Groups of houses that belong to one of the scenes.</summary>
    public static IEnumerable<string> Groups => Read.Value.Keys.Where(IsGroup);

    public static PlacePlan Of(string scene) => Read.Value[scene].Value;

    /// <summary>Whether it is one of these places and lies under the sky.</summary>
    public static bool IsOutside(string scene) => Read.Value.TryGetValue(scene, out var plan) && plan.Value.IsOutside;

    /// <summary>Models the places behind the doors of one, while the player looks round in it, and frees those further away.</summary>
    /// <param name="from">Where the player is: the nearest door may be the next one.</param>
    internal static void KeepNear(PlacePlan here, Vector3 from)
    {
        List<string> near = [here.Scene, .. Behind(here.Doors.OrderBy(d => Vector3.Distance(d.At, from)))];
        if (near.Distinct().Count() == 2)
        {
            // With a single way to go, the outdoor places behind it are modelled too: they take the longest.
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
    internal static void LeaveFor(Scene next)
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
}
