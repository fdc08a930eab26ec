/*
 * Edits two lists of the saved account, friends and blocked players, through one name field and
 * one list widget. The chosen tab decides which of them Add, Remove and List work on. Each change
 * goes to SaveGame first, and List then reads the names back and shows them. What friends say
 * comes later from the server and is drawn by a refresh of the list.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The player's friends, and those the player wants to hear nothing from.</summary>
[Screen("friends")]
[MenuDoor("Friends", "people", Order = 40, IsFirst = true)]
public sealed partial class FriendsManager : SideMenu
{
    /// <summary>
    /// Empty until the first reply, so entries show the name alone. Each reply that can be read
    /// replaces the whole dictionary.
    /// </summary>
    private Dictionary<string, string> _statuses = [];

    protected override string Title => "Friends";

    protected override string Icon => "people";

    private static JSONAccount Account => SaveGame.Instance.newJSON.jsonAccount;

    private bool ShowsFriends => _tabs.Index == 0;

    protected override void OnBuilt()
    {
        _tabs.Changed = _ => List();
        _name.Entered = _ => Add();
        _add.Clicked = Add;
        _status.Entered = _ => SaveStatus();
        _saveStatus.Clicked = SaveStatus;
        List();
    }

    private void SaveStatus()
    {
        AudioManagerArchive.Instance.playAudioClick();
        // The field takes the text from the reply, so the player sees what the server answered and
        // not just what was typed.
        this.Send("updateUserStatus", _saveStatus, reply =>
        {
            _status.SetSilently(reply[1]);
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("Status has been updated", Roles.Success);
        }, [new("user_status", _status.Text)]);
    }

    /// <summary>
    /// A reply that can't be read leaves the earlier statuses in place. Names are looked up without
    /// regard to case, so a reply may not hold two that differ only in case: ToDictionary would
    /// throw.
    /// </summary>
    private void AskForStatuses(List<string> names) => WebApi.Ask(this, "getUserStatuses", [new("user_names", string.Join(ApiReply.Separator, names))], reply =>
    {
        if (Records.TryFromJson<Statuses>(reply.Text) is { } got)
        {
            _status.SetSilently(got.own);
            _statuses = got.statuses.ToDictionary(static s => s.Name, static s => s.Status, StringComparer.OrdinalIgnoreCase);
            _list.Refresh();
        }
    });

    private void Add()
    {
        AudioManagerArchive.Instance.playAudioClick();
        string name = _name.Text.Trim();
        if (name.Length == 0 || name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME)
        {
            Interface.Notice(name.Length == 0 ? "Whom do you mean?" : "That is you", Roles.Failure);
            return;
        }

        // Nobody is both.
        if (ShowsFriends)
        {
            SaveGame.Instance.removeBlockedUser(name);
            SaveGame.Instance.addNewFriend(name);
        }
        else
        {
            SaveGame.Instance.removeFriend(name);
            SaveGame.Instance.blockNewUser(name);
        }

        _name.Text = "";
        List();
    }

    private void Remove(string name)
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (ShowsFriends)
        {
            SaveGame.Instance.removeFriend(name);
        }
        else
        {
            SaveGame.Instance.removeBlockedUser(name);
        }

        List();
    }

    private void List()
    {
        // Sorting makes a new list, so the account's own order stays as it is.
        var names = (ShowsFriends ? Account.FRIEND_LIST : Account.BLOCK_LIST).Order(StringComparer.CurrentCultureIgnoreCase).ToList();
        (_name.Hint, _add.Text) = ShowsFriends ? ("Name of a player", "Add") : ("Name of a player", "Block");
        _list.Show(names, Entry);
        if (ShowsFriends)
        {
            // The names are on show already. Every call of List on the friends tab, also after Add
            // or Remove, asks the server again.
            AskForStatuses(names);
        }

        // Cleared on every call, or the blank state would stay above a list that has names again.
        _state.Children.Clear();
        if (names.Count == 0)
        {
            _state.Children.Add(ShowsFriends
                ? new BlankState("friend", "No friends here yet", "Add somebody by the name that stands above them in the game.")
                : new BlankState("smile", "Nobody is blocked", "You hear and see nothing of players whom you block."));
        }
    }

    /// <summary>What the player says beside the name, and what the friends say.</summary>
    private sealed class Statuses
    {
        public string own = "";

        public List<UserStatus> statuses = [];
    }
}
