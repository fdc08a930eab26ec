using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class CanvasDevice : IDisposable
{
    private const int MostVerticesPerDraw = 65532;

    private const int LeastBufferVertices = 8192;

    private const int LeastAtlasRows = 256;

    private readonly Shader _shader;
    private readonly int _screenLocation;
    private readonly int _pictureLocation;
    private readonly uint _vertexArray;
    private readonly uint _indices;
    private readonly DeviceStore _textures;
    private uint _vertexBuffer;
    private int _vertexRoom;
    private uint _atlas;
    private int _atlasRows;
    private int _listVersion = -1;

    public CanvasDevice(Log log)
    {
        _textures = new DeviceStore(log);
        _shader = Raylib.LoadShaderFromMemory(CanvasShader.Vertex, CanvasShader.Fragment);
        _screenLocation = Raylib.GetShaderLocation(_shader, "screen");
        _pictureLocation = Raylib.GetShaderLocation(_shader, "picture");
        _vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_vertexArray);
        ushort[] indices = new ushort[MostVerticesPerDraw / 4 * 6];
        for (int i = 0, corner = 0; i < indices.Length; i += 6, corner += 4)
        {
            (indices[i], indices[i + 1], indices[i + 2]) = ((ushort)corner, (ushort)(corner + 3), (ushort)(corner + 2));
            (indices[i + 3], indices[i + 4], indices[i + 5]) = ((ushort)corner, (ushort)(corner + 2), (ushort)(corner + 1));
        }

        fixed (ushort* data = indices)
        {
            _indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        }

        Rlgl.DisableVertexArray();
    }

    public void Draw(DrawList list, GlyphAtlas atlas, int width, int height, int begin, int end)
    {
        if (begin >= end)
        {
            return;
        }

        Rlgl.DrawRenderBatchActive();
        _textures.Tidy();
        RefreshAtlas(atlas);
        MakeRoom(Math.Min(list.Count, MostVerticesPerDraw));
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableShader(_shader.Id);
        var screen = new Vector2(width, height);
        Rlgl.SetUniform(_screenLocation, &screen, (int)ShaderUniformDataType.Vec2, 1);
        int slot = 1;
        Rlgl.SetUniform(_pictureLocation, &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.EnableVertexArray(_vertexArray);
        Rlgl.EnableVertexBuffer(_vertexBuffer);
        Rlgl.EnableVertexBufferElement(_indices);
        Rlgl.EnableScissorTest();
        for (int from = 0; from < list.Count; from += MostVerticesPerDraw)
        {
            DrawPart(list, from, height, begin, end);
        }

        Rlgl.DisableScissorTest();
        Rlgl.ActiveTextureSlot(1);
        Rlgl.DisableTexture();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableVertexBufferElement();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _textures.Dispose();
        Rlgl.UnloadTexture(_atlas);
        Rlgl.UnloadVertexBuffer(_vertexBuffer);
        Rlgl.UnloadVertexBuffer(_indices);
        Rlgl.UnloadVertexArray(_vertexArray);
        Raylib.UnloadShader(_shader);
    }

    private static void Attribute(uint index, int parts, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, parts, type, normalized, sizeof(CanvasVertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    private void MakeRoom(int vertices)
    {
        if (vertices <= _vertexRoom)
        {
            return;
        }

        Rlgl.UnloadVertexBuffer(_vertexBuffer);
        (_vertexRoom, _listVersion) = (Math.Min(MostVerticesPerDraw, Math.Max(LeastBufferVertices, vertices * 2)), -1);
        Rlgl.EnableVertexArray(_vertexArray);
        using var ready = NativeHeap.Ready(_vertexRoom * sizeof(CanvasVertex));
        _vertexBuffer = Rlgl.LoadVertexBuffer(null, _vertexRoom * sizeof(CanvasVertex), true);
        const int Float = 0x1406;
        Attribute(0, 4, Float, false, 0);
        Attribute(1, 4, Float, false, 16);
        Attribute(2, 3, Float, false, 32);
        Attribute(3, 4, 0x1401, true, 44);
        Rlgl.DisableVertexArray();
    }

    private void DrawPart(DrawList list, int from, int height, int begin, int end)
    {
        int there = Math.Min(list.Count, from + MostVerticesPerDraw);
        if (_listVersion != list.Version || list.Count > MostVerticesPerDraw)
        {
            _listVersion = list.Version;
            fixed (CanvasVertex* data = list.Vertices)
            {
                Rlgl.UpdateVertexBuffer(_vertexBuffer, data + from, (there - from) * sizeof(CanvasVertex), 0);
            }
        }

        foreach (var run in list.Runs)
        {
            int first = Math.Max(run.Start, Math.Max(from, begin));
            int last = Math.Min(run.Start + run.Count, Math.Min(there, end));
            if (first >= last)
            {
                continue;
            }

            var clip = run.Clip;
            Rlgl.Scissor((int)clip.X, height - (int)clip.Bottom, (int)clip.Width, (int)clip.Height);
            Rlgl.ActiveTextureSlot(1);
            Rlgl.EnableTexture(run.Texture is null ? _atlas : _textures.Of(run.Texture).Id);
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(_atlas);
            Rlgl.DrawVertexArrayElements((first - from) / 4 * 6, (last - first) / 4 * 6, null);
        }
    }

    private void RefreshAtlas(GlyphAtlas atlas)
    {
        int filled = atlas.Pixels.Length / GlyphAtlas.Width;
        var (from, to) = atlas.ChangedRows;
        if (_atlas == 0 || filled > _atlasRows)
        {
            Rlgl.UnloadTexture(_atlas);
            (_atlasRows, from, to) = (Math.Max(LeastAtlasRows, (int)BitOperations.RoundUpToPowerOf2((uint)filled)), 0, filled);
            using var ready = NativeHeap.Ready(GlyphAtlas.Width * _atlasRows);
            _atlas = Rlgl.LoadTexture(null, GlyphAtlas.Width, _atlasRows, PixelFormat.UncompressedGrayscale, 1);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        }

        if (to > from)
        {
            fixed (byte* rows = atlas.Pixels[(from * GlyphAtlas.Width)..])
            {
                Gl.UpdateRows(_atlas, from, GlyphAtlas.Width, to - from, PixelFormat.UncompressedGrayscale, rows);
            }
        }

        atlas.ForgetChanges();
    }
}
