using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Stops the player's steps and offers the way out of a map.</summary>
[Screen("pause")]
public sealed partial class PauseMenu : Screen
{
    private const float PanelWidth = 460f;

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => Engagements.Own?.Begin(Engagements.Reading);

    protected override void OnHidden()
    {
        INoticeFrame.Restore(Interface);
        Engagements.Own?.End(Engagements.Reading);
    }

    /// <summary>Makes room for the settings, so that the player sees what they do. Notices come up beside the buttons.</summary>
    protected override void OnFrame(float seconds)
    {
        Root.Visible = Interface.Screen<SideMenu>() is null;

        // As broad as the buttons above.
        _foot.Padding = new Edges(0f, 0f, _rows.BarRoom, 0f);
        if (Root.Visible)
        {
            Interface.NoticeMargin = new Edges(0f, 0f, (Interface.Size.X + PanelWidth) / 2f, 0f);
        }
    }

    private void ShowSettings() => SideMenu.Open(World, new MenuDoor("settings", "Settings", "settings"));

    private void Leave() => LeavingLoss.Ask(World, () =>
    {
        Close();
        MapExit.Instance.Leave();
    });
}
