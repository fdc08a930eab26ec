using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Saves the game when the player signs out or turns the machine off. Windows tells
/// this to the window and ends the program as soon as the window has answered.
/// </summary>
internal sealed partial class EndOfSession : IDisposable
{
    private const int Procedure = -4;

    private const uint Ends = 0x16;

    private readonly Handler _handler;
    private readonly nint _window, _former;

    public unsafe EndOfSession(void* window, Action save)
    {
        _handler = (handle, message, wide, more) =>
        {
            if (message == Ends && wide != 0)
            {
                save();
            }

            return CallWindowProcW(_former, handle, message, wide, more);
        };
        if (OperatingSystem.IsWindows())
        {
            _window = (nint)window;
            _former = SetWindowLongPtrW(_window, Procedure, Marshal.GetFunctionPointerForDelegate(_handler));
        }
    }

    private delegate nint Handler(nint window, uint message, nint wide, nint more);

    public void Dispose()
    {
        if (_former != 0)
        {
            SetWindowLongPtrW(_window, Procedure, _former);
        }

        GC.KeepAlive(_handler);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32.dll")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint wide, nint more);
}
