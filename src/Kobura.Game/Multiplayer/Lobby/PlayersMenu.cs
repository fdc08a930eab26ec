/*
 * Shows who is in the current room and lets a player act on that room or on single players.
 * OnBuilt connects the controls and the events of the room client, and OnDestroy takes the same
 * handlers off again. Joining, leaving and changes of the room or its master only set a flag
 * through Hear, and OnFrame turns that flag into a call of List at a limited rate. Show,
 * ShowThings and a refused OpenOrClose call List at once. Wishes go to the client together with a
 * callback that tells the player about a refusal.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer.Lobby;

[Screen("players")]
public sealed partial class PlayersMenu : SideMenu
{
    private static readonly MenuDoor Entrance = new("players", "Players", "people");

    [Listed(Order = 10)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button("Players", () => Open(pause.World, Entrance), icon: "people")
    {
        Name = "players",
        Visible = GameState.World.Room is not null,
    });

    private const float LeastRenewSeconds = 1f;

    private RoomsClient? _client;
    private bool _hasNews;
    private float _secondsSinceList;

    protected override string Title => "Players";

    protected override string Icon => "people";

    /// <summary>
    /// Being the client's host isn't enough without a room: both a null client and a null Room give
    /// false.
    /// </summary>
    private bool MayRule => _client is { Room: not null } && (_client.IsHost || AllStaticMemberVariable.IS_ADMIN);

    protected override void OnBuilt()
    {
        _client = World.Room;
        _open.Changed = OpenOrClose;
        _rename.Clicked = Rename;
        _quiet.SetSilently(AllStaticMemberVariable.SILENT_MODE);
        _quiet.Changed = static on => AllStaticMemberVariable.SILENT_MODE = on;
        // Without a building ground the toggle gets no handler; Content hides its row in that
        // case.
        if (World.First<BuildingGround>() is { } ground)
        {
            _keeps.SetSilently(ground.KeepsRemovedThings);
            _keeps.Changed = on => ground.KeepsRemovedThings = on;
        }

        if (_client is not null)
        {
            // Refresh has two overloads, because an event may also hand over the reason of an
            // exit. The delegate type of each event picks the fitting one.
            _client.PlayerJoined += Refresh;
            _client.PlayerHiddenOrShown += Show;
            _client.PlayerLeft += Refresh;
            _client.MasterChanged += Refresh;
            _client.RoomChanged += Hear;
        }

        List();
    }

    protected override void OnDestroy()
    {
        if (_client is not null)
        {
            // Has to mirror OnBuilt. The handlers come off the client remembered there, not off
            // World.Room, which may be another object by now.
            _client.PlayerJoined -= Refresh;
            _client.PlayerHiddenOrShown -= Show;
            _client.PlayerLeft -= Refresh;
            _client.MasterChanged -= Refresh;
            _client.RoomChanged -= Hear;
        }

        base.OnDestroy();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Grows in every frame, with or without news. News after a quiet second is therefore shown
        // at once, while ten changes within half a second lead to a single rebuild.
        _secondsSinceList += World.Time.RealDelta;

        // The list isn't updated while the player presses a row. Otherwise the click would get lost.
        if (_hasNews && _secondsSinceList > LeastRenewSeconds && !Interface.IsHeld(_list))
        {
            List();
        }
    }

    private void Hear() => _hasNews = true;

    private void Show(RoomPlayer player) => List();

    private void Refresh(RoomPlayer player) => Hear();

    private void Refresh(RoomPlayer player, Protocol.Rooms.RoomExit why) => Hear();

    private void List()
    {
        if (_client?.Room is { } room)
        {
            // Set silently, so that showing the room's state doesn't run OpenOrClose and send that
            // state back as a wish.
            _open.SetSilently(room.IsOpen);
            (_name.Text, _name.Verbatim) = (room.Title, !RoomNames.IsGenerated(room.Title));

            // A returning player may enter a full room, so the count can exceed the limit.
            _count.Text = $"{_client.Players.Count} / {Math.Max(_client.Players.Count, room.PlayerLimit)}";
            _door.Visible = MayRule;
            // The count includes this player, so only from two on is there somebody to put out.
            _allOut.Visible = MayRule && _client.Players.Count > 1;
            // The rows are made from a copy. Index and row count then belong to the same state,
            // even if somebody joins or leaves before a row is made.
            RoomPlayer[] rows = [.. _client.Players];
            _list.MakeRow = i => Row(rows[i]);
            _list.Refresh(rows.Length);
        }

        (_hasNews, _secondsSinceList) = (false, 0f);
    }

    /// <summary>
    /// The toggle has already moved when the answer arrives. After a refusal List puts it back to
    /// what the room really is.
    /// </summary>
    private void OpenOrClose(bool isOpen) => _client!.ChangeRoom(open: isOpen, done: answer =>
    {
        if (answer != Protocol.Rooms.RoomRefusal.None)
        {
            Reasons.Tell(World, answer);
            List();
        }
    });

    private void Rename()
    {
        string name = Protocol.Rooms.HarmlessTitle.Make(World.Random);
        _client!.ChangeRoom(new Dictionary<string, object?> { [Protocol.Rooms.RoomKeys.Title] = name }, done: answer =>
        {
            if (answer == Protocol.Rooms.RoomRefusal.None)
            {
                Interface.Notice($"The room is called \"{name}\" now", Roles.Success);
            }
            else
            {
                Reasons.Tell(World, answer);
            }
        });
    }

    private void Hide(RoomPlayer player) => _client!.Hide(player, !player.IsHidden, answer =>
    {
        if (answer == Protocol.Rooms.RoomRefusal.Malformed)
        {
            Interface.Notice("The server is too old for that", Roles.Failure);
        }
        else if (answer != Protocol.Rooms.RoomRefusal.None)
        {
            Reasons.Tell(World, answer);
        }
    });

    private void ShowThings(BuildingGround ground, RoomPlayer player)
    {
        // Asks for the opposite of the present state. The row reads Shows only while it is built,
        // so List has to follow or its button would keep the old look.
        BuildingGround.Welcome(World, player.Account, !ground.Shows(player.Account));
        List();
    }

    /// <summary>Empty for none.</summary>
    private string ClanOf(RoomPlayer player) => Avatar.Of(World, player.Number)?.Object.Get<Presence>()?.Tag?.Clan ?? "";

    private void PutOut(RoomPlayer player) =>
        Interface.Ask(
            "Put somebody out?", $"\"{player.RealName}\" has to leave the room and can't come back for ten minutes.",
            "Put out", () => _client!.PutOut(player), destroys: true);

    private void PutAllOut() =>
        Interface.Ask("Put everybody out?", "All others have to leave the room and can't come back for ten minutes.", "Put out", () =>
        {
            // Copied first, because putting somebody out may change Players during the loop. The
            // players are read when the question is confirmed, so those who came in meanwhile have
            // to leave too.
            foreach (var player in _client!.Players.Where(p => p != _client.Me).ToArray())
            {
                _client.PutOut(player);
            }
        }, destroys: true);
}
