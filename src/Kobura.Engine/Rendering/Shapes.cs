/*
 * Builds a box directly, with texture coordinates, in six sides of four corners. Sides share no
 * corners, since their normals differ: 24 corners and 12 triangles.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Simple solids, centred on the origin.</summary>
public static partial class Shapes
{
    public static Mesh Box(Vector3 size)
    {
        var (positions, normals, coords, indices) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        ReadOnlySpan<Vector3> sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var n in sides)
        {
            var u = MathF.Abs(n.Y) > 0.5f ? Vector3.UnitX : Vector3.Cross(Vector3.UnitY, n);
            // Makes Cross(u, v) equal n, so the corners below run in an order that faces outwards.
            // On the four upright sides v is up, which puts texture row 0 at the top.
            var v = Vector3.Cross(n, u);
            int first = positions.Count;
            ReadOnlySpan<Vector2> corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];
            foreach (var c in corners)
            {
                positions.Add((n + (u * c.X) + (v * c.Y)) * size / 2f);
                normals.Add(n);
                coords.Add(new Vector2((c.X + 1) / 2f, (1 - c.Y) / 2f));
            }

            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new Mesh([.. positions], [.. normals], [.. indices], "box") { TexCoords = [.. coords] };
    }
}
