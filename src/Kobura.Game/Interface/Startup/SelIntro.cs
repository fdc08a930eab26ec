/*
 * Handles the start menu: play goes through the loading scene, while quit asks first and then runs
 * a short farewell.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The start menu.</summary>
[Screen("start-menu")]
public sealed partial class SelIntro : Screen
{
    private const float Goodbye = 0.7f;

    /// <summary>Escape asks whether to quit.</summary>
    protected override void OnBack() => OnClick_Quit();

    protected override void OnBuilt()
    {
        AllStaticMemberVariable.SURVIVING_MODE_IS_ON = false;
        AllStaticMemberVariable.PLAYER_LAUNCHED_SINGLE_PLAYER = true;
    }

    public void OnClick_Play()
    {
        AudioManagerArchive.Instance.playAudioClick();
        // Offline mode also keeps AppPaused from reconnecting after a long absence.
        AllStaticMemberVariable.OFFLINE_MODE = AllStaticMemberVariable.skipAdsOnce = true;
        LoadingScene.Go(AllStaticMemberVariable.SCENE_GIRL_QZ);
    }

    public void OnClick_Quit()
    {
        AudioManagerArchive.Instance.playAudioClick();
        Interface.Ask("Leave the game?", "Everything is saved.", "Quit", () => StartRoutine(Quit()), "Stay");
    }

    private IEnumerable<Wait> Quit()
    {
        // Disabled first, so that nothing here can be pressed during the farewell.
        Root.Enabled = false;
        Interface.Notice("Have a good Day! Game was saved", Roles.Success);
        QuessaStatistics.Instance.postGeneral("offline");
        SaveGame.Instance.autoSaveReturn();
        // Leaves the notice in view for 0.7 real seconds; Flush then comes after the autosave and
        // before the game ends.
        yield return Wait.RealSeconds(Goodbye);
        SaveGame.Instance.Flush();
        GameState.Quit();
    }
}
