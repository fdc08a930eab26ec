using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// The window library handles all waiting events at once and then only tells the state of keys and buttons. A click within one long frame would be
/// lost. So this class takes the events out of the queue of X11 and hands them back one at a time.
/// </summary>
internal sealed unsafe class X11Events
{
    private const int MotionNotify = 6;

    // Keys, buttons, pointer and focus, read together because their order matters.
    private const nint Mask = 0x7F | (1 << 21);

    private readonly nint _display;
    private readonly delegate* unmanaged<nint, nint, XEvent*, int> _check;
    private readonly delegate* unmanaged<nint, XEvent*, int> _putBack;
    private readonly Queue<XEvent> _waiting = [];

    private X11Events(nint display, nint library)
    {
        _display = display;
        _check = (delegate* unmanaged<nint, nint, XEvent*, int>)NativeLibrary.GetExport(library, "XCheckMaskEvent");
        _putBack = (delegate* unmanaged<nint, XEvent*, int>)NativeLibrary.GetExport(library, "XPutBackEvent");
    }

    /// <summary>Null if the window doesn't use X11.</summary>
    public static X11Events? OfWindow()
    {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libX11.so.6", out nint x11)
            || !NativeLibrary.TryLoad("libGL.so.1", out nint gl)
            || !NativeLibrary.TryGetExport(gl, "glXGetCurrentDisplay", out nint current))
        {
            return null;
        }

        nint display = ((delegate* unmanaged<nint>)current)();
        return display == 0 ? null : new X11Events(display, x11);
    }

    /// <summary>Returns whether more events wait. Successive movements of a free pointer count as one.</summary>
    public bool PassNext(bool isPointerFree)
    {
        XEvent next;
        while (_check(_display, Mask, &next) != 0)
        {
            _waiting.Enqueue(next);
        }

        bool isFound = _waiting.TryDequeue(out next);
        while (isPointerFree && isFound && next.Type == MotionNotify && _waiting.TryPeek(out var after) && after.Type == MotionNotify)
        {
            next = _waiting.Dequeue();
        }

        if (isFound)
        {
            _ = _putBack(_display, &next);
        }

        return _waiting.Count > 0;
    }

    [InlineArray(24)]
    private struct XEvent
    {
        private nint _first;

        public readonly int Type => (int)_first;
    }
}
