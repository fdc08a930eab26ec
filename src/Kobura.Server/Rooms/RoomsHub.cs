using Kobura.Protocol.Looks;
using Kobura.Protocol.Pets;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Pets;
using Microsoft.AspNetCore.SignalR;

namespace Kobura.Server.Rooms;

/// <summary>
/// The rooms service as connections see it: finds out who asks, holds back floods, and hands the request to the rules.
/// </summary>
internal sealed class RoomsHub(
    IRooms rooms, Connections connections, IHubContext<RoomsHub, IRoomsClient> hub, RoomsOptions options, TimeProvider time, LookGuard looks, LineGuard lines, RoomBook book, PetNames pets)
    : Hub<IRoomsClient>, IRoomsHub
{
    private Visitor Who => (Visitor)Context.Items[typeof(Visitor)]!;

    public override Task OnConnectedAsync()
    {
        var connection = Context;
        var visitor = new Visitor(connection.GetHttpContext()!.KnownPlayer(), hub.Clients.Client(connection.ConnectionId), connection.Abort, options, time);
        Context.Items[typeof(Visitor)] = visitor;
        connections.Add(visitor);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Who.IsGone = true;
        connections.Remove(Who);
        return Task.CompletedTask;
    }

    public Task<RoomRefusal> EnterLobby(string version) => Ask(0, who => rooms.EnterLobby(who, version));

    public Task<RoomRefusal> Create(RoomRequest request) => Ask(request?.Properties?.Length ?? 0, who =>
    {
        var answer = book.MayBeCalled(request?.Name) && book.MayBeCalled(TitleIn(request?.Properties)) ? rooms.Create(who, request!) : RoomRefusal.BadWords;
        book.Note(who, answer, RoomBook.Opened, request?.Name);
        return answer;
    });

    public Task<RoomRefusal> Join(string room, string password, bool hasTorch) => Ask(0, who =>
    {
        var answer = rooms.Join(who, room, password, hasTorch);
        book.Note(who, answer, RoomBook.Joined);
        return answer;
    });

    public Task<RoomRefusal> Rejoin(string room, long seat, long heardCall) =>
        Ask(0, who => rooms.Rejoin(who, room, seat, heardCall));

    // Not held back with a flood: the client already thinks that it is out.
    public Task<RoomRefusal> Leave() => Task.FromResult(Who.Room?.Leave(Who) ?? RoomRefusal.NotInRoom);

    public Task<RoomRefusal> ChangeRoom(RoomChange change) =>
        AskRoom(change?.Properties?.Length ?? 0, (room, who) => room.Change(who, change));

    public Task<RoomRefusal> ChangePlayer(byte[] properties) =>
        AskRoom(properties?.Length ?? 0, (room, who) => room.ChangePlayer(who, properties!));

    // An avatar whose look can't be read shows the usual one.
    public Task<RoomRefusal> CreateObject(ObjectRow made) => made?.Template == LookRecord.Avatar
        ? AskWithLook(made.Data, (room, who, look) => room.CreateObject(who, made with { Data = look ?? [] }))
        : AskRoom(made?.Data?.Length ?? 0, (room, who) => room.CreateObject(who, made));

    public Task<RoomRefusal> DestroyObject(int id) => AskRoom(0, (room, who) => room.DestroyObject(who, id));

    public Task SendStates(byte[] batch)
    {
        if (batch is not null && Who.StateMessages.Take())
        {
            Who.Room?.TakeStates(Who, batch);
        }

        return Task.CompletedTask;
    }

    public Task<RoomRefusal> Call(int target, int objectId, string name, byte[] arguments, bool buffered) => name switch
    {
        LookRecord.Change => AskWithLook(arguments, (room, who, look) => look is null ? RoomRefusal.Malformed : room.Call(who, new CallTarget(target), objectId, name, look, buffered)),
        RoomLine.Deed => Speak(arguments),
        PetRules.Deed => pets.CleanAll(arguments) is { } told
            ? AskRoom(told.Length, (room, who) => room.Call(who, new CallTarget(target), objectId, name, told, buffered))
            : Task.FromResult(RoomRefusal.Malformed),
        _ => AskRoom(arguments?.Length ?? 0, (room, who) => room.Call(who, new CallTarget(target), objectId, name, arguments!, buffered)),
    };

    public Task<RoomRefusal> Edit(string document, byte[] entries) => AskRoom(entries?.Length ?? 0, (room, who) => room.Edit(who, document, entries));

    public Task<RoomRefusal> ForgetCalls(string name, int player) =>
        AskRoom(0, (room, who) => room.ForgetCalls(who, name, player));

    public Task<RoomRefusal> PutOut(int player) => AskRoom(0, (room, who) => room.PutOut(who, player));

    private Task<RoomRefusal> AskRoom(int bytes, Func<Room, Visitor, RoomRefusal> request) =>
        Ask(bytes, who => who.Room is { } room ? request(room, who) : RoomRefusal.NotInRoom);

    private async Task<RoomRefusal> AskWithLook(byte[]? told, Func<Room, Visitor, byte[]?, RoomRefusal> request)
    {
        if (!MayAsk(told?.Length ?? 0))
        {
            return RoomRefusal.TooFast;
        }

        byte[]? look = await looks.Clean(Who, told).ConfigureAwait(false);
        return Who.Room is { } room ? request(room, Who, look) : RoomRefusal.NotInRoom;
    }

    /// <summary>What somebody writes goes to all, as the server has cleaned it.</summary>
    private async Task<RoomRefusal> Speak(byte[]? told)
    {
        if (!MayAsk(told?.Length ?? 0))
        {
            return RoomRefusal.TooFast;
        }

        var (refusal, line) = await lines.Take(Who, told).ConfigureAwait(false);
        return refusal != RoomRefusal.None ? refusal
            : Who.Room is { } room ? room.Call(Who, CallTarget.All, 0, RoomLine.Deed, line!, buffered: false)
            : RoomRefusal.NotInRoom;
    }

    private Task<RoomRefusal> Ask(int bytes, Func<Visitor, RoomRefusal> request) =>
        Task.FromResult(MayAsk(bytes) ? request(Who) : RoomRefusal.TooFast);

    /// <summary>What the list shows in place of the name.</summary>
    private static string? TitleIn(byte[]? properties) =>
        properties is not null && Values.TryUnpackTable(properties, out var table) ? table.GetValueOrDefault(RoomKeys.Title) as string : null;

    private bool MayAsk(int bytes) => Who.Requests.Take() && Who.Bytes.Take(bytes);
}
