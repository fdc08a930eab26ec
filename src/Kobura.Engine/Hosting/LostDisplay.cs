/*
 * Hands X11 a handler for fatal connection errors on creation, if this is Linux and the library
 * loads. When the connection breaks, X11 calls the handler, which saves first and then ends the
 * process itself. Dispose takes the handler out again.
 */
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Saves the game when an X11 display disappears, because the library of X11 then ends the program.</summary>
internal sealed class LostDisplay : IDisposable
{
    /// <summary>
    /// X11 holds only a function pointer, which the garbage collector can't see, so this field
    /// keeps the delegate alive.
    /// </summary>
    private readonly Handler _handler;
    private readonly nint _library;

    public LostDisplay(Action save)
    {
        _handler = _ =>
        {
            save();
            Console.Error.WriteLine("The display was closed: the game has ended");
            Environment.Exit(1);
            return 0;
        };
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _library))
        {
            Set(Marshal.GetFunctionPointerForDelegate(_handler));
        }
    }

    private delegate int Handler(nint display);

    public void Dispose()
    {
        if (_library != 0)
        {
            // Null brings back X11's own handler.
            Set(0);
        }

        GC.KeepAlive(_handler);
    }

    private unsafe void Set(nint handler)
    {
        if (NativeLibrary.TryGetExport(_library, "XSetIOErrorHandler", out nint set))
        {
            ((delegate* unmanaged<nint, nint>)set)(handler);
        }
    }
}
