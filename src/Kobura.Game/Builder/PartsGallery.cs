/*
 * Registers templates that lay out many building parts side by side for viewing: things by
 * department, kinds of cubes, houses and looks. AddTo makes one template for each department and
 * leaves its layout to Lay, while the other methods are templates themselves. Each fills the scene
 * object it is given, and patterns, colours and looks are shown through the Dye of the spawned
 * things.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <summary>Galleries for developers, such as "gallery-things-house" with all things of a department.</summary>
internal static class PartsGallery
{
    private const float SpacingMetres = 5f;

    [CatalogueFamily("gallery-things")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string department in ThingKind.All.Select(static k => k.Department).Distinct())
        {
            // The things are gathered when the template is built, not when it is registered.
            catalogue.AddTemplate("gallery-things-" + department.ToLowerInvariant().Replace(' ', '-'), it => Lay(it, [.. ThingKind.All.Where(k => k.Department == department)]));
        }
    }

    [Template("gallery-cubes")]
    public static void Cubes(SceneObject it)
    {
        var grid = new CubeGrid();
        foreach (var (i, kind) in CubeKind.All.Index())
        {
            // Rows of eight rise like stairs, each one higher and one further along z: cube 10
            // goes to (5, 1, 6).
            grid.Set(CubeGrid.NumberOf(7 - (i % 8), i / 8, 7 - (i / 8)), kind.Turned(0));
        }

        it.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (new CubeBlock(grid, 0, 0, 0).Draw(), CubeFace.Material));
    }

    [Template("gallery-houses")]
    public static void Houses(SceneObject it)
    {
        foreach (var (i, house) in TextTable.Read("houses").Blocks.Index())
        {
            foreach (var piece in HousePiece.Read(house))
            {
                // Negating x and z is the same half turn about the upright axis that the rotation
                // gets, so the pieces still fit together. Houses stand 11 apart, the first at x =
                // 11.
                var thing = it.World.Spawn(
                    piece.Kind.Template, piece.Form.Place * new Vector3(-1f, 1f, -1f) + new Vector3((1 - i) * 11f, 0f, 0f),
                    Angles.ToRotation(0f, 180f, 0f) * piece.Form.Turn, it.Transform);
                thing.GetOrAdd<Dye>().Show(piece.Form.Color, piece.Form.Pattern, false);
            }
        }
    }

    [Template("gallery-looks-of-things")]
    public static void Looks(SceneObject it)
    {
        // Each look appears twice, on a window and on the bench beside it: i = 5 is look 2 on a
        // bench.
        for (int i = 0; i < ThingLook.All.Count * 2; i++)
        {
            var thing = it.World.Spawn(i % 2 == 0 ? "build/window" : "props/bench");
            thing.Transform.SetParent(it.Transform, keepWorld: false);
            thing.Transform.LocalPosition = new Vector3((3 - (i / 2)) * 3.5f, 0f, i % 2 * 2f);
            thing.GetOrAdd<Dye>().Show(null, null, false, ThingLook.All[i / 2]);
        }
    }

    private static void Lay(SceneObject it, IReadOnlyList<ThingKind> kinds)
    {
        // Makes the wall of things wider than high: 20 things give 7 columns.
        int wide = (int)MathF.Ceiling(MathF.Sqrt(kinds.Count * 1.9f));
        for (int i = 0; i < kinds.Count; i++)
        {
            var thing = it.World.Spawn(kinds[i].Template);
            // Measured before scaling, as the size and the height below are worked out from it.
            var bounds = Bounds.Of(thing);
            // Fits the longest side into 4.2 metres, but enlarges at most 2.2 times: a thing of 6
            // metres shrinks to 0.7.
            float size = MathF.Min(2.2f, SpacingMetres * 0.84f / MathF.Max(bounds.Size.Y, MathF.Max(bounds.Size.X, bounds.Size.Z)));
            thing.Transform.SetParent(it.Transform, keepWorld: false);
            thing.Transform.LocalScale = new Vector3(size);
            // The whole-number division puts the first things in the top row; subtracting the
            // scaled lowest point sets each thing's bottom on its row.
            thing.Transform.LocalPosition = new Vector3(((i % wide) - ((wide - 1) / 2f)) * -SpacingMetres, ((kinds.Count - 1 - i) / wide * SpacingMetres) - (bounds.Min.Y * size), 0f);
            // Every second thing shows a variant, so that plain ones can be seen among them.
            if (kinds[i].Variants is { Count: > 0 } variants && i % 2 == 1)
            {
                thing.GetOrAdd<Dye>().Show(null, variants[i % variants.Count], false);
            }
        }
    }
}
