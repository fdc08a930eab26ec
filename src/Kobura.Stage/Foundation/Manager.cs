using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// A component of which the game has one. The first one to wake is the <see cref="Instance"/>; a missing one is made on
/// first use, on an object of its own that survives changes of scene.
/// </summary>
public abstract class Manager<T> : Component
    where T : Manager<T>, new()
{
    // A weak reference: a manager that has ended with its map would keep all of that map in memory.
    private static readonly WeakReference<T?> Known = new(null);

    public static T Instance
    {
        get
        {
            if (Find() is { } known)
            {
                return known;
            }

            // In a world that is ending nothing wakes any more: clean-up code still needs the last one.
            var made = GameState.World.KeptScene.Add(typeof(T).Name).Add<T>();
            return Find() ?? (Known.TryGetTarget(out var last) ? last : made);
        }
    }

    /// <summary>True while there is one; asking makes none.</summary>
    public static bool Exists => Find() is not null;

    protected override void OnWake()
    {
        if (!Exists)
        {
            Known.SetTarget((T)this);
        }
    }

    private static T? Find() => Known.TryGetTarget(out var known) && !known.IsDestroyed && known.World == GameState.World ? known : null;
}
