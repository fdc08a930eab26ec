namespace Kobura.Server;

/// <summary>Tries again for a second what fails while a virus scanner or a back-up has a file open; Windows allows nothing then.</summary>
internal static class Patience
{
    private const int Tries = 20, Pause = 50;

    public static void Try(Action work)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                work();
                return;
            }
            catch (Exception e) when (i < Tries && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(Pause);
            }
        }
    }
}
