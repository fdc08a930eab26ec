using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>The way to others: the rooms that are open now, one of the player's own, or one whose name they know.</summary>
[Screen("rooms")]
[MenuDoor("Rooms", "door", "Meet others", Order = 12, IsFirst = true)]
public sealed partial class RoomsMenu : SideMenu
{
    private const int PageSize = 50;

    /// <summary>Seconds between two looks at a list in which something always changes.</summary>
    private const float RenewEvery = 1f;

    private RoomsClient? _client;
    private bool _isListed;
    private bool _hasNews;
    private float _since;

    protected override string Title => "Rooms";

    protected override string Icon => "door";

    protected override void OnBuilt()
    {
        _tabs.Changed = ShowTab;
        _open.Clicked = OpenRoom;
        _go.Clicked = GoByName;
        _byName.Entered = _ => GoByName();
        ShowTab(0);
        _list.Restart();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _client?.RoomListChanged -= Hear;
        if (RoomVisit.Exists)
        {
            RoomVisit.Instance.LeaveLobby();
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _since += seconds;
        if (_hasNews && _since > RenewEvery)
        {
            (_hasNews, _since) = (false, 0f);
            _list.Renew();
        }
    }

    private void Hear() => _isListed = _hasNews = true;

    private Task<Page<ListedRoom>?> Ask(int page)
    {
        var answer = new TaskCompletionSource<Page<ListedRoom>?>();
        StartRoutine(Answer());
        return answer.Task;

        IEnumerable<Wait> Answer()
        {
            yield return Wait.For(RoomVisit.Instance.EnterLobby());
            if (RoomVisit.Instance.Client is { State: ConnectionState.Connected } client)
            {
                if (client != _client)
                {
                    (_client, _isListed) = (client, false);
                    client.RoomListChanged += Hear;
                }

                yield return Wait.Until(() => _isListed || client.State != ConnectionState.Connected);
            }

            answer.SetResult(_client is { State: ConnectionState.Connected } lobby ? PageOf(lobby, page) : null);
        }
    }

    /// <summary>Where most players are comes first; a full room is no use to anybody.</summary>
    private static Page<ListedRoom> PageOf(RoomsClient lobby, int page)
    {
        var rooms = lobby.RoomList.Values.Where(static r => r.Open && r.Players < r.PlayerLimit)
            .OrderByDescending(static r => r.Players).ThenBy(static r => r.Name, StringComparer.Ordinal).ToArray();
        return new Page<ListedRoom>([.. rooms.Skip(page * PageSize).Take(PageSize)], rooms.Length);
    }

    private void Join(ListedRoom room)
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (room.HasPassword)
        {
            Interface.Open<PasswordDialog>(d => d.Try = (password, hear) => _client?.Join(room.Name, password, hear));
        }
        else
        {
            _client?.Join(room.Name, done: Hear);
            Frame.Enabled = false;
        }
    }

    private void OpenRoom()
    {
        AudioManagerArchive.Instance.playAudioClick();
        var plan = new RoomPlan
        {
            Map = RoomPlan.Maps[_map.Index],
            IsNight = _hour.Index == 1,
            Limit = Limits[_limit.Index],
            AllowsTogether = _together.Value,
            AllowsFlying = _flying.Value,
            Password = _password.Text.Trim(),
        };
        Frame.Enabled = false;
        StartRoutine(Open());

        IEnumerable<Wait> Open()
        {
            yield return Wait.For(RoomVisit.Instance.EnterLobby());
            if (RoomVisit.Instance.Client is { State: ConnectionState.Connected } client)
            {
                client.Create(plan.Named(RoomNames.Make(RoomNames.Words[_word.Index], World.Random)), Hear);
            }
            else
            {
                Hear(RoomRefusal.NotConnected);
            }
        }
    }

    private void GoByName()
    {
        if (_byName.Text.Trim() is { Length: > 0 } name)
        {
            AudioManagerArchive.Instance.playAudioClick();
            Frame.Enabled = false;
            RoomVisit.Instance.Enter(name, null, Refuse);
        }
    }

    /// <summary>The map follows by itself; a refusal lets the player choose again.</summary>
    private void Hear(RoomRefusal answer)
    {
        if (answer != RoomRefusal.None)
        {
            Refuse(Reasons.Of(answer));
        }
    }

    private void Refuse(string why)
    {
        Frame.Enabled = true;
        Interface.Notice(why, Roles.Failure);
        _hasNews = true;
    }
}
