using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>Stops the player's steps and offers the way out of a map.</summary>
[Screen("pause")]
public sealed partial class PauseMenu : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = true;

    protected override void OnHidden() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = false;

    private static void SetHour(float hour)
    {
        AudioManagerArchive.Instance.playAudioClick();
        SchoolClock.Instance.Set(hour);
    }

    private void Leave()
    {
        AudioManagerArchive.Instance.playAudioClick();
        Close();
        MapExit.Instance.Leave();
    }
}
