using System.IO.Compression;

namespace Kobura.Engine;

/// <summary>
/// A picture that can be drawn. The window keeps its copy in the graphics card in <see cref="Device"/> and renews it
/// when <see cref="Version"/> has grown; without a window nothing happens.
/// </summary>
public sealed class Texture
{
    /// <summary>Quality for Brotli: the fastest.</summary>
    private const int PackingQuality = 0;

    /// <summary>Window size for Brotli.</summary>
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

    /// <summary>Its pixels. Null for a texture that a camera draws into, and for one that is <see cref="OnlyShown"/> once that is prepared.</summary>
    public Picture? Picture { get; private set; }

    public bool IsTarget { get; }

    /// <summary>Repeats outside 0 to 1 instead of stretching its edge.</summary>
    public bool Repeats { get; init; }

    /// <summary>Nobody reads its pixels, so they need not stay in memory beside those that the graphics card gets.</summary>
    public bool OnlyShown { get; init; }

    /// <summary>
    /// Gives the same picture in finer pixels, for those who see it from very near. It is called on a worker, each time that
    /// somebody comes so near.
    /// </summary>
    public Func<Picture>? Finer { get; init; }

    /// <summary>Keeps hard pixel edges when enlarged.</summary>
    public bool Pixelated { get; init; }

    public int Version { get; private set; }

    /// <summary>When a screen last had its place in view, in real seconds, while the picture was still to be made.</summary>
    public double SeenAt { get; set; }

    internal object? Device { get; set; }

    /// <summary>How many copies the graphics card keeps, each half as large as the one before.</summary>
    internal int Levels => Pixelated ? 1 : MipLevels.Count(Width, Height);

    /// <summary>
    /// Does on this thread what the window's would otherwise do when the texture first shows. For textures made beside the
    /// game that will show soon.
    /// </summary>
    /// <param name="mayWait">It may not show for long, and takes little memory until then. Unpacking a hundred thousand pixels takes half a millisecond.</param>
    /// <returns>This texture.</returns>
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

    /// <summary>The picture and its smaller copies, for the graphics card to keep from now on.</summary>
    internal Scratch TakeLevels()
    {
        var levels = _levels ?? Unpack() ?? Take();
        (_levels, _packed) = (null, null);
        return levels;
    }

    /// <summary>Shows another picture of the same size, or the same one after its pixels were changed.</summary>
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
