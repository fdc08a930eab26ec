using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>
/// The way from one scene to another: a loading scene stands between them and shows how far the next one is.
/// </summary>
[GameStateHolder]
public static class LoadingScene
{
    /// <summary>The scene that was asked for last; it stays after it has loaded.</summary>
    public static string LoadingSceneName = "";

    static LoadingScene() => GameState.SetStartValues(typeof(LoadingScene));

    /// <summary>Leaves the current scene for another one.</summary>
    public static void Go(string scene)
    {
        LoadingSceneName = scene;
        GameState.World.LoadScene(AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE);
    }

    private static void StartValues() => LoadingSceneName = "NothingLoaded";
}
