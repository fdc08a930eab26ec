using System.Collections.Concurrent;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.ServerTests.Rooms;

/// <summary>A bare connection that sends whatever a test wants and notes the calls that arrive.</summary>
public sealed class RawClient : IAsyncDisposable
{
    private readonly HubConnection _hub;
    private readonly TaskCompletionSource<RoomSnapshot> _joined = new();

    public RawClient(string server, string? token)
    {
        _hub = new HubConnectionBuilder()
            .WithUrl(server + IRoomsHub.Path, options => options.AccessTokenProvider = () => Task.FromResult(token))
            .AddMessagePackProtocol()
            .Build();
        _hub.On<RoomSnapshot>(nameof(IRoomsClient.Joined), _joined.SetResult);
        _hub.On<bool, RoomRow[], string[]>(nameof(IRoomsClient.RoomsListed), (_, rows, _) => Array.ForEach(rows, row => Listed[row.Name] = row));
        _hub.On<CallRow>(nameof(IRoomsClient.Called), Called.Enqueue);
    }

    /// <summary>The rooms as the lobby told them last.</summary>
    public ConcurrentDictionary<string, RoomRow> Listed { get; } = new();

    public ConcurrentQueue<CallRow> Called { get; } = new();

    /// <summary>The room as it was when this client joined.</summary>
    public Task<RoomSnapshot> Joined => _joined.Task.WaitAsync(TimeSpan.FromSeconds(10));

    public Task Start() => _hub.StartAsync();

    public Task<RoomRefusal> Ask(string request, params object?[] arguments) => _hub.InvokeCoreAsync<RoomRefusal>(request, arguments);

    public Task Send(string request, params object?[] arguments) => _hub.InvokeCoreAsync(request, arguments);

    public ValueTask DisposeAsync() => _hub.DisposeAsync();
}
