using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Rooms;

/// <summary>All lobbies and rooms, in this process's memory.</summary>
internal sealed class Rooms(RoomsOptions options, TimeProvider time, DeedGuards guards, Pace pace, ILogger<Rooms> log) : IRooms
{
    /// <summary>Words of private lobbies, names of hidden rooms, or passwords of one room that a player may guess wrong at once.</summary>
    private const int Guesses = 10;

    /// <summary>
    /// The same for a whole network, in an hour: with accounts made for it one would have tried all numbers of four digits in a minute. A few are a player's own, or
    /// some could keep all others from meeting there.
    /// </summary>
    private const int WordsOfNetwork = 300, PasswordsOfNetwork = 100, OwnGuesses = 5, OwnRooms = 10;

    // Always taken before a room's own lock, never inside it.
    private readonly Lock _gate = new();
    private readonly Dictionary<string, Lobby> _lobbies = [];

    // By lobby and name: who had opened a room that was closed of late, what players read as its name, and since when. Somebody may be complaining about it.
    private readonly Dictionary<(string Lobby, string Name), (long Creator, string Title, long Since)> _closed = [];
    private Room[] _all = [];
    private long _listedAt;

    public RoomRefusal EnterLobby(Visitor who, string version)
    {
        if (!version.IsName())
        {
            return RoomRefusal.Malformed;
        }

        if (Lobby.IsPrivateOne(version) && !MayLookFor(who, version, IsVisited(version)))
        {
            return RoomRefusal.TooFast;
        }

        lock (_gate)
        {
            if (who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            if (who.Lobby is null && _lobbies.Values.Sum(static l => l.Visitors.Count) >= options.MostVisitors)
            {
                return RoomRefusal.ServerFull;
            }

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
            who.KnowsRooms = false;
            return RoomRefusal.None;
        }
    }

    public RoomRefusal Create(Visitor who, RoomRequest request) => Open(who, request, static _ => { }, 0);

    public RoomRefusal Reopen(Visitor who, RoomRequest request, IReadOnlyDictionary<long, int>? players, int last) =>
        players is null || players.Count > RoomLimits.Players || !players.TryGetValue(who.Account, out int number) || last > ObjectIds.MostPlayers
            || players.Values.Any(n => n < 1 || n > last) || players.Values.Distinct().Count() < players.Count
            ? RoomRefusal.Malformed
            : Open(who, request, room => room.Await(players, last), number);

    public RoomRefusal Join(Visitor who, string room, string password, bool hasTorch) => Enter(who, room, password, hasTorch, number: 0);

    public RoomRefusal Return(Visitor who, string room, int number) =>
        number < 1 ? RoomRefusal.Malformed : Enter(who, room, password: "", hasTorch: true, number);

    public RoomRefusal Rejoin(Visitor who, string room, long seat, long heardCall)
    {
        var refusal = Find(who, room, out var found);
        return found is null ? refusal
            : IsHiddenFrom(who, found) ? RoomRefusal.NoSuchRoom
            : found.Rejoin(who, seat, heardCall);
    }

    public void Renew(Player player)
    {
        foreach (var room in _all)
        {
            room.Renew(player);
        }
    }

    public (long Creator, string Title)? Opened(string? lobby, string room)
    {
        lock (_gate)
        {
            return _lobbies.GetValueOrDefault(lobby ?? "")?.Rooms.GetValueOrDefault(room) is { IsClosed: false } open ? (open.Creator, open.Title) : null;
        }
    }

    public (long Creator, string Title)? Closed(string? lobby, string room)
    {
        lock (_gate)
        {
            return _lobbies.GetValueOrDefault(lobby ?? "")?.Rooms.GetValueOrDefault(room) is { IsClosed: true } closed ? (closed.Creator, closed.Title)
                : _closed.TryGetValue((lobby ?? "", room), out var last) ? (last.Creator, last.Title) : null;
        }
    }

    public void Tick()
    {
        foreach (var room in _all)
        {
            try
            {
                room.Tick();
            }
            catch (Exception e)
            {
                // The other rooms must go on. This one may fail again many times a second.
                if (pace.Allows("failures of rooms", 1, 1, TimeSpan.FromMinutes(1)))
                {
                    log.LogError(e, "The room \"{Room}\" failed", room.Name);
                }
            }
        }

        if (time.GetElapsedTime(_listedAt) >= options.ListEvery)
        {
            _listedAt = time.GetTimestamp();
            RefreshLobbies();
        }
    }

    private RoomRefusal Open(Visitor who, RoomRequest request, Action<Room> prepare, int number)
    {
        var refusal = Room.TryOpen(who, request, options, time, guards, out var room);
        if (room is null)
        {
            return refusal;
        }

        if (number == 0 && !MayOpen(who))
        {
            return RoomRefusal.TooFast;
        }

        prepare(room);
        lock (_gate)
        {
            if (who.Lobby is not { } lobby || who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            Array.ForEach(Array.FindAll(_all, r => r.Creator == who.Account), static r => r.ForgetCreator());

            if (lobby.Rooms.TryGetValue(room.Name, out var other) && !other.IsClosed)
            {
                return RoomRefusal.NameTaken;
            }

            if (lobby.Rooms.Values.Count(static r => !r.IsClosed) >= options.RoomsOfLobby
                || lobby.Rooms.Values.Count(r => r.IsHostedBy(who.Account)) >= options.RoomsOfPlayer)
            {
                return RoomRefusal.TooMuch;
            }

            // Whoever keeps them out of another room has no say in their own.
            (who.IsHostsFriend, who.IsBlockedByHost) = (false, false);

            // What even its creator can't enter isn't kept.
            refusal = room.Join(who, request.Password, hasTorch: true, number);
            if (refusal == RoomRefusal.None)
            {
                lobby.Rooms[room.Name] = room;
                _all = [.. _all, room];
            }

            return refusal;
        }
    }

    private RoomRefusal Enter(Visitor who, string room, string password, bool hasTorch, int number)
    {
        var refusal = Find(who, room, out var found);
        if (refusal == RoomRefusal.NoSuchRoom && number == 0 && room.IsName())
        {
            // Its host has typed "Max", and tells that to friends: they would open a room of their own, and wait there.
            refusal = Find(who, HarmlessTitle.OfNewcomer(room), out found);
        }

        bool isToKnow = room.IsName() && (refusal == RoomRefusal.NoSuchRoom || (found is { Listing: null } && (number == 0 || IsHiddenFrom(who, found))));
        if (isToKnow && !MayLookFor(who, room, found is not null))
        {
            // Whose room is gone waits on.
            return number > 0 ? RoomRefusal.NoSuchRoom : RoomRefusal.TooFast;
        }

        if (found is null)
        {
            return refusal;
        }

        if (string.IsNullOrEmpty(password))
        {
            return found.Join(who, password, hasTorch, number);
        }

        if (!MayGuess(who, isWrong: false, found))
        {
            return RoomRefusal.TooFast;
        }

        refusal = found.Join(who, password, hasTorch, number);
        if (refusal == RoomRefusal.WrongPassword)
        {
            MayGuess(who, isWrong: true, found);
        }

        return refusal;
    }

    /// <summary>
    /// Whether it may look for what only those find who were told of it. Only wrong guesses count, but who has no more left is refused right ones, too: else one
    /// could go on, and whatever isn't refused would be right.
    /// </summary>
    /// <param name="locked">The room whose password it is; null for the word of a lobby or the name of a room.</param>
    private bool MayGuess(Visitor who, bool isWrong, Room? locked = null)
    {
        var (what, ofNetwork) = locked is null ? ("room word", WordsOfNetwork) : ($"password of {locked.Name}", PasswordsOfNetwork);

        // Passwords are short. Own guesses have only verified players, the host's friends, and all where somebody was let in, such as at the host's school: whoever
        // types wrong ones there keeps out nobody else who was told the right one.
        bool hasOwn = locked is null || who.IsHostsFriend || who.Neighbours.AreTrusted || locked.HasHadAnybodyFrom(who.Network);
        int cost = isWrong ? 1 : 0;
        return pace.Allows($"{what} from {who.Account}", Guesses, options.GuessesInMinute, TimeSpan.FromMinutes(1), cost)
            && (pace.Allows($"{what} from network {who.Network}", ofNetwork, ofNetwork, TimeSpan.FromHours(1), cost)
                || (hasOwn && pace.Allows($"own {what} from {who.Account}", OwnGuesses, OwnGuesses, TimeSpan.FromHours(1), cost)));
    }

    /// <summary>The same for a private lobby or a hidden room. Whose room is gone asks for it again and again, until its host is back: that is one guess.</summary>
    private bool MayLookFor(Visitor who, string name, bool isThere) => MayGuess(who, isWrong: false)
        && (isThere || !pace.Allows($"{who.Account} looks for {name}", 1, 1, TimeSpan.FromHours(1)) || MayGuess(who, isWrong: true));

    /// <summary>Whether only those who were told of the room know it, and that one was never there: nor do they guess its name by asking for a place that they never had.</summary>
    private static bool IsHiddenFrom(Visitor who, Room room) => room.Listing is null && !room.Knows(who.Account);

    /// <summary>Who opened rooms under all names would learn which one a hidden room has. Some are a player's own, whatever others of the network do.</summary>
    private bool MayOpen(Visitor who) => pace.Allows($"rooms opened by {who.Account}", OwnRooms, OwnRooms, TimeSpan.FromHours(1))
        || pace.Allows($"rooms opened from {who.Network}", WordsOfNetwork, WordsOfNetwork, TimeSpan.FromHours(1));

    /// <summary>Whether somebody is there.</summary>
    private bool IsVisited(string version)
    {
        lock (_gate)
        {
            return _lobbies.ContainsKey(version);
        }
    }

    private void RefreshLobbies()
    {
        lock (_gate)
        {
            foreach (var (version, lobby) in _lobbies.ToList())
            {
                foreach (var room in lobby.Refresh())
                {
                    _closed[(version, room.Name)] = (room.Creator, room.Title, time.GetTimestamp());
                }

                if (lobby.IsEmpty)
                {
                    _lobbies.Remove(version);
                }
            }

            foreach (var (name, room) in _closed)
            {
                if (time.GetElapsedTime(room.Since) > options.KeepRoom)
                {
                    _closed.Remove(name);
                }
            }

            if (_all.Any(r => r.IsClosed))
            {
                _all = [.. _all.Where(r => !r.IsClosed)];
            }
        }
    }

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
