using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The pictures of the interface in the graphics card.</summary>
internal sealed unsafe class CanvasTextures : IDisposable
{
    private readonly Dictionary<Texture, (uint Id, int Version)> _known = [];

    public uint Find(Texture texture)
    {
        if (texture.Picture is not { } picture)
        {
            return Rlgl.GetTextureIdDefault();
        }

        if (_known.TryGetValue(texture, out var known) && known.Version == texture.Version)
        {
            return known.Id;
        }

        fixed (byte* pixels = picture.Pixels)
        {
            if (known.Id == 0)
            {
                known.Id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
                int filter = texture.Pixelated ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
                Rlgl.TextureParameters(known.Id, Rlgl.TEXTURE_MAG_FILTER, filter);
                Rlgl.TextureParameters(known.Id, Rlgl.TEXTURE_MIN_FILTER, filter);
            }
            else
            {
                Rlgl.UpdateTexture(known.Id, 0, 0, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
            }
        }

        _known[texture] = (known.Id, texture.Version);
        return known.Id;
    }

    public void Dispose()
    {
        foreach (var (id, _) in _known.Values)
        {
            Rlgl.UnloadTexture(id);
        }

        _known.Clear();
    }
}
