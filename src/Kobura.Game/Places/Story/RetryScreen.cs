using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

/// <summary>Asks after a failure whether the player goes on at home or leaves for the start menu. Progress stays in both cases.</summary>
[Screen("retry")]
public sealed partial class RetryScreen : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBack() => ContinueAtHome();

    private static void ContinueAtHome()
    {
        SceneManagerStoryModus.Instance.Go(AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME);
    }

    private static void Leave()
    {
        MapExit.Instance.GoToStartMenu();
    }
}
