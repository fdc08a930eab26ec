using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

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

    /// <summary>
    /// Shows where one goes. Each edition has a picture of its own for ways that lead to no map, but the first one shows the way to
    /// school itself. Through the doors of the story one goes often and fast: there no picture is taken on the way.
    /// </summary>
    public static Texture? Picture(World world)
    {
        if (Journey.To(LoadingSceneName) is { } journey)
        {
            return journey != Journey.Tokaze || PictureShelf.Has(journey.Picture, GameState.Storage) ? world.Catalogue.Asset<Texture>(journey.Picture) : null;
        }

        string backdrop = Backdrop();
        return AllStaticMemberVariable.BUILD_QUESSA_QZ || (EditionHas.TokazeStory && !PictureShelf.Has("backgrounds/" + backdrop, GameState.Storage)) ? null
            : ResourceContainer.Instance.magicResourceSprite(backdrop);
    }

    private static string Backdrop() =>
        !EditionHas.TokazeStory ? "BG_FOR_" + AllStaticMemberVariable.GAME.ToString().Split('_')[0]
        : AllStaticMemberVariable.IS_NIGHT ? AllStaticMemberVariable.getXPercentChance(10) ? "BG_TOKZE_NIGHT_GHOST" : "BG_TOKZE_NIGHT"
        : LoadingSceneName.StartsWith("SceneDreamvillage", StringComparison.Ordinal) ? "BG_TOKZE_DREAMVILAGGE"
        : "BG_TOKZE_SCHOOL_ENTERING";

    private static void StartValues() => LoadingSceneName = "NothingLoaded";
}
