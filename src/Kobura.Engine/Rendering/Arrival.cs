namespace Kobura.Engine;

/// <summary>Things that are loaded into the graphics card over several frames, so that they don't delay the first frame that shows them.</summary>
public sealed class Arrival
{
    internal Arrival(Texture picture)
        : this([], skeleton: null, place: null) => Picture = picture;

    internal Arrival(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton, Transform? place) =>
        (Things, Skeleton, Place) = (things, skeleton, place);

    public bool IsReady { get; internal set; }

    public bool IsCancelled { get; set; }

    public double SecondsPerFrame { get; set; } = 0.002;

    internal IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> Things { get; }

    internal Texture? Picture { get; }

    internal Skeleton? Skeleton { get; }

    /// <summary>Things without a place are loaded first, then those nearest to the viewer.</summary>
    internal Transform? Place { get; }
}
