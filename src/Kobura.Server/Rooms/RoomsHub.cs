/*
 * Receives the calls of the players' connections and passes them on to the rooms. OnConnectedAsync
 * makes a Visitor and stores it with the connection, where each later call finds it through Who.
 * Calls that bring a player into another's room go through EnterRoom, and most calls inside a room
 * go through AskRoom, or through AskGuard if a guard must clean their data first. Work that needs
 * the database happens here, before a room is asked, because the rooms answer synchronously under
 * their locks.
 */
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Microsoft.AspNetCore.SignalR;

namespace Kobura.Server.Rooms;

internal sealed class RoomsHub(
    IRooms rooms, Connections connections, IHubContext<RoomsHub, IRoomsClient> hub, TimeProvider time, DeedGuards guards, RoomBook book,
    RateLimits rates, ILogger<RoomsHub> log)
    : Hub<IRoomsClient>, IRoomsHub
{
    private Visitor Who => VisitorOf(Context);

    /// <summary>
    /// Works only after OnConnectedAsync has stored the visitor.
    /// </summary>
    public static Visitor VisitorOf(HubCallerContext connection) => (Visitor)connection.Items[typeof(Visitor)]!;

    public override async Task OnConnectedAsync()
    {
        var connection = Context;
        var http = connection.GetHttpContext()!;
        // KnownPlayer reads what the RoomsDoor policy stored during authorization, so the hub's
        // endpoint must use that policy.
        var visitor = new Visitor(http.KnownPlayer(), hub.Clients.Client(connection.ConnectionId), connection.Abort, time)
        {
            Device = PlayerTokens.DeviceOf(http.User),
        };
        Context.Items[typeof(Visitor)] = visitor;
        connections.Add(visitor);

        // The account may have been banned or logged out since the connection began.
        if (await http.FindPlayer(http.User) is { } player)
        {
            visitor.UpdateAccount(player);
            visitor.BlockedAccounts = await book.BlockedBy(visitor);
        }
        else
        {
            _ = visitor.Disconnect();
        }
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        // The player isn't taken out of the room here. The room's next batch sees the flag and
        // decides whether to keep the place.
        Who.IsGone = true;
        connections.Remove(Who);
        return Task.CompletedTask;
    }

    public Task<RoomRefusal> EnterLobby(string version) => Task.FromResult(rooms.EnterLobby(Who, version));

    public async Task<RoomRefusal> Create(RoomRequest request)
    {
        // The wording is checked first, so a refused name costs no database query. AcceptsName
        // allows null, so a null request passes MayBeCalled; Room.TryOpen answers it with
        // Malformed.
        var answer = !MayBeCalled(request) ? RoomRefusal.BadWords
            : await book.IsNameReserved(Who, request?.Name) ? RoomRefusal.NameTaken
            : rooms.Create(Who, request!);
        book.Record(Who, answer, RoomBook.Opened, request);
        return answer;
    }

    public Task<RoomRefusal> Join(string room, string password, bool hasTorch) => EnterRoom(room, who =>
    {
        var answer = rooms.Join(who, room, password, hasTorch);
        book.Record(who, answer, RoomBook.Joined);
        return answer;
    });

    /// <summary>
    /// Unlike Join, neither this nor Return is recorded, so coming back doesn't count as another
    /// visit.
    /// </summary>
    public Task<RoomRefusal> Rejoin(string room, long seat, long heardCall) => EnterRoom(room, who => rooms.Rejoin(who, room, seat, heardCall));

    public Task<RoomRefusal> Return(string room, int number) => EnterRoom(room, who => rooms.Return(who, room, number));

    public async Task<RoomRefusal> Reopen(RoomRequest request, Dictionary<long, int> players, int last)
    {
        // The same checks as in Create, but a reserved name gives NotYours, which tells a
        // returning host that the room belongs to someone else.
        var refusal = !MayBeCalled(request) ? RoomRefusal.BadWords
            : await book.IsNameReserved(Who, request?.Name) ? RoomRefusal.NotYours
            : RoomRefusal.None;
        if (refusal != RoomRefusal.None)
        {
            return refusal;
        }

        var answer = rooms.Reopen(Who, request!, players, last);
        book.Record(Who, answer, RoomBook.Opened, request);
        return answer;
    }

    public Task<RoomRefusal> Refill(string document, byte[] entries, bool isLast) =>
        AskRoom((room, who) => room.Refill(who, document, entries, isLast));

    public Task<RoomRefusal> Leave() => Task.FromResult(Who.Room?.Leave(Who) ?? RoomRefusal.NotInRoom);

    public Task<RoomRefusal> ChangeRoom(RoomChange change) =>
        AskRoom((room, who) => room.Change(who, change));

    // Unreadable data is left out: an avatar shows the usual look then.
    public Task<RoomRefusal> CreateObject(ObjectRow made) => guards.OfTemplate(made?.Template) is { } guard
        ? AskGuard(guard, made!.Data, (room, who, refusal, clean) =>
            room.CreateObject(who, made with { Data = refusal == RoomRefusal.None ? clean : [] }), isMade: true)
        : AskRoom((room, who) => room.CreateObject(who, made));

    public Task<RoomRefusal> DestroyObject(int id) => AskRoom((room, who) => room.DestroyObject(who, id));

    /// <summary>
    /// Gives no answer: a null batch, or one sent outside a room, is dropped.
    /// </summary>
    public Task SendStates(byte[] batch)
    {
        if (batch is not null)
        {
            Who.Room?.TakeStates(Who, batch);
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// A guarded call is passed on only with its cleaned arguments. If its guard is for all, the
    /// sender's target, object and wish for buffering are ignored, and the call goes to everyone
    /// unbuffered. Calls without a guard go on as they came.
    /// </summary>
    public Task<RoomRefusal> Call(int target, int objectId, string name, byte[] arguments, bool buffered) => guards.Of(name) is { } guard
        ? AskGuard(guard, arguments, (room, who, refusal, clean) => refusal != RoomRefusal.None ? refusal
            : guard.IsForAll ? room.Call(who, CallTarget.All, 0, name, clean, buffered: false)
            : room.Call(who, new CallTarget(target), objectId, name, clean, buffered))
        : AskRoom((room, who) => room.Call(who, new CallTarget(target), objectId, name, arguments, buffered));

    public Task<RoomRefusal> Edit(string document, byte[] entries) => AskRoom((room, who) => room.Edit(who, document, entries));

    public Task<RoomRefusal> PutOutAccount(long account) => AskRoom((room, who) => room.PutOut(who, account));

    public Task<RoomRefusal> Hide(long[] accounts) => AskRoom((room, who) => room.Hide(who, accounts));

    private async Task<RoomRefusal> EnterRoom(string? room, Func<Visitor, RoomRefusal> come)
    {
        // Must be set before come runs, since the room can't query the database while it is
        // locked. It becomes false if there is no such open room, which also clears the result of
        // an earlier attempt.
        Who.IsBlockedByHost = rooms.Opened(Who.Lobby?.Name, room ?? "") is { } opened && await book.IsBlockedBy(opened.Creator, Who);
        var answer = come(Who);
        // Entering one's own room leaves the account's other connections where they are.
        if (answer == RoomRefusal.None && Who.Room?.Creator != Who.Account)
        {
            connections.LeaveOtherRooms(Who);
        }

        return answer;
    }

    /// <summary>
    /// Takes Who.Room into a local once, so that it can't turn null between the check and the
    /// request.
    /// </summary>
    private Task<RoomRefusal> AskRoom(Func<Room, Visitor, RoomRefusal> request) =>
        Task.FromResult(Who.Room is { } room ? request(room, Who) : RoomRefusal.NotInRoom);

    private async Task<RoomRefusal> AskGuard(IDeedGuard guard, byte[]? told, Func<Room, Visitor, RoomRefusal, byte[], RoomRefusal> request, bool isMade = false)
    {
        // The guard may wait, so the room is looked up only afterwards: the player may have left
        // it meanwhile. The refusal isn't final here but goes to the request, since CreateObject
        // goes on with empty data where Call gives up.
        var (refusal, clean) = await guard.Clean(Who, told ?? [], isMade);
        // Logs at most about one warning a minute for each account, so that a faulty game can't
        // flood the log.
        if (refusal == RoomRefusal.Malformed && rates.Allows($"refused of {Who.Account}", 1, 1, TimeSpan.FromMinutes(1)))
        {
            log.LogWarning("Account {Account} sent \"{Deed}\" with nothing in it that others could use", Who.Account, guard.CheckedName);
        }

        return Who.Room is { } room ? request(room, Who, refusal, clean) : RoomRefusal.NotInRoom;
    }

    /// <summary>
    /// Checks the title as well as the name, since both are shown to other players.
    /// </summary>
    private bool MayBeCalled(RoomRequest? request) => book.AcceptsName(Who, request?.Name) && book.AcceptsName(Who, Room.TitleIn(request?.Properties));
}
