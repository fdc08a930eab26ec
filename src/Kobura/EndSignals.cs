using System.Runtime.InteropServices;

namespace Kobura;

/// <summary>Notes when the system or a console asks the program to end. Without this class, only the server inside the game would end.</summary>
internal sealed class EndSignals : IDisposable
{
    private readonly ManualResetEventSlim _shutdownDone = new();
    private readonly PosixSignalRegistration[] _signals;
    private volatile bool _isEndRequested;

    public EndSignals() =>
        _signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(s => PosixSignalRegistration.Create(s, End))];

    public bool IsEndRequested => _isEndRequested;

    /// <summary>Lets the system end the program, so call this after everything is saved.</summary>
    public void Dispose()
    {
        _shutdownDone.Set();
        foreach (var signal in _signals)
        {
            signal.Dispose();
        }
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = _isEndRequested = true;
        if (OperatingSystem.IsWindows())
        {
            // When a console is closed, Windows ends the program as soon as this returns.
            _shutdownDone.Wait(TimeSpan.FromSeconds(10));
        }
    }
}
