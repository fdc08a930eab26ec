/*
 * Renders a contact sheet of places in one picture. The three scenes differ only in the hour they
 * hand to the shared Build, which sets the time of day, builds the town and then the intro, and
 * yields its progress as it goes. Each entry of Views then gets a camera that draws into a texture
 * of its own, and a card far below the town shows that texture. A last flat camera sees nothing
 * but the cards, because they have a layer to themselves.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Intro;
using Kobura.Game.Resources.Places;
using Kobura.Game.Resources.Town;

namespace Kobura.Game.Resources.Scenes;

/// <summary>A sheet of views of the school, its town and the start scene.</summary>
public static class GalleryPlaces
{
    private const int Columns = 4;
    private const int Width = 784;
    private const int Height = 588;
    private const int SheetLayer = 31;

    /// <summary>
    /// Keeps the intro 900 units away from the town, as both stand in the same scene. The last view
    /// adds the same offset to its points.
    /// </summary>
    private static readonly Vector3 IntroOffset = new(900f, 0f, 0f);

    /// <summary>
    /// Twelve views fill four columns and three rows; a thirteenth would get row 3 at y = -1.5,
    /// below what the sheet camera covers.
    /// </summary>
    private static readonly (Vector3 From, Vector3 To, float View)[] Views =
    [
        (new(0f, 1.6f, -9f), new(0f, 3.9f, 20f), 58f),
        (new(-9f, 1.6f, 11f), new(-18f, 3.4f, 17f), 62f),
        (new(-15.8f, 1.8f, 45.5f), new(-21f, 0.7f, 40f), 68f),
        (new(2.4f, 5f, 39.2f), new(-3f, 4f, 44.5f), 68f),
        (new(36f, 2.2f, 39f), new(46f, 1.9f, 53f), 68f),
        (new(-20f, 11.8f, 40f), new(0f, 12.4f, 45f), 62f),
        (new(4f, 1.7f, -6f), new(-2.5f, 1.9f, -13f), 66f),
        (new(8f, 4.9f, 45.4f), new(13f, 4f, 40f), 68f),
        (new(-40f, 1.9f, -9f), new(-56f, 1.7f, -5f), 58f),
        (new(-70f, 1.8f, -2f), new(-84f, 1.7f, 6f), 58f),
        (new(-62f, 52f, -58f), new(-2f, 0f, 24f), 50f),
        (IntroPlan.Views[0].At + IntroOffset, IntroPlan.Avatar + IntroOffset + (Vector3.UnitY * 1.1f), 50f),
    ];

    [Scene("gallery-places")]
    public static IEnumerable<float> Build(Scene scene) => Build(scene, 10f);

    [Scene("gallery-places-evening")]
    public static IEnumerable<float> BuildEvening(Scene scene) => Build(scene, 18f);

    [Scene("gallery-places-night")]
    public static IEnumerable<float> BuildNight(Scene scene) => Build(scene, 22f);

    private static IEnumerable<float> Build(Scene scene, float hour)
    {
        TimeOfDay.Set(scene.World, hour);
        foreach (float progress in TownAreas.All.Build(scene))
        {
            // The town takes progress from 0 to 0.8, the intro from there to 0.95, and the
            // finished sheet gives 1.
            yield return progress * 0.8f;
        }

        foreach (float progress in MiyaneKoburaIntro.Areas.Build(scene, IntroOffset))
        {
            yield return 0.8f + (progress * 0.15f);
        }

        var sheet = scene.Add("Sheet", new Vector3(0f, -400f, 0f));
        for (int i = 0; i < Views.Length; i++)
        {
            var texture = new Texture(Width, Height, $"view {i}");
            var (from, to, view) = Views[i];
            var camera = scene.Add("View", from);
            camera.Transform.LookAt(to);
            camera.Add<Camera>(c =>
            {
                c.FieldOfView = view;
                c.Target = texture;
                // All layers but the sheet's, so that no view can show the cards.
                c.Layers = ~(1u << SheetLayer);
            });
            // Fields are 1 wide and 0.75 high, with the first view at the top left: i = 5 is
            // column 1, row 1, and lands at (-0.5, 0).
            var picture = sheet.AddChild("Picture", new Vector3((i % Columns) - 1.5f, (1 - (i / Columns)) * 0.75f, 0f));
            picture.Layer = SheetLayer;
            picture.Add<MeshRenderer>(r =>
            {
                r.Mesh = Card;
                r.Material = new Material("view") { Shading = Shading.Unlit, Texture = texture };
                r.CastsShadow = false;
            });
        }

        // The cards are a little smaller than their fields, which leaves an even gap.
        var viewer = scene.Add("SheetCamera", sheet.Transform.Position - (Vector3.UnitZ * 5f));
        viewer.Add<Camera>(c =>
        {
            // Half the height of a 16:9 picture that is four fields wide: 4 / 16 * 9 = 2.25, which
            // is also three rows of 0.75.
            c.FlatSize = 4f / 16f * 9f / 2f;
            c.Order = 100;
            c.Layers = 1u << SheetLayer;
            c.Background = Color.FromHex("#FFF6E6");
        });
        yield return 1f;
    }

    /// <summary>
    /// Faces -Z, where the sheet camera stands. Its 0.98 by 0.735 has the 4:3 shape of the
    /// textures, so nothing is stretched.
    /// </summary>
    private static readonly Mesh Card = new(
        [new(-0.49f, -0.3675f, 0f), new(0.49f, -0.3675f, 0f), new(0.49f, 0.3675f, 0f), new(-0.49f, 0.3675f, 0f)],
        [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        [0, 3, 2, 0, 2, 1],
        "card")
    {
        TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
    };
}
