using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>Leads from one scene to another. A loading scene between them shows the progress.</summary>
[GameStateHolder]
public static class LoadingScene
{
    /// <summary>The scene that is being loaded, or the last one that was.</summary>
    public static string LoadingSceneName = "";

    static LoadingScene() => GameState.SetStartValues(typeof(LoadingScene));

    public static void Go(string scene)
    {
        LoadingSceneName = scene;
        GameState.World.LoadScene(AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE);
    }

    /// <summary>In the Tokaze story, a picture that would first have to be made is left out: players pass doors often and fast.</summary>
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
