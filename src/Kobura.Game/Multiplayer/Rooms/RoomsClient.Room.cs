using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    private readonly SortedDictionary<int, RoomPlayer> _players = [];

    private readonly HashSet<long> _hiddenAccounts = [];
    private int _myNumber;
    private int _masterNumber;
    private int _highestNumber;

    /// <summary>The room's objects and buffered calls follow as events. Set <see cref="IsPaused"/> to receive them later.</summary>
    public event Action? Joined;

    public event Action<RoomExit>? Exited;

    public event Action<RoomPlayer>? PlayerJoined;

    /// <summary>Raised after <see cref="ObjectDestroyed"/> for each of the player's objects.</summary>
    public event Action<RoomPlayer, RoomExit>? PlayerLeft;

    /// <summary>Raised before that player's objects appear or disappear.</summary>
    public event Action<RoomPlayer>? PlayerHiddenOrShown;

    public event Action? RoomChanged;

    public event Action<RoomPlayer>? MasterChanged;

    /// <summary>Raised with the reason if the server doesn't pass on a text that the player wrote.</summary>
    public event Action<string>? TextRefused;

    public JoinedRoom? Room { get; private set; }

    /// <summary>Includes this client's player.</summary>
    public IReadOnlyCollection<RoomPlayer> Players => _players.Values;

    /// <summary>Null outside of rooms.</summary>
    public RoomPlayer? Me => _players.GetValueOrDefault(_myNumber);

    /// <summary>The player whose game controls the room.</summary>
    public RoomPlayer? Master => _players.GetValueOrDefault(_masterNumber);

    public bool IsMaster => Room is not null && _myNumber == _masterNumber;

    public bool HasOpenedRoom => _myNumber == 1;

    public void Leave()
    {
        if (Room is not null && _link is { } link)
        {
            IsPaused = false;
            link.Place.Leave();
            Ask(_ => { }, nameof(IRoomsHub.Leave));
            _ownNotices.Enqueue(() => Exit(RoomExit.Left));
        }
    }

    /// <summary>
    /// Moderators and administrators may replace the title by a generated one. Only the host and administrators may change <paramref name="open"/>,
    /// <paramref name="visible"/> and the properties in <see cref="RoomKeys.OfHost"/>. They and the master may change all other properties.
    /// A property with the value null is removed.
    /// </summary>
    public void ChangeRoom(
        IReadOnlyDictionary<string, object?>? properties = null, bool? open = null, bool? visible = null, Action<RoomRefusal>? done = null) =>
        Ask(done, nameof(IRoomsHub.ChangeRoom), new RoomChange(properties is null ? null : Values.PackTable(properties), open, visible));

    /// <summary>Keeps the player out for a while. Only for the host and administrators.</summary>
    public void PutOut(RoomPlayer player, Action<RoomRefusal>? done = null) =>
        Ask(done, nameof(IRoomsHub.PutOutAccount), player.Account);

    /// <summary>Lasts until the end of this stay. Blocked players stay hidden.</summary>
    public void Hide(RoomPlayer player, bool hides, Action<RoomRefusal>? done = null)
    {
        _ = hides ? _hiddenAccounts.Add(player.Account) : _hiddenAccounts.Remove(player.Account);
        TellHidden(done);
    }

    private void TellHidden(Action<RoomRefusal>? done) => Ask(done, nameof(IRoomsHub.Hide), _hiddenAccounts.ToArray());

    private void ListenInRoom(RoomsLink link)
    {
        link.OnTimed<RoomSnapshot>(nameof(IRoomsClient.Joined), OnJoined, _clock, arriving: link.Place.Arrive);
        link.On<RoomExit>(nameof(IRoomsClient.Removed), Exit, arriving: _ => link.Place.Leave());
        link.On<PlayerRow>(nameof(IRoomsClient.PlayerJoined), OnPlayerJoined);
        link.On<int, RoomExit>(nameof(IRoomsClient.PlayerLeft), OnPlayerLeft);
        link.On<int, bool>(nameof(IRoomsClient.PlayerAway), (number, isAway) => _players.GetValueOrDefault(number)?.HasLostConnection = isAway);
        link.On<RoomChange>(nameof(IRoomsClient.RoomChanged), change =>
        {
            if (Room is not null)
            {
                Room.Apply(change);
                RoomChanged?.Invoke();
            }
        });
        link.On<int>(nameof(IRoomsClient.MasterChanged), OnMasterChanged);
        link.On<string>(nameof(IRoomsClient.TextRefused), why => TextRefused?.Invoke(why));
    }

    private void OnJoined(RoomSnapshot room, double arrived)
    {
        if (_link!.Place.HasLeft(room.Seat))
        {
            return;
        }

        if (Room?.Seat == room.Seat)
        {
            _areRequestsBlocked = false;
            CatchUp(room);
            return;
        }

        if (_isWaitingOutside && Room?.Name == room.Name && room.You == _myNumber)
        {
            if (Room.Creator == room.Creator)
            {
                ContinueInRoom(room, arrived);
                return;
            }

            // Another player has opened a new room with the same name. Staying in it would replace this player's buildings, so the client leaves.
            _areRequestsBlocked = false;
            Ask(_ => { }, nameof(IRoomsHub.Leave));
            GiveUpRoom();
            return;
        }

        ForgetRoom();
        TakeTime(room, arrived);
        Room = new JoinedRoom(room);
        _password = room.Password ?? _password;
        (_myNumber, _masterNumber) = (room.You, room.Master);
        foreach (var player in room.Players)
        {
            _players.Add(player.Number, new RoomPlayer(player));
            _highestNumber = Math.Max(_highestNumber, player.Number);
        }

        foreach (var made in room.Objects)
        {
            _ownNotices.Enqueue(() => OnObjectCreated(made));
        }

        foreach (var call in room.Calls)
        {
            _ownNotices.Enqueue(() => OnCalled(call));
        }

        Joined?.Invoke();
    }

    private void TakeTime(RoomSnapshot room, double arrived)
    {
        _clock.Forget();
        _clock.Hear(room.Time, arrived);
        _dateAtZero = DateTime.UnixEpoch.AddMilliseconds(room.Date - room.Time);
    }

    private void CatchUp(RoomSnapshot room)
    {
        Room = new JoinedRoom(room) { StayNumber = Room!.StayNumber };

        // A room that was opened again may have given a former player's number to a new player.
        foreach (int gone in _players.Values.Where(p => !room.Players.Any(r => (r.Number, r.Account) == (p.Number, p.Account))).Select(static p => p.Number).ToList())
        {
            OnPlayerLeft(gone, RoomExit.Left);
        }

        foreach (var player in room.Players)
        {
            OnPlayerJoined(player);
            _players[player.Number].HasLostConnection = false;
        }

        OnMasterChanged(room.Master);
        CatchUpObjects(room);
        Array.ForEach(room.Calls, OnCalled);
        RoomChanged?.Invoke();
    }

    private void OnPlayerJoined(PlayerRow row)
    {
        if (Room is not null && _players.TryAdd(row.Number, new RoomPlayer(row)))
        {
            _highestNumber = Math.Max(_highestNumber, row.Number);
            PlayerJoined?.Invoke(_players[row.Number]);
        }
        else if (_players.TryGetValue(row.Number, out var known) && (known.RealName, known.IsHidden) != (row.Name, row.IsHidden))
        {
            bool isSightChanged = known.IsHidden != row.IsHidden;
            (known.RealName, known.IsHidden) = (row.Name, row.IsHidden);
            RoomChanged?.Invoke();
            if (isSightChanged)
            {
                PlayerHiddenOrShown?.Invoke(known);
            }
        }
    }

    private void OnPlayerLeft(int number, RoomExit why)
    {
        if (!_players.TryGetValue(number, out var player))
        {
            return;
        }

        foreach (var thing in _objects.Values.Where(o => o.OwnerNumber == number).ToList())
        {
            OnObjectDestroyed(thing.Id);
        }

        _players.Remove(number);
        PlayerLeft?.Invoke(player, why);
    }

    private void OnMasterChanged(int number)
    {
        if (number != _masterNumber && _players.TryGetValue(number, out var master))
        {
            _masterNumber = number;
            MasterChanged?.Invoke(master);
        }
    }

    private void Exit(RoomExit why)
    {
        if (Room is not null)
        {
            LostRoom = why == RoomExit.Lost ? new LeftRoom(Settings, IsHost, TakeChangesToRepeat()) : null;
            ForgetRoom();
            Exited?.Invoke(why);
        }
    }

    private void ForgetRoom()
    {
        Room = null;
        (_myNumber, _masterNumber, _highestNumber) = (0, 0, 0);
        _players.Clear();
        _hiddenAccounts.Clear();
        _objects.Clear();
        _documents.Clear();
        _receivedPieces.Clear();
        _pendingWishes.Clear();
        _wishesToRepeat.Clear();
        _createdObjects = 0;
    }
}
