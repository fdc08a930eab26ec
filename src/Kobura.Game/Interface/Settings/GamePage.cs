/*
 * Fills one settings tab, all of it in the constructor: switches and a slider first, then rows
 * that open other menus, then two buttons. Each control takes its start value from keeper.Config
 * once and sends later changes through keeper.Change, so a value changed elsewhere shows only
 * after the page is made anew. The two buttons just run the actions that Settings hands in, which
 * ask the player first.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>What concerns the game itself, and the ways to the messages and the account.</summary>
public sealed class GamePage : SettingsPage
{
    private const float MostStudents = 40f;

    private static readonly MenuDoor[] Doors =
    [
        new("messages", "Messages", "chat", "What flew past, to read again"),
        new("account", "Account", "person", "Your name and how the server knows you"),
        new("developer", "Developer", "puzzle", "What the game writes about itself"),
    ];

    /// <param name="keeper">Changes the settings.</param>
    /// <param name="menu">Where the doors lead back to.</param>
    /// <param name="reset">Asks whether all settings shall go back.</param>
    /// <param name="restart">Asks whether the story shall begin anew.</param>
    public GamePage(SettingsKeeper keeper, SideMenu menu, Action reset, Action restart)
    {
        AddHeading("People");
        // The stored flag says that swinging is off, so it is negated both when read and when
        // written: switch on stores false. Drop one of the two and the switch shows the opposite
        // of what it does.
        AddSwitch("Hair swings", !keeper.Config.hairStyles.appliedDisabled, on => keeper.Change(c => c.hairStyles.appliedDisabled = !on), "Costs some speed in a crowd");

        // The slider works in floats but the setting is whole: the cast drops a fraction, while
        // the label rounds it. The step of 1 is there so that both give the same number.
        AddSlider("Students at school", (0f, MostStudents, 1f), keeper.Config.NPC_TO_INSTENTIATE, static v => $"{v:0}", v => keeper.Change(c => c.NPC_TO_INSTENTIATE = (int)v));

        AddHeading("Maps");
        AddSwitch("Go on where you left", keeper.Config.autoLoadLastPos, on => keeper.Change(c => c.autoLoadLastPos = on), "Otherwise you begin at the gate");

        AddHeading("More");
        bool isInMenu = keeper.World.Interface.Screen<StartMenu>() is not null;
        // A door shows only if it is open in this world, and the account only while the start menu
        // is there.
        foreach (var door in Doors.Where(d => d.IsOpen(keeper.World) && (isInMenu || d.Screen != "account")))
        {
            Children.Add(new ListRow(door.Icon, door.Title, door.Caption, () => SideMenu.Open(keeper.World, door, menu), new Icon("forward", 18f)) { MinHeight = 60f });
        }

        Children.Add(new Button("Begin the story anew", restart, Roles.Button, "book") { Name = "restart-story", Margin = new Edges(0f, 18f, 0f, 0f) });
        Children.Add(new Button("Reset all settings", reset, Roles.Button, "undo") { Name = "reset", Margin = new Edges(0f, 6f, 0f, 0f) });
        Children.Add(new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center, Margin = new Edges(0f, 8f, 0f, 0f) });
    }
}
