using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Rooms;

/// <summary>All lobbies and rooms, in this process's memory.</summary>
internal sealed class Rooms(RoomsOptions options, TimeProvider time, DeedGuards guards, Pace pace, ILogger<Rooms> log) : IRooms
{
    private const int WrongPasswordsInMinute = 10;

    /// <summary>Many more than anybody needs who looks for a room, or for the way back into one.</summary>
    private const int ComingsInMinute = 60;

    /// <summary>
    /// Bytes of what stands in rooms that an account has told at once, and then in a minute. Who comes into a full one again and again would fill the
    /// line of a server at home, and everybody's rooms would stutter.
    /// </summary>
    private const int ToldAtOnce = 100_000_000, ToldInMinute = 12_000_000;

    /// <summary>
    /// Whole lists of rooms that an account is sent at once, and then in a minute. Who entered the lobby again and again would fill the line of a server
    /// at home.
    /// </summary>
    private const int Lists = 60, ListsInMinute = 30;

    /// <summary>How often an account may enter a lobby at once, and then in a minute: all rooms wait meanwhile.</summary>
    private const int Entries = 120;

    // Always taken before a room's own lock, never inside it.
    private readonly Lock _gate = new();
    private readonly Dictionary<string, Lobby> _lobbies = [];

    // By the account of who had opened it: the name of the room that gave way while it waited for them, and since when.
    private readonly Dictionary<long, (string Name, long Since)> _gaveWay = [];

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

        if (!pace.Allows($"lobby {who.Account}", Entries, Entries, TimeSpan.FromMinutes(1)))
        {
            return RoomRefusal.TooFast;
        }

        Visitor? last;
        lock (_gate)
        {
            if (who.Room is not null)
            {
                return RoomRefusal.NotInLobby;
            }

            int all = _lobbies.Values.Sum(static l => l.Visitors.Count);
            if (all >= options.MostVisitors && !(who.Neighbours.AreTrusted && AreFewTrusted()))
            {
                return RoomRefusal.ServerFull;
            }

            last = who.Lobby is not null || all < options.VisitorsOfNetwork ? null : LastOfCrowd(who);
            if (last == who)
            {
                return RoomRefusal.ServerFull;
            }

            // At once, or of many who come together each would be let in for the same one.
            last?.Lobby!.Visitors.Remove(last);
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
        }

        // It can be an earlier connection of the same player, who is about to take their place in the room again.
        _ = last?.SendAway(keepsPlace: true);
        return RoomRefusal.None;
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
            : MayCome(who, found) ? found.Rejoin(who, seat, heardCall)
            : RoomRefusal.TooFast;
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

    public bool GaveWay(Visitor who, string? room)
    {
        lock (_gate)
        {
            return _gaveWay.TryGetValue(who.Account, out var left) && left.Name == room;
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
                // The other rooms must go on.
                pace.Log(log, e, $"The room \"{room.Name}\"");
            }
        }

        if (time.GetElapsedTime(_listedAt) >= options.ListEvery)
        {
            _listedAt = time.GetTimestamp();
            RefreshLobbies();
        }
    }

    /// <summary>Accounts made for it could fill the server from some networks. Verified players have as many places besides.</summary>
    private bool AreFewTrusted() => _lobbies.Values.Sum(static l => l.Visitors.Count(static v => v.Neighbours.AreTrusted)) < options.MostVisitors;

    /// <summary>
    /// Who gives way where a network has too many here, since a proxy hides whose the open connections are: accounts that aren't trusted come before those
    /// that are, then who has the most, then the newest. That can be who comes just now, or accounts made for it would put out all others again and again.
    /// Null while there is room.
    /// </summary>
    private Visitor? LastOfCrowd(Visitor who)
    {
        var neighbours = _lobbies.Values.SelectMany(static l => l.Visitors).Where(v => !v.IsGone && v.Network == who.Network).ToArray();
        return neighbours.Length < options.VisitorsOfNetwork ? null : neighbours.Append(who).GroupBy(static v => v.Account)
            .MaxBy(static g => (!g.First().Neighbours.AreTrusted, g.Count(), g.Key))!.First();
    }

    private RoomRefusal Open(Visitor who, RoomRequest request, Action<Room> prepare, int number)
    {
        var refusal = Room.TryOpen(who, request, options, time, guards, out var room);
        if (refusal != RoomRefusal.None || room is null)
        {
            return refusal;
        }

        if (!MayCome(who))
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

            // With accounts made for it somebody could take the places of all others. As long as half of them are free one room is everybody's own, or
            // nobody else in that network could open any.
            var ofLobby = lobby.Rooms.Values.Where(r => r.Neighbours.AreTrusted == who.Neighbours.AreTrusted && !r.IsClosed).ToArray();
            var ofNetwork = Array.FindAll(_all, r => r.Neighbours == who.Neighbours && !r.IsClosed);
            bool isFull = ofLobby.Length >= options.RoomsOfLobby, isCrowded = ofNetwork.Length >= options.RoomsOfNetwork
                && (ofLobby.Length >= options.RoomsOfLobby / 2 || Array.Exists(_all, r => r.IsHostedBy(who.Account)));
            var (emptyInLobby, emptyInNetwork) = (isFull ? Deserted(ofLobby) : null, isCrowded ? Deserted(ofNetwork) : null);
            var neighbours = lobby.Rooms.Values.Where(r => r.Neighbours == who.Neighbours && !r.IsClosed).ToArray();
            var own = Array.FindAll(neighbours, r => r.IsHostedBy(who.Account));
            if ((isFull && emptyInLobby is null) || (isCrowded && emptyInNetwork is null) || own.Length >= options.RoomsOfPlayer)
            {
                return RoomRefusal.TooMuch;
            }

            Array.ForEach(own, static r => r.Unlist());
            if (neighbours.Count(static r => r.IsListed) >= options.ListedOfNetwork)
            {
                // The first one where nobody has come: else accounts that open some and stay there would keep all later ones out.
                Array.Find(_all, r => r is { IsListed: true, Listing: null or { Players: < 2 } } && neighbours.Contains(r))?.Unlist();
            }

            room.IsListed = who.MayChat && neighbours.Count(static r => r.IsListed) < options.ListedOfNetwork;

            // Whoever keeps them out of another room has no say in their own.
            who.IsBlockedByHost = false;

            // What even its creator can't enter isn't kept.
            refusal = room.Join(who, request.Password, hasTorch: true, number);
            if (refusal == RoomRefusal.None)
            {
                lobby.Rooms[room.Name] = room;
                _all = [.. _all, room];
                GiveWay(emptyInLobby);
                GiveWay(emptyInNetwork);
            }

            return refusal;
        }
    }

    /// <summary>
    /// The room that gives way to who opens one now: nobody is in it. Accounts made for it could leave such rooms everywhere, so one of the network that has the
    /// most of them goes, and there the one where the least was built.
    /// </summary>
    private static Room? Deserted(IEnumerable<Room> rooms) =>
        rooms.Where(static r => r.IsDeserted).GroupBy(static r => r.Network).MaxBy(static g => g.Count())?.MinBy(static r => r.Kept);

    private void GiveWay(Room? left)
    {
        if (left is not null)
        {
            _gaveWay[left.Creator] = (left.Name, time.GetTimestamp());
            left.ForgetCreator();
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

        if (found is null)
        {
            return refusal;
        }

        if (!MayCome(who, found))
        {
            return RoomRefusal.TooFast;
        }

        string key = $"wrong passwords of {who.Account}";
        if (!pace.Allows(key, WrongPasswordsInMinute, WrongPasswordsInMinute, TimeSpan.FromMinutes(1), cost: 0))
        {
            return RoomRefusal.TooFast;
        }

        refusal = found.Join(who, password, hasTorch, number);
        if (refusal == RoomRefusal.WrongPassword)
        {
            pace.Allows(key, WrongPasswordsInMinute, WrongPasswordsInMinute, TimeSpan.FromMinutes(1));
        }

        return refusal;
    }

    /// <summary>All in the room notice each who comes and goes, and the server writes down who opens one.</summary>
    private bool MayCome(Visitor who, Room? into = null) =>
        (into is null || pace.Allows($"told of rooms {who.Account}", ToldAtOnce, ToldInMinute, TimeSpan.FromMinutes(1), into.Kept))
        && pace.Allows($"room {who.Account}", ComingsInMinute, ComingsInMinute, TimeSpan.FromMinutes(1));

    private void RefreshLobbies()
    {
        lock (_gate)
        {
            foreach (var (version, lobby) in _lobbies.ToList())
            {
                foreach (var room in lobby.Refresh(who => pace.Allows($"list of rooms {who.Account}", Lists, ListsInMinute, TimeSpan.FromMinutes(1))))
                {
                    _closed[(version, room.Name)] = (room.Creator, room.Title, time.GetTimestamp());
                }

                if (lobby.IsEmpty)
                {
                    _lobbies.Remove(version);
                }
            }

            foreach (var (account, left) in _gaveWay)
            {
                if (time.GetElapsedTime(left.Since) > options.KeepRoom)
                {
                    _gaveWay.Remove(account);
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

            foreach (var neighbours in _all.GroupBy(static r => r.Neighbours))
            {
                // Each may have as much as if all had the same: a hundred full ones leave room for the whole ground of who comes after them.
                bool isTooMuch = neighbours.Sum(static r => r.Kept) > options.KeptOfNetwork;
                foreach (var room in neighbours)
                {
                    room.MostKept = isTooMuch ? options.KeptOfNetwork / neighbours.Count() : long.MaxValue;
                }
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
