/*
 * Registers each map part as a catalogue template and shows the same parts in two gallery scenes,
 * seen from inside or outside. Both scenes hand a camera rule to Show, which places the templates
 * by the names that AddTo gave them. Show runs step by step, so the ground and the views are added
 * only when its caller reads it to the end.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Scenes;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class MapParts
{
    private const float GallerySpacingMetres = 80f;

    private static IReadOnlyList<MapPart> All => Doors.All<MapPart>();

    [CatalogueFamily("map parts")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var part in All)
        {
            catalogue.AddTemplate("aimaps/" + part.TemplateName, part.Build);
        }
    }

    [Scene("gallery-maps")]
    public static IEnumerable<float> Inside(Scene scene) => Show(scene, static p => (p.CameraPosition, p.CameraTarget, 64f));

    [Scene("gallery-maps-outside")]
    public static IEnumerable<float> Outside(Scene scene) =>
        Show(scene, static p => (new Vector3(-0.5f, 0.65f, 1.25f) * MathF.Max(12f, p.Radius * 1.15f), new Vector3(0f, 2f, 0f), 50f));

    private static IEnumerable<float> Show(Scene scene, Func<MapPart, (Vector3 From, Vector3 To, float View)> view)
    {
        var views = new List<(Vector3, Vector3, float)>();
        for (int i = 0; i < All.Count; i++)
        {
            // Four parts make a row: part 5 goes to column 1 of row 1, at (80, 0, 80).
            var at = new Vector3(i % 4 * GallerySpacingMetres, 0f, i / 4 * GallerySpacingMetres);

            // The fronts face south, towards the sun.
            scene.Place("aimaps/" + All[i].TemplateName, at, new Vector3(0f, 180f, 0f));
            var (from, to, field) = view(All[i]);
            // A half turn about Y negates X and Z, so the camera points must be turned like the
            // part.
            var turn = new Vector3(-1f, 1f, -1f);
            views.Add(((from * turn) + at, (to * turn) + at, field));
            yield return (i + 1f) / All.Count;
        }

        var ground = new Model();
        Town.Ground.Grass(ground, -200f, -200f, 500f, 500f, 20f);
        ModelObjects.Show(scene.Add("Meadow"), MeshCutter.Cut(ground, 1000f));
        ViewSheet.Add(scene, views);
    }
}
