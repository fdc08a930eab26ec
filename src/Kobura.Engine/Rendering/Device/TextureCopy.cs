/*
 * Keeps the graphics card's copy of a texture, either loaded with its mip levels or, for a target,
 * made empty with a framebuffer to draw into. Version records which state of the texture was
 * copied, so that others can compare it and call Renew. Loading and SetUp go together, because
 * filters and wrapping belong to the texture object and are lost with it. Read brings the pixels
 * back, and Dispose frees what the card holds.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class TextureCopy : IDisposable
{
    // For faces and signs, flicker is better than blur.
    private const int MipBiasPercent = -100;

    public TextureCopy(Texture texture)
    {
        Version = texture.Version;
        if (!texture.IsTarget)
        {
            Id = Load(texture);
        }
        else
        {
            (Id, Framebuffer) = Gl.LikeWindow(texture.Width, texture.Height);
        }

        SetUp(texture);
    }

    public uint Id { get; private set; }

    /// <summary>0 for a texture into which no camera draws.</summary>
    public uint Framebuffer { get; }

    public int Version { get; private set; }

    /// <summary>
    /// Only stored here for other code: neither Renew nor Dispose waits for the task or takes its
    /// result.
    /// </summary>
    public Task<Texture>? Finer { get; set; }

    public int LastNearFrame { get; set; }

    /// <summary>
    /// Id changes, so a caller must not keep the old one. This suits only textures that are loaded,
    /// since the framebuffer of a target is not made again.
    /// </summary>
    public void Renew(Texture texture)
    {
        Version = texture.Version;
        Rlgl.UnloadTexture(Id);
        Id = Load(texture);
        SetUp(texture);
    }

    /// <summary>The picture must have the texture's size. It becomes opaque.</summary>
    public Picture Read(Picture picture)
    {
        Gl.Read(Id, picture.Pixels);
        MakeOpaque(MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan()));
        return picture;
    }

    private static void MakeOpaque(Span<uint> pixels)
    {
        // Alpha is the last byte of a pixel and so the highest of the little-endian number.
        var opaque = new Vector<uint>(0xFF000000);
        int i = 0;
        for (; i <= pixels.Length - Vector<uint>.Count; i += Vector<uint>.Count)
        {
            (new Vector<uint>(pixels[i..]) | opaque).CopyTo(pixels[i..]);
        }

        // The pixels that do not fill a vector: of 19 pixels with 8 to a vector, the last 3.
        for (; i < pixels.Length; i++)
        {
            pixels[i] |= 0xFF000000;
        }
    }

    public void Dispose()
    {
        if (Framebuffer != 0)
        {
            // This also frees the depth buffer.
            Rlgl.UnloadFramebuffer(Framebuffer);
        }

        Rlgl.UnloadTexture(Id);
    }

    private static uint Load(Texture texture)
    {
        using var levels = texture.TakeLevels();

        // The driver allocates memory for the finest level first, then for all levels.
        using var ready = NativeHeap.Ready(texture.Width * texture.Height * 4, levels.Bytes.Length);
        // The levels must stay in place while the card's driver copies them, and are given back
        // when the method ends.
        fixed (byte* pixels = levels.Bytes)
        {
            return Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, texture.MipLevelCount);
        }
    }

    private void SetUp(Texture texture)
    {
        int wrap = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, texture.Pixelated ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        // Only loaded textures that are not pixelated use their mip levels; the other two filters
        // read the finest level alone.
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, texture.Pixelated ? Rlgl.TEXTURE_FILTER_NEAREST
            : texture.IsTarget ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
        if (!texture.Repeats)
        {
            Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, MipBiasPercent);
        }
    }
}
