using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// A component that exists once in the game. The first one to wake is the <see cref="Instance"/>; a missing one is created on
/// first use, on an object of its own that survives changes of scene.
/// </summary>
public abstract class Manager<T> : Component
    where T : Manager<T>, new()
{
    // The reference is weak, since a destroyed manager would otherwise keep its whole map in memory.
    private static readonly WeakReference<T?> Known = new(null);

    public static T Instance
    {
        get
        {
            if (Find() is { } known)
            {
                return known;
            }

            // Nothing wakes in a world that is ending, but clean-up code still needs the last instance.
            var made = GameState.World.KeptScene.Add(typeof(T).Name).Add<T>();
            return Find() ?? (Known.TryGetTarget(out var last) ? last : made);
        }
    }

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
