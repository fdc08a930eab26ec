namespace Kobura.Engine;

/// <summary>
/// Things on their way into the graphics card, spread over several frames. Without this, a new thing delays the first frame
/// that shows it. <see cref="Graphics.Bring"/> makes an arrival.
/// </summary>
public sealed class Arrival
{
    internal Arrival(Texture picture)
        : this([], skeleton: null, place: null) => Picture = picture;

    internal Arrival(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton, Transform? place) =>
        (Things, Skeleton, Place) = (things, skeleton, place);

    /// <summary>Whether the things can show without a delay. Always true in a world without a window.</summary>
    public bool IsReady { get; internal set; }

    /// <summary>Whether the arrival is cancelled. The rest then isn't loaded.</summary>
    public bool IsGivenUp { get; set; }

    /// <summary>Usual seconds of each frame for loading. It takes more while many arrivals wait, or for a large mesh or texture.</summary>
    public double Share { get; set; } = 0.002;

    internal IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> Things { get; }

    /// <summary>A texture that a screen will show, if the arrival holds no things.</summary>
    internal Texture? Picture { get; }

    internal Skeleton? Skeleton { get; }

    /// <summary>Place where the things will show, if that matters.</summary>
    internal Transform? Place { get; }
}
