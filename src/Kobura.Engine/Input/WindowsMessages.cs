using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Passes the window one message at a time on Windows. With all messages at once, a button that went down and up again
/// would seem unchanged. It would also be unknown whether Control was held when V was pressed.
/// </summary>
internal static partial class WindowsMessages
{
    private const uint FirstKeyMessage = 0x100;

    private const uint KeyDownMessage = 0x100;

    private const uint LastButtonMessage = 0x209;

    private const uint RemoveOption = 1;

    private const nint WasDownBit = 1 << 30;

    public static bool PassNext(out bool isRepeat)
    {
        isRepeat = false;
        if (!OperatingSystem.IsWindows() || PeekMessageW(out var message, 0, FirstKeyMessage, LastButtonMessage, RemoveOption) == 0)
        {
            return false;
        }

        isRepeat = message.Kind == KeyDownMessage && (message.LParam & WasDownBit) != 0;
        _ = TranslateMessage(in message);
        DispatchMessageW(in message);
        return true;
    }

    [LibraryImport("user32.dll")]
    private static partial int PeekMessageW(out Message message, nint window, uint first, uint last, uint remove);

    [LibraryImport("user32.dll")]
    private static partial int TranslateMessage(in Message message);

    [LibraryImport("user32.dll")]
    private static partial nint DispatchMessageW(in Message message);

    [StructLayout(LayoutKind.Sequential)]
    private struct Message
    {
        public nint Window;
        public uint Kind;
        public nint WParam;
        public nint LParam;
        public uint Time;
        public int X;
        public int Y;
        public uint Private;
    }
}
