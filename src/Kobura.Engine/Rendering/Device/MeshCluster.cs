/*
 * Cuts a mesh part into spatial clusters and reorders its indices to match. Sort copies the
 * triangles out with a step for the size of their feature, Split halves them by position until
 * groups are small, and Finish writes each group back, largest features first. A cluster's indices
 * therefore form one run from First, and CountOf tells how much of that run to draw for a given
 * size.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Triangles of a large mesh that lie close together, so that clusters out of view need not be drawn. The triangles are
/// sorted by the size of their features: from afar only the first ones are drawn.
/// </summary>
internal sealed class MeshCluster(Bounds bounds, int first, int[] counts)
{
    private const int MostTriangles = 900;

    public const int LeastPartTriangles = 1200;

    /// <summary>
    /// Must fall from large to small and end in 0, so that the smallest features find a step too.
    /// </summary>
    private static readonly float[] FeatureMetres = [0.4f, 0.25f, 0.16f, 0.1f, 0.065f, 0.04f, 0.025f, 0f];

    public Bounds Bounds => bounds;

    public int First => first;

    /// <summary>Number of indices that show all features of at least that size.</summary>
    public int CountOf(float size) => counts[StepOf(size)];

    /// <summary>Sorts the part's indices in place. Null if the part is too small or the mesh bends.</summary>
    public static MeshCluster[]? Sort(Mesh mesh, MeshPart part, int[] indices)
    {
        // A mesh marked as sorted needs just one triangle per part. Empty parts still stop here,
        // as Split reads the first triangle.
        if (mesh.IsSkinned || part.Count < (mesh.IsSorted ? 1 : LeastPartTriangles) * 3)
        {
            return null;
        }

        var own = indices.AsSpan(part.Start, part.Count);
        var features = new FeatureSizes(mesh, own);
        var triangles = new Triangle[part.Count / 3];
        for (int i = 0; i < triangles.Length; i++)
        {
            var (a, b, c) = (own[i * 3], own[(i * 3) + 1], own[(i * 3) + 2]);
            // One corner is enough, because a triangle's three corners belong to the same feature.
            float size = features[a];
            triangles[i] = new Triangle(a, b, c, StepOf(size), (mesh.Positions[a] + mesh.Positions[b] + mesh.Positions[c]) / 3f);
        }

        var clusters = new List<MeshCluster>();
        Split(mesh, triangles, part.Start, indices, clusters);
        return [.. clusters];
    }

    /// <summary>
    /// Gives the first step whose limit is not above the size: 0.2 passes 0.4 and 0.25 and stops at
    /// 0.16, step 2. CountOf(0.2) thus also includes features between 0.16 and 0.2.
    /// </summary>
    private static int StepOf(float size)
    {
        int step = 0;
        while (FeatureMetres[step] > size && step < FeatureMetres.Length - 1)
        {
            step++;
        }

        return step;
    }

    private static void Split(Mesh mesh, Span<Triangle> triangles, int first, int[] indices, List<MeshCluster> clusters)
    {
        var (min, max) = (triangles[0].Middle, triangles[0].Middle);
        foreach (var t in triangles)
        {
            (min, max) = (Vector3.Min(min, t.Middle), Vector3.Max(max, t.Middle));
        }

        var size = max - min;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        // The cut goes through the middle of the longest side, not through the median, so the
        // halves may differ in number. If all middles coincide, none lies below the plane and the
        // group stays whole, even above the limit; otherwise the recursion would not end.
        int half = triangles.Length <= MostTriangles ? 0 : Partition(triangles, axis, (min[axis] + max[axis]) / 2f);
        if (half == 0 || half == triangles.Length)
        {
            clusters.Add(Finish(mesh, triangles, first, indices));
            return;
        }

        Split(mesh, triangles[..half], first, indices, clusters);
        Split(mesh, triangles[half..], first + (half * 3), indices, clusters);
    }

    private static int Partition(Span<Triangle> triangles, int axis, float plane)
    {
        // Triangles before this position lie below the plane.
        int count = 0;
        for (int i = 0; i < triangles.Length; i++)
        {
            if (triangles[i].Middle[axis] < plane)
            {
                (triangles[i], triangles[count]) = (triangles[count], triangles[i]);
                count++;
            }
        }

        return count;
    }

    private static MeshCluster Finish(Mesh mesh, Span<Triangle> triangles, int first, int[] indices)
    {
        int[] counts = new int[FeatureMetres.Length];
        // The box is measured from corners, since they reach beyond the triangle middles used for
        // splitting.
        var (min, max) = (mesh.Positions[triangles[0].A], mesh.Positions[triangles[0].A]);
        int at = first;
        for (int step = 0; step < FeatureMetres.Length; step++)
        {
            foreach (var t in triangles)
            {
                if (t.Step == step)
                {
                    foreach (int corner in (ReadOnlySpan<int>)[t.A, t.B, t.C])
                    {
                        indices[at++] = corner;
                        (min, max) = (Vector3.Min(min, mesh.Positions[corner]), Vector3.Max(max, mesh.Positions[corner]));
                    }
                }
            }

            // A running total: 10 triangles in step 0, none in step 1 and 5 in step 2 give 30, 30
            // and 45.
            counts[step] = at - first;
        }

        return new MeshCluster(new Bounds(min, max), first, counts);
    }

    private readonly record struct Triangle(int A, int B, int C, int Step, Vector3 Middle);
}
