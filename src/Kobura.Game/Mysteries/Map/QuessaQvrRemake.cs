/*
 * Builds the scene of the mysteries from a place plan, lit and entered as the current story day
 * says. The plan is read once, on first use, and shared by the playable scene, the gallery scenes
 * and the pictures of the days. Build reports its progress as it goes, so its caller can spread
 * the work.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Mysteries;

/// <summary>The map of the mysteries: a yard and a wing of the school.</summary>
internal static class QuessaQvrRemake
{
    /// <summary>
    /// InitStuffForStoryModeQVR compares the active scene with this name and stays off elsewhere.
    /// </summary>
    public const string Name = "Quessa_QVR_REMAKE";

    internal const int PictureWidth = 320, PictureHeight = 180;

    private const float DefaultHour = 9.5f;

    private static readonly Lazy<PlacePlan> Plan = new(static () => new PlacePlan(TextTable.Read("map", "mysteries").Blocks[0]));

    /// <summary>The first call starts building the wing's model.</summary>
    public static bool IsReady => Plan.Value.IsReady;

    public static IEnumerable<float> BuildPlace(Scene scene) => Plan.Value.Build(scene);

    public static void BuildBelow(SceneObject it) => Plan.Value.BuildBelow(it);

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene)
    {
        // The current day has to be among the story's days, or this throws.
        var day = StoryText.Days.First(static d => d.Number == MysteryBook.Instance.Day);
        var (start, hour) = (day.Start, HourOf(day));
        PlaceScenes.Light(scene, Plan.Value, hour);
        foreach (float progress in Plan.Value.Build(scene))
        {
            // The plan takes the first 95 percent: half of it done reports 0.475. The steps below
            // fill the rest, up to 1.
            yield return progress * 0.95f;
        }

        // The first piece of each kind takes long to model. Doing it early avoids a delayed frame when a day is placed.
        foreach (string kind in StoryText.Days.SelectMany(static d => d.Objectives.Values.OfType<QVRJSONStoryModeItem>()).Select(static i => i.resourceItem).Distinct())
        {
            scene.World.Spawn(kind).Destroy();
            yield return 0.97f;
        }

        var (at, yaw) = (new Vector3(start.px, start.py, start.pz), start.ry);
        // The day's start is both the arrival point and the only place in the list.
        Spots.AddStarts(scene, at, yaw, [at]);
        scene.Add("StandInCamera", at + new Vector3(0f, 1.6f, 0f), new Vector3(0f, yaw, 0f)).Add<StandInCamera>();
        scene.Add("VisitHour").Add<VisitHour>(v => v.Hour = hour);
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    /// <summary>
    /// PictureCamera needs at least seven numbers: two groups of three, then a single one.
    /// </summary>
    internal static IEnumerable<PlacePicture> Pictures => StoryText.Days.Select(static day => new PlacePicture(
        day.Picture, static scene => Plan.Value.Build(scene),
        () => (new(day.PictureCamera[0], day.PictureCamera[1], day.PictureCamera[2]), new(day.PictureCamera[3], day.PictureCamera[4], day.PictureCamera[5]), day.PictureCamera[6]), HourOf(day)));

    [CatalogueFamily("pictures of the mysteries")]
    public static void AddPictures(Catalogue catalogue)
    {
        foreach (var picture in Pictures)
        {
            // The picture is made when the catalogue calls for it, not while it is being added.
            catalogue.AddPassingAsset(picture.Name, () => picture.Show(PictureWidth, PictureHeight));
        }
    }

    /// <summary>
    /// Read with a decimal point whatever the player's language: "18.5" is half past six in the
    /// evening. A missing or unreadable time gives DefaultHour.
    /// </summary>
    private static float HourOf(StoryDay day) => float.TryParse(day.Start.time, CultureInfo.InvariantCulture, out float told) ? told : DefaultHour;

    [Scene("gallery-" + Name)]
    public static IEnumerable<float> Gallery(Scene scene) => StoryViews.Show(scene, Plan.Value, DefaultHour);

    [Scene("gallery-" + Name + "-rooms")]
    public static IEnumerable<float> Rooms(Scene scene) => StoryViews.ShowRooms(scene, Plan.Value, DefaultHour);

    [Scene("gallery-" + Name + "-rooms-night")]
    public static IEnumerable<float> DarkRooms(Scene scene) => StoryViews.ShowRooms(scene, Plan.Value, SchoolClock.Night);
}
