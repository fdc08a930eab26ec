using System.Runtime.InteropServices;

namespace Kobura;

/// <summary>
/// Messages of the program outside the game. On Windows the program has no console of its own. It writes into the one that it
/// was started from; without one, errors show in a small window.
/// </summary>
internal static partial class Terminal
{
    /// <summary>Windows's number for the console of the process that started this one (ATTACH_PARENT_PROCESS).</summary>
    private const int Parent = -1;
    /// <summary>Windows's number for the error output (STD_ERROR_HANDLE).</summary>
    private const int ErrorOutput = -12;
    /// <summary>Sign of an error in a small window (MB_ICONERROR).</summary>
    private const uint ErrorSign = 0x10;

    /// <summary>Connects to the console. Call this before anything is written.</summary>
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
