/*
 * Turns a distance function, negative inside the shape, into triangles. Wrap first samples the
 * function on a grid, then Corner places one corner in each cell that the surface crosses, and
 * Join links the four cells around each crossed grid edge with a quad. The order matters, because
 * Corner reads the finished samples and Join reads the finished corner numbers.
 */
using System.Numerics;

namespace Kobura.Engine;

public static class SurfaceNets
{
    /// <summary>
    /// Makes the surface of a shape inside <paramref name="box"/>. It is closed if the box is at least
    /// a cell larger than the shape on each side. Corners lie on the shape and have its normals.
    /// </summary>
    public static Surface Wrap(DistanceShape shape, Bounds box, float cell, Color color)
    {
        var size = box.Size / cell;
        // A grid needs one more sample than cells: a side of 1 with cells of 0.25 gives 4 cells
        // and 5 samples.
        var (nx, ny, nz) = ((int)MathF.Ceiling(size.X) + 1, (int)MathF.Ceiling(size.Y) + 1, (int)MathF.Ceiling(size.Z) + 1);
        float[] values = new float[nx * ny * nz];
        for (int z = 0; z < nz; z++)
        {
            for (int y = 0; y < ny; y++)
            {
                for (int x = 0; x < nx; x++)
                {
                    values[At(x, y, z)] = shape(box.Min + (new Vector3(x, y, z) * cell));
                }
            }
        }

        var surface = new Surface();
        int[] corners = new int[values.Length];
        for (int z = 0; z + 1 < nz; z++)
        {
            for (int y = 0; y + 1 < ny; y++)
            {
                for (int x = 0; x + 1 < nx; x++)
                {
                    corners[At(x, y, z)] = Corner(x, y, z);
                }
            }
        }

        // Join looks at cells one step back on two axes, so the loops start at 1. Crossings on the
        // outermost grid edges get no quad, which is why the shape needs room inside the box.
        for (int z = 1; z + 1 < nz; z++)
        {
            for (int y = 1; y + 1 < ny; y++)
            {
                for (int x = 1; x + 1 < nx; x++)
                {
                    int at = At(x, y, z);
                    Join(at, at + 1, at, at - nx, at - nx - (nx * ny), at - (nx * ny));
                    Join(at, at + nx, at, at - (nx * ny), at - (nx * ny) - 1, at - 1);
                    Join(at, at + (nx * ny), at, at - 1, at - 1 - nx, at - nx);
                }
            }
        }

        return surface;

        int At(int x, int y, int z) => x + (nx * (y + (ny * z)));

        int Corner(int x, int y, int z)
        {
            var (sum, count) = (Vector3.Zero, 0);
            for (int i = 0; i < 8; i++)
            {
                var a = new Vector3(i & 1, (i >> 1) & 1, i >> 2);
                float va = values[At(x + (i & 1), y + ((i >> 1) & 1), z + (i >> 2))];
                for (int axis = 1; axis < 8; axis <<= 1)
                {
                    // Setting a bit that is already set gives k equal to i, so each of the 12 cell
                    // edges is examined once, from its lower end.
                    int k = i | axis;
                    float vb = values[At(x + (k & 1), y + ((k >> 1) & 1), z + (k >> 2))];
                    if (k != i && va < 0f != vb < 0f)
                    {
                        var b = new Vector3(k & 1, (k >> 1) & 1, k >> 2);
                        // Finds the zero on the edge by linear interpolation: values of -1 and 3
                        // put it at -1 / (-1 - 3) = 0.25 of the way. The signs differ, so the
                        // divisor can't be zero.
                        sum += a + ((b - a) * (va / (va - vb)));
                        count++;
                    }
                }
            }

            if (count == 0)
            {
                return -1;
            }

            var p = box.Min + ((new Vector3(x, y, z) + (sum / count)) * cell);
            // The mean of the crossings lies only near the surface. Two steps along the normal
            // pull it closer, each limited to half a cell so that a poor distance can't throw the
            // corner far away.
            for (int i = 0; i < 2; i++)
            {
                p -= Distance.Normal(shape, p) * Math.Clamp(shape(p), -cell / 2f, cell / 2f);
            }

            return surface.Corner(p, Distance.Normal(shape, p), Vector2.Zero, color);
        }

        void Join(int from, int to, int a, int b, int c, int d)
        {
            bool inside = values[from] < 0f;
            // All four cells share this edge, so a change of sign here means that each of them has
            // a corner, and no -1 gets into a quad. Which end is inside decides the winding, so
            // that the quad faces out of the shape.
            if (inside != values[to] < 0f)
            {
                var (p, q, r, s) = (corners[a], corners[b], corners[c], corners[d]);
                if (inside)
                {
                    surface.Quad(p, q, r, s);
                }
                else
                {
                    surface.Quad(p, s, r, q);
                }
            }
        }
    }
}
