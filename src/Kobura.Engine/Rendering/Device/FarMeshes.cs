using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Makes simpler meshes for distant viewers. Corners that fall on one pixel become one corner. Thin things keep their
/// shape, so that no rail or lamp post disappears.
/// </summary>
internal static class FarMeshes
{
    private const int LeastTriangles = 60;

    // Corners in one cell become one. Each feature has at least two cells along each side, or a window's frame would sink into its wall.
    private const float MostCellShare = 0.51f;

    private const float AheadCellMetres = 0.16f;

    private const float MostEnlargementFactor = 1.5f;

    private const float MostTriangleShare = 0.6f;

    private static readonly float[] CellMetres = [0.4f, 0.32f, 0.25f, 0.2f, 0.16f, 0.125f, 0.1f, 0.08f, 0.065f, 0.05f];

    /// <param name="pixel">Metres that a pixel covers.</param>
    public static Mesh Of(Mesh mesh, float pixel)
    {
        if (mesh.FarAhead is { } ahead)
        {
            return pixel >= AheadCellMetres ? ahead : mesh;
        }

        int size = Array.FindIndex(CellMetres, s => s <= pixel);
        if (size < 0 || mesh.OnlyShown || mesh.Version > 0 || mesh.Indices.Length < LeastTriangles * 3)
        {
            return mesh;
        }

        mesh.Far ??= new Task<Mesh>?[CellMetres.Length];
        var made = mesh.Far[size] ??= Task.Run(() =>
        {
            var far = Make(mesh, CellMetres[size]);
            far.Prepare();
            return far;
        });
        return made.IsCompletedSuccessfully ? made.Result : mesh;
    }

    /// <summary>
    /// The simpler version of a mesh whose arrays will soon be emptied; null if the mesh bends or the simpler version would save too little.
    /// </summary>
    public static Mesh? Ahead(Mesh mesh)
    {
        if (mesh.IsSkinned || mesh.Indices.Length < LeastTriangles * 3)
        {
            return null;
        }

        // A large mesh leaves out its small features at a distance, so its simpler version must do so too.
        var far = Make(mesh, AheadCellMetres, isSorted: mesh.Indices.Length >= MeshCluster.LeastPartTriangles * 3);
        return far.Indices.Length < mesh.Indices.Length * MostTriangleShare ? far : null;
    }

    /// <param name="isSorted">Whether small features are left out at a distance.</param>
    private static Mesh Make(Mesh mesh, float pixel, bool isSorted = false)
    {
        var (places, distinct) = Weld(mesh.Positions);
        var features = Features(mesh, places, distinct);
        int[] cells = Cells(distinct, features, pixel, out var kept);
        var corners = new Dictionary<(int Cell, int Facing, int Color), int>();
        var (normals, colors, counts, at) = (new List<Vector3>(), new List<Vector4>(), new List<int>(), new List<int>());
        int[] joined = new int[mesh.Positions.Length];
        for (int i = 0; i < joined.Length; i++)
        {
            var color = mesh.Colors?[i] ?? Color.White;
            var key = (cells[places[i]], Facing(mesh.Normals[i]), ((color.R >> 5) << 6) | ((color.G >> 5) << 3) | (color.B >> 5));
            ref int corner = ref CollectionsMarshal.GetValueRefOrAddDefault(corners, key, out bool isKnown);
            if (!isKnown)
            {
                corner = normals.Count;
                normals.Add(default);
                colors.Add(default);
                counts.Add(0);
                at.Add(key.Item1);
            }

            joined[i] = corner;
            normals[corner] += mesh.Normals[i];
            colors[corner] += new Vector4(color.R, color.G, color.B, color.A);
            counts[corner]++;
        }

        var (indices, parts, drawn) = (new List<int>(), new MeshPart[mesh.Parts.Count], new HashSet<(int, int, int)>());
        for (int part = 0; part < parts.Length; part++)
        {
            int start = indices.Count;
            drawn.Clear();
            var (first, count) = mesh.Parts[part];
            for (int i = first; i < first + count; i += 3)
            {
                var (a, b, c) = (joined[mesh.Indices[i]], joined[mesh.Indices[i + 1]], joined[mesh.Indices[i + 2]]);
                if (at[a] != at[b] && at[b] != at[c] && at[c] != at[a] && drawn.Add(FromLeast(at[a], at[b], at[c])))
                {
                    indices.Add(a);
                    indices.Add(b);
                    indices.Add(c);
                }
            }

            parts[part] = new MeshPart(start, indices.Count - start);
        }

        KeepArea(mesh, places, distinct, features, cells, kept, at, indices, pixel);
        return new Mesh([.. at.Select(c => kept[c])], [.. normals.Select(static n => n.LengthSquared() > 0f ? Vector3.Normalize(n) : Vector3.UnitY)], [.. indices], mesh.Name)
        {
            Parts = parts,
            Colors = [.. colors.Select((c, i) => new Color((byte)(c.X / counts[i]), (byte)(c.Y / counts[i]), (byte)(c.Z / counts[i]), (byte)(c.W / counts[i])))],
            OnlyShown = true,
            IsSorted = isSorted,
        };
    }

    /// <summary>Enlarges small things that lost surface area when corners merged. Otherwise strings of lamps would look darker from afar.</summary>
    private static void KeepArea(
        Mesh mesh, int[] places, List<Vector3> distinct, int[] features, int[] cells, Vector3[] kept, List<int> at, List<int> indices, float pixel)
    {
        var (before, after, owners) = (new float[features.Length], new float[features.Length], new int[kept.Length]);
        var boxes = new Bounds[features.Length];
        Array.Fill(boxes, new Bounds(new Vector3(float.MaxValue), new Vector3(float.MinValue)));
        for (int i = 0; i < features.Length; i++)
        {
            ref var box = ref boxes[features[i]];
            box = new Bounds(Vector3.Min(box.Min, distinct[i]), Vector3.Max(box.Max, distinct[i]));
            owners[cells[i]] = features[i];
        }

        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (places[mesh.Indices[i]], places[mesh.Indices[i + 1]], places[mesh.Indices[i + 2]]);
            before[features[a]] += Vector3.Cross(distinct[b] - distinct[a], distinct[c] - distinct[a]).Length();
        }

        for (int i = 0; i < indices.Count; i += 3)
        {
            var (a, b, c) = (at[indices[i]], at[indices[i + 1]], at[indices[i + 2]]);
            after[owners[a]] += Vector3.Cross(kept[b] - kept[a], kept[c] - kept[a]).Length();
        }

        for (int i = 0; i < kept.Length; i++)
        {
            int feature = owners[i];
            var box = boxes[feature];
            if (after[feature] > 0f && MathF.Max(box.Size.X, MathF.Max(box.Size.Y, box.Size.Z)) < pixel * 2f)
            {
                kept[i] = box.Center + ((kept[i] - box.Center) * Math.Clamp(MathF.Sqrt(before[feature] / after[feature]), 1f, MostEnlargementFactor));
            }
        }
    }

    /// <summary>Begins with the least number, so that equal triangles are recognised whichever corner comes first.</summary>
    private static (int, int, int) FromLeast(int a, int b, int c) => a < b && a < c ? (a, b, c) : b < c ? (b, c, a) : (c, a, b);

    private static (int[] Places, List<Vector3> Distinct) Weld(Vector3[] positions)
    {
        var (places, distinct, known) = (new int[positions.Length], new List<Vector3>(), new Dictionary<Vector3, int>());
        for (int i = 0; i < places.Length; i++)
        {
            ref int place = ref CollectionsMarshal.GetValueRefOrAddDefault(known, positions[i], out bool isKnown);
            if (!isKnown)
            {
                place = distinct.Count;
                distinct.Add(positions[i]);
            }

            places[i] = place;
        }

        return (places, distinct);
    }

    /// <summary>Places that triangles connect get the same number.</summary>
    private static int[] Features(Mesh mesh, int[] places, List<Vector3> distinct)
    {
        int[] above = [.. Enumerable.Range(0, distinct.Count)];
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            int root = Root(places[mesh.Indices[i]]);
            above[Root(places[mesh.Indices[i + 1]])] = root;
            above[Root(places[mesh.Indices[i + 2]])] = root;
        }

        for (int i = 0; i < above.Length; i++)
        {
            above[i] = Root(i);
        }

        return above;

        int Root(int i)
        {
            while (above[i] != i)
            {
                i = above[i] = above[above[i]];
            }

            return i;
        }
    }

    /// <summary>All places in a cell move to the one that is farthest from the middle of its feature.</summary>
    private static int[] Cells(List<Vector3> distinct, int[] features, float pixel, out Vector3[] corners)
    {
        var boxes = new Dictionary<int, Bounds>();
        for (int i = 0; i < features.Length; i++)
        {
            var at = distinct[i];
            boxes[features[i]] = boxes.TryGetValue(features[i], out var box) ? new Bounds(Vector3.Min(box.Min, at), Vector3.Max(box.Max, at)) : new Bounds(at, at);
        }

        var known = new Dictionary<(int Feature, int X, int Y, int Z), int>();
        var kept = new List<Vector3>();
        int[] cells = new int[features.Length];
        for (int i = 0; i < cells.Length; i++)
        {
            var (box, place) = (boxes[features[i]], distinct[i]);
            var at = (place - box.Min) / Vector3.Clamp(box.Size * MostCellShare, new Vector3(0.0001f), new Vector3(pixel));
            ref int cell = ref CollectionsMarshal.GetValueRefOrAddDefault(known, (features[i], (int)at.X, (int)at.Y, (int)at.Z), out bool isKnown);
            if (!isKnown)
            {
                cell = kept.Count;
                kept.Add(place);
            }
            else if (Vector3.DistanceSquared(place, box.Center) > Vector3.DistanceSquared(kept[cell], box.Center))
            {
                kept[cell] = place;
            }

            cells[i] = cell;
        }

        corners = [.. kept];
        return cells;
    }

    /// <summary>Surfaces with different directions keep separate corners, or edges would be lit wrongly.</summary>
    private static int Facing(Vector3 n)
    {
        var way = Vector3.Abs(n);
        int axis = way.X >= way.Y && way.X >= way.Z ? 0 : way.Y >= way.Z ? 1 : 2;
        return (axis * 2) + (n[axis] < 0f ? 1 : 0);
    }
}
