namespace Kobura.Engine;

/// <summary>
/// Takes the pictures that <see cref="Graphics.Photograph"/> asks for, bit by bit, so that the world in the window goes on meanwhile.
/// </summary>
internal sealed class Photographer(WorldRenderer lender, Graphics graphics) : IDisposable
{
    private const double LoadSecondsPerFrame = 0.004;

    private const int MostIdleFrames = 150;

    private World? _studio;
    private WorldRenderer? _renderer;
    private Darkroom? _darkroom;
    private int _idleFrames;

    /// <param name="isPatient">Whether to take all waiting pictures before returning.</param>
    public void Work(bool isPatient)
    {
        while ((_studio ??= graphics.NextStudio()) is { } studio)
        {
            _idleFrames = 0;
            if (!isPatient && lender.HasPhotographs)
            {
                // One photograph of the window's own world is enough work for a frame.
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
                    goesOn = !_renderer.LoadMeshes(LoadSecondsPerFrame) || !_renderer.DrawPhotographPart();
                }
            }
            finally
            {
                if (!goesOn)
                {
                    CloseStudio();
                }
            }

            if (!isPatient)
            {
                return;
            }
        }

        if (_darkroom is not null && ++_idleFrames > MostIdleFrames)
        {
            _darkroom.Dispose();
            _darkroom = null;
        }
    }

    public void Dispose()
    {
        CloseStudio();
        _darkroom?.Dispose();
        _darkroom = null;
    }

    private void CloseStudio()
    {
        _renderer?.Dispose();
        _studio?.Dispose();
        (_renderer, _studio) = (null, null);
    }
}
