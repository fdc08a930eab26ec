namespace Kobura.Stage;

/// <summary>Requests and writes that must still be finished when the player closes the game.</summary>
public static class Errands
{
    private static readonly TimeSpan MostWait = TimeSpan.FromSeconds(4);

    private static Task _all = Task.CompletedTask;

    public static void Add(Task errand) => _all = _all.IsCompleted ? errand : Task.WhenAll(_all, errand);

    public static void Finish() => Task.WaitAny([_all], MostWait);
}
