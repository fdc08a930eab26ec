/*
 * Describes the pictures of places and decides which view stands for each journey. Backgrounds
 * lists fixed views, and Of turns a journey into a picture on demand; AddTo, Find and Ahead
 * combine the two. A PlacePicture only carries the functions that build the scene and give the
 * camera's view, and these run when its world is created, not when the picture is described here.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Game.Places.Town;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class PlacePictures
{
    private static readonly PlacePicture[] Backgrounds =
    [
        Town("backgrounds/BG_QZ", new(0.8f, 1.7f, -8f), new(-0.4f, 4.4f, 20f), 58f, 10f),
        Town("backgrounds/BG_QZ 1", new(-9f, 1.6f, 9f), new(-18f, 3.4f, 17f), 60f, 16.5f),
        Town("backgrounds/BG_TOKZE_SCHOOL_ENTERING", new(1.2f, 1.7f, 21f), new(-0.6f, 5.8f, 38f), 66f, 7.4f),
        Town("backgrounds/BG_TOKZE_DREAMVILAGGE", new(-66f, 2.2f, -8f), new(-84f, 1.7f, 8f), 58f, 9f),
        Town("backgrounds/BG_TOKZE_NIGHT", new(2f, 1.7f, -9f), new(-1f, 4.8f, 20f), 60f, 22f),
        new(
            "backgrounds/BG_TOKZE_NIGHT_GHOST", static scene => TownAreas.All.Build(scene).Concat(AddGhost(scene)),
            static () => (new(2f, 1.7f, -9f), new(-1f, 4.8f, 20f), 60f), 22f),
        Of("backgrounds/BG_QEV", EveningFair.Map, 1, 19.4f),
        Of("backgrounds/BG_QVR_ZERO", EveningFair.Map, 7, 19.4f),
        Of("VW_BACKGROUNDS/BG_VW", LighthouseIsland.Map, 3, 16.5f),
        Of("VW_BACKGROUNDS/BG_YH", LighthouseIsland.Map, 5, 9f),
        Of("VW_BACKGROUNDS/BG_VELDRUN_MMORPG", LighthouseIsland.Map, 8, 18.4f),
    ];

    [CatalogueFamily("pictures of places")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var picture in Backgrounds.Concat(Journey.All.Select(Of)))
        {
            catalogue.AddPassingAsset(picture.Name, picture.Show);
        }
    }

    public static PlacePicture? Find(string name) => Backgrounds.Concat(Journey.All.Select(Of)).FirstOrDefault(p => p.Name == name);

    /// <summary>Pictures to prepare in advance, the likeliest first.</summary>
    public static IEnumerable<PlacePicture> Ahead
    {
        get
        {
            var story = Backgrounds.Where(static b => EditionHas.TokazeStory && b.Name.StartsWith("backgrounds/BG_TOKZE", StringComparison.Ordinal));
            // The usual journey leads and is left out of the later group, so it isn't prepared
            // twice.
            return [Of(Journey.Usual), .. story, .. Journey.AllOfEdition.Where(static j => j != Journey.Usual).Select(Of)];
        }
    }

    /// <summary>
    /// The first match decides: the journey's own photo, then view 0 of its map, at hour 10 if the
    /// map has none, then the two special cases, and last a general view of the town.
    /// </summary>
    public static PlacePicture Of(Journey journey) => journey.Photo is { } photo ? photo : journey.Map is GameMap map
        ? Of(journey.Picture, map, 0, map.Hour ?? 10f)
        : journey == Journey.Tokaze ? new(
            journey.Picture, static scene => PlacePlans.Of(Journey.Tokaze.Scene).Build(scene), static () => (new(3f, 3.7f, -24f), new(-1f, 6f, 30f), 56f), 10f)
        : journey.Picture == LittlePlanet.Picture.Name ? LittlePlanet.Picture
        : Town(journey.Picture, new(0f, 1.6f, -9f), new(0f, 3.9f, 20f), 58f, 10f);

    /// <summary>
    /// Runs after the town's building steps have been used up, because Concat starts it only then.
    /// </summary>
    private static IEnumerable<float> AddGhost(Scene scene)
    {
        var ghost = scene.Add("Ghost", new Vector3(-8.2f, 12.2f, 21f), new Vector3(0f, 165f, 8f));
        FriendlyGhost.Prop.Build(ghost);
        ghost.Transform.LocalScale = new(1.7f);
        yield return 1f;
    }

    /// <summary>
    /// Views is read when the camera is placed, after the build, so the index isn't checked here:
    /// sight 8 needs a map with at least nine views.
    /// </summary>
    private static PlacePicture Of(string name, GameMap map, int sight, float hour) =>
        new(name, scene => map.BuildWithoutPeople(scene, hour), () => map.Views[sight], hour) { FreeModels = map.FreeModels };

    private static PlacePicture Town(string name, Vector3 from, Vector3 to, float view, float hour) =>
        new(name, static scene => TownAreas.All.Build(scene), () => (from, to, view), hour);
}
