using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// Who has a thing that only one can have: a seat, a cart, an item, a place. Who is first has it, until they let go of it or
/// are gone themselves.
/// </summary>
public sealed class Claims : Component
{
    private SceneObject? _holder;

    /// <summary>Who has it; null if nobody does.</summary>
    public static SceneObject? HolderOf(SceneObject thing) => thing.Get<Claims>()?._holder is { IsDestroyed: false } holder ? holder : null;

    /// <summary>Takes it and says whether that worked. Who already has it keeps it.</summary>
    public static bool Take(SceneObject thing, SceneObject who)
    {
        if (HolderOf(thing) is { } other && other != who)
        {
            return false;
        }

        thing.GetOrAdd<Claims>()._holder = who;
        return true;
    }

    /// <summary>Lets go of it; does nothing if somebody else has it.</summary>
    public static void Leave(SceneObject thing, SceneObject who)
    {
        if (HolderOf(thing) == who)
        {
            thing.Get<Claims>()!._holder = null;
        }
    }
}
