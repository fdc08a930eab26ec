/*
 * Estimates how much surrounding light reaches each vertex, using a grid with one bit per cell.
 * Construct it with the bounds, call Fill for all drafts that cast soft shadow, and call Shade
 * once those calls have ended, since it reads the finished grid. Fill marks the cells that
 * triangles pass through; Shade sends rays from each vertex through the grid and darkens its
 * colour by the share that is blocked.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Soft shadow in corners and under things, painted into the vertex colours.</summary>
/// <remarks>The slowest methods are compiled with full optimization at once, since a whole map is shaded before its first picture.</remarks>
public sealed class Occlusion
{
    private const float CellMetres = 0.25f;

    private static readonly Vector3[] Rays = MakeRays();

    private readonly Vector3 _min;
    private readonly int _sizeX;
    private readonly int _sizeY;
    private readonly int _sizeZ;

    /// <summary>
    /// The cell number shifted right by 5 picks the word and its low 5 bits pick the bit, because
    /// C# masks the shift count of an int. Cell 70 is bit 6 of word 2.
    /// </summary>
    private readonly int[] _filledCellBits;

    public Occlusion(Bounds bounds)
    {
        // A margin of 1 m on all sides. For bounds 10 m wide the grid has 12 / 0.25 + 1 = 49 cells
        // along that axis.
        _min = bounds.Min - new Vector3(1f);
        var size = (bounds.Size + new Vector3(2f)) / CellMetres;
        (_sizeX, _sizeY, _sizeZ) = ((int)size.X + 1, (int)size.Y + 1, (int)size.Z + 1);
        _filledCellBits = new int[((_sizeX * _sizeY * _sizeZ) + 31) / 32];
    }

    /// <summary>Several threads can call it at once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Fill(Shapes.Draft draft)
    {
        var points = draft.Positions;
        var indices = draft.Indices;
        for (int i = 0; i < indices.Length; i += 3)
        {
            var (a, b, c) = (points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]);
            if (IsOutside(a, b, c))
            {
                continue;
            }

            // Takes samples less than a cell apart along both edges from the first corner.
            var (u, v) = (b - a, c - a);
            int across = (int)(u.Length() / (CellMetres * 0.8f)) + 1;
            // An edge of 0.5 m gives 3 steps of about 0.17 m, so no cell along it is jumped over.
            int up = (int)(v.Length() / (CellMetres * 0.8f)) + 1;
            for (int j = 0; j <= across; j++)
            {
                float t = (float)j / across;
                var start = a + (u * t);
                // Rows get shorter towards the second corner, which keeps the samples inside the
                // triangle. With up = 4, the row halfway along has rest = 2, and the last row is a
                // single point.
                int rest = (int)(up * (1f - t));
                for (int k = 0; k <= rest; k++)
                {
                    int cell = CellAt(start + (v * ((float)k / up)));
                    // Reading without a lock is enough here: bits are set but not cleared, so an
                    // outdated read merely repeats the atomic write. That write must be atomic
                    // because 32 cells share a word.
                    if (cell >= 0 && !IsFull(cell))
                    {
                        Interlocked.Or(ref _filledCellBits[cell >> 5], 1 << cell);
                    }
                }
            }
        }
    }

    /// <param name="open">Part of the surrounding light that reaches the surface.</param>
    public static Color Dim(Color color, float open)
    {
        // With open = 1 the colour is unchanged. With open = 0 red keeps 60 %, green 53 % and blue
        // 62 %, so shadows lean towards violet. Alpha is kept.
        float lost = 1f - open;
        return Color.FromParts(
            color.R / 255f * (1f - (0.4f * lost)), color.G / 255f * (1f - (0.47f * lost)), color.B / 255f * (1f - (0.38f * lost)), color.A / 255f);
    }

    /// <summary>
    /// Multiplies into the existing colours, so a second call on the same draft darkens it again.
    /// </summary>
    public void Shade(Shapes.Draft draft)
    {
        var points = draft.Positions;
        var normals = draft.Normals;
        var colors = draft.Colors;
        for (int i = 0; i < points.Length; i++)
        {
            colors[i] = Dim(colors[i], OpenShare(points[i], normals[i]));
        }
    }

    private static Vector3[] MakeRays()
    {
        // Evenly spread directions.
        var rays = new Vector3[22];
        for (int i = 0; i < rays.Length; i++)
        {
            // Heights run in equal steps from about 0.95 to -0.95, and each ray turns by the
            // golden angle, so the rays don't line up in columns. The radius keeps their length at
            // 1.
            float y = 1f - (((2f * i) + 1f) / rays.Length);
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            float r = MathF.Sqrt(1f - (y * y));
            rays[i] = new Vector3(cos * r, y, sin * r);
        }

        return rays;
    }

    /// <summary>
    /// Averages the free distance of the rays, weighted by their cosine to the normal, which must
    /// have length 1.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float OpenShare(Vector3 point, Vector3 normal)
    {
        // Starts at a distance from the surface, to skip the cells that the surface itself fills.
        var start = point + (normal * CellMetres * 1.45f);
        float all = 0f;
        float free = 0f;
        foreach (var ray in Rays)
        {
            float weight = Vector3.Dot(ray, normal);
            // Leaves out rays that point into the surface or run nearly along it, where the
            // surface's own cells would count as blockers.
            if (weight < 0.15f)
            {
                continue;
            }

            all += weight;
            float reach = 1f;
            for (int step = 0; step < 5; step++)
            {
                int cell = CellAt(start + (ray * (CellMetres * (step + 0.5f))));
                if (cell >= 0 && IsFull(cell))
                {
                    // A hit in the first step counts 0 and in the last 0.8; a ray that meets
                    // nothing within about 1.1 m counts 1. Samples outside the grid count as free.
                    reach = step / 5f;
                    break;
                }
            }

            free += weight * reach;
        }

        // Half of the light free gives 0.75, and nothing free still gives 0.35. From a share of
        // about 0.81 the result is 1, so slightly covered surfaces aren't dimmed.
        return Math.Clamp(0.35f + (0.8f * free / all), 0f, 1f);
    }

    /// <summary>
    /// A quick test with the triangle's bounding box. A triangle that passes can still have samples
    /// outside, which CellAt rejects.
    /// </summary>
    private bool IsOutside(Vector3 a, Vector3 b, Vector3 c)
    {
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)) - _min, Vector3.Max(a, Vector3.Max(b, c)) - _min);
        return max.X < 0f || max.Y < 0f || max.Z < 0f || min.X > _sizeX * CellMetres || min.Y > _sizeY * CellMetres || min.Z > _sizeZ * CellMetres;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private bool IsFull(int cell) => (_filledCellBits[cell >> 5] & (1 << cell)) != 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private int CellAt(Vector3 point)
    {
        var p = (point - _min) / CellMetres;
        var (x, y, z) = ((int)p.X, (int)p.Y, (int)p.Z);
        // Tests p rather than the whole numbers for the lower limit, because the cast rounds -0.5
        // to 0. X runs fastest, then Z, then Y.
        return p.X < 0f || p.Y < 0f || p.Z < 0f || x >= _sizeX || y >= _sizeY || z >= _sizeZ ? -1 : (((y * _sizeZ) + z) * _sizeX) + x;
    }
}
