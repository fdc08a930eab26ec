/*
 * Lays out one picture for each view on a sheet far below the scene. Each view gets a camera that
 * draws into its own texture, and a card on the sheet shows that texture. A last, flat camera
 * looks at the sheet alone. The sheet's layer keeps the two kinds of camera apart.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Scenes;

/// <summary>Shows views of a scene in rows and columns, for a 16:9 picture.</summary>
internal static class ViewSheet
{
    private const int Columns = 4;

    private const int ViewWidthPixels = 784;

    private const int SheetLayer = 31;

    /// <param name="views">For each picture the camera's position, its target, and the field of view in degrees.</param>
    public static void Add(Scene scene, IReadOnlyList<(Vector3 From, Vector3 To, float View)> views)
    {
        // Rounds up to whole rows, but never below three: 12 views give 3 rows, 13 give 4, and 2
        // still give 3.
        int rows = Math.Max(3, (views.Count + Columns - 1) / Columns);
        // The sheet is 4 units wide and 2.25 high for 16:9, so three rows are 0.75 high each and
        // their textures 784 by 588 pixels.
        float height = 4f / 16f * 9f / rows;
        var card = Card(height);
        var sheet = scene.Add("Sheet", new Vector3(0f, -400f, 0f));
        for (int i = 0; i < views.Count; i++)
        {
            var texture = new Texture(ViewWidthPixels, (int)(ViewWidthPixels * height), $"view {i}");
            var (from, to, view) = views[i];
            var camera = scene.Add("View", from);
            camera.Transform.LookAt(to);
            camera.Add<Camera>(c =>
            {
                c.FieldOfView = view;
                c.Target = texture;
                // Everything but the sheet, so that no picture can show the pictures.
                c.Layers = ~(1u << SheetLayer);
            });
            // Fills from the top left: with three rows, picture 5 is in column 1 and row 1, at x
            // -0.5 and y 0.
            var picture = sheet.AddChild("Picture", new Vector3((i % Columns) - 1.5f, (((rows - 1) / 2f) - (i / Columns)) * height, 0f));
            picture.Layer = SheetLayer;
            picture.Add<MeshRenderer>(r =>
            {
                r.Mesh = card;
                r.Material = new Material("view") { Shading = Shading.Unlit, Texture = texture };
                r.CastsShadow = false;
            });
        }

        var viewer = scene.Add("SheetCamera", sheet.Transform.Position - (Vector3.UnitZ * 5f));
        viewer.Add<Camera>(c =>
        {
            // Half of the sheet's height of 2.25, since the size counts from the middle to the
            // edge.
            c.OrthographicSize = 4f / 16f * 9f / 2f;
            c.Order = 100;
            c.Layers = 1u << SheetLayer;
            c.Background = Color.FromHex("#FFF6E6");
        });
    }

    private static Mesh Card(float height)
    {
        // Slightly less than half a cell, which leaves a thin gap between pictures.
        var (x, y) = (0.49f, height * 0.49f);
        return new Mesh(
            [new(-x, -y, 0f), new(x, -y, 0f), new(x, y, 0f), new(-x, y, 0f)],
            [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            [0, 3, 2, 0, 2, 1],
            "card")
        {
            TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
        };
    }
}
