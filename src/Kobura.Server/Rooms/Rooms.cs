/*
 * Keeps the lobbies and their rooms, and lets visitors enter lobbies and open, join or return to
 * rooms. Create and Reopen both go through Open, Join and Return through Enter, and Rejoin goes
 * straight to the room once Find has found it. _gate guards the lobbies and each replacement of
 * _rooms. Tick gives the rooms their turns and now and then refreshes the lists, which is also
 * when closed rooms are dropped.
 */
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

internal sealed class Rooms(RoomsOptions options, TimeProvider time, DeedGuards guards, RateLimits rates, ILogger<Rooms> log) : IRooms
{
    private const int WrongPasswordsPerMinute = 10;

    // Lock order: always take this lock before a room's own lock.
    private readonly Lock _gate = new();
    private readonly Dictionary<string, Lobby> _lobbies = [];

    /// <summary>
    /// Replaced as a whole under _gate and never altered in place, so Tick and UpdateAccount can go
    /// through it without that lock.
    /// </summary>
    private Room[] _rooms = [];
    private long _listedAt;

    public RoomRefusal EnterLobby(Visitor who, string version)
    {
        if (!version.IsName())
        {
            return RoomRefusal.Malformed;
        }

        lock (_gate)
        {
            if (who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            // Only a visitor without a lobby is checked, since moving from one lobby to another
            // doesn't raise the sum.
            if (who.Lobby is null && _lobbies.Values.Sum(static l => l.Visitors.Count) >= options.MostVisitors)
            {
                return RoomRefusal.ServerFull;
            }

            // Leaves the old lobby first, even if it is the same one. If that empties it, it is
            // removed, and the lookup below makes a new one.
            if (who.Lobby is { } left && left.Visitors.Remove(who) && left.IsEmpty)
            {
                _lobbies.Remove(left.Name);
            }

            if (!_lobbies.TryGetValue(version, out var lobby))
            {
                _lobbies.Add(version, lobby = new Lobby(version));
            }

            lobby.Visitors.Add(who);
            who.Lobby = lobby;
            who.HasRoomList = false;
            return RoomRefusal.None;
        }
    }

    public RoomRefusal Create(Visitor who, RoomRequest request) => Open(who, request, static _ => { }, 0);

    /// <summary>
    /// The numbers must be distinct and lie between 1 and last, and the caller must be among the
    /// players. With last = 3, players numbered 1 and 3 pass, while 1 and 1 or 1 and 4 are
    /// malformed. The caller joins under the number from this table.
    /// </summary>
    public RoomRefusal Reopen(Visitor who, RoomRequest request, IReadOnlyDictionary<long, int>? players, int last) =>
        players is null || players.Count > RoomLimits.MostPlayers || !players.TryGetValue(who.Account, out int number) || last > ObjectIds.HighestPlayerNumber
            || players.Values.Any(n => n < 1 || n > last) || players.Values.Distinct().Count() < players.Count
            ? RoomRefusal.Malformed
            : Open(who, request, room => room.AwaitPlayers(players, last), number);

    public RoomRefusal Join(Visitor who, string room, string password, bool hasTorch) => Enter(who, room, password, hasTorch, number: 0);

    /// <summary>
    /// Number 0 marks a newcomer in Enter, so a returning player must give at least 1.
    /// </summary>
    public RoomRefusal Return(Visitor who, string room, int number) =>
        number < 1 ? RoomRefusal.Malformed : Enter(who, room, password: "", hasTorch: true, number);

    public RoomRefusal Rejoin(Visitor who, string room, long seat, long heardCall)
    {
        var refusal = Find(who, room, out var found);
        return found is null ? refusal
            : found.Rejoin(who, seat, heardCall);
    }

    public void UpdateAccount(Player player)
    {
        foreach (var room in _rooms)
        {
            room.UpdateAccount(player);
        }
    }

    public (long Creator, string Title)? Opened(string? lobby, string room)
    {
        lock (_gate)
        {
            // Reading the title takes the room's lock while this one is held, which is the allowed
            // order.
            return _lobbies.GetValueOrDefault(lobby ?? "")?.Rooms.GetValueOrDefault(room) is { IsClosed: false } open ? (open.Creator, open.Title) : null;
        }
    }

    public void Tick()
    {
        foreach (var room in _rooms)
        {
            try
            {
                room.Tick();
            }
            catch (Exception e)
            {
                // The other rooms must go on. A broken room may fail many times a second, so at most one error a minute is logged.
                if (rates.Allows("failures of rooms", 1, 1, TimeSpan.FromMinutes(1)))
                {
                    log.LogError(e, "The room \"{Room}\" failed", room.Name);
                }
            }
        }

        if (time.GetElapsedTime(_listedAt) >= options.RoomListInterval)
        {
            _listedAt = time.GetTimestamp();
            RefreshLobbies();
        }
    }

    private RoomRefusal Open(Visitor who, RoomRequest request, Action<Room> prepare, int number)
    {
        var refusal = Room.TryOpen(who, request, options, time, guards, out var room);
        if (refusal != RoomRefusal.None || room is null)
        {
            return refusal;
        }

        // Nobody else can reach the room yet, so the awaited players are set before anyone can
        // join.
        prepare(room);
        lock (_gate)
        {
            if (who.Lobby is not { } lobby || who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            // Must come before the checks below, so that an old room of this host that closes here
            // no longer holds its name or counts towards the lobby's limit.
            Array.ForEach(Array.FindAll(_rooms, r => r.Creator == who.Account), static r => r.StopAwaitingHost());

            // A closed room stays in the dictionary for a while; its name is free, and the entry
            // is overwritten below.
            if (lobby.Rooms.TryGetValue(room.Name, out var other) && !other.IsClosed)
            {
                return RoomRefusal.NameTaken;
            }

            if (lobby.Rooms.Values.Count(static r => !r.IsClosed) >= options.MostRoomsPerLobby
                || lobby.Rooms.Values.Count(r => r.IsHostedBy(who.Account)) >= options.MostRoomsPerHost)
            {
                return RoomRefusal.TooMuch;
            }

            // The flag may be left from an attempt to enter another player's room and mustn't
            // count in the player's own.
            who.IsBlockedByHost = false;

            // The creator joins before the room is entered in the lobby. If that is refused, the
            // room is never visible to others.
            refusal = room.Join(who, request.Password, hasTorch: true, number);
            if (refusal == RoomRefusal.None)
            {
                lobby.Rooms[room.Name] = room;
                _rooms = [.. _rooms, room];
            }

            return refusal;
        }
    }

    private RoomRefusal Enter(Visitor who, string room, string password, bool hasTorch, int number)
    {
        var refusal = Find(who, room, out var found);
        if (refusal == RoomRefusal.NoSuchRoom && number == 0 && room.IsName())
        {
            // A newcomer's room "Max" is really called "Ma♥". Friends may only know the name that the host typed.
            refusal = Find(who, HarmlessTitle.OfNewcomer(room), out found);
        }

        if (found is null)
        {
            return refusal;
        }

        string key = $"wrong passwords of {who.Account}";
        // A cost of 0 only asks whether any tries are left; wrong passwords are charged below.
        // Once ten are used up, even the right password gets TooFast until the allowance recovers.
        if (!rates.Allows(key, WrongPasswordsPerMinute, WrongPasswordsPerMinute, TimeSpan.FromMinutes(1), cost: 0))
        {
            return RoomRefusal.TooFast;
        }

        // Runs without _gate, so the room may have closed since Find returned it.
        refusal = found.Join(who, password, hasTorch, number);
        // Only a wrong password that was really typed is charged, so asking without one costs
        // nothing.
        if (refusal == RoomRefusal.WrongPassword && !string.IsNullOrEmpty(password))
        {
            rates.Allows(key, WrongPasswordsPerMinute, WrongPasswordsPerMinute, TimeSpan.FromMinutes(1));
        }

        return refusal;
    }

    private void RefreshLobbies()
    {
        lock (_gate)
        {
            // The loop goes over a copy because it removes lobbies.
            foreach (var (version, lobby) in _lobbies.ToList())
            {
                lobby.UpdateRoomList();
                if (lobby.IsEmpty)
                {
                    _lobbies.Remove(version);
                }
            }

            if (_rooms.Any(r => r.IsClosed))
            {
                _rooms = [.. _rooms.Where(r => !r.IsClosed)];
            }
        }
    }

    /// <summary>
    /// Succeeds only for a visitor who is in a lobby and in no room. The room found may already be
    /// closed, since closed ones stay until the next refresh.
    /// </summary>
    private RoomRefusal Find(Visitor who, string? name, out Room? room)
    {
        lock (_gate)
        {
            room = null;
            if (who.Lobby is not { } lobby || who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            return name is not null && lobby.Rooms.TryGetValue(name, out room) ? RoomRefusal.None : RoomRefusal.NoSuchRoom;
        }
    }
}
