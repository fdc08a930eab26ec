using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Checks whether a window can open, because Raylib would crash without a display. Keep this object until the window is open: a display server that
/// loses its only client restarts, and is unreachable for a moment.
/// </summary>
internal sealed unsafe class DisplayCheck : IDisposable
{
    private readonly delegate* unmanaged<nint, int> _close;
    private readonly nint _display;

    public DisplayCheck()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        nint x11 = Load("libX11.so.6");
        Load("libGL.so.1");
        _close = (delegate* unmanaged<nint, int>)NativeLibrary.GetExport(x11, "XCloseDisplay");
        _display = ((delegate* unmanaged<nint, nint>)NativeLibrary.GetExport(x11, "XOpenDisplay"))(0);
        if (_display == 0)
        {
            throw new NoDisplayException("There is no display to open a window on");
        }
    }

    public void Dispose()
    {
        if (_display != 0)
        {
            _ = _close(_display);
        }
    }

    private static nint Load(string name) => NativeLibrary.TryLoad(name, out nint library)
        ? library
        : throw new NoDisplayException($"No window can open: this system lacks the library {name}");
}
