/*
 * Builds the three tabs of the menu: the list of rooms, the form for a new room, and the ways to
 * meet friends. Content makes all pages at once and ShowTab only changes which one is visible, so
 * entries in the form survive a change of tab. OwnRoom fills the form from the save game and
 * leaves out what the edition doesn't offer. Row and Entry turn a listed room into a line, reading
 * its settings through RoomPlan.Of. Several drop-downs hand over a bare index, so their order has
 * to match the lists that OpenRoom looks into.
 */
using Kobura.Engine;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Multiplayer.Lobby;

public sealed partial class RoomsMenu
{
    private const float ControlWidth = 210f;

    /// <summary>
    /// Used in place of RoomSizes in editions with one size, where the form has no row for the
    /// limit.
    /// </summary>
    private const int OnlyRoomSize = 48;

    private const int MostFieldLetters = 40;

    /// <summary>The names are those in the save game.</summary>
    private static readonly (string Name, int Players)[] RoomSizes = [("Default", 12), ("Plus", 24), ("Plus Plus", 36)];

    /// <summary>
    /// The order has to match _pages, as ShowTab uses the tab's index for both. Other methods also
    /// rely on 0 for the list and 1 for the form.
    /// </summary>
    private readonly Tabs _tabs = new(["Join", "Open a room", "Friends only"]) { Name = "rooms-tabs" };
    private readonly Label _players = new("", Roles.Caption) { Visible = false };
    /// <summary>
    /// OpenRoom looks up RoomNames.Words with the index of this control, so the entries mustn't be
    /// sorted or filtered here.
    /// </summary>
    private readonly DropDown _word = new(RoomNames.Words) { Name = "word", Width = ControlWidth };
    private readonly TextField _ownName = new("By what it is for") { Name = "own-name", Width = ControlWidth, MostLetters = MostFieldLetters };
    private readonly Label _notForAll = new("Only verified players get in there", Roles.Caption) { Name = "not-for-all", Visible = false };
    /// <summary>
    /// Shows the titles of RoomPlan.Maps in their order, because the index is used to look up the
    /// map again.
    /// </summary>
    private readonly DropDown _map = new([.. RoomPlan.Maps.Select(static m => m.Title)]) { Name = "map", Width = ControlWidth };
    private readonly Button _chooseWorld = new("Choose") { Name = "choose-world", Width = 160f, Padding = new Edges(12f, 8f) };
    private readonly Button _noWorld = new("", null, Roles.Quiet, "close") { Name = "no-world", Tip = "None of them", Padding = 8f, Visible = false };
    /// <summary>
    /// OpenRoom takes index 1 as night, so the order of the two is part of the meaning.
    /// </summary>
    private readonly DropDown _hour = new(["Morning", "Night"]) { Name = "hour", Width = ControlWidth };
    private readonly DropDown _limit = new([.. RoomSizes.Select(static l => $"{l.Players} players")]) { Name = "limit", Width = ControlWidth };
    private readonly Toggle _together = new("", true) { Name = "together" };
    private readonly Toggle _flying = new("", true) { Name = "flying" };
    private readonly Toggle _building = new("", true) { Name = "building" };
    private readonly Toggle _names = new("", true) { Name = "names" };
    /// <summary>
    /// The index itself is saved and sent as the look of the room.
    /// </summary>
    private readonly DropDown _look = new([.. Builder.ThingLook.All.Select(static l => l.Text)]) { Name = "look", Width = ControlWidth };
    private readonly Toggle _loose = new() { Name = "loose" };
    /// <summary>
    /// Stays off for players who see the button "Get verified" in its place.
    /// </summary>
    private readonly Toggle _verified = new() { Name = "verified" };
    private readonly TextField _password = new("None") { Name = "password", Width = ControlWidth, MostLetters = MostFieldLetters };
    private readonly Button _open = new("Open the room", null, Roles.Primary, "door") { Name = "open-room" };
    private readonly TextField _byName = new("Name of the room") { Name = "room-name", Grow = 1f, MostLetters = MostFieldLetters };
    private readonly Button _go = new("Go in", null, Roles.Primary) { Name = "go-in" };
    private readonly TextField _private = new("Your word") { Name = "private-lobby", Grow = 1f, MostLetters = MostFieldLetters };
    private readonly Button _enterPrivate = new("Go there", null, Roles.Primary) { Name = "enter-private" };
    private readonly Button _leavePrivate = new("Back to all players", null, Roles.Quiet, "back") { Name = "leave-private" };
    private readonly Label _lobby = new() { Grow = 1f };
    private readonly List<Button> _plays = [];
    /// <summary>
    /// Starts as the first play, which ChosenPlay treats as no choice of the player's own while the
    /// kind of room names another play. The table needs at least one row, or this throws.
    /// </summary>
    private RoomPlay _play = RoomPlay.All[0];
    private Row _privateNow = null!;
    private PagedList<ListedRoom> _list = null!;
    private Widget[] _pages = [];
    /// <summary>
    /// Written by PageOf and read when the blank state is made, to tell a lobby without rooms from
    /// one whose rooms are all full.
    /// </summary>
    private bool _areFull;

    private static bool HasPlays => EditionHas.RoomsNamedByPlay;

    internal const string OwnServerHint = "You play on the server inside your game. To meet here, friends need to play on the same server as you.";

    private static bool HasOneSize => EditionHas.OneRoomSize;

    /// <summary>
    /// Where rooms are named by their play, only admins get a field for a name. For the others that
    /// field isn't in the form and stays empty.
    /// </summary>
    private static bool MayName => !EditionHas.RoomsNamedByPlay || AllStaticMemberVariable.IS_ADMIN;

    protected override Widget Content()
    {
        // The blank state is passed as a function, so its texts are chosen when it is needed. By
        // then PageOf has set _areFull. OnBuilt restarts this list, so it has to be made here
        // first.
        _list = new(this, PageSize, Ask, Row, () => new BlankState(
            "people", _areFull ? "All rooms are full" : "Nobody is out yet",
            _areFull ? "Open one, or wait for a place."
            : GameState.IsServerHere ? OwnServerHint
            : "Open a room, and others will find it here.", "Open a room", () => _tabs.Index = 1), "The rooms can't be reached.")
        {
            Grow = 1f,
        };
        (_list.List.Name, _list.List.RowHeight, _list.List.Gap) = ("rooms", 84f, 8f);
        _privateNow = new Row { Gap = 10f, Across = Align.Center, Children = { new Icon("lock", 20f), _lobby, _leavePrivate } };
        // Same order as the tabs: list, form, friends.
        _pages = [new Column { Gap = 8f, Grow = 1f, Children = { _privateNow, _players, _list } }, OwnRoom(), AmongFriends()];
        var all = new Widget { Grow = 1f };
        foreach (var page in _pages)
        {
            all.Children.Add(page);
        }

        return new Column { Gap = 14f, Children = { _tabs, all } };
    }

    /// <summary>
    /// The hour can be chosen only without a player-made world and on a map that doesn't fix its
    /// own hour. The index isn't reset; OpenRoom ignores it while the control is disabled.
    /// </summary>
    private void UpdateHourChoice() => _hour.Enabled = _world is null && RoomPlan.Maps[_map.Index].Map is not GameMap { Hour: not null };

    private void ShowTab(int tab)
    {
        for (int i = 0; i < _pages.Length; i++)
        {
            _pages[i].Visible = i == tab;
        }
    }

    private void ShowLobby()
    {
        // An empty word means the lobby of all players, and the row about the private one is
        // hidden.
        string word = RoomVisit.Instance.PrivateLobbyWord;
        (_privateNow.Visible, _lobby.Text) = (word.Length > 0, $"Rooms of who knows \"{word}\"");
        _private.SetSilently(word);
    }

    private Column OwnRoom()
    {
        // FindIndex gives -1 for a name that isn't in the table, and Max turns that into the first
        // size. A saved "Plus" gives 1, hence 24 players.
        _limit.SetSilently(Math.Max(0, Array.FindIndex(RoomSizes, static l => l.Name == SaveGame.Instance.newJSON.jsonConfig.roomLimit)));
        // Clamped, because the saved number may lie outside the present list of looks. With 6
        // looks a saved 9 selects index 5.
        _look.SetSilently(Math.Clamp(SaveGame.Instance.newJSON.jsonConfig.mapShader, 0, Builder.ThingLook.All.Count - 1));
        _loose.SetSilently(SaveGame.Instance.newJSON.jsonConfig.destroyable);
        // Runs for each newly chosen map: the hint about verified players belongs to one map only,
        // and the new map may fix the hour.
        _map.Changed = i =>
        {
            _notForAll.Visible = RoomPlan.Maps[i].Number == RoomKeys.PaintRangeMap;
            UpdateHourChoice();
        };
        _chooseWorld.Clicked = ChooseWorld;
        // Hosting without a world clears the choice, enables the map again and keeps the rest of
        // the form.
        _noWorld.Clicked = () => Host(null);
        var rows = new Column { Gap = 6f };
        if (HasPlays)
        {
            // The cards have to exist before ShowPlay, which marks the chosen one among them.
            _plays.AddRange(RoomPlay.All.Select(PlayCard));
            ShowPlay();
            rows.Children.Add(_plays);
        }

        // A null stands for a row that this edition or player doesn't get. The controls of such
        // rows still exist with their first values, so OpenRoom has to check HasPlays and
        // HasOneSize itself before it reads them. Place and player-made world are missing where
        // rooms are named by play.
        rows.Children.Add([
            new SettingRow("Kind of room", _word),
            MayName ? new SettingRow("Name", _ownName) : null,
            HasPlays ? null : new SettingRow("Place", _map),
            _notForAll,
            HasPlays ? null : new SettingRow("A world by players", new Row { Gap = 6f, Children = { _noWorld, _chooseWorld } }),
            new SettingRow("Time of day", _hour),
            HasOneSize ? null : new SettingRow("Room for", _limit),
            new SettingRow("Password", _password),
            new SettingRow("Hugs, carrying and tricks", _together),
            new SettingRow("Flying and energy blasts", _flying),
            new SettingRow("Guests place things", _building),
            new SettingRow("Look of placed things", _look),
            new SettingRow("Energy balls knock them loose", _loose),
            new SettingRow("Names over heads", _names),
            new SettingRow("Verified players only", AllStaticMemberVariable.basicUser?.af == true
                ? _verified
                : new Button("Get verified", GetVerified) { Name = "get-verified", Padding = new Edges(12f, 8f) }),
        ]);
        // The button stands outside the scroll view, so it stays in sight however long the form
        // is.
        return new Column { Gap = 10f, Children = { new ScrollView { Grow = 1f, Children = { rows } }, _open } };
    }

    /// <summary>
    /// Data keeps the play on its card, so ShowPlay can find the chosen card without counting
    /// positions.
    /// </summary>
    private Button PlayCard(RoomPlay play) => new("", () => Choose(play), Roles.Item)
    {
        Name = play.Title,
        Data = play,
        Padding = 10f,
        Children =
        {
            new Row
            {
                Gap = 12f,
                Across = Align.Center,
                Children =
                {
                    new Icon(play.Icon, 28f),
                    new Column
                    {
                        Gap = 0f, Grow = 1f, Children = { new Label(play.Title) { Bold = true, Wrap = false }, new Label(play.About, Roles.Caption) },
                    },
                },
            },
        },
    };

    private void Choose(RoomPlay play)
    {
        _play = play;
        ShowPlay();
    }

    /// <summary>
    /// Compares by Equals, as Data is a plain object. TakeOver calls this too, after it has copied
    /// the play from the former menu.
    /// </summary>
    private void ShowPlay() => _plays.ForEach(b => b.Selected = _play.Equals(b.Data));

    private Column AmongFriends() => new()
    {
        Gap = 12f,
        Children =
        {
            new Label("Agree on a name with your friends. Who goes in first opens the room, and nobody else sees it in the list."),
            new Row { Gap = 10f, Children = { _byName, _go } },
            new Widget { Height = 12f },
            new Label("Or agree on a word. Who types it sees only the rooms of others who did, and can open some there."),
            new Row { Gap = 10f, Children = { _private, _enterPrivate } },
        },
    };

    private Row Row(ListedRoom room)
    {
        var flag = new Button("", null, Roles.Quiet, "flag") { Name = "report " + room.Name, Tip = "Report this room", Padding = 6f, Width = 36f };
        // Set after the button is made, because Report needs the button itself and an initializer
        // can't refer to the variable it is filling.
        flag.Clicked = () => Report(room, flag);
        return new Row { Gap = 2f, Across = Align.Center, Children = { Entry(room), flag } };
    }

    private static string About(RoomPlan plan)
    {
        // Translated here, since the label that shows the result is verbatim. A player-made world
        // comes first, then the title of the play where the edition has plays, then the title of
        // the map.
        string place = TranslationManager.Instance.Translate(plan.WorldNumber > 0 ? "A world by players" : (HasPlays ? plan.Play?.Title : null) ?? plan.Map.Title);
        // The difficulty is added only on the mushroom island, without a player-made world, and if
        // the room has one. A difficulty of 2 adds a comma and the translated "difficulty 2".
        return plan is { WorldNumber: 0, Map.Scene: MushroomIsland.Name, Difficulty: { } difficulty }
            ? $"{place}, {TranslationManager.Instance.Translate($"difficulty {difficulty}")}" : place;
    }

    private Button Entry(ListedRoom room)
    {
        var plan = RoomPlan.Of(room.Properties);
        // Needed for rooms with a player-made world too, where it is the fallback for the world's
        // picture.
        var place = World.Catalogue.Asset<Texture>(plan.Map.Picture);
        // A room that has filled up since it was listed keeps its line but can't be pressed.
        // IsFull leaves out one's own room, so its host can still go in.
        return new("", () => Join(room), Roles.Item)
        {
            Name = room.Name,
            Enabled = !IsFull(room),
            Grow = 1f,
            Padding = 8f,
            Children =
            {
                new Row
                {
                    // A title of the generated form is translated, as its word comes from the
                    // table; any other title is shown as typed. The name of the button is the
                    // room's name, which can differ from the title and is what Join uses.
                    Gap = 12f,
                    Across = Align.Center,
                    Children =
                    {
                        plan.WorldNumber > 0
                            ? new FetchedPicture(WorldPortrait.ByMaker(World, plan.WorldNumber), "map")
                            {
                                FallbackSource = WorldPortrait.Of(World, plan.WorldNumber), FallbackTexture = place, Width = 104f, Height = 66f, Fit = Fit.Cover, Radius = 10f,
                            }
                            : new PlaceImage(place) { Width = 104f, Height = 66f, Fit = Fit.Cover, Radius = 10f },
                        new Column
                        {
                            Gap = 1f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(room.Title) { Bold = true, Wrap = false, LeastTextScale = 0.7f, Verbatim = !RoomNames.IsGenerated(room.Title) },
                                new Label(About(plan), Roles.Caption) { Wrap = false, Verbatim = true },
                                new Row
                                {
                                    Gap = 8f,
                                    Across = Align.Center,
                                    Children =
                                    {
                                        new Label(room.Host, Roles.Caption) { Wrap = false, LeastTextScale = 0.8f, Verbatim = true, Grow = 1f }, Signs(room, plan), Players(room),
                                    },
                                },
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Shows only what differs from an ordinary room; each null is a sign that doesn't apply. The
    /// tree is left out for a player-made world, where the buildings aren't those of the host. The
    /// wing needs both flying and blasts forbidden, which RoomPlan.Of sets together.
    /// </summary>
    private static IEnumerable<Icon?> Signs(ListedRoom room, RoomPlan plan) =>
    [
        plan.IsNight ? new Icon("moon", 18f) { Tip = "Night" } : null,
        plan.IsForVerified ? new Icon("check", 18f) { Tip = "Verified players only" } : null,
        plan.Forbids.HasFlag(Customs.Pairs) ? new Icon("hand", 18f) { Tip = "No hugs, carrying and tricks" } : null,
        plan.Forbids.HasFlag(RoomPlan.FlyingAndBlasts) ? new Icon("wing", 18f) { Tip = "No flying and energy blasts" } : null,
        plan.Forbids.HasFlag(Customs.Building) ? new Icon("cube", 18f) { Tip = "Guests place nothing" } : null,
        plan.ShowsNames ? null : new Icon("eye-off", 18f) { Tip = "No names over heads" },
        room.HasBuildings && plan.WorldNumber == 0 ? new Icon("tree", 18f) { Tip = "With what the host has built" } : null,
        room.HasPassword ? new Icon("lock", 18f) { Tip = "It has a password" } : null,
    ];

    /// <summary>
    /// The host of a room with 12 of 12 players sees "12 / 12" where others see "Full", because
    /// IsFull is false for one's own room. Rich is needed for the icon in the text.
    /// </summary>
    private static Label Players(ListedRoom room) => IsFull(room)
        ? new Label("Full", Roles.Caption) { Wrap = false }
        : new Label($"<icon=person> {room.Players} / {room.PlayerLimit}", Roles.Caption) { Rich = true, Verbatim = true, Wrap = false };
}
