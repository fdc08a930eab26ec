using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Sorts the triangles of a large mesh by the size of the feature that they belong to: walls first, then window sills,
/// railings and petals. From afar the first part alone looks the same and costs less.
/// </summary>
internal static class FeatureOrder
{
    /// <summary>Smaller meshes are not worth the sorting.</summary>
    private const int LeastIndices = 2400;

    /// <summary>Sizes in metres at which the drawing may stop.</summary>
    private static readonly float[] Sizes = [0.25f, 0.16f, 0.1f, 0.065f, 0.04f, 0.025f, 0f];

    /// <summary>Sorts a run of indices in place and gives the number of indices up to each size; null if there is nothing to gain.</summary>
    public static int[]? Sort(Mesh mesh, Span<ushort> indices)
    {
        if (mesh.IsSkinned || indices.Length < LeastIndices)
        {
            return null;
        }

        var features = Join(mesh.Positions.Length, indices);
        var boxes = new Dictionary<int, Bounds>();
        foreach (ushort i in indices)
        {
            int feature = Root(features, i);
            var at = mesh.Positions[i];
            boxes[feature] = boxes.TryGetValue(feature, out var box) ? new Bounds(Vector3.Min(box.Min, at), Vector3.Max(box.Max, at)) : new Bounds(at, at);
        }

        // The step in which each feature is drawn first.
        var steps = boxes.ToDictionary(static b => b.Key, static b => Array.FindIndex(Sizes, s => Breadth(b.Value.Size) >= s));
        var counts = new int[Sizes.Length];
        var sorted = new ushort[indices.Length];
        int count = 0;
        for (int step = 0; step < Sizes.Length; step++)
        {
            for (int i = 0; i < indices.Length; i += 3)
            {
                if (steps[Root(features, indices[i])] == step)
                {
                    indices.Slice(i, 3).CopyTo(sorted.AsSpan(count));
                    count += 3;
                }
            }

            counts[step] = count;
        }

        sorted.CopyTo(indices);
        return counts;
    }

    /// <summary>How many indices show all features of at least that size.</summary>
    public static int CountOf(int[] counts, float size)
    {
        int step = Array.FindIndex(Sizes, s => s <= size);
        return counts[step];
    }

    /// <summary>A rail is as visible as it is thick, a sheet as it is narrow: the middle one of the three sides counts.</summary>
    private static float Breadth(Vector3 size) =>
        size.X + size.Y + size.Z - MathF.Max(size.X, MathF.Max(size.Y, size.Z)) - MathF.Min(size.X, MathF.Min(size.Y, size.Z));

    private static int[] Join(int corners, ReadOnlySpan<ushort> indices)
    {
        var parents = new int[corners];
        for (int i = 0; i < corners; i++)
        {
            parents[i] = i;
        }

        for (int i = 0; i < indices.Length; i += 3)
        {
            int root = Root(parents, indices[i]);
            parents[Root(parents, indices[i + 1])] = root;
            parents[Root(parents, indices[i + 2])] = root;
        }

        return parents;
    }

    private static int Root(int[] parents, int i)
    {
        while (parents[i] != i)
        {
            i = parents[i] = parents[parents[i]];
        }

        return i;
    }
}
