using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>
/// The step between the choice of an edition and its start scene: here the managers that every later scene uses come
/// into being. They survive changes of scene.
/// </summary>
public static class GlobalSetUp
{
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QZ)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_WM)]
    [Scene(AllStaticMemberVariable.SCENE_GIRL_0_VW)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QVR)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QEV)]
    public static void Build(Scene scene)
    {
        StartupScenes.AddView(scene, 9f);
        scene.Add("InitGameInitScene").Add<Next>();
    }

    /// <summary>Takes the player's settings over and makes the managers.</summary>
    public static void MakeManagers()
    {
        var save = SaveGame.Instance;
        save.newJSON.jsonConfig.LOCALIZATION = ForAllEditions.Language ?? save.newJSON.jsonConfig.LOCALIZATION;
        TranslationManager.Instance.switchTranslation(save.newJSON.jsonConfig.LOCALIZATION);
        GameSettings.Apply(save.World, save.newJSON.jsonConfig);
        Doors.MakeManagers();
    }

    private sealed class Next : Component
    {
        protected override void OnStart()
        {
            MakeManagers();
            World.Get<Graphics>().IsFullScreen |= SaveGame.Instance.newJSON.jsonConfig.FULL_SCREEN;
            AllStaticMemberVariable.skipAdsOnce = true;
            LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        }
    }
}
