using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Takes <see cref="Arrival"/>s into the graphics card, one after the other and a little in each picture: first their meshes
/// and textures, then the programs that draw them. At most one arrival becomes ready in a picture.
/// </summary>
internal sealed class Intake(Graphics graphics, DeviceStore store, SurfacePainter painter)
{
    private readonly List<DrawItem> _items = [];
    private LayoutAhead _layouts = new([]);
    private Arrival? _arrival;
    private int _taken;
    private bool _hasTried;

    /// <summary>Before a picture is drawn.</summary>
    public void Begin()
    {
        _hasTried = false;
        Arrival? next;
        while (graphics.Arrivals.TryPeek(out next) && next.IsGivenUp)
        {
            graphics.Arrivals.Dequeue();
        }

        if (next != _arrival)
        {
            (_arrival, _taken) = (next, 0);
            _items.Clear();
            _layouts = new LayoutAhead([.. next?.Things.Select(static t => t.Mesh) ?? []]);
        }

        long began = Stopwatch.GetTimestamp();
        while (_arrival is not null && _taken < _arrival.Things.Count && _layouts.IsReady(_taken)
            && Stopwatch.GetElapsedTime(began).TotalSeconds < _arrival.Share)
        {
            Take(_arrival.Things[_taken]);
        }
    }

    /// <summary>Lets the arrival try one of its programs in this part of the picture, unless it has tried one already.</summary>
    public void Try(SurfaceTraits pass, bool clear = false)
    {
        if (!_hasTried && _arrival is not null && _taken == _arrival.Things.Count)
        {
            _hasTried = painter.Try(CollectionsMarshal.AsSpan(_items), pass, clear);
        }
    }

    /// <summary>After the picture is drawn.</summary>
    public void End()
    {
        if (!_hasTried && _arrival is not null && _taken == _arrival.Things.Count)
        {
            graphics.Arrivals.Dequeue().IsReady = true;
        }
    }

    private void Take((Mesh Mesh, IReadOnlyList<Material> Materials) thing)
    {
        if (thing.Materials.FirstOrDefault(static m => m.Texture is { Device: null }) is { } material)
        {
            store.Of(material.Texture!);
            return;
        }

        var parts = store.Of(thing.Mesh).Parts;
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i] is [{ Count: >= 3 } piece, ..])
            {
                _items.Add(new DrawItem
                {
                    Piece = piece with { Count = 3 },
                    Material = thing.Materials[Math.Min(i, thing.Materials.Count - 1)],
                    Skeleton = thing.Mesh.IsSkinned ? _arrival!.Skeleton : null,
                });
            }
        }

        _taken++;
    }
}
