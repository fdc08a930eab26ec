using System.IO.Compression;

namespace Kobura.Engine;

public sealed class Texture
{
    private const int FastestBrotliQuality = 0;

    private const int BrotliWindowBits = 18;

    private Scratch? _levels;
    private (byte[] Bytes, int Length)? _packed;

    public Texture(Picture picture, string name = "")
    {
        Picture = picture;
        Name = name;
        Width = picture.Width;
        Height = picture.Height;
    }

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

    /// <summary>Null for a texture that a camera draws into, and for a prepared one that is <see cref="OnlyShown"/>.</summary>
    public Picture? Picture { get; private set; }

    public bool IsTarget { get; }

    public bool Repeats { get; init; }

    /// <summary>Whether the pixels are freed once the texture is prepared for the graphics card, because no code reads them.</summary>
    public bool OnlyShown { get; init; }

    /// <summary>Makes the same picture with more pixels for very near viewers. Workers call it.</summary>
    public Func<Picture>? FinerPicture { get; init; }

    public bool Pixelated { get; init; }

    public int Version { get; private set; }

    /// <summary>When a screen last showed something else in the picture's place, because the picture wasn't ready.</summary>
    public double MissedAtRealSeconds { get; set; }

    internal object? Device { get; set; }

    internal int MipLevelCount => Pixelated ? 1 : MipLevels.Count(Width, Height);

    /// <summary>Call this on a worker, so that the window's thread has less work when it first shows the texture.</summary>
    /// <param name="mayWait">Whether it may take long until the texture is first shown. It is compressed until then.</param>
    public Texture Prepare(bool mayWait = false)
    {
        _levels = Take();
        if (mayWait)
        {
            using var packed = new Scratch(BrotliEncoder.GetMaxCompressedLength(_levels.Bytes.Length));
            if (BrotliEncoder.TryCompress(_levels.Bytes, packed.Bytes, out int length, FastestBrotliQuality, BrotliWindowBits))
            {
                _packed = (packed.Bytes[..length].ToArray(), _levels.Bytes.Length);
                _levels.Dispose();
                _levels = null;
            }
        }

        return this;
    }

    internal Scratch TakeLevels()
    {
        var levels = _levels ?? Unpack() ?? Take();
        (_levels, _packed) = (null, null);
        return levels;
    }

    /// <summary>Must also be called after the pixels of the same picture were changed.</summary>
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
        var levels = MipLevels.Of(Picture!, MipLevelCount);
        Picture = OnlyShown ? null : Picture;
        return levels;
    }
}
