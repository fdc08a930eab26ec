using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class FilterPainter : IDisposable
{
    private readonly GlslProgram _plain = new(FilterShader.Vertex, "#version 330\n" + FilterShader.Fragment);
    private readonly GlslProgram _filtered = new(FilterShader.Vertex, "#version 330\n#define FILTERED\n" + FilterShader.Fragment);
    private readonly GlslProgram _smooth = new(FilterShader.Vertex, FilterShader.Smooth);
    private readonly Lazy<GlslProgram> _small = new(static () => new(FilterShader.Vertex, FilterShader.Shrink));
    private readonly Lazy<GlslProgram> _mixed = new(static () => new(FilterShader.Vertex, FilterShader.Mix));
    private readonly uint _array = Rlgl.LoadVertexArray();

    public void CopySmoothly(PictureTarget from, PictureTarget to)
    {
        Gl.DrawInto(to.Framebuffer);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        _smooth.Use();
        _smooth.Set("picture", 0);
        _smooth.Set("pixel", Vector2.One / new Vector2(from.Width, from.Height));
        Cover(from);
    }

    /// <summary>Each pixel of the small picture becomes the mean colour of an area around the same place in the large one.</summary>
    /// <param name="part">Width and height of that area, in pixels of the small picture.</param>
    public void Shrink(PictureTarget from, PictureTarget to, float part)
    {
        Gl.DrawInto(to.Framebuffer);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        _small.Value.Use();
        _small.Value.Set("picture", 0);
        _small.Value.Set("spot", new Vector2(part) / new Vector2(to.Width, to.Height));
        Cover(from);
    }

    /// <param name="share">Opacity with which <paramref name="from"/> is drawn over the other picture, from 0 to 1.</param>
    public void Mix(PictureTarget from, PictureTarget to, float share)
    {
        // Raylib resets the shader program when the blending changes, so the blending comes first.
        Gl.EnableOverlay();
        Gl.DrawInto(to.Framebuffer);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        _mixed.Value.Use();
        _mixed.Value.Set("picture", 0);
        _mixed.Value.Set("share", share);
        Cover(from, isOver: true);
    }

    public void Draw(PictureTarget picture, in ColorFilter filter)
    {
        var program = filter == ColorFilter.None ? _plain : _filtered;
        program.Use();
        program.Set("picture", 0);
        program.Set("tint", filter.Tint);
        program.Set("tone", new Vector4(filter.Saturation, filter.Contrast, filter.Brightness, filter.Edge));
        Cover(picture);
    }

    public void Dispose()
    {
        _plain.Dispose();
        _filtered.Dispose();
        _smooth.Dispose();
        foreach (var seldom in (ReadOnlySpan<Lazy<GlslProgram>>)[_small, _mixed])
        {
            if (seldom.IsValueCreated)
            {
                seldom.Value.Dispose();
            }
        }

        Rlgl.UnloadVertexArray(_array);
    }

    private void Cover(PictureTarget picture, bool isOver = false)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        if (isOver)
        {
            Gl.EnableOverlay();
        }

        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(picture.Texture);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
    }
}
