using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Hands the window its mouse messages one at a time on Windows: after all of them at once, a button that went down and up
/// again would stand as before. Keys need no such help, as the window library keeps a list of them.
/// </summary>
internal static partial class WindowsClicks
{
    private const uint FirstMouseMessage = 0x200;
    private const uint LastButtonMessage = 0x209;
    private const uint Remove = 1;

    /// <summary>Lets the window have the next message; false if none waits.</summary>
    public static bool Next()
    {
        if (!OperatingSystem.IsWindows() || PeekMessageW(out var message, 0, FirstMouseMessage, LastButtonMessage, Remove) == 0)
        {
            return false;
        }

        DispatchMessageW(in message);
        return true;
    }

    [LibraryImport("user32.dll")]
    private static partial int PeekMessageW(out Message message, nint window, uint first, uint last, uint remove);

    [LibraryImport("user32.dll")]
    private static partial nint DispatchMessageW(in Message message);

    [StructLayout(LayoutKind.Sequential)]
    private struct Message
    {
        public nint Window;
        public uint Kind;
        public nint Wide;
        public nint Long;
        public uint Time;
        public int X;
        public int Y;
        public uint Private;
    }
}
