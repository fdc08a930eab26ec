using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public readonly record struct PaintedMesh(Finish Finish, Mesh Mesh);

/// <summary>Cuts large models into meshes for one finish and one square of ground each, so that meshes out of view needn't be drawn.</summary>
public static class MeshCutter
{
    /// <summary>The graphics card numbers corners with 16 bits.</summary>
    private const int MostMeshCorners = 65000;

    private const float SmallSquareSideMetres = 24f;

    /// <param name="square">Side of the squares in metres; infinite for one piece.</param>
    /// <param name="isLasting">Whether the corners are still needed after the meshes are shown, to dye or mirror them.</param>
    public static List<PaintedMesh> Cut(Model model, float square, bool isLasting = false, bool isSeenFromAfar = false)
    {
        var meshes = new List<PaintedMesh>();
        foreach (var finish in Enum.GetValues<Finish>())
        {
            if (model.DraftOf(finish) is { IsEmpty: false } draft)
            {
                int[] known = new int[draft.CornerCount];
                foreach (var part in Group(draft, finish.IsSmall() ? MathF.Min(square, SmallSquareSideMetres) : square))
                {
                    // Only the floor's upper side stays in memory, as footsteps need it. Walls and ceilings can have the same finish.
                    var tops = isLasting || !finish.CanBeFloor() ? [] : part.FindAll(t => FacesUp(draft, t));
                    if (tops.Count > 0)
                    {
                        meshes.Add(new PaintedMesh(finish, Take(draft, tops, known, isLasting: true)));
                    }

                    if (tops.Count < part.Count)
                    {
                        var others = tops.Count == 0 ? part : part.FindAll(t => !FacesUp(draft, t));
                        meshes.Add(new PaintedMesh(finish, Take(draft, others, known, isLasting, isSeenFromAfar && !finish.IsSmall())));
                    }
                }
            }
        }

        return meshes;
    }

    /// <param name="draw">Draws the thing in one finish. Called with each detail from 2 down to <paramref name="coarsest"/>.</param>
    public static PaintedMesh[] FineToCoarse(Action<Model, int> draw, int coarsest = 0)
    {
        return [.. Enumerable.Range(0, 3 - coarsest).Select(i => Make(2 - i))];

        PaintedMesh Make(int detail)
        {
            var model = new Model();
            draw(model, detail);
            var finish = Enum.GetValues<Finish>().First(f => model.DraftOf(f) is { IsEmpty: false });
            var draft = model.DraftOf(finish)!;

            return new PaintedMesh(finish, Take(draft, [.. Enumerable.Range(0, draft.TriangleCount)], new int[draft.CornerCount], isLasting: false));
        }
    }

    private static IEnumerable<List<int>> Group(Shapes.Draft draft, float square)
    {
        if (float.IsInfinity(square) && draft.CornerCount < MostMeshCorners)
        {
            return [Enumerable.Range(0, draft.TriangleCount).ToList()];
        }

        var groups = new Dictionary<(int, int, int), List<int>>();
        var points = draft.Positions;
        var indices = draft.Indices;
        for (int i = 0; i < draft.TriangleCount; i++)
        {
            var middle = (points[indices[i * 3]] + points[indices[(i * 3) + 1]] + points[indices[(i * 3) + 2]]) / 3f / square;
            var (x, z) = ((int)MathF.Floor(middle.X), (int)MathF.Floor(middle.Z));
            int part = 0;
            while (groups.TryGetValue((x, z, part), out var full) && full.Count * 3 >= MostMeshCorners)
            {
                part++;
            }

            if (!groups.TryGetValue((x, z, part), out var list))
            {
                groups[(x, z, part)] = list = [];
            }

            list.Add(i);
        }

        return groups.Values;
    }

    private static bool FacesUp(Shapes.Draft draft, int triangle)
    {
        var a = draft.Positions[draft.Indices[triangle * 3]];
        return Vector3.Cross(draft.Positions[draft.Indices[(triangle * 3) + 1]] - a, draft.Positions[draft.Indices[(triangle * 3) + 2]] - a).Y > 0f;
    }

    /// <param name="known">A buffer with one number for each corner. All numbers are 0 before and after the call.</param>
    private static Mesh Take(Shapes.Draft draft, List<int> triangles, int[] known, bool isLasting, bool isSeenFromAfar = false)
    {
        var indices = draft.Indices;
        var corners = new List<int>();
        int[] newIndices = new int[triangles.Count * 3];
        int at = 0;
        foreach (int t in triangles)
        {
            for (int k = 0; k < 3; k++)
            {
                int old = indices[(t * 3) + k];
                if (known[old] == 0)
                {
                    corners.Add(old);
                    known[old] = corners.Count;
                }

                newIndices[at++] = known[old] - 1;
            }
        }

        var (points, normals, colors) = (new Vector3[corners.Count], new Vector3[corners.Count], new Color[corners.Count]);
        for (int i = 0; i < corners.Count; i++)
        {
            int old = corners[i];
            (points[i], normals[i], colors[i]) = (draft.Positions[old], draft.Normals[old], draft.Colors[old]);
            known[old] = 0;
        }

        return new Mesh(points, normals, newIndices) { Colors = colors, OnlyShown = !isLasting, IsSeenFromAfar = isSeenFromAfar };
    }
}
