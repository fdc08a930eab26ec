namespace Kobura.Engine;

/// <summary>Memory that photographs share. Without a graphics card, filling new memory takes longer than drawing a part of the picture.</summary>
internal sealed class Darkroom(WorldRenderer lender, SunShadows shadows) : IDisposable
{
    private Texture? _film;
    private Picture? _print;

    /// <summary>The game's own renderer, which exists longer than any photograph.</summary>
    public WorldRenderer Lender => lender;

    public SunShadows Shadows => shadows;

    public LampLight Lamps { get; } = new();

    /// <summary>The texture that receives the parts of a picture, one after the other.</summary>
    public Texture FilmFor(int width, int height) =>
        _film = _film is { } film && (film.Width, film.Height) == (width, height) ? film : new Texture(width, height, "film");

    /// <summary>The picture into which the texture is read.</summary>
    public Picture PrintOf(Texture film) =>
        _print = _print is { } print && (print.Width, print.Height) == (film.Width, film.Height) ? print : new Picture(film.Width, film.Height);

    public void Dispose()
    {
        shadows.Dispose();
        Lamps.Dispose();
    }
}
