namespace Kobura.Engine;

/// <summary>
/// Repeats a file access for some seconds while other programs have the file open. On Windows a virus scanner or a back-up
/// can do that at any time.
/// </summary>
internal static class Retry
{
    private const int MostTries = 100;

    private const int PauseMilliseconds = 50;

    private const int WindowsDiskFullError = 112, UnixDiskFullError = 28;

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
            catch (Exception e) when (i < MostTries && MayBeInUse(e))
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }

    // Only Windows reports a file that another program has open as "no access".
    private static bool MayBeInUse(Exception e) =>
        e is UnauthorizedAccessException ? OperatingSystem.IsWindows()
        : e is IOException and not (FileNotFoundException or DirectoryNotFoundException) && (e.HResult & 0xFFFF) is not (WindowsDiskFullError or UnixDiskFullError);
}
