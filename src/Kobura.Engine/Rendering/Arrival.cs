namespace Kobura.Engine;

/// <summary>
/// Things on their way into the graphics card, which takes them in over several frames: what is shown without that holds up
/// the picture in which it first appears. <see cref="Graphics.Bring"/> makes one.
/// </summary>
public sealed class Arrival
{
    internal Arrival(Texture picture)
        : this([], skeleton: null, place: null) => Picture = picture;

    internal Arrival(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton, Transform? place) =>
        (Things, Skeleton, Place) = (things, skeleton, place);

    /// <summary>True once the things can show at no cost; at once where no window shows the world.</summary>
    public bool IsReady { get; internal set; }

    /// <summary>Cancels the arrival: what hasn't arrived yet is left out.</summary>
    public bool IsGivenUp { get; set; }

    /// <summary>Seconds of each frame for meshes and textures; the last one may take longer.</summary>
    public double Share { get; set; } = 0.002;

    internal IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> Things { get; }

    /// <summary>What a screen will show, in place of things.</summary>
    internal Texture? Picture { get; }

    internal Skeleton? Skeleton { get; }

    /// <summary>Where they will show, if that matters.</summary>
    internal Transform? Place { get; }
}
