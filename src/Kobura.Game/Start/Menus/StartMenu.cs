/*
 * Holds what the start menus share: the player card, the welcome movement, the music and the way
 * out of the game. OnBuilt resets the game mode and connects the card, and OnFrame refreshes it,
 * so a subclass that overrides either has to call the base method. Quitting goes from the back
 * action or the button to a question, and from there into the Quit routine.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public abstract class StartMenu : HomeScreen
{
    private const float GoodbyeSeconds = 0.7f;

    protected PlayerCard Card { get; } = new();

    public void OnClick_Quit()
    {
        Interface.Open<QuestionDialog>(d =>
        {
            // Worked out when the dialog opens. A refused save takes precedence over the hint
            // about guests, because "Everything is saved" would then be untrue.
            bool hasGuests = GameState.IsServerHere && RoomVisit.Instance.HasLeftOthersBehind;
            string told = SaveGame.Instance.IsUnsaved ? SaveFile.DiskRefusalMessage
                : hasGuests ? "Everything is saved. Friends who still play in your room have to open it again." : "Everything is saved.";
            (d.Title, d.Text, d.DefaultsToNo) = ("Leave the game?", told, true);
            (d.Yes, d.OnYes, d.No) = ("Quit", () => StartRoutine(Quit()), "Stay");
            (d.Other, d.OnOther) = ("Other games", () => OtherGames.Choose(World));
        });
    }

    protected override void OnBack() => OnClick_Quit();

    protected override void OnBuilt()
    {
        // These values are static and outlive a scene, so those of the last game have to be reset
        // here.
        AllStaticMemberVariable.SURVIVING_MODE_IS_ON = false;
        AllStaticMemberVariable.PLAYER_LAUNCHED_SINGLE_PLAYER = true;
        MenuAvatar.Play(World, "wave");
        // First throws if no door has the screen "welcome", so that door has to stay among the
        // entries of the "More" menu.
        var welcome = MenuDoor.MoreMenuEntries.First(static d => d.Screen == "welcome");
        (Card.Clicked, Card.Tip) = (() => SideMenu.Open(World, welcome), welcome.Caption);
        // Music that is already wanted isn't started a second time.
        if (SaveGame.Instance.newJSON.jsonConfig.isBackgroundMusicOnStartScene && !AudioManagerArchive.Instance.IsMusicWanted)
        {
            AudioManagerArchive.Instance.playBackgroundMusicStart();
        }
    }

    protected override void OnShown() => INoticeFrame.RestoreNoticeMargin(Interface);

    protected override void OnFrame(float seconds) => Card.Refresh();

    private IEnumerable<Wait> Quit()
    {
        // Blocks the menu during the goodbye, so that a further click can't start something else
        // or quit twice.
        Root.Enabled = false;
        if (!SaveGame.Instance.IsUnsaved)
        {
            Interface.Notice("Have a good Day! Game was saved", Roles.Success);
        }

        QuessaStatistics.Instance.postGeneral("offline");
        SaveGame.Instance.autoSaveReturn();
        // Leaves the notice on screen for 0.7 seconds. Flush comes after the wait and before Quit,
        // since nothing after Quit can be relied on to run.
        yield return Wait.RealSeconds(GoodbyeSeconds);
        SaveGame.Instance.Flush();
        GameState.Quit();
    }
}
