namespace Kobura.Engine;

/// <summary>
/// Takes the pictures that <see cref="Graphics.Photograph"/> asks for. It spreads the work over many frames, so that the
/// world in the window goes on meanwhile.
/// </summary>
internal sealed class Photographer(WorldRenderer lender, Graphics graphics) : IDisposable
{
    /// <summary>Seconds of each frame that bringing things into the graphics card may take.</summary>
    private const double Share = 0.004;

    /// <summary>Frames without work after which the memory for photographs is freed: some seconds.</summary>
    private const int IdleFrames = 150;

    private World? _studio;
    private WorldRenderer? _renderer;
    private Darkroom? _darkroom;
    private int _idle;

    /// <summary>Goes on with its work; a patient caller waits until all pictures are taken.</summary>
    public void Work(bool isPatient)
    {
        while ((_studio ??= graphics.NextStudio()) is { } studio)
        {
            _idle = 0;
            if (!isPatient && lender.HasPhotographs)
            {
                // The window's own world is photographed in this frame, which is enough for one.
                return;
            }

            bool goesOn = false;
            try
            {
                _renderer ??= new WorldRenderer(studio, _darkroom ??= lender.NewDarkroom());
                if (isPatient)
                {
                    _renderer.Draw(1, 1, isPatient: true);
                }
                else
                {
                    goesOn = !_renderer.Prepare(Share) || !_renderer.DrawPart();
                }
            }
            finally
            {
                // One that fails goes too: others still wait for their pictures.
                if (!goesOn)
                {
                    Leave();
                }
            }

            if (!isPatient)
            {
                return;
            }
        }

        if (_darkroom is not null && ++_idle > IdleFrames)
        {
            _darkroom.Dispose();
            _darkroom = null;
        }
    }

    public void Dispose()
    {
        Leave();
        _darkroom?.Dispose();
        _darkroom = null;
    }

    private void Leave()
    {
        _renderer?.Dispose();
        _studio?.Dispose();
        (_renderer, _studio) = (null, null);
    }
}
