/*
 * Turns a mesh into sheets of corners and indices, and works out what helps to skip hidden parts:
 * front planes, covers and clusters. A small mesh becomes one sheet with its corners in their old
 * order; a larger one is cut part by part, with corners numbered afresh in each sheet. Both ways
 * end in Add, which builds the vertex data and reverses the triangles. Pack and Unpack switch the
 * sheets between compressed and plain form, while runs, planes and covers stay available
 * throughout.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>A mesh in the graphics card's format, in sheets that 16-bit indices can reach. Any thread can make a layout.</summary>
internal sealed class MeshLayout
{
    /// <summary>
    /// Corner numbers run from 0 to 65534 at most, so they fit in a ushort.
    /// </summary>
    private const int MostSheetCorners = 65535;

    // Even window frames must hide what is behind them.
    private const float LeastCoverSquareMetres = 0.03f;

    private const int MostCoverTriangles = 3000;

    private readonly Mesh _mesh;
    private readonly List<MeshSheet> _sheets = [];
    private PackedSheet[]? _packed;

    public MeshLayout(Mesh mesh)
    {
        (_mesh, Version) = (mesh, mesh.Version);
        Parts = new MeshRun[mesh.Parts.Count][];
        Clusters = new MeshCluster[Parts.Length][];
        Fronts = [.. mesh.Parts.Select(FrontOf)];
        Covers = [.. mesh.Parts.Select(CoverOf)];
        if (mesh.Positions.Length <= MostSheetCorners)
        {
            AddWhole();
            return;
        }

        // Clusters are only made for an uncut mesh, so here each entry stays null.
        for (int i = 0; i < Parts.Length; i++)
        {
            Parts[i] = [.. Cut(mesh.Parts[i])];
        }
    }

    public int Version { get; }

    public IReadOnlyList<MeshSheet> Sheets => _sheets;

    public MeshRun[][] Parts { get; }

    public MeshCluster[]?[] Clusters { get; }

    /// <summary>A plane for each part whose triangles all face the same way. From behind the plane, none of them can be seen.</summary>
    public Plane?[] Fronts { get; }

    public Cover[] Covers { get; }

    /// <summary>
    /// Sheets is empty from here until Unpack. A second call keeps the first packed sheets, since
    /// by then there is nothing left to pack.
    /// </summary>
    public void Pack()
    {
        _packed ??= [.. _sheets.Select(static s => new PackedSheet(s))];
        _sheets.Clear();
        // Clearing alone would keep the list's inner array.
        _sheets.Capacity = 0;
    }

    public void Unpack()
    {
        if (_packed is { } packed)
        {
            // Forgotten first, so that a second Unpack does not add the same sheets again.
            _packed = null;
            _sheets.AddRange(packed.Select(static p => p.Unpack()));
        }
    }

    /// <summary>
    /// Null for a skinned mesh, whose corners move, and for a part without triangles, because the
    /// loop does not run for either.
    /// </summary>
    private Plane? FrontOf(MeshPart part)
    {
        Plane? front = null;
        for (int i = part.Start; i < part.Start + part.Count && !_mesh.IsSkinned; i += 3)
        {
            var a = _mesh.Positions[_mesh.Indices[i]];
            var way = Vector3.Normalize(Vector3.Cross(_mesh.Positions[_mesh.Indices[i + 1]] - a, _mesh.Positions[_mesh.Indices[i + 2]] - a));
            // The lowest possible D lets the first triangle set the real one below.
            front ??= new Plane(way, float.MinValue);

            // Not written as <=, which is false for NaN. Cards of leaves have the direction NaN, because the shader spreads their corners.
            if (!(Vector3.Dot(way, front.Value.Normal) > 0.9999f))
            {
                return null;
            }

            // The largest D belongs to the rearmost triangle. With the normal along +Z and
            // triangles at z = 1 and z = 3, D is -1 and -3; keeping -1 puts the plane at z = 1,
            // behind which both are turned away.
            front = front.Value with { D = MathF.Max(front.Value.D, -Vector3.Dot(a, front.Value.Normal)) };
        }

        return front;
    }

    /// <summary>
    /// Keeps only triangles large enough to hide something, and the largest of them if there are
    /// too many. A skinned mesh gets an empty cover.
    /// </summary>
    private Cover CoverOf(MeshPart part)
    {
        var large = new List<(float Size, int First)>();
        for (int i = part.Start; i < part.Start + part.Count && !_mesh.IsSkinned; i += 3)
        {
            var a = _mesh.Positions[_mesh.Indices[i]];
            // The cross product of two sides is as long as twice the triangle's area.
            float size = Vector3.Cross(_mesh.Positions[_mesh.Indices[i + 1]] - a, _mesh.Positions[_mesh.Indices[i + 2]] - a).Length() / 2f;
            if (size > LeastCoverSquareMetres)
            {
                large.Add((size, i));
            }
        }

        if (large.Count > MostCoverTriangles)
        {
            large.Sort(static (a, b) => b.Size.CompareTo(a.Size));
        }

        var corners = new Vector3[Math.Min(large.Count, MostCoverTriangles) * 3];
        for (int i = 0; i < corners.Length; i++)
        {
            // Corner 7, for example, is corner 1 of the triangle at position 2 in the list.
            corners[i] = _mesh.Positions[_mesh.Indices[large[i / 3].First + (i % 3)]];
        }

        return new Cover(corners);
    }

    private void AddWhole()
    {
        int[] corners = new int[_mesh.Positions.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = i;
        }

        // A copy, so that a new order within it leaves the mesh's own indices alone. The runs
        // below keep each part's old start and count, so indices may only move within their part.
        int[] sorted = _mesh.Indices.ToArray();
        for (int i = 0; i < Parts.Length; i++)
        {
            Clusters[i] = MeshCluster.Sort(_mesh, _mesh.Parts[i], sorted);
            Parts[i] = [new MeshRun(0, _mesh.Parts[i].Start, _mesh.Parts[i].Count)];
        }

        ushort[] indices = new ushort[sorted.Length];
        for (int i = 0; i < indices.Length; i++)
        {
            indices[i] = (ushort)sorted[i];
        }

        Add(corners, indices);
    }

    /// <summary>
    /// Fills a sheet with whole triangles until it might overflow, then starts the next. No sheet
    /// is shared between parts, and a part without indices gets no runs.
    /// </summary>
    private List<MeshRun> Cut(MeshPart part)
    {
        var runs = new List<MeshRun>();
        var (corners, indices) = (new List<int>(), new List<ushort>());
        var numbers = new Dictionary<int, ushort>();
        for (int i = part.Start; i < part.Start + part.Count; i++)
        {
            // Checked only at a triangle's first corner, so that no triangle is split. It may
            // bring three new corners: with 65532 there is still room, with 65533 a new sheet
            // begins.
            if (i % 3 == part.Start % 3 && corners.Count > MostSheetCorners - 3)
            {
                Finish();
            }

            int corner = _mesh.Indices[i];
            // A corner is stored once in each sheet that uses it, so those along a cut are
            // repeated.
            if (!numbers.TryGetValue(corner, out ushort number))
            {
                numbers[corner] = number = (ushort)corners.Count;
                corners.Add(corner);
            }

            indices.Add(number);
        }

        Finish();
        return runs;

        void Finish()
        {
            if (indices.Count > 0)
            {
                // The count is read before Add appends the sheet, so it is the new sheet's number.
                runs.Add(new MeshRun(_sheets.Count, 0, indices.Count));
                Add(CollectionsMarshal.AsSpan(corners), [.. indices]);
            }

            corners.Clear();
            indices.Clear();
            numbers.Clear();
        }
    }

    /// <summary>
    /// Position i of the new sheet takes its data from mesh corner corners[i]. The indices are
    /// changed in place, so the caller must hand over an array of its own.
    /// </summary>
    private void Add(ReadOnlySpan<int> corners, ushort[] indices)
    {
        var vertices = new MeshCorner[corners.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i] = MeshCorner.Of(_mesh, corners[i]);
        }

        Vector2[]? texCoords = null;
        if (_mesh.TexCoords is { } all)
        {
            texCoords = new Vector2[corners.Length];
            for (int i = 0; i < texCoords.Length; i++)
            {
                texCoords[i] = all[corners[i]];
            }
        }

        byte[]? bones = null;
        if (_mesh.IsSkinned)
        {
            bones = new byte[corners.Length * 8];
            for (int i = 0; i < corners.Length; i++)
            {
                for (int j = 0; j < 4; j++)
                {
                    // Eight bytes a corner: corner 2 has its bones in bytes 16 to 19 and its
                    // weights in 20 to 23.
                    bones[(i * 8) + j] = _mesh.BoneIndices![(corners[i] * 4) + j];
                    bones[(i * 8) + 4 + j] = (byte)MathF.Round(_mesh.BoneWeights![(corners[i] * 4) + j] * 255f);
                }
            }
        }

        // The world is left-handed and the graphics card is right-handed, so the order of each triangle's corners is reversed.
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        }

        _sheets.Add(new MeshSheet(vertices, texCoords, bones, indices));
    }
}

/// <param name="Bones">Four bones and four weights for each corner.</param>
public sealed record MeshSheet(MeshCorner[] Corners, Vector2[]? TexCoords, byte[]? Bones, ushort[] Indices);

/// <summary>
/// First and Count are counted in indices, not triangles, and Sheet is a position in
/// MeshLayout.Sheets.
/// </summary>
internal readonly record struct MeshRun(int Sheet, int First, int Count);
