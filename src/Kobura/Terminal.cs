using System.Runtime.InteropServices;

namespace Kobura;

/// <summary>
/// Messages outside the game. On Windows they go to the console that started the program; without one, errors show in a small window.
/// </summary>
internal static partial class Terminal
{
    private const int AttachParentProcess = -1;
    private const int StdErrorHandle = -12;
    private const uint MbIconError = 0x10;

    /// <summary>Call this before anything is written.</summary>
    public static void ConnectToConsole()
    {
        if (OperatingSystem.IsWindows())
        {
            _ = AttachConsole(AttachParentProcess);
        }
    }

    public static void ShowError(string message)
    {
        if (OperatingSystem.IsWindows() && GetStdHandle(StdErrorHandle) is 0 or -1)
        {
            _ = MessageBoxW(0, message, "Kobura", MbIconError);
            return;
        }

        Console.Error.WriteLine(message);
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("user32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
