namespace Kobura.Game.Economy;

/// <summary>The reply to "getRuneTasks".</summary>
public sealed class RuneTasks
{
    public List<RuneTask> tasks = [];

    /// <summary>How many runes are earned but not taken yet.</summary>
    public int Waiting => tasks.Count(static t => t is { IsDone: true, IsOwned: false });
}
