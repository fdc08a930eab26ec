/*
 * Lays out the menu of players. Content builds the fixed controls once and connects PutAllOut,
 * while OnBuilt connects the switches and the rename button. Row is called for the players that
 * List hands to the scroll list, and it reads the state of a player only while it builds the row.
 * A change of host, clan or visibility therefore appears only after List has run again.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer.Lobby;

public sealed partial class PlayersMenu
{
    private readonly Toggle _open = new() { Name = "open" };
    private readonly Toggle _quiet = new() { Name = "quiet" }, _keeps = new() { Name = "keeps-things" };
    private readonly ScrollList _list = new() { Name = "players-list", RowHeight = 56f, Grow = 1f };
    private readonly Button _allOut = new("Put everybody out", null, Roles.Button, "exit") { Name = "put all out" };
    private readonly Label _name = new() { Bold = true, Wrap = false, Grow = 1f };
    private readonly Label _count = new("", Roles.Caption) { Wrap = false, Verbatim = true, Name = "count" };
    private readonly Button _rename = new("", null, Roles.Quiet, "pencil") { Name = "rename", Tip = "Another name for the room", Padding = 6f };
    /// <summary>
    /// Empty until Content has run. List sets its visibility, so Content has to come first.
    /// </summary>
    private Widget _door = null!;

    protected override Widget Content()
    {
        _door = new SettingRow("Others may come in", _open);
        _allOut.Clicked = PutAllOut;
        // Admins and moderators may rename, host or not. MayRule differs: it admits hosts and
        // admins, so a moderator who isn't the host can rename the room but gets no buttons to put
        // players out.
        _rename.Visible = AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.IS_MOD;
        // The row for keeping things depends on a building ground being there now; it isn't
        // checked again while the menu is open.
        return new Column
        {
            Gap = 14f,
            Children =
            {
                new Row { Gap = 10f, Across = Align.Center, Children = { new Icon("door", 22f), _name, _rename, _count } },
                _door,
                new SettingRow("Quiet", _quiet, "No sounds and notes of what others do."),
                new SettingRow("Keep things", _keeps, "What others take away stays for you.") { Visible = World.First<BuildingGround>() is not null },
                _list,
                _allOut,
            },
        };
    }

    private Row Row(RoomPlayer player)
    {
        // Decides several parts of the row: one's own row opens no profile, says "You" and can't
        // be put out.
        bool isMe = player == _client!.Me;
        // A null child stands for a part that this row doesn't have. The cube needs a building
        // ground and a player whom it can welcome. The place after it holds exactly one of three
        // things: "You", "Blocked", or the eye that hides a player. A blocked player thus has no
        // eye to press, but can still be put out by whoever may rule.
        return new()
        {
            Gap = 10f,
            Across = Align.Center,
            Padding = new Edges(12f, 0f, 0f, 0f),
            Children =
            {
                new Button("", isMe ? null : () => PlayerDoor.Open(World, new ListedPlayer { Id = player.Account, Name = player.RealName }, this), Roles.Quiet)
                {
                    // Carries the player's name, which tells the rows' buttons apart. The buttons
                    // further on do the same.
                    Name = "look at " + player.RealName,
                    Grow = 1f,
                    Padding = new Edges(8f, 4f),
                    Children =
                    {
                        new Row
                        {
                            // The column has one to three lines. The name is there for everybody,
                            // the clan only if ClanOf returns some text, and "Host" only for the
                            // room's master. Name and clan are verbatim because players' own words
                            // mustn't be translated.
                            Gap = 10f,
                            Children =
                            {
                                new Icon("person", 24f),
                                new Column
                                {
                                    Gap = 0f,
                                    Grow = 1f,
                                    Children =
                                    {
                                        new Label(player.RealName) { Verbatim = true, Wrap = false },
                                        ClanOf(player) is { Length: > 0 } clan ? new Label(clan, Roles.Caption) { Verbatim = true, Wrap = false } : null,
                                        player == _client.Master ? new Label("Host", Roles.Caption) { Wrap = false } : null,
                                    },
                                },
                            },
                        },
                    },
                },
                World.First<BuildingGround>() is not { } ground || !ground.CanWelcome(player.Account) ? null : new Button("", () => ShowThings(ground, player), Roles.Quiet, "cube")
                {
                    Name = "things of " + player.RealName, Tip = ground.Shows(player.Account) ? "Hide what they place" : "Show what they place",
                    Selected = ground.Shows(player.Account), Padding = 8f, Width = 44f,
                },
                isMe
                    ? new Label("You", Roles.Caption) { Wrap = false, Padding = new Edges(0f, 0f, 12f, 0f) }
                    : Acquaintances.Instance.IsBlocked(player.Account) ? new Label("Blocked", Roles.Caption) { Wrap = false, Padding = new Edges(0f, 0f, 12f, 0f) }
                    : new Button("", () => Hide(player), Roles.Quiet, player.IsHidden ? "eye-off" : "eye")
                    {
                        Name = "hide " + player.RealName, Tip = player.IsHidden ? "Show again" : "Hide for me", Padding = 8f, Width = 44f,
                    },
                MayRule && !isMe ? new Button("", () => PutOut(player), Roles.Quiet, "exit") { Name = "put out " + player.RealName, Tip = "Put out", Padding = 8f, Width = 44f } : null,
            },
        };
    }
}
