using System.Collections.Concurrent;
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Settings for the whole picture and its window. Without a window they have no effect.</summary>
public sealed class Graphics : WorldSystem
{
    private readonly ConcurrentQueue<World> _studios = [];
    private readonly ConcurrentQueue<World> _patientStudios = [];

    public Quality Quality { get; set; } = Quality.High;

    /// <summary>The interface keeps its colours.</summary>
    public ColorFilter Filter { get; set; } = ColorFilter.None;

    public bool DampsFlashes { get; set; }

    public int FrameLimit { get; set; } = 60;

    public bool IsFullScreen { get; set; }

    /// <summary>Position of the window's camera; null before the first picture.</summary>
    public Vector3? Eye { get; set; }

    public bool HasWindow { get; internal set; }

    internal List<Arrival> Arrivals { get; } = [];

    /// <param name="skeleton">Any skeleton with the bones of the skinned meshes.</param>
    /// <param name="place">Place where the things will show. Things without a place come first, then those nearest to the viewer.</param>
    public Arrival Preload(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton = null, Transform? place = null) =>
        Expect(new Arrival(things, skeleton, place));

    public Arrival Preload(Texture picture) => Expect(new Arrival(picture));

    public bool IsLoaded(Mesh mesh) => !HasWindow || mesh.Device is not null;

    /// <summary>Loads only the simplest level of detail, because the others may never be needed.</summary>
    public Arrival Preload(IEnumerable<MeshRenderer> renderers) => Preload(
        [.. renderers.Where(static r => r.Mesh is not null && r.Materials.Count > 0)
            .Select(static r => (r.MeshOf(int.MaxValue)!, (IReadOnlyList<Material>)r.Materials))
            .DistinctBy(static t => (t.Item1, t.Item2[0]))]);

    /// <summary>
    /// Photographs another world with each of its cameras that has a texture and a <see cref="Camera.Photographed"/> action. That world must not
    /// change until its pictures are taken, and is disposed afterwards. Any thread may call this.
    /// </summary>
    public void Photograph(World studio, bool canWait = false) => (canWait ? _patientStudios : _studios).Enqueue(studio);

    public World? NextStudio() => _studios.TryDequeue(out var next) || _patientStudios.TryDequeue(out next) ? next : null;

    /// <summary>Whether photographs are taken now or soon. Their shader programs are then compiled together with those of the next scene.</summary>
    public bool ExpectsPhotographs { get; set; }

    /// <summary>Called once with the next picture of the window, including the interface.</summary>
    public Action<Picture>? WindowPhotographed { get; set; }

    public bool IsPictureFrozen { get; set; }

    internal void ShowArrivalsAtOnce()
    {
        IsUnwatched = true;
        Arrivals.ForEach(static a => a.IsReady = true);
        Arrivals.Clear();
    }

    /// <summary>Whether the last frames weren't shown, as during loading. The next picture may then take long.</summary>
    internal bool IsUnwatched { get; set; }

    /// <summary>Below 1 while the machine can't keep up.</summary>
    public float ResolutionFactor { get => StaysSharp ? 1f : field; internal set; } = 1f;

    /// <summary>
    /// Drawn pixels for each pixel of the window, along each side. 2 smooths all edges, which suits pictures of a single thing; 0 leaves the
    /// resolution to <see cref="Quality"/>.
    /// </summary>
    public float LeastScale { get; set; }

    public bool StaysSharp { get; set; }

    private Arrival Expect(Arrival arrival)
    {
        arrival.IsReady = !HasWindow;
        if (HasWindow)
        {
            Arrivals.Add(arrival);
        }

        return arrival;
    }
}
