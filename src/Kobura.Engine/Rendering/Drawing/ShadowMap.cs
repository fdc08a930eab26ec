using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Depths of a square of the world, seen from the sun.</summary>
internal sealed unsafe class ShadowMap : IDisposable
{
    private readonly uint _frame;

    public ShadowMap(int size)
    {
        Size = size;
        _frame = Rlgl.LoadFramebuffer();

        // The texture begins with one pixel, because its whole memory would be cleared twice otherwise.
        Texture = Rlgl.LoadTextureDepth(1, 1, false);
        Gl.Use16BitDepths(Texture, size);
        Gl.CompareDepths(Texture);
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public static int BytesOf(int size) => size * size * sizeof(ushort);

    public int Size { get; }

    public uint Texture { get; }

    /// <summary>In the sun's view: right, up, away from the sun.</summary>
    public Vector3 Center { get; private set; }

    public Vector3 HalfSize { get; private set; }

    public Matrix4x4 WorldToClip { get; private set; }

    public Matrix4x4 WorldToTexture => WorldToClip * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    /// <param name="sun">Rotation from the world into the sun's view.</param>
    public void Begin(in Matrix4x4 sun, Vector3 middle, float reach, float depth)
    {
        // The map moves by whole pixels, so that the edges of shadows don't crawl when the viewer moves.
        float pixel = reach * 2f / Size;
        var center = Vector3.Transform(middle, sun);
        Center = new Vector3(MathF.Round(center.X / pixel) * pixel, MathF.Round(center.Y / pixel) * pixel, center.Z);
        HalfSize = new Vector3(reach, reach, depth);
        WorldToClip = sun * Matrix4x4.CreateTranslation(-Center) * Matrix4x4.CreateScale(Vector3.One / HalfSize);
        SetAsTarget();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
    }

    public void SetAsTarget()
    {
        Gl.DrawInto(_frame);
        Rlgl.Viewport(0, 0, Size, Size);
    }

    public bool Touches(in Bounds box, in Matrix4x4 sun)
    {
        var away = Vector3.Abs(Vector3.Transform(box.Center, sun) - Center);
        float half = box.Size.Length() / 2f;
        return away.X < HalfSize.X + half && away.Y < HalfSize.Y + half;
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(_frame);
}
