namespace Kobura.Engine;

/// <summary>
/// Tries again for some seconds what fails while others have a file open. On Windows a virus scanner or a back-up does
/// that at any time.
/// </summary>
internal static class Retry
{
    /// <summary>Most repetitions.</summary>
    private const int Tries = 100;

    /// <summary>Milliseconds between two tries.</summary>
    private const int Pause = 50;

    // What the system says of a full disk. Nobody waits for that.
    private const int FullOnWindows = 112, FullOnOthers = 28;

    public static void Try(Action work) => Try(() =>
    {
        work();
        return true;
    });

    public static T Try<T>(Func<T> work)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                return work();
            }
            catch (Exception e) when (i < Tries && IsOfOthers(e))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Only Windows says "no access" where somebody else has the file open.</summary>
    private static bool IsOfOthers(Exception e) =>
        e is UnauthorizedAccessException ? OperatingSystem.IsWindows()
        : e is IOException and not (FileNotFoundException or DirectoryNotFoundException) && (e.HResult & 0xFFFF) is not (FullOnWindows or FullOnOthers);
}
