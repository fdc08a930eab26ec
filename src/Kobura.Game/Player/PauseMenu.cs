using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Stops the player's steps and offers the way out of a map.</summary>
[Screen("pause")]
public sealed partial class PauseMenu : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = true;

    protected override void OnHidden() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = false;

    private void Leave()
    {
        AudioManagerArchive.Instance.playAudioClick();
        SaveGame.Instance.autoSaveReturn();
        Close();
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
