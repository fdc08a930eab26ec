namespace Kobura.Engine;

/// <summary>
/// The memory in which photographs come to be. Each uses it again: without a graphics card, to fill new memory takes longer than to draw a
/// part of the picture.
/// </summary>
internal sealed class Darkroom(WorldRenderer lender, SunShadows shadows) : IDisposable
{
    private Texture? _film;
    private Picture? _print;

    /// <summary>Lives longer than any photograph.</summary>
    public WorldRenderer Lender => lender;

    public SunShadows Shadows => shadows;

    public LampLight Lamps { get; } = new();

    /// <summary>What the parts of a picture are drawn into, one after the other.</summary>
    public Texture FilmFor(int width, int height) =>
        _film = _film is { } film && (film.Width, film.Height) == (width, height) ? film : new Texture(width, height, "film");

    /// <summary>What the film is read into.</summary>
    public Picture PrintOf(Texture film) =>
        _print = _print is { } print && (print.Width, print.Height) == (film.Width, film.Height) ? print : new Picture(film.Width, film.Height);

    public void Dispose()
    {
        shadows.Dispose();
        Lamps.Dispose();
    }
}
