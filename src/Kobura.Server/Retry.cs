namespace Kobura.Server;

/// <summary>Retries file operations for some seconds. On Windows they fail while a virus scanner or a back-up has the file open.</summary>
internal static class Retry
{
    private const int MostAttempts = 100, PauseMilliseconds = 50;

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
            catch (Exception e) when (i < MostAttempts && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }
}
