namespace Kobura.Engine;

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(string sceneName) => SceneName = sceneName;

    public string SceneName { get; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>While false, a fully built scene waits and does not replace the current one.</summary>
    public bool MayEnter { get; set; } = true;

    /// <summary>True once the scene is live.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>True if there is no such scene or building it failed; the current scene stays.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>What is built of it so far; null before it has begun.</summary>
    public Scene? Scene { get; internal set; }

    internal IEnumerator<float>? Build { get; set; }
}
