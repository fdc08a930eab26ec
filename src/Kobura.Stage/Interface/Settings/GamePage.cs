/*
 * Builds the Game page: hair, maps and the first screen, then doors to other screens, and at the
 * end the reset button and the version. Each fill reads the current values, and nearly every
 * change goes back through the keeper, which applies it at once and stores it later. The closing
 * rows don't come from Fill but from a listed SettingsRows entry, which the base class adds after
 * it.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Stage.Interface;

public sealed class GamePage : SettingsPage
{
    private static readonly MenuDoor[] MoreDoors =
    [
        new("school-settings", "A day at school", "school", "Who is there, and what they do"),
        new("messages", "Messages", "chat", "What flew past, to read again"),
        new("account", "Account", "person", "Your name and how the server knows you"),
        new("developer", "Developer", "puzzle", "What the game writes about itself"),
    ];

    private static readonly MenuDoor OtherGamesDoor = new("other-games", "Other games", "home", "Back to the first screen");

    [Listed(Order = 4)]
    private static readonly SettingsTab Tab = new("Game", "star", static () => new GamePage());

    /// <summary>
    /// Has to stand below Tab, because static fields are set in the order of the text and this one
    /// reads Tab.Name. The cast holds since rows are only added to the page whose tab has that
    /// name.
    /// </summary>
    [Listed(Order = 100)]
    private static readonly SettingsRows End = new(Tab.Name, static page => ((GamePage)page).AddEnd());

    protected override void Fill()
    {
        // An open home screen means that the player came from the start menu and not from a map.
        bool isInMenu = Keeper.World.Interface.Screen<HomeScreen>() is not null;
        if (isInMenu && OtherGamesDoor.CanOpen(Keeper.World))
        {
            AddDoor(OtherGamesDoor);
        }

        AddHeading("Hair");
        var hair = Keeper.Config.hairStyles;
        // The stored flag has the opposite sense, so it is turned round both when read and when
        // written.
        AddSwitch("Hair that swings", !hair.appliedDisabled, on => Keeper.Change(c => c.hairStyles.appliedDisabled = !on));
        AddSwitch("Also on other players", hair.appliedOtherPlayers, on => Keeper.Change(c => c.hairStyles.appliedOtherPlayers = on));
        AddSwitch("Also on students", hair.appliedAllNPCs, on => Keeper.Change(c => c.hairStyles.appliedAllNPCs = on), "Costs some speed in a crowd");
        // The sliders give floats but the config holds whole numbers. A step of 1 keeps the cast
        // from cutting off a fraction.
        AddSlider("Comes to rest", (1f, 60f, 1f), hair.damping, Number, v => Keeper.Change(c => c.hairStyles.damping = (int)v));
        AddSlider("Springs back", (1f, 60f, 1f), hair.elasticiy, Number, v => Keeper.Change(c => c.hairStyles.elasticiy = (int)v));
        AddSlider("Stiffness", (0f, 60f, 1f), hair.stiffness, Number, v => Keeper.Change(c => c.hairStyles.stiffness = (int)v));
        AddSlider("Steps a second", (10f, 60f, 5f), hair.updateRate, Number, v => Keeper.Change(c => c.hairStyles.updateRate = (int)v));

        AddHeading("Maps");
        AddSwitch("Go on where you left", Keeper.Config.autoLoadLastPos, on => Keeper.Change(c => c.autoLoadLastPos = on), "Otherwise you begin at the gate");
        AddSwitch(
            "Finer movement", Keeper.Config.hasFinePhysics, on => Keeper.Change(c => c.hasFinePhysics = on),
            "What falls and rolls is reckoned 60 times a second, which costs speed");
        // This value lives outside the config, so it bypasses the keeper's Change, and the
        // keeper's Reset has to set it back separately.
        AddSwitch("Skip the first screen", ForAllEditions.SkipsFirstScreen, static on => ForAllEditions.SkipsFirstScreen = on, "The game opens with what you played last");

        AddHeading("More");
        // The account can be opened from the start menu only, the other doors wherever CanOpen
        // agrees.
        foreach (var door in MoreDoors.Where(d => d.CanOpen(Keeper.World) && (isInMenu || d.Screen != "account")))
        {
            AddDoor(door);
        }
    }

    private static string Number(float value) => $"{value:0}";

    private void AddEnd()
    {
        Children.Add(new Button("Reset all settings", Reset, Roles.Button, "undo") { Name = "reset", Margin = new Edges(0f, 18f, 0f, 0f) });
        Children.Add(new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center, Margin = new Edges(0f, 8f, 0f, 0f) });
    }

    private void Reset()
    {
        Keeper.World.Interface.Ask("Reset all settings?", "Everything that you have set goes back to how it was at first. Your progress and your things stay.", "Reset", () =>
        {
            Keeper.Reset();
            // The rows took their values when they were built, so without this they would still
            // show the settings from before the reset.
            Refill();
            AudioManagerArchive.Instance.playAudioSucess();
            Keeper.World.Interface.Notice("All settings are back at the start", Roles.Success);
        }, destroys: true);
    }
}
