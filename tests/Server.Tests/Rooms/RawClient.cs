/*
 * Plays the part of a game in tests: it talks to the rooms hub over a real SignalR connection and
 * records what the server sends. The constructor registers the handlers, so they are in place
 * before Start connects and no early message is lost. Requests then go out through Ask or Send,
 * while the handlers fill the collections in the background. That is why these are concurrent, and
 * why a test may have to wait for an entry.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.ServerTests.Rooms;

public sealed class RawClient : IAsyncDisposable
{
    private readonly HubConnection _hub;
    /// <summary>
    /// Completes with the first snapshot and can't be set again, so a test that needs the snapshot
    /// of a later join opens a new client.
    /// </summary>
    private readonly TaskCompletionSource<RoomSnapshot> _joined = new();

    /// <param name="atDoor">Runs when the server has accepted the connection but has got no message yet.</param>
    public RawClient(string server, string? token, Func<Task>? atDoor = null)
    {
        _hub = new HubConnectionBuilder()
            .WithUrl(server + IRoomsHub.Path, options =>
            {
                options.AccessTokenProvider = () => Task.FromResult(token);
                // Null leaves the choice of the socket to SignalR. A socket made here needs its
                // Authorization header set by hand. The connection can't send anything before it
                // gets the socket, so awaiting atDoor ahead of the return holds back even the
                // handshake.
                options.WebSocketFactory = atDoor is null ? null : async (connection, gone) =>
                {
                    var socket = new ClientWebSocket();
                    socket.Options.SetRequestHeader("Authorization", $"Bearer {token}");
                    await socket.ConnectAsync(connection.Uri, gone);
                    await atDoor();
                    return socket;
                };
            })
            .AddMessagePackProtocol()
            .Build();

        // With the usual interval the server would drop a silent client.
        _hub.KeepAliveInterval = TimeSpan.FromSeconds(4);
        _hub.On<RoomSnapshot>(nameof(IRoomsClient.Joined), _joined.SetResult);
        // A newer row replaces the one with the same name. Names of rooms that are gone are only
        // queued and stay in RoomsEverListed, so a test can tell that a room was listed once.
        _hub.On<bool, RoomRow[], string[]>(nameof(IRoomsClient.RoomsListed), (_, rows, gone) =>
        {
            Array.ForEach(rows, row => RoomsEverListed[row.Name] = row);
            Array.ForEach(gone, DelistedRooms.Enqueue);
        });
        _hub.On<CallRow>(nameof(IRoomsClient.Called), Called.Enqueue);
        _hub.On<PlayerRow>(nameof(IRoomsClient.PlayerJoined), player => Players[player.Number] = player);
        _hub.On<ObjectRow>(nameof(IRoomsClient.ObjectCreated), made => Objects[made.Id] = made);
        _hub.On<int>(nameof(IRoomsClient.ObjectDestroyed), id => Objects.TryRemove(id, out _));
        _hub.On<string, byte[]>(nameof(IRoomsClient.Edited), TakeBuilt);
        // The number in the message is ignored: the entries of each piece are applied as soon as
        // it arrives.
        _hub.On<string, int, byte[]>(nameof(IRoomsClient.PieceTold), (document, _, entries) => TakeBuilt(document, entries));
    }

    public ConcurrentDictionary<string, RoomRow> RoomsEverListed { get; } = new();

    public ConcurrentQueue<string> DelistedRooms { get; } = new();

    public ConcurrentQueue<CallRow> Called { get; } = new();

    // The next three lack what was already in the room when the client joined it.
    public ConcurrentDictionary<int, PlayerRow> Players { get; } = new();

    public ConcurrentDictionary<int, ObjectRow> Objects { get; } = new();

    public ConcurrentDictionary<long, DocumentEntry> Built { get; } = new();

    /// <summary>
    /// If the client doesn't get into a room, this fails with a TimeoutException after 30 seconds
    /// instead of hanging.
    /// </summary>
    public Task<RoomSnapshot> Joined => _joined.Task.WaitAsync(TimeSpan.FromSeconds(30));

    public Task Start() => _hub.StartAsync();

    public Task<RoomRefusal> Ask(string request, params object?[] arguments) => _hub.InvokeCoreAsync<RoomRefusal>(request, arguments);

    /// <summary>
    /// For hub methods without an answer. The task still ends only when the server has finished the
    /// method, so later requests see its effect.
    /// </summary>
    public Task Send(string request, params object?[] arguments) => _hub.InvokeCoreAsync(request, arguments);

    public ValueTask DisposeAsync() => _hub.DisposeAsync();

    /// <summary>
    /// Applies the entries in their order, so the last one for a number wins, and one that is gone
    /// takes the number out. The name must be that of a known kind of document.
    /// </summary>
    private void TakeBuilt(string document, byte[] entries)
    {
        foreach (var entry in DocumentEntry.Read(entries, DocumentKind.Find(document)!)!)
        {
            if (entry.IsGone)
            {
                Built.TryRemove(entry.Number, out _);
            }
            else
            {
                Built[entry.Number] = entry;
            }
        }
    }
}
