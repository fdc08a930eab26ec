namespace Kobura.Engine;

/// <summary>
/// Repeats a file access for some seconds while other programs have the file open. On Windows a virus scanner or a back-up
/// can do that at any time.
/// </summary>
internal static class Retry
{
    private const int MostTries = 100;

    /// <summary>Milliseconds between two attempts.</summary>
    private const int Pause = 50;

    // The system's error codes for a full disk, after which there is no further attempt.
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
            catch (Exception e) when (i < MostTries && IsOfOthers(e))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Whether another program may have the file open. Only Windows reports that as "no access".</summary>
    private static bool IsOfOthers(Exception e) =>
        e is UnauthorizedAccessException ? OperatingSystem.IsWindows()
        : e is IOException and not (FileNotFoundException or DirectoryNotFoundException) && (e.HResult & 0xFFFF) is not (FullOnWindows or FullOnOthers);
}
