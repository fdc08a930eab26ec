using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;
using Kobura.Game.Multiplayer.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

public sealed partial class RoomsMenu
{
    private const float ControlWidth = 210f;

    private static readonly int[] Limits = [12, 24, 36];

    private readonly Tabs _tabs = new(["Join", "Open a room", "By name"]) { Name = "rooms-tabs" };
    private readonly DropDown _word = new(RoomNames.Words) { Name = "word", Width = ControlWidth };
    private readonly DropDown _map = new([.. RoomPlan.Maps.Select(static m => m.Title)]) { Name = "map", Width = ControlWidth };
    private readonly DropDown _hour = new(["Morning", "Night"]) { Name = "hour", Width = ControlWidth };
    private readonly DropDown _limit = new([.. Limits.Select(static l => $"{l} players")]) { Name = "limit", Width = ControlWidth };
    private readonly Toggle _together = new("", true) { Name = "together" };
    private readonly Toggle _flying = new("", true) { Name = "flying" };
    private readonly TextField _password = new("None") { Name = "password", Width = ControlWidth, MostLetters = 40 };
    private readonly Button _open = new("Open the room", null, Roles.Primary, "door") { Name = "open-room" };
    private readonly TextField _byName = new("Name of the room") { Name = "room-name", Grow = 1f, MostLetters = 40 };
    private readonly Button _go = new("Go in", null, Roles.Primary) { Name = "go-in" };
    private PagedList<ListedRoom> _list = null!;
    private Widget[] _pages = [];

    protected override Widget Content()
    {
        _list = new(this, PageSize, Ask, Row, () => new BlankState("people", "Nobody is out yet", "Open a room, and others will find it here.", "Open a room", () => _tabs.Index = 1), "The rooms can't be reached.");
        (_list.List.Name, _list.List.RowHeight, _list.List.Gap) = ("rooms", 84f, 8f);
        _pages = [_list, OwnRoom(), KnownRoom()];
        var all = new Widget { Grow = 1f };
        foreach (var page in _pages)
        {
            all.Children.Add(page);
        }

        return new Column { Gap = 14f, Children = { _tabs, all } };
    }

    private void ShowTab(int tab)
    {
        for (int i = 0; i < _pages.Length; i++)
        {
            _pages[i].Visible = i == tab;
        }
    }

    private Column OwnRoom() => new()
    {
        Gap = 6f,
        Children =
        {
            new SettingRow("What for", _word),
            new SettingRow("Place", _map),
            new SettingRow("Time of day", _hour),
            new SettingRow("Room for", _limit),
            new SettingRow("Hugs, carrying and tricks", _together),
            new SettingRow("Flying and energy blasts", _flying),
            new SettingRow("Password", _password),
            _open,
        },
    };

    private Column KnownRoom() => new()
    {
        Gap = 12f,
        Children =
        {
            new Label("Agree on a name with your friends. Who goes in first opens the room, and nobody else sees it in the list."),
            new Row { Gap = 10f, Children = { _byName, _go } },
        },
    };

    private Button Row(ListedRoom room)
    {
        var plan = RoomPlan.Of(room.Properties);
        return new("", () => Join(room), Roles.Item)
        {
            Name = room.Name,
            Padding = 8f,
            Children =
            {
                new Row
                {
                    Gap = 12f,
                    Across = Align.Center,
                    Children =
                    {
                        new PlaceImage(World.Catalogue.Asset<Texture>(plan.Map.Picture)) { Width = 104f, Height = 66f, Fit = Fit.Cover, Radius = 10f },
                        new Column
                        {
                            Gap = 2f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(RoomNames.Shown(room.Name)) { Bold = true, Wrap = false },
                                new Row
                                {
                                    Gap = 8f,
                                    Across = Align.Center,
                                    Children =
                                    {
                                        new Label(plan.Map.Title, Roles.Caption) { Wrap = false, Grow = 1f },
                                        plan.IsNight ? new Icon("moon", 18f) { Tip = "Night" } : null,
                                        plan.AllowsTogether ? null : new Icon("hand", 18f) { Tip = "No hugs, carrying and tricks" },
                                        room.HasPassword ? new Icon("lock", 18f) { Tip = "It has a password" } : null,
                                        new Label($"<icon=person> {room.Players} / {room.PlayerLimit}", Roles.Caption) { Rich = true, Verbatim = true, Wrap = false },
                                    },
                                },
                            },
                        },
                    },
                },
            },
        };
    }
}
