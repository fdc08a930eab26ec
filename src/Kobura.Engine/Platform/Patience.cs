namespace Kobura.Engine;

/// <summary>
/// Tries again for about a second what fails while others have a file open. On Windows a virus scanner or a back-up does
/// that at any time.
/// </summary>
internal static class Patience
{
    private const int Tries = 20;
    private const int Pause = 50;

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
            catch (Exception e) when (i < Tries && e is IOException or UnauthorizedAccessException && e is not FileNotFoundException)
            {
                Thread.Sleep(Pause);
            }
        }
    }
}
