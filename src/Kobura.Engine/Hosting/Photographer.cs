using System.Collections.Concurrent;

namespace Kobura.Engine;

/// <summary>
/// Takes the pictures that <see cref="Graphics.Photograph"/> asks for. It spreads the work over many frames, so that the
/// world in the window goes on meanwhile.
/// </summary>
internal sealed class Photographer(WorldRenderer lender, ConcurrentQueue<World> studios) : IDisposable
{
    /// <summary>Seconds of each frame that bringing things into the graphics card may take.</summary>
    private const double Share = 0.004;

    private World? _studio;
    private WorldRenderer? _renderer;

    /// <summary>Goes on with its work; a patient caller waits until all pictures are taken.</summary>
    public void Work(bool isPatient)
    {
        while (_renderer is not null || !studios.IsEmpty)
        {
            if (_renderer is null && studios.TryDequeue(out _studio))
            {
                _renderer = new WorldRenderer(_studio, lender);
            }

            if (isPatient)
            {
                _renderer!.Draw(1, 1, isPatient: true);
                Dispose();
                continue;
            }

            if (_renderer!.Prepare(Share) && _renderer.DrawPart())
            {
                Dispose();
            }

            return;
        }
    }

    public void Dispose()
    {
        _renderer?.Dispose();
        _studio?.Dispose();
        (_renderer, _studio) = (null, null);
    }
}
