/*
 * Swaps building groups between a simple and a whole version by the player's distance. A spot
 * named with the marker suffix stands for a group, and the name without it selects both the plan
 * and the template. AddTo prepares the plans and adds the manager, whose Watch routine first gives
 * each marker a "Far" child and then keeps checking them through UpdateGroup. PlaceAll is the
 * other way in, and puts up all groups at once without a manager.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Story;

/// <summary>Builds the groups of buildings around the school yard only while the player is near. Simple shapes replace distant groups.</summary>
internal sealed class TerrainBuildingManager : Component
{
    public const string Folder = "terrainBuildings/";

    private const float CheckSeconds = 3.5f;
    private const string MarkerSuffix = "_DUMMY";

    private const float LeastMetres = 60f;
    private const float MostMetres = 200f;

    /// <summary>
    /// Used for the slider's top position. Its root is about 707, which the slider cuts back to 200
    /// when it reads the setting.
    /// </summary>
    private const int UnlimitedSquareMetres = 500000;

    [Listed]
    private static readonly SettingsRows Rows = new("Picture", static page =>
    {
        var config = page.Keeper.Config;
        page.AddHeading("School yard");
        // The setting holds square metres, while the slider shows metres: 60 is stored as 3600 and
        // read back through the root.
        page.AddSlider(
            "Whole buildings up to", (LeastMetres, MostMetres, 10f), MathF.Min(MostMetres, MathF.Sqrt(config.INSTENTIATION_RANGE)),
            static v => v >= MostMetres ? "∞" : $"{v:0} m", v => page.Keeper.Change(c => c.INSTENTIATION_RANGE = v >= MostMetres ? UnlimitedSquareMetres : (int)(v * v)));
    });

    /// <summary>
    /// Whole groups now standing, by model name. This presumes one marker for each model.
    /// </summary>
    private readonly Dictionary<string, SceneObject> _placed = [];

    public static void ModelAhead(IEnumerable<PlanSpot> spots)
    {
        foreach (var marker in spots.Where(static s => s.Name.EndsWith(MarkerSuffix, StringComparison.Ordinal)))
        {
            PlacePlans.Of(marker.Name[..^MarkerSuffix.Length]).ModelAhead();
        }
    }

    public static void AddTo(Scene scene, IReadOnlyList<PlanSpot> spots)
    {
        ModelAhead(spots);
        if (spots.Any(static s => s.Name.EndsWith(MarkerSuffix, StringComparison.Ordinal)))
        {
            // UpdateGroup looks this object up by name as the parent of each group and does not
            // check for null, so it has to exist before the manager starts.
            scene.Add("INSTENTIATION_IMPORTANT");
            scene.Add("TerrainBuildingManager").Add<TerrainBuildingManager>();
        }
    }

    public static void PlaceAll(Scene scene, IEnumerable<PlanSpot> spots)
    {
        foreach (var spot in spots.Where(static s => s.Name.EndsWith(MarkerSuffix, StringComparison.Ordinal)))
        {
            scene.Place(Folder + spot.Name[..^MarkerSuffix.Length], spot.At, new Vector3(0f, spot.Yaw, 0f));
        }
    }

    protected override void OnStart() => StartRoutine(Watch());

    private IEnumerable<Wait> Watch()
    {
        var markers = World.ActiveScene.Objects.Where(static o => o.Name.EndsWith(MarkerSuffix, StringComparison.Ordinal)).ToArray();
        foreach (var marker in markers)
        {
            PlacePlans.Of(ModelOf(marker)).ShowFar(marker.AddChild("Far"));
        }

        while (true)
        {
            bool isComplete = true;
            foreach (var marker in markers)
            {
                // The &= operator does not short-circuit, so the remaining markers are still
                // updated after one reports false.
                isComplete &= UpdateGroup(marker);

                // Handles one marker per frame, which spreads the cost of spawning.
                yield return Wait.Frame;
            }

            // After an incomplete pass the next one follows a frame later instead of after 3.5
            // seconds.
            yield return isComplete ? Wait.Seconds(CheckSeconds) : Wait.Frame;
        }
    }

    private static string ModelOf(SceneObject marker) => marker.Name[..^MarkerSuffix.Length];

    /// <summary>
    /// Returns false if the group has to be tried again soon, because there is no player yet or its
    /// plan is not ready. No change counts as done.
    /// </summary>
    private bool UpdateGroup(SceneObject marker)
    {
        string model = ModelOf(marker);
        if (Avatar.Own(World)?.Object is not { } player)
        {
            return false;
        }

        // Both sides are squared, which saves the root: at 50 m, 2500 is within a setting of 3600.
        bool isNear = Vector3.DistanceSquared(marker.Transform.Position, player.Transform.Position) <= SaveGame.Instance.newJSON.jsonConfig.INSTENTIATION_RANGE;
        if (isNear && !_placed.ContainsKey(model))
        {
            if (!PlacePlans.Of(model).IsReady)
            {
                return false;
            }

            var group = World.Spawn(Folder + model, marker.Transform.Position, marker.Transform.Rotation);
            group.Name = model;
            group.Transform.SetParent(World.Find("INSTENTIATION_IMPORTANT")!.Transform);
            _placed[model] = group;
            // The simple shape goes once the whole group stands, so the place is not empty while
            // the plan gets ready.
            marker.Find("Far")!.ActiveSelf = false;
        }
        else if (!isNear && _placed.Remove(model, out var group))
        {
            group.Destroy();
            marker.Find("Far")!.ActiveSelf = true;
        }

        return true;
    }
}
