namespace Kobura.Engine;

/// <summary>
/// A picture that can be drawn. The window keeps its copy in the graphics card in <see cref="Device"/> and renews it
/// when <see cref="Version"/> has grown; without a window nothing happens.
/// </summary>
public sealed class Texture
{
    private byte[]? _levels;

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

    /// <summary>Its pixels. Null for a texture that a camera draws into, and for one that is <see cref="OnlyShown"/> and has been.</summary>
    public Picture? Picture { get; private set; }

    public bool IsTarget { get; }

    /// <summary>Repeats outside 0 to 1 instead of stretching its edge.</summary>
    public bool Repeats { get; init; }

    /// <summary>Nobody reads its pixels, so they need not stay in memory once the graphics card has them.</summary>
    public bool OnlyShown { get; init; }

    /// <summary>Keeps hard pixel edges when enlarged.</summary>
    public bool Pixelated { get; init; }

    public int Version { get; private set; }

    internal object? Device { get; set; }

    /// <summary>
    /// Does on this thread what the window's would otherwise do when the texture first shows. For textures made beside the
    /// game that will show soon.
    /// </summary>
    /// <returns>This texture.</returns>
    public Texture Prepare()
    {
        _levels = Levels();
        return this;
    }

    /// <summary>The picture and its smaller copies, for the graphics card to keep from now on.</summary>
    internal byte[] TakeLevels()
    {
        byte[] levels = _levels ?? Levels();
        (_levels, Picture) = (null, OnlyShown ? null : Picture);
        return levels;
    }

    /// <summary>Shows another picture of the same size, or the same one after its pixels were changed.</summary>
    public void Update(Picture picture)
    {
        if (picture.Width != Width || picture.Height != Height)
        {
            throw new ArgumentException("The new picture has another size");
        }

        (Picture, _levels) = (picture, null);
        Version++;
    }

    private byte[] Levels() => Pixelated ? Picture!.Pixels : MipLevels.Of(Picture!);
}
