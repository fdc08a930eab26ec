/*
 * Holds a texture and the framebuffer that draws into it, both freed together by Dispose. Fit is
 * the way to keep one in a variable across changes of size: it hands back the same target until
 * the size differs.
 */
using Raylib_cs;

namespace Kobura.Engine;

internal sealed class PictureTarget : IDisposable
{
    /// <param name="isFlat">Whether the target has no depth buffer, since no world is drawn into it.</param>
    public PictureTarget(int width, int height, bool isFlat = false)
    {
        (Width, Height) = (width, height);
        (Texture, Framebuffer) = Gl.LikeWindow(width, height, isFlat);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }

    public int Width { get; }

    public int Height { get; }

    public uint Texture { get; }

    public uint Framebuffer { get; }

    /// <summary>
    /// A target that is reused keeps its depth buffer or lack of one, because isFlat only counts
    /// when a new one is made.
    /// </summary>
    public static PictureTarget Fit(ref PictureTarget? picture, int width, int height, bool isFlat = false)
    {
        // A null picture already differs in width, so its height is never asked for.
        if (picture?.Width != width || picture.Height != height)
        {
            picture?.Dispose();
            picture = new PictureTarget(width, height, isFlat);
        }

        return picture;
    }

    public void Dispose()
    {
        // This also frees the depth buffer.
        Rlgl.UnloadFramebuffer(Framebuffer);
        Rlgl.UnloadTexture(Texture);
    }
}
