/*
 * Samples a place function on a grid and turns it into a plate with two faces and four rims. AddTo
 * writes all outside corners first, then the inside ones set back along the result of Normal, and
 * finds corners for the quads by arithmetic on that order. The rims reuse the corners of the
 * faces, so they have no normals of their own.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A thin bent plate with clean edges, such as a collar or a leaf.</summary>
public static class Slab
{
    /// <param name="place">Gives the place on the plate's outside for (across, down), both from 0 to 1.</param>
    /// <remarks>Seen from outside, "across" must run to the right, or the plate is inside out.</remarks>
    public static void AddTo(
        Surface surface, Func<float, float, Vector3> place, float thickness, int columns, int rows, Func<float, float, Vector2> coord, Color color)
    {
        int outer = surface.Positions.Count;
        // Adding count to the index of an outside corner gives its partner on the inside. Columns
        // and rows must be at least 1, or the divisions below give NaN.
        int count = (columns + 1) * (rows + 1);
        for (int side = 0; side < 2; side++)
        {
            for (int row = 0; row <= rows; row++)
            {
                for (int column = 0; column <= columns; column++)
                {
                    var (u, v) = (column / (float)columns, row / (float)rows);
                    var n = Normal(place, u, v);
                    surface.Corner(place(u, v) - (n * thickness * side), side == 0 ? n : -n, coord(u, v), color);
                }
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                // With 2 columns and 1 row, count is 6, and column 1 gives the quads 1, 2, 5, 4
                // and 7, 10, 11, 8, counted from outer. The second runs the other way round to
                // face inwards.
                int a = outer + (row * (columns + 1)) + column;
                surface.Quad(a, a + 1, a + columns + 2, a + columns + 1);
                surface.Quad(a + count, a + count + columns + 1, a + count + columns + 2, a + count + 1);
            }
        }

        for (int column = 0; column < columns; column++)
        {
            int top = outer + column;
            int bottom = outer + (rows * (columns + 1)) + column;
            surface.Quad(top + 1, top, top + count, top + count + 1);
            surface.Quad(bottom, bottom + 1, bottom + count + 1, bottom + count);
        }

        for (int row = 0; row < rows; row++)
        {
            int left = outer + (row * (columns + 1));
            int right = left + columns;
            surface.Quad(left, left + columns + 1, left + count + columns + 1, left + count);
            surface.Quad(right + columns + 1, right, right + count, right + count + columns + 1);
        }
    }

    private static Vector3 Normal(Func<float, float, Vector3> place, float u, float v)
    {
        // Samples are held within 0 to 1, so at an edge the slope comes from one side. Where the
        // plate shrinks to a point, the cross product vanishes and UnitZ avoids a NaN normal.
        const float Step = 0.01f;
        var (left, right) = (place(MathF.Max(0f, u - Step), v), place(MathF.Min(1f, u + Step), v));
        var (top, bottom) = (place(u, MathF.Max(0f, v - Step)), place(u, MathF.Min(1f, v + Step)));
        var n = Vector3.Cross(right - left, bottom - top);
        return n.LengthSquared() < 1e-18f ? Vector3.UnitZ : Vector3.Normalize(n);
    }
}
