using System.Numerics;

namespace Kobura.Engine;

internal static class DecalCutter
{
    private const float MetresAboveSurface = 0.006f;

    /// <summary>The result is in the decal's own space; null without surfaces.</summary>
    public static Mesh? Cut(World world, in Matrix4x4 place, Vector3 size, BoxCollider? wall = null)
    {
        if (!Matrix4x4.Invert(place, out var back))
        {
            return null;
        }

        var box = new Bounds(-size / 2f, size / 2f);
        var area = box.Transform(place);
        var (positions, normals, coords, indices) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        var polygon = new List<Vector3>();
        foreach (var component in world.Live<MeshRenderer>())
        {
            var renderer = (MeshRenderer)component;
            if (renderer is SkinnedMeshRenderer || renderer.Mesh is not { } mesh || renderer.Materials.Count == 0
                || renderer.Material.Transparent || !Overlap(renderer.WorldBounds, area))
            {
                continue;
            }

            var into = renderer.Transform.WorldMatrix * back;
            for (int i = 0; i + 2 < mesh.Indices.Length; i += 3)
            {
                var a = Vector3.Transform(mesh.Positions[mesh.Indices[i]], into);
                var b = Vector3.Transform(mesh.Positions[mesh.Indices[i + 1]], into);
                var c = Vector3.Transform(mesh.Positions[mesh.Indices[i + 2]], into);
                Add(a, b, c);
            }
        }

        if (wall is { IsDestroyed: false })
        {
            foreach (var (a, b, c) in TrianglesOf(wall, wall.Transform.WorldMatrix * back))
            {
                Add(a, b, c);
            }
        }

        return indices.Count == 0 ? null : new Mesh([.. positions], [.. normals], [.. indices], "decal") { TexCoords = [.. coords] };

        void Add(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Cross(b - a, c - a);
            if (normal.Y <= 0.3f * normal.Length() || !Overlap(Bounds.Of([a, b, c]), box))
            {
                return;
            }

            normal = Vector3.Normalize(normal);
            polygon.Clear();
            polygon.AddRange([a, b, c]);
            Clip(polygon, box);
            int first = positions.Count;
            for (int j = 0; j < polygon.Count; j++)
            {
                positions.Add(polygon[j] + (normal * MetresAboveSurface));
                normals.Add(normal);
                coords.Add(new Vector2((polygon[j].X / size.X) + 0.5f, 0.5f - (polygon[j].Z / size.Z)));
                if (j >= 2)
                {
                    indices.AddRange([first, first + j - 1, first + j]);
                }
            }
        }
    }

    private static IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> TrianglesOf(BoxCollider box, Matrix4x4 into)
    {
        var half = box.Size / 2f;
        for (int side = 0; side < 6; side++)
        {
            int axis = side % 3;
            var (ahead, u, v) = (Axis(axis) * half, Axis((axis + 1) % 3) * half, Axis((axis + 2) % 3) * half);
            (ahead, u, v) = side < 3 ? (ahead, u, v) : (-ahead, v, u);
            var corners = Array.ConvertAll([ahead - u - v, ahead + u - v, ahead + u + v, ahead - u + v], c => Vector3.Transform(box.Center + c, into));
            yield return (corners[0], corners[1], corners[2]);
            yield return (corners[0], corners[2], corners[3]);
        }

        static Vector3 Axis(int axis) => Vector3.Zero.WithElement(axis, 1f);
    }

    private static bool Overlap(in Bounds a, in Bounds b) =>
        a.Min.X <= b.Max.X && a.Max.X >= b.Min.X && a.Min.Y <= b.Max.Y && a.Max.Y >= b.Min.Y && a.Min.Z <= b.Max.Z && a.Max.Z >= b.Min.Z;

    private static void Clip(List<Vector3> polygon, in Bounds box)
    {
        for (int axis = 0; axis < 3; axis++)
        {
            ClipAt(polygon, axis, box.Max[axis], 1f);
            ClipAt(polygon, axis, box.Min[axis], -1f);
        }
    }

    /// <param name="side">1 keeps the part below the limit, -1 the part above.</param>
    private static void ClipAt(List<Vector3> polygon, int axis, float limit, float side)
    {
        int count = polygon.Count;
        for (int i = 0; i < count; i++)
        {
            var (from, to) = (polygon[i], polygon[(i + 1) % count]);
            float a = (limit - from[axis]) * side;
            float b = (limit - to[axis]) * side;
            if (a >= 0f)
            {
                polygon.Add(from);
            }

            if (a >= 0f != b >= 0f)
            {
                polygon.Add(Vector3.Lerp(from, to, a / (a - b)));
            }
        }

        polygon.RemoveRange(0, count);
    }
}
