namespace Kobura.Server.Data;

/// <summary>
/// Undoes a change that finds out that it needs something slow: that is done while nobody waits for it, and then the change is made anew.
/// </summary>
public sealed class Unprepared(Func<Task> prepare) : Exception
{
    public Task Prepare() => prepare();
}
