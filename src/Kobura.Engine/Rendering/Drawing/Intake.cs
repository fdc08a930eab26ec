using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Loads <see cref="Arrival"/>s into the graphics card a little in each picture, so that no frame is delayed.</summary>
internal sealed class Intake(World world, DeviceStore store, SurfacePainter painter, SkyPainter sky)
{
    private const double MostTimeFactor = 4d;

    private readonly Graphics _graphics = world.Get<Graphics>();
    private readonly Foresight _foresight = new(world, store, painter, sky);
    private readonly List<DrawItem> _items = [];
    private LayoutAhead _layouts = new([]), _nextLayouts = new([]);
    private Arrival? _arrival, _next;
    private int _uploadedThings;
    private bool _isCompiling;

    /// <param name="isKept">Whether this picture is saved to a file.</param>
    public void Begin(bool isKept)
    {
        _foresight.Begin(isKept);
        _isCompiling = false;
        _graphics.Arrivals.RemoveAll(static a => a.IsCancelled);
        if (_arrival is null || !_graphics.Arrivals.Contains(_arrival))
        {
            (_arrival, _uploadedThings) = (_graphics.Arrivals.MinBy(Distance), 0);
            _items.Clear();
            _layouts = _arrival is not null && _arrival == _next ? _nextLayouts : BeginLayouts(_arrival);

            // The next arrival is laid out meanwhile. Otherwise each would wait some frames for the workers.
            _next = _graphics.Arrivals.Where(a => a != _arrival).MinBy(Distance);
            _nextLayouts = BeginLayouts(_next);
        }

        if (_arrival?.Picture is { } picture)
        {
            store.Of(picture);
        }

        // More time while many arrivals wait, or a whole crowd would appear too slowly.
        double share = (_arrival?.SecondsPerFrame ?? 0d) * Math.Clamp(_graphics.Arrivals.Count / 2d, 1d, MostTimeFactor);
        long began = Stopwatch.GetTimestamp();
        while (_arrival is not null && _uploadedThings < _arrival.Things.Count && _layouts.IsReady(_uploadedThings)
            && Stopwatch.GetElapsedTime(began).TotalSeconds < share)
        {
            Upload(_arrival.Things[_uploadedThings]);
        }
    }

    public void CompileNext(SurfaceTraits pass, bool clear = false)
    {
        _foresight.Compile(pass, clear);
        if (!_isCompiling && _arrival is not null && _uploadedThings == _arrival.Things.Count)
        {
            _isCompiling = painter.CompileOne(CollectionsMarshal.AsSpan(_items), pass, clear);
        }
    }

    public void End()
    {
        _foresight.End();
        if (!_isCompiling && _arrival is not null && _uploadedThings == _arrival.Things.Count)
        {
            _graphics.Arrivals.Remove(_arrival);
            _arrival.IsReady = true;
        }
    }

    private static LayoutAhead BeginLayouts(Arrival? arrival)
    {
        var layouts = new LayoutAhead([.. arrival?.Things.Select(static t => t.Mesh) ?? []]);
        // The first call makes a worker begin.
        layouts.IsReady(0);
        return layouts;
    }

    private float Distance(Arrival arrival) => arrival.Place is { } place && _graphics.Eye is { } eye ? Vector3.Distance(place.Position, eye) : 0f;

    private void Upload((Mesh Mesh, IReadOnlyList<Material> Materials) thing)
    {
        if (thing.Materials.FirstOrDefault(static m => m.Texture is { Device: null }) is { } painted)
        {
            store.Of(painted.Texture!);
            return;
        }

        var parts = store.Of(thing.Mesh).Parts;
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i] is [{ Count: >= 3 } piece, ..])
            {
                var material = thing.Materials[Math.Min(i, thing.Materials.Count - 1)];
                _items.Add(new DrawItem { Piece = piece with { Count = 3 }, Material = material, Skeleton = thing.Mesh.IsSkinned ? _arrival!.Skeleton : null });
                if (thing.Mesh.IsSkinned)
                {
                    // People in later scenes wear similar things, so the shader programs for these are compiled during loading.
                    _foresight.Add(material, isSkinned: true);
                }
            }
        }

        _uploadedThings++;
    }
}
