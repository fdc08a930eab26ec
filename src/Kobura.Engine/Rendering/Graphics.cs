using System.Collections.Concurrent;
using System.Numerics;

namespace Kobura.Engine;

/// <summary>How the world is shown: settings for the whole picture and its window. Without a window nothing happens.</summary>
public sealed class Graphics : WorldSystem
{
    private readonly ConcurrentQueue<World> _studios = [];
    private readonly ConcurrentQueue<World> _patientStudios = [];

    public Quality Quality { get; set; } = Quality.High;

    /// <summary>Colours of the finished picture; the interface stays as it is.</summary>
    public ColorFilter Filter { get; set; } = ColorFilter.None;

    /// <summary>Mixes pictures that flash: flashing light can bring on seizures.</summary>
    public bool DampsFlashes { get; set; }

    /// <summary>Most pictures a second.</summary>
    public int FrameLimit { get; set; } = 60;

    /// <summary>Fills the whole screen; F11 turns it on and off too.</summary>
    public bool IsFullScreen { get; set; }

    /// <summary>Where the window's picture is seen from; null before the first one.</summary>
    public Vector3? Eye { get; set; }

    /// <summary>True while a window shows the world.</summary>
    public bool HasWindow { get; internal set; }

    /// <summary>Things that wait for the graphics card.</summary>
    internal List<Arrival> Arrivals { get; } = [];

    /// <summary>Brings things into the graphics card that will show soon, with all that their materials need.</summary>
    /// <param name="things">Meshes with a material for each part; the last one serves for all that follow.</param>
    /// <param name="skeleton">Any skeleton with the bones of those that bend.</param>
    /// <param name="place">Where they will show: those near the viewer come first. Without a place they are wanted at once.</param>
    public Arrival Bring(IReadOnlyList<(Mesh Mesh, IReadOnlyList<Material> Materials)> things, Skeleton? skeleton = null, Transform? place = null) =>
        Expect(new Arrival(things, skeleton, place));

    /// <summary>Brings in a picture that a screen will show soon. Where many come at once, as in a list that scrolls, each has a frame of its own.</summary>
    public Arrival Bring(Texture picture) => Expect(new Arrival(picture));

    /// <summary>True for what shows at no cost, because it has shown before or was brought in.</summary>
    public bool Has(Mesh mesh) => !HasWindow || mesh.Device is not null;

    /// <summary>Brings in what these show. Of things with several meshes the simplest comes: the others may never be needed.</summary>
    public Arrival Bring(IEnumerable<MeshRenderer> renderers) => Bring(
        [.. renderers.Where(static r => r.Mesh is not null && r.Materials.Count > 0)
            .Select(static r => (r.MeshOf(int.MaxValue)!, (IReadOnlyList<Material>)r.Materials))
            .DistinctBy(static t => (t.Item1, t.Item2[0]))]);

    /// <summary>
    /// Draws another world once, beside this one, for its cameras that have a texture and a
    /// <see cref="Camera.Photographed"/>. It must stand still until then, and ends with it. May be called on any thread; without a window
    /// nothing comes.
    /// </summary>
    /// <param name="studio">The other world.</param>
    /// <param name="canWait">Its picture takes long, and more such may stand in line: all others come first.</param>
    public void Photograph(World studio, bool canWait = false) => (canWait ? _patientStudios : _studios).Enqueue(studio);

    /// <summary>Takes the world whose turn it is out of the line for <see cref="Photograph"/>; null if none waits.</summary>
    public World? NextStudio() => _studios.TryDequeue(out var next) || _patientStudios.TryDequeue(out next) ? next : null;

    /// <summary>
    /// Tells that <see cref="Photograph"/> will soon be called, or still is: what it needs is finished along with the place that the player enters.
    /// </summary>
    public bool ExpectsPhotographs { get; set; }

    /// <summary>Told the next picture of the whole window once, with the interface. Without a window nothing comes.</summary>
    public Action<Picture>? WindowPhotographed { get; set; }

    /// <summary>Leaves the last picture in the window while the world goes on, as before a place that isn't ready to be seen.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Shows everything that waits for the graphics card while no picture is seen.</summary>
    internal void Hurry()
    {
        IsUnwatched = true;
        Arrivals.ForEach(static a => a.IsReady = true);
        Arrivals.Clear();
    }

    /// <summary>True until the next picture, which may take long: the last frames weren't shown, as while a place loads.</summary>
    internal bool IsUnwatched { get; set; }

    /// <summary>Makes the picture coarser for as long as the machine can't keep up: 1 is <see cref="Quality.Scale"/>, less is coarser.</summary>
    public float Ease { get => StaysSharp ? 1f : field; internal set; } = 1f;

    /// <summary>
    /// Pixels drawn for each one of the window at least, along each side, if the machine can keep up. 2 smooths all edges where there is
    /// little to draw, such as one thing before the eyes; 0 leaves it to <see cref="Quality"/>.
    /// </summary>
    public float LeastScale { get; set; }

    /// <summary>The picture is looked at closely: it stays as fine as it is set, even if it moves less smoothly.</summary>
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
