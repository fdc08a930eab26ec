using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Saves the game when the player signs out or turns the machine off. Windows tells
/// this to the window and ends the program as soon as the window has answered.
/// </summary>
internal sealed partial class EndOfSession : IDisposable
{
    private const int GwlpWndProc = -4;

    private const uint WmEndSession = 0x16;

    private readonly Handler _handler;
    private readonly nint _window, _formerProcedure;

    public unsafe EndOfSession(void* window, Action save)
    {
        _handler = (handle, message, wide, more) =>
        {
            if (message == WmEndSession && wide != 0)
            {
                save();
            }

            return CallWindowProcW(_formerProcedure, handle, message, wide, more);
        };
        if (OperatingSystem.IsWindows())
        {
            _window = (nint)window;
            _formerProcedure = SetWindowLongPtrW(_window, GwlpWndProc, Marshal.GetFunctionPointerForDelegate(_handler));
        }
    }

    private delegate nint Handler(nint window, uint message, nint wide, nint more);

    public void Dispose()
    {
        if (_formerProcedure != 0)
        {
            SetWindowLongPtrW(_window, GwlpWndProc, _formerProcedure);
        }

        GC.KeepAlive(_handler);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32.dll")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint wide, nint more);
}
