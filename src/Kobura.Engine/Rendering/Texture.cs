using System.IO.Compression;

namespace Kobura.Engine;

/// <summary>
/// A picture that can be drawn. The window keeps its copy in the graphics card in <see cref="Device"/>
/// and renews it when <see cref="Version"/> has grown.
/// </summary>
public sealed class Texture
{
    /// <summary>Quality for Brotli: the fastest.</summary>
    private const int PackingQuality = 0;

    /// <summary>Window size for Brotli, as a power of two in bytes.</summary>
    private const int PackingWindow = 18;

    private Scratch? _levels;
    private (byte[] Bytes, int Length)? _packed;

    public Texture(Picture picture, string name = "")
    {
        Picture = picture;
        Name = name;
        Width = picture.Width;
        Height = picture.Height;
    }

    /// <summary>A texture that a <see cref="Camera"/> draws into.</summary>
    public Texture(int width, int height, string name = "")
    {
        IsTarget = true;
        Name = name;
        Width = width;
        Height = height;
    }

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The pixels. Null for a texture that a camera draws into, and for a prepared one that is <see cref="OnlyShown"/>.</summary>
    public Picture? Picture { get; private set; }

    public bool IsTarget { get; }

    /// <summary>Whether the texture repeats outside 0 to 1. Otherwise its edge is stretched.</summary>
    public bool Repeats { get; init; }

    /// <summary>Whether the pixels are freed once the texture is prepared for the graphics card, because no code reads them.</summary>
    public bool OnlyShown { get; init; }

    /// <summary>Makes the same picture with more pixels for very near viewers. A worker calls this each time that a viewer comes so near.</summary>
    public Func<Picture>? Finer { get; init; }

    /// <summary>Whether pixels keep hard edges when enlarged.</summary>
    public bool Pixelated { get; init; }

    public int Version { get; private set; }

    /// <summary>Time in real seconds at which a screen last showed the texture's place while the picture was still missing.</summary>
    public double SeenAt { get; set; }

    internal object? Device { get; set; }

    /// <summary>Number of copies in the graphics card. Each is half as large as the one before.</summary>
    internal int Levels => Pixelated ? 1 : MipLevels.Count(Width, Height);

    /// <summary>Prepares the texture on this thread, so that the window's thread has less work when it first shows.</summary>
    /// <param name="mayWait">Whether the texture may not show for long. It is then compressed.</param>
    public Texture Prepare(bool mayWait = false)
    {
        _levels = Take();
        if (mayWait)
        {
            using var packed = new Scratch(BrotliEncoder.GetMaxCompressedLength(_levels.Bytes.Length));
            if (BrotliEncoder.TryCompress(_levels.Bytes, packed.Bytes, out int length, PackingQuality, PackingWindow))
            {
                _packed = (packed.Bytes[..length].ToArray(), _levels.Bytes.Length);
                _levels.Dispose();
                _levels = null;
            }
        }

        return this;
    }

    /// <summary>The picture and its smaller copies, for the graphics card.</summary>
    internal Scratch TakeLevels()
    {
        var levels = _levels ?? Unpack() ?? Take();
        (_levels, _packed) = (null, null);
        return levels;
    }

    /// <summary>Replaces the picture by one of the same size, or updates it after its pixels were changed.</summary>
    public void Update(Picture picture)
    {
        if (picture.Width != Width || picture.Height != Height)
        {
            throw new ArgumentException("The new picture has another size");
        }

        (Picture, _levels, _packed) = (picture, null, null);
        Version++;
    }

    private Scratch? Unpack()
    {
        if (_packed is not var (bytes, length))
        {
            return null;
        }

        var levels = new Scratch(length);
        BrotliDecoder.TryDecompress(bytes, levels.Bytes, out _);
        return levels;
    }

    private Scratch Take()
    {
        var levels = MipLevels.Of(Picture!, Levels);
        Picture = OnlyShown ? null : Picture;
        return levels;
    }
}
