using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Scenes that hold nothing but a screen.</summary>
public static class StartupScenes
{
    [Scene(AllStaticMemberVariable.SCENE_GENERIC_START)]
    public static void Selection(Scene scene) => Add<SelectionManager>(scene, "#9CCDF0");

    [Scene(AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE)]
    public static void Loading(Scene scene) => Add<LoadingSceneActual>(scene, "#F6E3EC");

    private static void Add<T>(Scene scene, string background)
        where T : Screen, new()
    {
        scene.Add("ScreenCamera").Add<Camera>(c => c.Background = Color.FromHex(background));
        scene.Add(typeof(T).Name).Add<T>();
    }
}
