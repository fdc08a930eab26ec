using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The persons who claim a thing that only one can use, such as a seat. In an online room the server decides who was first.</summary>
public sealed class Claims : Component
{
    // The first person holds the thing. The others may not know yet that they were too late.
    private readonly List<(SceneObject Who, bool IsSettled)> _claims = [];

    private SceneObject? Holder
    {
        get
        {
            foreach (var (who, _) in _claims)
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

    public static bool TryTake(SceneObject thing, SceneObject who)
    {
        var holder = HolderOf(thing);
        if (holder is null)
        {
            thing.GetOrAdd<Claims>()._claims.Add((who, false));
            TellChange(who);
        }

        return holder is null || holder == who;
    }

    public static void Leave(SceneObject thing, SceneObject who)
    {
        if (thing.Get<Claims>()?._claims.RemoveAll(c => c.Who == who || c.Who.IsDestroyed) > 0)
        {
            TellChange(who);
        }
    }

    /// <summary>Also true for a person who doesn't know yet that another was first.</summary>
    internal static bool IsClaimedBy(SceneObject thing, SceneObject who) => thing.Get<Claims>()?._claims.Exists(c => c.Who == who) == true;

    internal static void ConfirmHolder(SceneObject thing, SceneObject who)
    {
        var claims = thing.GetOrAdd<Claims>();
        var before = claims.Holder;
        if (!claims._claims.Contains((who, true)))
        {
            claims._claims.Remove((who, false));
            claims._claims.Insert(claims._claims.FindLastIndex(static c => c.IsSettled) + 1, (who, true));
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

    private static void TellChange(SceneObject who)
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
