/*
 * Carries the state of one scene's loading; code outside the engine's assembly can follow it
 * there, but can change only CanEnter.
 */
namespace Kobura.Engine;

public sealed class SceneLoad
{
    internal SceneLoad(string sceneName) => SceneName = sceneName;

    public string SceneName { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; internal set; }

    public bool CanEnter { get; set; } = true;

    public bool IsDone { get; internal set; }

    public bool HasFailed { get; internal set; }

    /// <summary>Null before the loading begins.</summary>
    public Scene? Scene { get; internal set; }

    internal IEnumerator<float>? Build { get; set; }
}
