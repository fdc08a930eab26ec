/*
 * Packs a person's trimmings into one string of names and colours, then sews them together as a
 * single worn piece. Of writes the string, Make wraps it in a scene object, and Sew reads it back
 * once the wearer's cut is known. Sew splits at spaces and at the first '#', so a piece's name may
 * hold neither.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>All painted nails of a person, or all studs and armour, as one mesh.</summary>
internal static class TrimmingSet
{
    private const float NailMetres = 0.02f, BandMetres = 0.13f, PlateMetres = 0.2f;

    public static WornThing? Of(string place, IEnumerable<(string Piece, Color Color)> pieces) =>
        string.Join(' ', pieces.Select(static p => p.Piece + p.Color.ToHex())) is { Length: > 0 } set ? new WornThing(place) { Set = set } : null;

    public static SceneObject Make(World world, string set)
    {
        // The name carries the whole set because WornPiece asks for shared meshes by template or
        // object name; different sets must not get the same meshes.
        var it = world.Create("trimmings " + set);
        it.Add(new WornPiece
        {
            LargestPartMetres = set.Contains("armor", StringComparison.Ordinal) ? PlateMetres : set.Contains("studs", StringComparison.Ordinal) ? BandMetres : NailMetres,
            Sewn = cut => Sew(set, cut),
            Material = new Material("trimmings") { Gloss = 0.7f, Outline = WornTemplates.OutlineMetres },
        });
        return it;
    }

    private static Mesh[] Sew(string set, Cut cut)
    {
        var all = new Craft();
        foreach (string piece in set.Split(' '))
        {
            int color = piece.IndexOf('#', StringComparison.Ordinal);
            all.Add(TrimmingTemplates.Make(piece[..color], cut).Dyed(Color.FromHex(piece[color..])));
        }

        return all.ToMeshes("trimmings");
    }
}
