/*
 * Runs one SignalR connection in the background and hands its events to the game's main thread as
 * queued actions. RunAsync opens it with TryOpen, waits in UntilClosed, and after a break retries
 * with growing pauses until the server has also answered ReturnToRoom. Hub handlers and RunAsync
 * put their notices into _arrived, and RoomsClient.Poll drains it with TryTake, so callbacks run
 * there in queue order. Handlers have to be registered with On before RunAsync starts, or early
 * messages find none. DisposeAsync cancels _stop, which ends RunAsync and pending requests.
 */
using System.Collections.Concurrent;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>
/// The connection below a <see cref="RoomsClient"/>. It reconnects after a break, and queues all messages until the
/// game's main thread takes them.
/// </summary>
internal sealed class RoomsLink : IAsyncDisposable
{
    /// <summary>
    /// Caps for the pause between attempts, which doubles from 0.25 s: 0.5, 1, 2, then 2 again
    /// until EarlyTime has passed since the break, after that 4, 8 and 15.
    /// </summary>
    private static readonly TimeSpan LongestEarlyPause = TimeSpan.FromSeconds(2), LongestLatePause = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan EarlyTime = TimeSpan.FromSeconds(60);

    private readonly ConcurrentQueue<Action> _arrived = new();
    private readonly CancellationTokenSource _stop = new();
    private readonly HubConnection _hub;
    private volatile TaskCompletionSource _closed = new();
    /// <summary>
    /// Set by a hub handler before it stops the connection; RunAsync reads it after the close to
    /// tell this from a break.
    /// </summary>
    private volatile bool _isSentAway;

    public RoomsLink(string server, Func<Task<string?>> token)
    {
        _hub = new HubConnectionBuilder()
            .WithUrl(server.TrimEnd('/') + IRoomsHub.Path, options =>
            {
                options.AccessTokenProvider = token;
                // Skipping negotiation is allowed only with WebSockets as the single transport, so
                // these two options belong together.
                options.Transports = HttpTransportType.WebSockets;
                options.SkipNegotiation = true;
            })
            .AddMessagePackProtocol()
            .Build();
        _hub.KeepAliveInterval = TimeSpan.FromSeconds(4);
        // Silence for 12 s closes the connection, so the server has to send something, if only a
        // ping, more often than that.
        _hub.ServerTimeout = TimeSpan.FromSeconds(12);
        _hub.On(nameof(IRoomsClient.SentAway), () =>
        {
            _isSentAway = true;
            _ = _hub.StopAsync();
        });
        _hub.Closed += _ =>
        {
            _closed.TrySetResult();
            return Task.CompletedTask;
        };
    }

    /// <summary>Gets the cause if connecting has failed, otherwise null.</summary>
    public required Action<string?> Opened { get; init; }

    public required Action Broke { get; init; }

    public required Action SentAway { get; init; }

    /// <summary>Called after reconnecting, with <see cref="RoomRefusal.None"/> if the room has kept the player's place.</summary>
    public required Action<RoomRefusal> Returned { get; init; }

    public required Func<double> ConnectTimeoutSeconds { get; init; }

    public RoomPlace Place { get; } = new();

    public void RunOnMainThread(Action notice) => _arrived.Enqueue(notice);

    public bool TryTake(out Action? notice) => _arrived.TryDequeue(out notice);

    /// <summary><paramref name="handle"/> is called on the main thread, <paramref name="arriving"/> at once on another one.</summary>
    public void On<T>(string notice, Action<T> handle, Action<T>? arriving = null) => _hub.On<T>(notice, value =>
    {
        arriving?.Invoke(value);
        RunOnMainThread(() => handle(value));
    });

    public void On<T1, T2>(string notice, Action<T1, T2> handle) =>
        _hub.On<T1, T2>(notice, (a, b) => RunOnMainThread(() => handle(a, b)));

    public void On<T1, T2, T3>(string notice, Action<T1, T2, T3> handle) =>
        _hub.On<T1, T2, T3>(notice, (a, b, c) => RunOnMainThread(() => handle(a, b, c)));

    /// <summary>Adds the time of arrival, since the main thread may take a message much later.</summary>
    public void OnTimed<T>(string notice, Action<T, double> handle, ServerClock clock, Action<T>? arriving = null) => _hub.On<T>(notice, value =>
    {
        double arrived = clock.LocalSeconds;
        arriving?.Invoke(value);
        RunOnMainThread(() => handle(value, arrived));
    });

    /// <summary>
    /// If the first attempt fails, this ends after queuing Opened; after a later break it goes on
    /// trying until disposal.
    /// </summary>
    public async Task RunAsync(string version)
    {
        if (await TryOpen(version).ConfigureAwait(false) is { } cause)
        {
            RunOnMainThread(() => Opened(cause));
            return;
        }

        RunOnMainThread(() => Opened(null));
        while (true)
        {
            await UntilClosed().ConfigureAwait(false);
            if (_stop.IsCancellationRequested)
            {
                return;
            }

            if (_isSentAway)
            {
                RunOnMainThread(SentAway);
                return;
            }

            RunOnMainThread(Broke);
            var pause = TimeSpan.FromSeconds(0.25);
            long broke = Environment.TickCount64;
            var refusal = RoomRefusal.NotConnected;
            do
            {
                await Task.Delay(pause, _stop.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                if (_stop.IsCancellationRequested)
                {
                    return;
                }

                var longest = Environment.TickCount64 - broke < EarlyTime.TotalMilliseconds ? LongestEarlyPause : LongestLatePause;
                pause = pause * 2 < longest ? pause * 2 : longest;
            }
            // An open connection isn't enough: if it breaks again during Rejoin, the answer is
            // NotConnected and the loop goes on. Other answers, such as NotInRoom for a player
            // without a place, end the loop and go to Returned.
            while (await TryOpen(version).ConfigureAwait(false) is not null
                || (refusal = await ReturnToRoom().ConfigureAwait(false)) == RoomRefusal.NotConnected);

            RunOnMainThread(() => Returned(refusal));
        }
    }

    /// <summary>
    /// Reports failures as refusals instead of throwing: Malformed if the server answered with an
    /// error, NotConnected for the rest, including cancelling by _stop.
    /// </summary>
    public async Task<RoomRefusal> Ask(string request, params object?[] arguments)
    {
        try
        {
            return await _hub.InvokeCoreAsync<RoomRefusal>(request, arguments, _stop.Token).ConfigureAwait(false);
        }
        catch (HubException)
        {
            return RoomRefusal.Malformed;
        }
        catch (Exception)
        {
            return RoomRefusal.NotConnected;
        }
    }

    public async Task SendStates(byte[] batch)
    {
        try
        {
            await _hub.SendAsync(nameof(IRoomsHub.SendStates), batch, _stop.Token).ConfigureAwait(false);
        }
        catch (Exception)
        {
            // Newer states follow when the connection is back.
        }
    }

    public async ValueTask DisposeAsync()
    {
        // Leave has to go out before _stop is cancelled, since Ask uses its token. The wait ends
        // after half a second even without an answer.
        if (Place.Current is not null)
        {
            await Task.WhenAny(Ask(nameof(IRoomsHub.Leave)), Task.Delay(500)).ConfigureAwait(false);
        }

        await _stop.CancelAsync().ConfigureAwait(false);
        await _hub.DisposeAsync().ConfigureAwait(false);
        // Wakes UntilClosed if no Closed event has. As _stop is already cancelled, RunAsync then
        // returns instead of reporting a break.
        _closed.TrySetResult();
    }

    private async Task<RoomRefusal> ReturnToRoom() => Place.Current is { } place
        ? await Ask(nameof(IRoomsHub.Rejoin), place.Room, place.Seat, place.HeardCall).ConfigureAwait(false)
        : RoomRefusal.NotInRoom;

    private async Task UntilClosed()
    {
        while (true)
        {
            // A late event can come from an earlier attempt, so the connection's state decides.
            var closed = _closed = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            // The new source is in place before the state is read. A close after this check
            // completes it, and an earlier one shows in the state, so none is missed.
            if (_hub.State != HubConnectionState.Connected)
            {
                return;
            }

            await closed.Task.ConfigureAwait(false);
        }
    }

    /// <summary>
    /// Gives null once the server has let the client into the lobby, otherwise the cause. The time
    /// limit covers only the start, not the EnterLobby request.
    /// </summary>
    private async Task<string?> TryOpen(string version)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token);
        limit.CancelAfter(TimeSpan.FromSeconds(ConnectTimeoutSeconds()));
        try
        {
            await _hub.StartAsync(limit.Token).ConfigureAwait(false);
            var refusal = await _hub.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.EnterLobby), version, _stop.Token).ConfigureAwait(false);
            if (refusal == RoomRefusal.None)
            {
                return null;
            }

            await _hub.StopAsync().ConfigureAwait(false);
            return refusal.ToString();
        }
        catch (Exception e)
        {
            if (!_stop.IsCancellationRequested)
            {
                // StartAsync works only on a stopped connection, and this one may be open if
                // EnterLobby failed. Without stopping, the next attempt would fail too.
                await _hub.StopAsync().ConfigureAwait(false);
            }

            return e.Message;
        }
    }
}
