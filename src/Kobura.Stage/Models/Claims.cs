using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// The holders of things that only one can have: a seat, a cart, an item, a place. The first one has it, until they let go of it or are gone. In a room
/// the server's order decides; a later taker loses it again.
/// </summary>
public sealed class Claims : Component
{
    // In order of their claims: the first one who is still there is the holder. The others may not know yet that they were too late.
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

    /// <summary>Its holder, or null.</summary>
    public static SceneObject? HolderOf(SceneObject thing) => thing.Get<Claims>()?.Holder;

    /// <summary>Takes it and says whether that worked. Its holder keeps it.</summary>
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

    /// <summary>Lets go of it; does nothing if another one has it.</summary>
    public static void Leave(SceneObject thing, SceneObject who)
    {
        if (thing.Get<Claims>()?._all.RemoveAll(c => c.Who == who || c.Who.IsDestroyed) > 0)
        {
            Tell(who);
        }
    }

    /// <summary>Whether somebody holds it, or has claimed it and doesn't know yet that another one was first.</summary>
    internal static bool IsWantedBy(SceneObject thing, SceneObject who) => thing.Get<Claims>()?._all.Exists(c => c.Who == who) == true;

    /// <summary>Called when the server confirms a holder: unconfirmed holders come after them.</summary>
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
