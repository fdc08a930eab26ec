using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Stops the player's avatar, or the whole map for a single player, and offers the way out of the map.</summary>
[Screen("pause")]
public sealed partial class PauseMenu : Screen
{
    private const float PanelWidth = 460f;

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => Engagements.Own?.Begin(Engagements.Reading);

    protected override void OnHidden()
    {
        World.Time.IsPaused = false;
        INoticeFrame.RestoreNoticeMargin(Interface);
        Engagements.Own?.End(Engagements.Reading);
    }

    protected override void OnFrame(float seconds)
    {
        // Pages that were opened from here need running time, except for the settings. Time also runs until a new map is ready.
        World.Time.IsPaused = World.Room is null && !World.Get<Graphics>().IsPictureFrozen && Interface.Top is { Kind: ScreenKind.Dialog } or Settings or KeysMenu;

        Root.Visible = Interface.Screen<SideMenu>() is null;

        _foot.Padding = new Edges(0f, 0f, _rows.ScrollBarRoom, 0f);
        if (Interface.Top is { Kind: ScreenKind.Page })
        {
            INoticeFrame.RestoreNoticeMargin(Interface);
        }
        else if (Root.Visible)
        {
            Interface.NoticeMargin = new Edges(0f, ICornerCard.CoveredCorner(Interface).Bottom, (Interface.Size.X + PanelWidth) / 2f, 0f);
        }
    }

    private void ShowSettings() => SideMenu.Open(World, new MenuDoor("settings", "Settings", "settings"));

    private void Leave() => LeavingLoss.LeaveOrAsk(World, () =>
    {
        Close();
        MapExit.Instance.GoToStartMenu();
    });
}
