using Kobura.Engine;

namespace Kobura.Game.Foundation;

/// <summary>
/// A component of which the game has one. The first one to wake is the <see cref="Instance"/>; a missing one is made on
/// first use, on an object of its own that survives changes of scene.
/// </summary>
public abstract class Manager<T> : Component
    where T : Manager<T>, new()
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            if (!Exists)
            {
                var home = GameState.World.KeptScene.Add(typeof(T).Name);
                home.Add<T>();
            }

            return _instance!;
        }
    }

    /// <summary>True while there is one; asking makes none.</summary>
    public static bool Exists => _instance is { IsDestroyed: false } known && known.World == GameState.World;

    protected override void OnWake()
    {
        if (!Exists)
        {
            _instance = (T)this;
        }
    }
}
