/*
 * Lists the rooms of a lobby, joins and reports them, and opens new ones from a form. Wishes pass
 * through Ask, which locks the menu, enters the lobby and runs the wish only with a connected
 * client; the answers end in the Hear overloads, which unlock the menu after a refusal. The list
 * gets its pages from the other Ask and from PageOf, while changes of the rooms only set a flag
 * that OnFrame turns into a reload. Choosing a player-made world leaves this menu, and a new one
 * takes over the fields of the form.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Social;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Multiplayer.Lobby;

[Screen("rooms")]
[MenuDoor("Rooms", "door", "Meet others", Order = 12, IsInStartMenu = true)]
public sealed partial class RoomsMenu : SideMenu
{
    private const int PageSize = 50;

    private const float LeastRenewSeconds = 1f;

    /// <summary>
    /// Static, so a reported room stays away from later menus too. The host belongs to the key: a
    /// room of the same name by somebody else is still listed.
    /// </summary>
    private static readonly HashSet<(string Name, string Host)> Reported = [];

    /// <summary>Each room keeps its place in the list.</summary>
    private readonly List<string> _listedNames = [];

    private RoomsClient? _client;
    private ListedCreation? _world;
    private bool _hasNews;
    private float _secondsSinceRenewal;

    internal static MenuDoor Entrance { get; } = new("rooms", "Rooms", "door");

    protected override string Title => "Rooms";

    protected override string Icon => "door";

    /// <summary>
    /// TakeOver pairs the fields of two menus by their position here. A form field that isn't in
    /// this array loses its value when the player goes off to choose a world.
    /// </summary>
    private Widget[] RoomFields => [_word, _ownName, _map, _hour, _limit, _together, _flying, _building, _names, _look, _loose, _verified, _password];

    /// <summary>Opens the form for a new room.</summary>
    /// <param name="world">The player-made world for the room; null for none.</param>
    internal void Host(ListedCreation? world)
    {
        // Has to be set before UpdateHourChoice, which reads it.
        _world = world;
        (_map.Enabled, _noWorld.Visible) = (world is null, world is not null);
        UpdateHourChoice();
        (_chooseWorld.Text, _tabs.Index) = (world?.Name ?? "Choose", 1);
        ShowTab(1);
    }

    private void ChooseWorld()
    {
        // Both ways back lead to Resume. Reopen brings the world that was chosen before, Chosen
        // the one just picked.
        Reopen = () => Resume(_world);
        Open(World, WorldsLobby.Entrance, this);
        Interface.Screen<WorldsLobby>()?.Chosen = Resume;

        void Resume(ListedCreation? world)
        {
            // Taken before Open replaces the screen, so that finding the new menu and copying from
            // the old one don't depend on what happens to this one.
            var (screens, last) = (Interface, this);
            Open(World, Door ?? Entrance);
            if (screens.Screen<RoomsMenu>() is { } menu)
            {
                // The fields come first, because Host decides from the chosen map whether the time
                // of day can be chosen.
                menu.TakeOver(last);
                menu.Host(world);
            }
        }
    }

    private void TakeOver(RoomsMenu last)
    {
        foreach (var (now, before) in RoomFields.Zip(last.RoomFields))
        {
            // Pairs of any other kind are passed over silently, so a new kind of control in
            // RoomFields needs its own case.
            switch (now, before)
            {
                case (TextField to, TextField from):
                    to.Text = from.Text;
                    break;
                case (DropDown to, DropDown from):
                    to.Index = from.Index;
                    break;
                case (Toggle to, Toggle from):
                    to.Value = from.Value;
                    break;
            }
        }

        _play = last._play;
        ShowPlay();
    }

    protected override void OnBuilt()
    {
        _tabs.Changed = ShowTab;
        _open.Clicked = OpenRoom;
        _go.Clicked = GoByName;
        _byName.Entered = _ => GoByName();
        _private.Entered = EnterPrivateLobby;
        _enterPrivate.Clicked = () => EnterPrivateLobby(_private.Text);
        _leavePrivate.Clicked = () => EnterPrivateLobby("");
        ShowTab(0);
        ShowLobby();
        _list.Restart();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        // Takes off the handler that Ask put on the client when it first met it.
        _client?.RoomListChanged -= Hear;
        if (RoomVisit.Exists)
        {
            RoomVisit.Instance.LeaveLobby();
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _secondsSinceRenewal += seconds;
        if (_hasNews && _secondsSinceRenewal > LeastRenewSeconds)
        {
            (_hasNews, _secondsSinceRenewal) = (false, 0f);
            _list.Reload();
        }
    }

    private void Hear() => _hasNews = true;

    private Task<Page<ListedRoom>?> Ask(int page)
    {
        // Turns the routine into a task for the paged list. The task ends only when the routine
        // reaches SetResult; null means that there is no connected lobby.
        var answer = new TaskCompletionSource<Page<ListedRoom>?>();
        StartRoutine(Answer());
        return answer.Task;

        IEnumerable<Wait> Answer()
        {
            yield return Wait.For(RoomVisit.Instance.EnterLobby());
            if (RoomVisit.Instance.Client is { State: ConnectionState.Connected } client)
            {
                // Another client brings another list of rooms, so the remembered order is dropped.
                // The check also keeps Hear from being added again with each page.
                if (client != _client)
                {
                    _client = client;
                    _listedNames.Clear();
                    client.RoomListChanged += Hear;
                }

                // Also ends when the connection drops, as the routine would otherwise wait for a
                // list that doesn't come.
                yield return Wait.Until(() => client.HasRoomList || client.State != ConnectionState.Connected);
            }

            // The state is tested once more, because the wait above ends on a lost connection as
            // well.
            answer.SetResult(_client is { State: ConnectionState.Connected } lobby ? PageOf(lobby, page) : null);
        }
    }

    private Page<ListedRoom> PageOf(RoomsClient lobby, int page)
    {
        // A closed room is shown to its own host only.
        var open = lobby.RoomList.Values.Where(static r => r.IsOpen || IsOwn(r)).ToArray();
        // Counted before reported and full rooms are left out, so the number can exceed the sum of
        // the rows.
        int players = open.Sum(static r => r.Players);
        (_players.Visible, _players.Text) = (players > 0, players == 1 ? "One player is in the rooms" : $"{players} players are in the rooms");
        // Needs unique names, as ToDictionary throws on a duplicate.
        var listed = open.Where(static r => !Reported.Contains((r.Name, r.Host))).ToDictionary(static r => r.Name);
        // Rooms that are gone leave the order and the others keep their places; new ones go to the
        // end, the fullest first. With A and B listed, B gone, and C with 3 and D with 7 players
        // new, the order becomes A, D, C.
        _listedNames.RemoveAll(name => !listed.ContainsKey(name));
        // ToArray finishes the query before AddRange changes the list that the query itself reads.
        // Full rooms aren't added, except for admins, but a room that fills up later keeps its
        // place.
        _listedNames.AddRange(listed.Values.Where(r => (!IsFull(r) || AllStaticMemberVariable.IS_ADMIN) && !_listedNames.Contains(r.Name))
            .OrderByDescending(static r => r.Players).ThenBy(static r => r.Name, StringComparer.Ordinal).Select(static r => r.Name).ToArray());
        _areFull = listed.Count > 0 && _listedNames.Count == 0;
        // Pages count from 0: page 1 skips 50 names and takes the 51st to the 100th.
        return new Page<ListedRoom>([.. _listedNames.Skip(page * PageSize).Take(PageSize).Select(name => listed[name])], _listedNames.Count);
    }

    /// <summary>
    /// The length test keeps a room without a host from counting as one's own while the player's
    /// name is empty as well.
    /// </summary>
    private static bool IsOwn(ListedRoom room) => room.Host.Length > 0 && room.Host == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;

    /// <summary>
    /// A host's own room doesn't count as full, so the host can go back in.
    /// </summary>
    private static bool IsFull(ListedRoom room) => room.IsFull && !IsOwn(room);

    private void Join(ListedRoom room) => Ask(lobby => lobby.Join(room.Name, done: answer => Hear(room.Name, answer)));

    /// <summary>
    /// The dialog hands over its own callback, so the answers to its tries go there and not to
    /// Hear.
    /// </summary>
    private void AskPassword(string room) =>
        Interface.Open<PasswordDialog>(d => d.Try = (password, hear) => RoomVisit.Instance.Client?.Join(room, password, hear));

    private void Report(ListedRoom room, Widget pressed)
    {
        // Changes only the text of the question; the request is the same for everybody.
        bool blocks = AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.IS_MOD;
        Interface.Ask(
            "Report this room?", blocks
                ? room.Host.Length > 0 ? $"\"{room.Host}\" opened it and will meet nobody for a day." : "Whoever opened it will meet nobody for a day."
                : "The moderators look at its name and at who opened it. You don't see it any more.", "Report",
            () => this.Send("blockOriginCreator", pressed, _ =>
            {
                // Runs in the callback of the request, so the room stays listed until then. PageOf
                // leaves it out from the reload on.
                Reported.Add((room.Name, room.Host));
                Interface.Notice("The room was reported", Roles.Success);
                _list.Reload();
            }, [new("room_name", room.Name)]), destroys: true);
    }

    /// <summary>The activity that the player has chosen, or the one with the same name as the chosen kind of room; null for none.</summary>
    private RoomPlay? ChosenPlay => HasPlays && _play != RoomPlay.All[0] ? _play
        : RoomPlay.All.Find(p => p.Title == RoomNames.Words[_word.Index]) ?? (HasPlays ? _play : null);

    private void OpenRoom()
    {
        // A player-made world always takes the empty scene, and First throws if no map has it. The
        // hour counts only while its control is enabled: a night chosen earlier is ignored once
        // the map or world rules it out.
        var plan = new RoomPlan
        {
            WorldNumber = _world?.Id ?? 0,
            Map = _world is not null ? RoomPlan.Maps.First(static m => m.Scene == AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY)
                : HasPlays ? Places.Maps.Journey.Usual
                : RoomPlan.Maps[_map.Index],
            Play = ChosenPlay,
            IsNight = _hour is { Enabled: true, Index: 1 },
            Limit = HasOneSize ? OnlyRoomSize : RoomSizes[_limit.Index].Players,
            Forbids = (_together.Value ? 0 : Customs.Pairs) | (_flying.Value ? 0 : RoomPlan.FlyingAndBlasts) | (_building.Value ? 0 : Customs.Building),
            ShowsNames = _names.Value,
            IsForVerified = _verified.Value,
            Password = _password.Text.Trim(),
            Look = _look.Index,
            KnocksLoose = _loose.Value,
            Difficulty = EditionHas.SmallFigures ? World.Get<Islands>().Difficulty : null,
        };
        // Stops before anything is saved or sent; the form stays as it is.
        if (plan.IsNight && !Torchlight.HasTorch)
        {
            Torchlight.Offer(World);
            return;
        }

        // Kept for the next form, which OwnRoom fills from these values. They are kept even if the
        // room is refused further down.
        var config = SaveGame.Instance.newJSON.jsonConfig;
        (config.mapShader, config.destroyable) = (plan.Look, plan.KnocksLoose);
        if (!HasOneSize)
        {
            SaveGame.Instance.saveRoomLimit(RoomSizes[_limit.Index].Name);
        }

        string typed = RoomNames.Typed(_ownName.Text);
        // A public world lends its name in place of the word. IsGenerated knows only the words of
        // the table, so such a title is normally shown as it is, without translation.
        string word = _world is { State: CreationState.Public, Name: var name } ? name : RoomNames.Words[_word.Index];
        // A generated title has a number from 10000 to 99998, as the upper bound of Next is
        // excluded.
        string title = typed.Length > 0 ? typed : RoomNames.Make(word, World.Random);
        if (plan.Map.Number == RoomKeys.PaintRangeMap && AllStaticMemberVariable.basicUser is { af: false })
        {
            Reasons.Tell(World, RoomRefusal.NotVerified);
            return;
        }

        Create(plan, title);
    }

    private void Ask(Action<RoomsClient> wish)
    {
        // Keeps a second press from sending another wish. Only a refusal heard by Hear enables the
        // body again, so each wish has to bring its answer there.
        Frame.Body.Enabled = false;
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.For(RoomVisit.Instance.EnterLobby());
            if (RoomVisit.Instance.Client is { State: ConnectionState.Connected } lobby)
            {
                wish(lobby);
            }
            else
            {
                Hear(RoomRefusal.NotConnected);
            }
        }
    }

    private void Create(RoomPlan plan, string name)
    {
        Ask(lobby => lobby.Create(plan.Named(name), HearOpened));

        void HearOpened(RoomRefusal answer)
        {
            // Tries again with the same plan and a harmless name. This repeats with a new name as
            // long as the answer is BadWords; any other answer ends it.
            if (answer == RoomRefusal.BadWords)
            {
                string harmless = Protocol.Rooms.HarmlessTitle.Make(World.Random);
                Interface.Notice($"Your room is called \"{harmless}\"");
                Create(plan, harmless);
            }
            else
            {
                Hear(answer);
            }
        }
    }

    private void GetVerified() => WelcomeAIManager.OpenVerification(World, this);

    private void GoByName()
    {
        // "  my   room " becomes "my room", and a name of spaces alone becomes empty and is turned
        // down here.
        if (RoomNames.WithSingleSpaces(_byName.Text) is { Length: > 0 } name)
        {
            Frame.Body.Enabled = false;
            RoomVisit.Instance.Enter(name, null, answer => Hear(name, answer));
        }
        else
        {
            Interface.Notice("Type a name first", Roles.Failure);
        }
    }

    private void EnterPrivateLobby(string word)
    {
        // Set before ShowLobby, which reads it. An empty word stands for the lobby of all players.
        RoomVisit.Instance.PrivateLobbyWord = word.Trim();
        ShowLobby();
        _tabs.Index = 0;
        _list.Restart();
    }

    private void Hear(string room, RoomRefusal answer)
    {
        if (answer == RoomRefusal.WrongPassword)
        {
            // Enabled before the dialog opens, because the answers to further tries don't come
            // through here.
            Frame.Body.Enabled = true;
            AskPassword(room);
        }
        else
        {
            Hear(answer);
        }
    }

    /// <summary>After success the map loads by itself.</summary>
    private void Hear(RoomRefusal answer)
    {
        if (answer != RoomRefusal.None)
        {
            Frame.Body.Enabled = true;
            Reasons.Tell(World, answer);
            // The refusal may mean that the list is out of date, so OnFrame reloads it.
            _hasNews = true;
        }
    }
}
