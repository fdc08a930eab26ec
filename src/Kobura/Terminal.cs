using System.Runtime.InteropServices;

namespace Kobura;

/// <summary>
/// Messages outside the game. On Windows they go to the console that started the program; without one, errors show in a small window.
/// </summary>
internal static partial class Terminal
{
    private const int Parent = -1;
    private const int ErrorOutput = -12;
    private const uint ErrorSign = 0x10;

    /// <summary>Call this before anything is written.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
        {
            _ = AttachConsole(Parent);
        }
    }

    public static void Complain(string message)
    {
        if (OperatingSystem.IsWindows() && GetStdHandle(ErrorOutput) is 0 or -1)
        {
            _ = MessageBoxW(0, message, "Kobura", ErrorSign);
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
