/*
 * Uploads the sheets of a mesh to the graphics card and keeps what is needed to draw them. The
 * constructor takes the layout, gives each sheet its own vertex array, and then turns the layout's
 * runs into pieces that name those arrays. PrepareRim can later add the outline directions to the
 * same array. Every array and buffer made on the way is listed in two fields, from which Dispose
 * frees them. The calls go to OpenGL, so they belong on the thread that holds its context.
 */
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class MeshCopy : IDisposable
{
    private readonly List<uint> _arrays = [];
    private readonly List<uint> _buffers = [];
    private bool _hasRim;

    public MeshCopy(Mesh mesh)
    {
        var layout = mesh.TakeLayout();
        Version = layout.Version;
        Clusters = layout.Clusters;
        Fronts = layout.Fronts;
        Covers = layout.Covers;
        using var ready = NativeHeap.Ready([.. layout.Sheets.SelectMany(SizesOf)]);
        foreach (var sheet in layout.Sheets)
        {
            Upload(sheet);
        }

        // Sheets were uploaded in order, so a run's sheet number is also the position of its array
        // in _arrays.
        Parts = [.. layout.Parts.Select(part => part.Select(r => new MeshPiece(_arrays[r.Sheet], r.First, r.Count)).ToArray())];
        // With one array, a single piece spans all indices, so the whole mesh needs one draw
        // instead of one for each part.
        Whole = _arrays.Count == 1 ? [new MeshPiece(_arrays[0], 0, layout.Sheets[0].Indices.Length)] : [.. Parts.SelectMany(static p => p)];
    }

    public int Version { get; init; }

    public MeshPiece[][] Parts { get; }

    public MeshPiece[] Whole { get; }

    public MeshCluster[]?[] Clusters { get; }

    public Plane?[] Fronts { get; }

    public Cover[] Covers { get; }

    public void PrepareRim(Mesh mesh)
    {
        if (_hasRim || mesh.IsSkinned || _arrays.Count != 1)
        {
            return;
        }

        // Set before the directions are known, so a mesh that needs none is not searched again at
        // each call.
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

    private void Upload(MeshSheet sheet)
    {
        uint array = Rlgl.LoadVertexArray();
        _arrays.Add(array);
        Rlgl.EnableVertexArray(array);
        // An attribute reads from the buffer bound when it is set, so each Load must come directly
        // before its own Attribute calls.
        Load<MeshCorner>(sheet.Corners);
        int size = sizeof(MeshCorner);
        Attribute(0, 3, GlType.Float, false, size, 0);
        // The position fills bytes 0 to 11, the normal with its spare number 12 to 19, and the
        // colour 20 to 23.
        Attribute(1, 4, GlType.Short, true, size, 12);
        Attribute(3, 4, GlType.UnsignedByte, true, size, 20);
        if (sheet.TexCoords is { } texCoords)
        {
            Load<Vector2>(texCoords);
            Attribute(2, 2, GlType.Float, false, sizeof(Vector2), 0);
        }

        if (sheet.Bones is { } bones)
        {
            Load<byte>(bones);
            Attribute(4, 4, GlType.UnsignedByte, false, 8, 0);
            Attribute(5, 4, GlType.UnsignedByte, true, 8, 4);
        }

        // The vertex array remembers the index buffer bound while it is enabled, so this must come
        // before it is disabled.
        fixed (ushort* data = sheet.Indices)
        {
            _buffers.Add(Rlgl.LoadVertexBufferElement(data, sheet.Indices.Length * sizeof(ushort), false));
        }

        Rlgl.DisableVertexArray();
    }

    private static IEnumerable<int> SizesOf(MeshSheet sheet) =>
    [
        sheet.Corners.Length * sizeof(MeshCorner), (sheet.TexCoords?.Length ?? 0) * sizeof(Vector2), sheet.Bones?.Length ?? 0, sheet.Indices.Length * sizeof(ushort),
    ];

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
