using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Finds out whether a window can open; the library below would crash without a display.</summary>
internal static unsafe class DisplayCheck
{
    /// <summary>Throws <see cref="NoDisplayException"/> with what is missing.</summary>
    public static void Run()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        nint x11 = Load("libX11.so.6");
        Load("libGL.so.1");
        var open = (delegate* unmanaged<nint, nint>)NativeLibrary.GetExport(x11, "XOpenDisplay");
        var close = (delegate* unmanaged<nint, int>)NativeLibrary.GetExport(x11, "XCloseDisplay");
        nint display = open(0);
        if (display == 0)
        {
            throw new NoDisplayException("There is no display to open a window on");
        }

        _ = close(display);
    }

    private static nint Load(string name) => NativeLibrary.TryLoad(name, out nint library)
        ? library
        : throw new NoDisplayException($"No window can open: this system lacks the library {name}");
}
