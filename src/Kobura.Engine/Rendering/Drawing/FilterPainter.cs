using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Shows a finished picture in the window, in its size and with its colour filter.</summary>
internal sealed unsafe class FilterPainter : IDisposable
{
    private readonly GlslProgram _plain = new(FilterShader.Vertex, "#version 330\n" + FilterShader.Fragment);
    private readonly GlslProgram _filtered = new(FilterShader.Vertex, "#version 330\n#define FILTERED\n" + FilterShader.Fragment);
    private readonly uint _array = Rlgl.LoadVertexArray();

    public void Draw(PictureTarget picture, in ColorFilter filter)
    {
        var program = filter == ColorFilter.None ? _plain : _filtered;
        program.Use();
        program.Set("picture", 0);
        program.Set("tint", filter.Tint);
        program.Set("tone", new Vector4(filter.Saturation, filter.Contrast, filter.Brightness, filter.Edge));
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(picture.Texture);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
    }

    public void Dispose()
    {
        _plain.Dispose();
        _filtered.Dispose();
        Rlgl.UnloadVertexArray(_array);
    }
}
