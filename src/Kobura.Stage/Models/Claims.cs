using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The persons who claim a thing that only one can use, such as a seat. In a room the server decides who was first.</summary>
public sealed class Claims : Component
{
    // Persons after the holder may not know yet that they were too late.
    private readonly List<(SceneObject Who, bool IsSettled)> _all = [];

    private SceneObject? Holder
    {
        get
        {
            foreach (var (who, _) in _all)
            {
                if (!who.IsDestroyed)
                {
                    return who;
                }
            }

            return null;
        }
    }

    public static SceneObject? HolderOf(SceneObject thing) => thing.Get<Claims>()?.Holder;

    public static bool Take(SceneObject thing, SceneObject who)
    {
        var holder = HolderOf(thing);
        if (holder is null)
        {
            thing.GetOrAdd<Claims>()._all.Add((who, false));
            Tell(who);
        }

        return holder is null || holder == who;
    }

    public static void Leave(SceneObject thing, SceneObject who)
    {
        if (thing.Get<Claims>()?._all.RemoveAll(c => c.Who == who || c.Who.IsDestroyed) > 0)
        {
            Tell(who);
        }
    }

    /// <summary>Also true for a person who doesn't know yet that another was first.</summary>
    internal static bool IsWantedBy(SceneObject thing, SceneObject who) => thing.Get<Claims>()?._all.Exists(c => c.Who == who) == true;

    internal static void Settle(SceneObject thing, SceneObject who)
    {
        var claims = thing.GetOrAdd<Claims>();
        var before = claims.Holder;
        if (!claims._all.Contains((who, true)))
        {
            claims._all.Remove((who, false));
            claims._all.Insert(claims._all.FindLastIndex(static c => c.IsSettled) + 1, (who, true));
        }

        if (before is not null && before != claims.Holder)
        {
            Lose(before, thing);
        }
        else if (claims.Holder != who)
        {
            Lose(who, thing);
        }
    }

    private static void Tell(SceneObject who)
    {
        foreach (var watcher in Doors.All<ClaimWatcher>())
        {
            watcher.Changed?.Invoke(who);
        }
    }

    private static void Lose(SceneObject who, SceneObject thing)
    {
        foreach (var watcher in Doors.All<ClaimWatcher>())
        {
            watcher.Lost?.Invoke(who, thing);
        }
    }
}
