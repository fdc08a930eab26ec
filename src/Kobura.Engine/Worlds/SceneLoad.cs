namespace Kobura.Engine;

public sealed class SceneLoad
{
    internal SceneLoad(string sceneName) => SceneName = sceneName;

    public string SceneName { get; }

    /// <summary>Progress from 0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>Whether the finished scene may replace the current one. While false, it waits.</summary>
    public bool MayEnter { get; set; } = true;

    /// <summary>True once the scene is live.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Whether loading failed or there is no such scene. The current scene stays.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>The built part of the scene; null before the start.</summary>
    public Scene? Scene { get; internal set; }

    internal IEnumerator<float>? Build { get; set; }
}
