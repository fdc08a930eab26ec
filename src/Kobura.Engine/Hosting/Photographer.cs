using System.Collections.Concurrent;

namespace Kobura.Engine;

/// <summary>
/// Takes the pictures that <see cref="Graphics.Photograph"/> asks for. It spreads the work over many frames, so that the
/// world in the window hardly stops for it.
/// </summary>
internal sealed class Photographer(WorldRenderer lender, ConcurrentQueue<World> studios) : IDisposable
{
    /// <summary>Seconds of each frame that it may take, except for the one in which the picture is drawn.</summary>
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

            if (_renderer!.Prepare(isPatient ? double.PositiveInfinity : Share))
            {
                _renderer.Draw(1, 1);
                Dispose();
            }

            if (!isPatient)
            {
                return;
            }
        }
    }

    public void Dispose()
    {
        _renderer?.Dispose();
        _studio?.Dispose();
        (_renderer, _studio) = (null, null);
    }
}
