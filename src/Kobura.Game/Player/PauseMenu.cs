using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Stops the player's steps, for a player alone the whole map, and offers the way out of it.</summary>
[Screen("pause")]
public sealed partial class PauseMenu : Screen
{
    private const float PanelWidth = 460f;

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => Engagements.Own?.Begin(Engagements.Reading);

    protected override void OnHidden()
    {
        World.Time.Stands = false;
        INoticeFrame.Restore(Interface);
        Engagements.Own?.End(Engagements.Reading);
    }

    /// <summary>Makes room for the settings, so that the player sees what they do. Notices come up beside the buttons, below the quests.</summary>
    protected override void OnFrame(float seconds)
    {
        // Other pages that were opened here show and do things in the map. Before the map shows, time goes on until it is ready.
        World.Time.Stands = World.Room is null && !World.Get<Graphics>().IsHeld && Interface.Top is { Kind: ScreenKind.Dialog } or Settings or KeysMenu;

        Root.Visible = Interface.Screen<SideMenu>() is null;

        // As broad as the buttons above.
        _foot.Padding = new Edges(0f, 0f, _rows.BarRoom, 0f);
        if (Interface.Top is { Kind: ScreenKind.Page })
        {
            // One that was opened here covers the buttons.
            INoticeFrame.Restore(Interface);
        }
        else if (Root.Visible)
        {
            Interface.NoticeMargin = new Edges(0f, ICornerCard.Corner(Interface).Bottom, (Interface.Size.X + PanelWidth) / 2f, 0f);
        }
    }

    private void ShowSettings() => SideMenu.Open(World, new MenuDoor("settings", "Settings", "settings"));

    private void Leave() => LeavingLoss.Ask(World, () =>
    {
        Close();
        MapExit.Instance.Leave();
    });
}
