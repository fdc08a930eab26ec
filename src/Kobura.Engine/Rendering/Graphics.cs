using System.Collections.Concurrent;
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Settings for the whole picture and its window. Without a window they have no effect.</summary>
public sealed class Graphics : WorldSystem
{
    private readonly ConcurrentQueue<World> _studios = [];
    private readonly ConcurrentQueue<World> _patientStudios = [];

    public Quality Quality { get; set; } = Quality.High;

    /// <summary>Colour filter of the finished picture. It doesn't change the interface.</summary>
    public ColorFilter Filter { get; set; } = ColorFilter.None;

    /// <summary>Whether flashing pictures are softened. Flashing light can cause seizures.</summary>
    public bool DampsFlashes { get; set; }

    public int FrameLimit { get; set; } = 60;

    /// <summary>Whether the window fills the whole screen. F11 changes this too.</summary>
    public bool IsFullScreen { get; set; }

    /// <summary>Position of the window's camera; null before the first picture.</summary>
    public Vector3? Eye { get; set; }

    public bool HasWindow { get; internal set; }

    internal List<Arrival> Arrivals { get; } = [];

    /// <summary>Loads things that will show soon into the graphics card, with everything that their materials need.</summary>
    /// <param name="things">Meshes with a material for each part. The last material is used for all further parts.</param>
    /// <param name="skeleton">Any skeleton with the bones of the skinned meshes.</param>
    /// <param name="place">Place where the things will show. Things without a place come first, then those nearest to the viewer.</param>
    public Arrival Bring(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton = null, Transform? place = null) =>
        Expect(new Arrival(things, skeleton, place));

    /// <summary>Loads a texture that a screen will show soon. Many textures, as in a scrolling list, are loaded one a frame.</summary>
    public Arrival Bring(Texture picture) => Expect(new Arrival(picture));

    /// <summary>Whether a mesh can show without a delay, because it has shown before or was loaded.</summary>
    public bool Has(Mesh mesh) => !HasWindow || mesh.Device is not null;

    /// <summary>
    /// Loads everything that these renderers show. Of several levels of detail only the simplest is loaded, because the others
    /// may never be needed.
    /// </summary>
    public Arrival Bring(IEnumerable<MeshRenderer> renderers) => Bring(
        [.. renderers.Where(static r => r.Mesh is not null && r.Materials.Count > 0)
            .Select(static r => (r.MeshOf(int.MaxValue)!, (IReadOnlyList<Material>)r.Materials))
            .DistinctBy(static t => (t.Item1, t.Item2[0]))]);

    /// <summary>
    /// Draws another world once, for its cameras that have a texture and a <see cref="Camera.Photographed"/> action. That world
    /// must not change until then, and is disposed afterwards. Any thread may call this. Without a window nothing happens.
    /// </summary>
    /// <param name="canWait">Whether all other photographs come first, because this one takes long.</param>
    public void Photograph(World studio, bool canWait = false) => (canWait ? _patientStudios : _studios).Enqueue(studio);

    /// <summary>Takes the next world to photograph from the queue; null if it is empty.</summary>
    public World? NextStudio() => _studios.TryDequeue(out var next) || _patientStudios.TryDequeue(out next) ? next : null;

    /// <summary>
    /// Whether <see cref="Photograph"/> is used now or soon. Its shader programs are then compiled together with those of the
    /// next scene.
    /// </summary>
    public bool ExpectsPhotographs { get; set; }

    /// <summary>Called once with the next picture of the whole window, including the interface. Never called without a window.</summary>
    public Action<Picture>? WindowPhotographed { get; set; }

    /// <summary>Whether the window keeps its last picture while the world goes on, for example before a scene that isn't ready.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Lets all arrivals show at once, because no picture is visible and the next one may take long.</summary>
    internal void Hurry()
    {
        IsUnwatched = true;
        Arrivals.ForEach(static a => a.IsReady = true);
        Arrivals.Clear();
    }

    /// <summary>Whether the next picture may take long, because the last frames weren't shown, as during loading.</summary>
    internal bool IsUnwatched { get; set; }

    /// <summary>Factor that lowers the resolution while the machine can't keep up. 1 leaves it at <see cref="Quality.Scale"/>.</summary>
    public float Ease { get => StaysSharp ? 1f : field; internal set; } = 1f;

    /// <summary>
    /// Least number of drawn pixels for each pixel of the window, along each side, if the machine can keep up. 2 smooths all
    /// edges, which suits pictures of a single thing; 0 leaves the resolution to <see cref="Quality"/>.
    /// </summary>
    public float LeastScale { get; set; }

    /// <summary>Whether the resolution stays high even if movements become less smooth. For pictures that players examine closely.</summary>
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
