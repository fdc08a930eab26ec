/*
 * Loads scenes piece by piece and swaps the active one. LoadScene records a request, Step calls
 * AdvanceSceneLoad once per frame to build it, and Enter ends the old scene and wakes the new one.
 * EnterScene does all this in one call. The new scene stays apart from ActiveScene until it is
 * complete, so a failed build leaves the present scene running.
 */
namespace Kobura.Engine;

public sealed partial class World
{
    private SceneLoad? _load;

    public Scene ActiveScene { get; private set; }

    /// <summary>Holds the objects that survive a change of scene.</summary>
    public Scene KeptScene { get; }

    /// <summary>Without this function, each frame builds one part of a loading scene.</summary>
    public Func<bool>? HasTimeForScenePart { get; set; }

    internal bool IsLoading => _load is not null;

    public event Action<string>? SceneLoadStarted;

    public event Action<Scene>? SceneEntered;

    public SceneLoad LoadScene(string name)
    {
        // A new request replaces the one in progress, so the objects built for that one are ended
        // first.
        _load?.Scene?.Let(EndScene);
        _load = new SceneLoad(name);
        SceneLoadStarted?.Invoke(name);
        return _load;
    }

    public Scene EnterScene(string name)
    {
        var load = LoadScene(name);
        while (!load.IsDone && !load.HasFailed)
        {
            AdvanceSceneLoad();
        }

        return ActiveScene;
    }

    private void AdvanceSceneLoad()
    {
        if (_load is not { } load)
        {
            return;
        }

        try
        {
            if (load.Scene is null)
            {
                load.Scene = new Scene(this, load.SceneName);
                load.Build = Catalogue.BuildScene(load.Scene)?.GetEnumerator();
                if (load.Build is null)
                {
                    Log.Warn($"There is no scene \"{load.SceneName}\"");
                    Abandon(load);
                    return;
                }
            }

            // Build is null once all parts are done, so a load that waits for CanEnter skips this
            // loop in later frames.
            while (load.Build is { } build)
            {
                if (!build.MoveNext())
                {
                    load.Build = null;
                    load.Progress = 1f;
                    break;
                }

                // Progress never runs back: after 0.5, a part that reports 0.3 leaves it at 0.5.
                load.Progress = Math.Clamp(build.Current, load.Progress, 1f);
                // A missing function gives null, which is not true, so the method returns after
                // one part.
                if (HasTimeForScenePart?.Invoke() != true)
                {
                    return;
                }
            }
        }
        catch (Exception e)
        {
            Log.Error($"Scene \"{load.SceneName}\" could not be built", e);
            Abandon(load);
            return;
        }

        // Code that ran during the build may have requested another scene; then this one must not
        // be entered.
        if (load.CanEnter && _load == load)
        {
            // Cleared before Enter, so that a load started by a SceneEntered handler is not wiped
            // out.
            _load = null;
            Enter(load);
        }
    }

    private void Abandon(SceneLoad load)
    {
        load.HasFailed = true;
        load.Scene?.Let(EndScene);
        if (_load == load)
        {
            _load = null;
        }
    }

    private void Enter(SceneLoad load)
    {
        EndScene(ActiveScene);
        ActiveScene = load.Scene!;
        // The scene must be live before its roots are refreshed. The roots are copied because
        // waking components may add more.
        ActiveScene.IsLive = true;
        load.IsDone = true;
        foreach (var root in ActiveScene.Roots.ToArray())
        {
            root.RefreshActive();
        }

        SceneEntered?.Invoke(ActiveScene);
    }

    private void EndScene(Scene scene)
    {
        // Objects that are destroyed may still make new ones, which must be destroyed too.
        for (int round = 0; round < 3; round++)
        {
            foreach (var root in scene.Roots.ToArray())
            {
                EndObject(root);
            }
        }

        scene.IsLive = false;
    }
}

internal static class Flow
{
    /// <summary>
    /// Lets an action run behind "?.", so that nothing happens when the value is null.
    /// </summary>
    public static void Let<T>(this T it, Action<T> action) => action(it);
}
