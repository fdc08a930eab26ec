/*
 * Lists friends, blocked players and, where the edition allows it, builders, and lets the player
 * edit a status text and privacy choices. The data belongs to Acquaintances.Instance: the page
 * asks it to load on opening and about every 15 seconds, and its Changed event runs List, which
 * redraws rows and fields from Circle. Saved privacy choices go to the server first and come back
 * by the same path. Follow stands apart, as a static helper with which a screen joins a room.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("friends")]
[MenuDoor("Friends", "people", Order = 40, IsInStartMenu = true)]
public sealed partial class FriendsManager : SideMenu
{
    private const float UpdateSeconds = 15f;

    // In editions without a tab for builders, the tab for privacy has the number of BuildersTab.
    private const int BlockedTab = 1, BuildersTab = 2;

    private static readonly MenuDoor Entrance = new("friends", "Friends", "people");

    [Listed(Order = 20)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon) { Name = Entrance.Screen });

    private float _secondsSinceUpdate;
    /// <summary>
    /// The status from the server that was last put into the field, in its form with tags. List
    /// compares against it to notice a real change.
    /// </summary>
    private string? _statusBefore;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    internal static bool CanChooseBuilders => !EditionHas.BuildingForAll;

    protected override float PanelWidth => 520f;

    private static Acquaintances Contacts => Acquaintances.Instance;

    protected override void OnBuilt()
    {
        _tabs.Changed = Show;
        StickerSigns.ShowIn(_status);
        _status.Entered = _ => SaveStatus();
        _saveStatus.Clicked = SaveStatus;
        _showsRoom.Changed = _showsPlay.Changed = _strangersWrite.Changed = _ => SavePrivacy();
        // Acquaintances.Instance outlives this page, so OnDestroy must take the handler off again,
        // or a destroyed page would be redrawn.
        Contacts.Changed += List;
        // A circle that is already loaded is drawn at once. Without one, List returns early and
        // Renew shows the spinner.
        Show(0);
        Renew();
    }

    protected override void OnDestroy() => Contacts.Changed -= List;

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _secondsSinceUpdate += World.Time.RealDelta;
        if (_secondsSinceUpdate > UpdateSeconds)
        {
            _secondsSinceUpdate = 0f;
            Contacts.Load();
        }
    }

    private void Show(int tab)
    {
        // With builders the tabs are 0 friends, 1 blocked, 2 builders and 3 privacy; without them
        // privacy is 2.
        bool isPrivacy = tab == (CanChooseBuilders ? BuildersTab + 1 : BuildersTab);
        (_people.Visible, _privacy.Visible) = (!isPrivacy, isPrivacy);
        List();
    }

    private void Renew()
    {
        ShowState(Contacts.Circle is null ? new Spinner { Anchor = Anchor.Center } : null);
        Contacts.Load(came =>
        {
            // The answer can come after the page was closed. The button of the failure state runs
            // Renew again.
            if (!came && !IsDestroyed)
            {
                ShowState(BlankState.Failed("Your friends can't be reached.", Renew));
            }
        });
    }

    private void List()
    {
        if (Contacts.Circle is not { } circle)
        {
            return;
        }

        // First those who ask for a friendship, then friends who are online, and last those who haven't answered a request.
        bool showsBlocked = _tabs.Index == BlockedTab;
        // Reads as (Ties == Blocked) == showsBlocked: the blocked tab gets only blocked players,
        // the others get everybody else. True sorts first in the descending keys and last in the
        // ascending one, so an offline player who asks for a friendship still stands above an
        // online friend.
        var people = circle.People.Where(p => p.Player.Ties == Ties.Blocked == showsBlocked)
            .OrderByDescending(static p => p.Player.Ties == Ties.AddedBack).ThenByDescending(static p => p.IsOnline)
            .ThenBy(static p => p.Player.Ties == Ties.Added).ThenBy(static p => p.Player.Name, StringComparer.CurrentCultureIgnoreCase).ToList();
        bool showsBuilders = CanChooseBuilders && _tabs.Index == BuildersTab;
        int count = showsBuilders ? circle.Builders.Count : people.Count;
        // The row maker captures the lists of this very call, so it has to be replaced together
        // with the count. An old one could index past the end of a shorter list.
        _list.MakeRow = i => showsBuilders ? Builder(circle.Builders[i]) : Entry(people[i]);
        _list.Refresh(count);
        ShowState(count > 0 ? null : showsBuilders ? new BlankState(
            "cube", "Only friends and the host", "Where you build together, you see what they place. Others whom you let in stand here.")
            : showsBlocked
            ? new BlankState("smile", "Nobody is blocked", "You hear and see nothing of players whom you block.")
            : new BlankState("friend", "No other player is your friend yet", "Add players whom you like. You are friends when they add you too.", "Find players", Search));
        // A periodic reload must not wipe out what the player is typing. The field is therefore
        // filled only without focus, and only when the server's status differs from the last one
        // shown.
        if (!_status.IsFocused && _statusBefore != circle.Status)
        {
            _status.SetSilently(StickerSigns.FromTags(_statusBefore = circle.Status));
        }

        // Set silently, because Changed runs SavePrivacy: it would send the values back, reload
        // and end up here again.
        _showsRoom.SetSilently(circle.ShowsRoom);
        _showsPlay.SetSilently(circle.ShowsPlay);
        _strangersWrite.SetSilently(circle.StrangersWrite);
    }

    private void ShowState(Widget? state)
    {
        _state.Children.Clear();
        _state.Children.Add(state);
    }

    private void Search() => CanvasSearchUserAI.Open(World, this);

    /// <summary>
    /// Tries the room with an empty password first. Only the refusal WrongPassword opens the
    /// dialog, which tries the same room with the typed password; other refusals are told as a
    /// reason. The frame stays disabled until the refusal arrives, so a second click can't start
    /// another attempt.
    /// </summary>
    internal static void Follow(Screen screen, Widget frame, string room) => LeavingLoss.LeaveOrAsk(screen.World, () =>
    {
        frame.Enabled = false;
        RoomVisit.Instance.JoinPublicRoom(room, "", refusal =>
        {
            frame.Enabled = true;
            if (refusal == RoomRefusal.WrongPassword)
            {
                screen.Interface.Open<PasswordDialog>(d => d.Try = (password, hear) => RoomVisit.Instance.JoinPublicRoom(room, password, hear));
            }
            else
            {
                Reasons.Tell(screen.World, refusal);
            }
        });
    });

    private void SaveStatus() => Contacts.SetStatus(this, _saveStatus, _status.Text, _status.SetSilently);

    private void SavePrivacy()
    {
        // The three choices go out together whichever one was changed, so the server gets the full
        // state each time.
        this.Send("updatePrivacy", _privacy, _ => Contacts.Load(), [Field("shows_room", _showsRoom), Field("shows_play", _showsPlay), Field("strangers_write", _strangersWrite)]);

        static ExtraParam Field(string name, Toggle choice) => new(name, choice.Value ? "1" : "0");
    }
}
