/*
 * Divides a mesh into surfaces by colour, so that they can be dyed one by one. Divide adds up the
 * area of each colour, makes the largest ones main colours and counts close shades towards them;
 * Only then copies the triangles of each group into a mesh of its own. In keeps the result for
 * each mesh.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game.Builder;

namespace Kobura.Game.Customization.Handmade;

/// <summary>All triangles of a mesh that have one colour or its shades.</summary>
/// <param name="Light">Factor for the lightness of dyes. With it, a mesh that is dyed surface by surface looks like one that is dyed as a whole.</param>
internal sealed record MeshSurface(Color Color, float Light, Mesh Mesh)
{
    // Between colours with channels from 0 to 255.
    private const float MostShadeDistance = 34f;

    /// <summary>
    /// Holds its keys weakly, so it doesn't keep meshes alive. A mesh that is changed after the
    /// first call keeps its old division.
    /// </summary>
    private static readonly ConditionalWeakTable<Mesh, IReadOnlyList<MeshSurface>> Known = [];

    public static IReadOnlyList<MeshSurface> In(Mesh mesh) => Known.GetValue(mesh, Divide);

    private static IReadOnlyList<MeshSurface> Divide(Mesh mesh)
    {
        var areas = new Dictionary<Color, float>();
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Positions[mesh.Indices[i]], mesh.Positions[mesh.Indices[i + 1]], mesh.Positions[mesh.Indices[i + 2]]);
            // The first corner's colour stands for the whole triangle, here and when the triangles
            // are handed out below.
            var color = ColorOf(mesh, i);
            // The cross product is twice the area, which doesn't matter as the sums are only
            // compared with each other.
            areas[color] = areas.GetValueOrDefault(color) + Vector3.Cross(b - a, c - a).Length();
        }

        var (mains, groups) = (new List<Color>(), new Dictionary<Color, int>());
        // Large areas come first and so become the main colours. Equal areas are ordered by their
        // hex text, which keeps the result the same from run to run.
        foreach (var color in areas.OrderByDescending(static a => a.Value).ThenBy(static a => a.Key.ToHex(), StringComparer.Ordinal).Select(static a => a.Key))
        {
            // Compares with main colours only, so shades can't form a chain. Greys of 100 and 115
            // are about 26 apart and belong together; 100 and 120 are about 34.6 apart and don't.
            int group = mains.FindIndex(m => Vector4.Distance(m.ToVector(), color.ToVector()) * 255f < MostShadeDistance);
            if (group < 0)
            {
                group = mains.Count;
                mains.Add(color);
            }

            groups[color] = group;
        }

        // A mesh of one colour is used as it is, without a copy, and one without triangles gives
        // an empty list.
        if (mains.Count < 2)
        {
            return mains.ConvertAll(color => new MeshSurface(color, 1f, mesh));
        }

        float lightest = mesh.Colors!.Max(Dye.LightnessOf);
        // A main colour as light as the lightest corner gets a factor of 1. The lookup in groups
        // can't fail, as the loop above has entered the colour of every triangle.
        return mains.Select((color, group) => new MeshSurface(
            color, Dye.ShadeOf(Dye.LightnessOf(color) / lightest) / Dye.ShadeOf(1f), Only(mesh, i => groups[ColorOf(mesh, i)] == group))).ToList();
    }

    /// <summary>Leaves out the opacity, which stores shading.</summary>
    private static Color ColorOf(Mesh mesh, int index) => mesh.Colors![mesh.Indices[index]] with { A = 255 };

    /// <summary>
    /// The test receives the position of a triangle's first index, so 0, 3, 6 and so on.
    /// </summary>
    private static Mesh Only(Mesh mesh, Func<int, bool> takes)
    {
        var (part, places) = (new Surface(), new Dictionary<int, int>());
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            if (takes(i))
            {
                part.Triangle(Copy(mesh.Indices[i]), Copy(mesh.Indices[i + 1]), Copy(mesh.Indices[i + 2]));
            }
        }

        return part.ToMesh(mesh.Name);

        // Copies a corner once and then reuses it, so two triangles with a common edge still have
        // four corners, not six. The corner keeps its full colour, including the opacity that
        // ColorOf ignores.
        int Copy(int corner)
        {
            if (!places.TryGetValue(corner, out int place))
            {
                places[corner] = place = part.Corner(mesh.Positions[corner], mesh.Normals[corner], mesh.TexCoords?[corner] ?? default, mesh.Colors![corner]);
            }

            return place;
        }
    }
}
