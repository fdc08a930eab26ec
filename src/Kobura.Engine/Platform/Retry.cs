namespace Kobura.Engine;

/// <summary>
/// Repeats a file access for some seconds while other programs have the file open. On Windows a virus scanner or a back-up
/// can do that at any time.
/// </summary>
internal static class Retry
{
    private const int MostTries = 100;

    private const int Pause = 50;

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

    // Only Windows reports a file that another program has open as "no access".
    private static bool IsOfOthers(Exception e) =>
        e is UnauthorizedAccessException ? OperatingSystem.IsWindows()
        : e is IOException and not (FileNotFoundException or DirectoryNotFoundException) && (e.HResult & 0xFFFF) is not (FullOnWindows or FullOnOthers);
}
