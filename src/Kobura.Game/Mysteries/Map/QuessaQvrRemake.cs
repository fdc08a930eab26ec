using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Places.Scenes;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Mysteries;

/// <summary>The map of the mysteries: a yard and a wing of the school. What happens in it comes from the story.</summary>
internal static class QuessaQvrRemake
{
    public const string Name = "Quessa_QVR_REMAKE";

    private const float Morning = 9.5f;

    private static readonly Lazy<PlacePlan> Plan = new(static () => new PlacePlan(TextTable.Read("map", "mysteries").Blocks[0]));

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene)
    {
        var start = StoryText.Days.First(static d => d.Number == MysteryBook.Instance.Day).Start;
        float hour = float.TryParse(start.time, CultureInfo.InvariantCulture, out float told) ? told : Morning;
        TimeOfDay.Set(scene.World, hour);
        foreach (float progress in Plan.Value.Build(scene))
        {
            yield return progress * 0.97f;
        }

        var (at, yaw) = (new Vector3(start.px, start.py, start.pz), start.ry);
        Spots.AddStarts(scene, at, yaw, [at]);
        scene.Add("StandInCamera", at + new Vector3(0f, 1.6f, 0f), new Vector3(0f, yaw, 0f)).Add<StandInCamera>();
        scene.Add("VisitHour").Add<VisitHour>(v => v.Hour = hour);
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    /// <summary>From above, and from each of its spots.</summary>
    [Scene("gallery-" + Name)]
    public static IEnumerable<float> Gallery(Scene scene) => StoryViews.Show(scene, Plan.Value, Morning);
}
