using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Distances that the sun's light reaches in a square of the world, seen from the sun.</summary>
internal sealed unsafe class ShadowMap : IDisposable
{
    private readonly uint _frame;

    public ShadowMap(int size)
    {
        Size = size;
        _frame = Rlgl.LoadFramebuffer();

        // The texture begins with one pixel and then gets its final size and format. Clearing large memory twice would delay a frame.
        Texture = Rlgl.LoadTextureDepth(1, 1, false);
        Gl.KeepDepthsShort(Texture, size);
        Gl.CompareDepths(Texture);
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    /// <summary>Bytes of a shadow map of that size.</summary>
    public static int Weight(int size) => size * size * sizeof(ushort);

    public int Size { get; }

    public uint Texture { get; }

    /// <summary>Middle of the square in the sun's view: right, up, away.</summary>
    public Vector3 Center { get; private set; }

    /// <summary>Half the width, height and depth of the covered space.</summary>
    public Vector3 Reach { get; private set; }

    /// <summary>Transformation from the world to the square, -1 to 1.</summary>
    public Matrix4x4 ToClip { get; private set; }

    /// <summary>Transformation from the world to the map's pixels and depth, 0 to 1.</summary>
    public Matrix4x4 ToMap => ToClip * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    /// <summary>Clears the map and makes it the target of further drawing.</summary>
    /// <param name="sun">Rotation of the world so that the sun looks forward.</param>
    public void Begin(in Matrix4x4 sun, Vector3 middle, float reach, float depth)
    {
        // The map moves by whole pixels, so that the edges of shadows don't crawl when the viewer moves.
        float pixel = reach * 2f / Size;
        var center = Vector3.Transform(middle, sun);
        Center = new Vector3(MathF.Round(center.X / pixel) * pixel, MathF.Round(center.Y / pixel) * pixel, center.Z);
        Reach = new Vector3(reach, reach, depth);
        ToClip = sun * Matrix4x4.CreateTranslation(-Center) * Matrix4x4.CreateScale(Vector3.One / Reach);
        Continue();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Makes the map the target again without clearing it.</summary>
    public void Continue()
    {
        Gl.DrawInto(_frame);
        Rlgl.Viewport(0, 0, Size, Size);
    }

    /// <summary>Whether a box reaches into the square. Things between the sun and the square count at any distance.</summary>
    public bool Touches(in Bounds box, in Matrix4x4 sun)
    {
        var away = Vector3.Abs(Vector3.Transform(box.Center, sun) - Center);
        float half = box.Size.Length() / 2f;
        return away.X < Reach.X + half && away.Y < Reach.Y + half;
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(_frame);
}
