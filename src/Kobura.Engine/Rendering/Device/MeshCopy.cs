using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>A mesh in the graphics card, cut into pieces that 16-bit indices can reach.</summary>
internal sealed unsafe class MeshCopy : IDisposable
{
    private const int MostCorners = 65535;

    private readonly List<uint> _arrays = [];
    private readonly List<uint> _buffers = [];
    private bool _hasRim;

    public MeshCopy(Mesh mesh)
    {
        Version = mesh.Version;
        Parts = new MeshPiece[mesh.Parts.Count][];
        Clusters = new MeshCluster[Parts.Length][];
        if (mesh.Positions.Length <= MostCorners)
        {
            uint array = UploadWhole(mesh);
            Whole = [new MeshPiece(array, 0, mesh.Indices.Length)];
        }
        else
        {
            for (int i = 0; i < Parts.Length; i++)
            {
                Parts[i] = [.. UploadPieces(mesh, mesh.Parts[i])];
            }

            Whole = [.. Parts.SelectMany(static p => p)];
        }
    }

    public int Version { get; }

    /// <summary>For each part of the mesh, what is to be drawn.</summary>
    public MeshPiece[][] Parts { get; }

    /// <summary>The same without regard to parts, in as few pieces as possible.</summary>
    public MeshPiece[] Whole { get; }

    /// <summary>For each part the clusters of its one piece, or null if it has none.</summary>
    public MeshCluster[]?[] Clusters { get; }

    /// <summary>Makes the mesh ready for an outline. Only hard edges need it, and only meshes of one piece get it.</summary>
    public void PrepareRim(Mesh mesh)
    {
        if (_hasRim || mesh.IsSkinned || _arrays.Count != 1)
        {
            return;
        }

        _hasRim = true;
        if (RimDirections.Of(mesh) is { } directions)
        {
            Rlgl.EnableVertexArray(_arrays[0]);
            Load<short>(directions);
            Attribute(9, 4, GlType.Short, true, 4 * sizeof(short), 0);
            Rlgl.DisableVertexArray();
        }
    }

    public void Dispose()
    {
        _arrays.ForEach(Rlgl.UnloadVertexArray);
        _buffers.ForEach(Rlgl.UnloadVertexBuffer);
    }

    private uint UploadWhole(Mesh mesh)
    {
        var corners = new int[mesh.Positions.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = i;
        }

        var sorted = mesh.Indices.ToArray();
        for (int i = 0; i < Parts.Length; i++)
        {
            Clusters[i] = MeshCluster.Sort(mesh, mesh.Parts[i], sorted);
        }

        var indices = new ushort[sorted.Length];
        for (int i = 0; i < indices.Length; i++)
        {
            indices[i] = (ushort)sorted[i];
        }

        uint array = Upload(mesh, corners, indices);
        for (int i = 0; i < Parts.Length; i++)
        {
            Parts[i] = [new MeshPiece(array, mesh.Parts[i].Start, mesh.Parts[i].Count)];
        }

        return array;
    }

    private List<MeshPiece> UploadPieces(Mesh mesh, MeshPart part)
    {
        var pieces = new List<MeshPiece>();
        var (corners, indices) = (new List<int>(), new List<ushort>());
        var numbers = new Dictionary<int, ushort>();
        for (int i = part.Start; i < part.Start + part.Count; i++)
        {
            if (i % 3 == part.Start % 3 && corners.Count > MostCorners - 3)
            {
                Finish();
            }

            int corner = mesh.Indices[i];
            if (!numbers.TryGetValue(corner, out ushort number))
            {
                numbers[corner] = number = (ushort)corners.Count;
                corners.Add(corner);
            }

            indices.Add(number);
        }

        Finish();
        return pieces;

        void Finish()
        {
            if (indices.Count > 0)
            {
                uint array = Upload(mesh, CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(indices));
                pieces.Add(new MeshPiece(array, 0, indices.Count));
            }

            corners.Clear();
            indices.Clear();
            numbers.Clear();
        }
    }

    private uint Upload(Mesh mesh, ReadOnlySpan<int> corners, ReadOnlySpan<ushort> indices)
    {
        uint array = Rlgl.LoadVertexArray();
        _arrays.Add(array);
        Rlgl.EnableVertexArray(array);
        var vertices = new MeshCorner[corners.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i] = MeshCorner.Of(mesh, corners[i]);
        }

        Load<MeshCorner>(vertices);
        int size = sizeof(MeshCorner);
        Attribute(0, 3, GlType.Float, false, size, 0);
        Attribute(1, 4, GlType.Short, true, size, 12);
        Attribute(2, 2, GlType.Float, false, size, 20);
        Attribute(3, 4, GlType.UnsignedByte, true, size, 28);
        if (mesh.IsSkinned)
        {
            var bones = new byte[corners.Length * 8];
            for (int i = 0; i < corners.Length; i++)
            {
                for (int j = 0; j < 4; j++)
                {
                    bones[(i * 8) + j] = mesh.BoneIndices![(corners[i] * 4) + j];
                    bones[(i * 8) + 4 + j] = (byte)MathF.Round(mesh.BoneWeights![(corners[i] * 4) + j] * 255f);
                }
            }

            Load<byte>(bones);
            Attribute(4, 4, GlType.UnsignedByte, false, 8, 0);
            Attribute(5, 4, GlType.UnsignedByte, true, 8, 4);
        }

        // The world is left-handed, the graphics card is not: seen from outside, its triangles go the other way round.
        var turned = indices.ToArray();
        for (int i = 0; i + 2 < turned.Length; i += 3)
        {
            (turned[i + 1], turned[i + 2]) = (turned[i + 2], turned[i + 1]);
        }

        fixed (ushort* data = turned)
        {
            _buffers.Add(Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false));
        }

        Rlgl.DisableVertexArray();
        return array;
    }

    private void Load<T>(ReadOnlySpan<T> data)
        where T : unmanaged
    {
        fixed (T* first = data)
        {
            _buffers.Add(Rlgl.LoadVertexBuffer(first, data.Length * sizeof(T), false));
        }
    }

    private static void Attribute(uint slot, int count, int type, bool scaled, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(slot, count, type, scaled, stride, offset);
        Rlgl.EnableVertexAttribute(slot);
    }
}
