using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>
/// One player's connection to the rooms service, for the game's main thread only. <see cref="Poll"/> handles messages and raises events.
/// </summary>
public sealed partial class RoomsClient : IAsyncDisposable
{
    // Handled before the server's messages.
    private readonly Queue<Action> _ownNotices = new();
    private readonly Func<Task<string?>> _token;
    private readonly string _server;
    private readonly ServerClock _clock;
    private RoomsLink? _link;
    private DateTime _dateAtZero = DateTime.UtcNow;
    private double _brokeAt;

    /// <param name="server">The server's address, such as "http://127.0.0.1:5080".</param>
    public RoomsClient(string server, Func<Task<string?>> token, TimeProvider? time = null)
    {
        (_server, _token) = (server, token);
        _clock = new ServerClock(time ?? TimeProvider.System);
    }

    public event Action? Connected;

    /// <summary>Raised with the cause if the first connection fails. The client doesn't try again by itself.</summary>
    public event Action<string>? ConnectFailed;

    public event Action? ConnectionLost;

    /// <summary>If the room was lost, <see cref="Exited"/> comes first.</summary>
    public event Action? ConnectionBack;

    /// <summary>Raised when the server disconnects this client for good. If the client was in a room, <see cref="Exited"/> comes first.</summary>
    public event Action? SentAway;

    /// <summary>Raised with the request's name when the server refuses a request without a callback.</summary>
    public event Action<string, RoomRefusal>? Refused;

    public Log Log { get; set; } = new();

    public ConnectionState State { get; private set; }

    /// <summary>The same for all players; 0 before the first message.</summary>
    public double ServerSeconds => _clock.ServerSeconds;

    public DateTime ServerDateUtc => _dateAtZero.AddSeconds(ServerSeconds);

    /// <summary>Whether messages wait. Set it from joining a room until its scene is loaded.</summary>
    public bool IsPaused { get; set; }

    public double SecondsToReturn { get; set; } = 60;

    public void Connect(string version)
    {
        Disconnect();
        var link = _link = new RoomsLink(_server, _token)
        {
            Opened = OnOpened, Broke = OnBroke, SentAway = OnSentAway, Returned = OnReturned, ConnectTimeoutSeconds = () => SecondsToReturn / 3,
        };
        ListenInLobby(link);
        ListenInRoom(link);
        ListenToObjects(link);
        ListenToDocuments(link);
        State = ConnectionState.Connecting;
        _ = link.RunAsync(version);
    }

    /// <summary>Ends the connection without raising events.</summary>
    public void Disconnect() => _ = DisposeAsync().AsTask();

    /// <summary>Must be called in every frame.</summary>
    public void Poll()
    {
        while (!IsPaused && (_ownNotices.TryDequeue(out var notice) || _link?.TryTake(out notice) == true))
        {
            try
            {
                notice!();
            }
            catch (Exception e)
            {
                Log.Error("A notice from the room failed", e);
            }
        }

        if (!IsPaused && State == ConnectionState.Reconnecting)
        {
            if (_clock.LocalSeconds - _brokeAt > SecondsToReturn && Room is not null)
            {
                if (_isWaitingOutside)
                {
                    GiveUpRoom();
                }
                else
                {
                    _link?.Place.Leave();
                    Exit(RoomExit.Lost);
                }
            }
            else if (_isWaitingOutside && _clock.LocalSeconds > _nextAttemptAt)
            {
                AskToReturn();
            }
        }

        SendStates();
    }

    public async ValueTask DisposeAsync()
    {
        var link = _link;
        _link = null;
        _areRequestsBlocked = false;
        State = ConnectionState.Offline;
        IsPaused = false;
        ForgetRoom();
        _rooms.Clear();
        HasRoomList = false;
        _ownNotices.Clear();
        if (link is not null)
        {
            await link.DisposeAsync().ConfigureAwait(false);
        }
    }

    private void OnOpened(string? cause)
    {
        if (cause is null)
        {
            State = ConnectionState.Connected;
            Connected?.Invoke();
        }
        else
        {
            State = ConnectionState.Offline;
            ConnectFailed?.Invoke(cause);
        }
    }

    private void OnBroke()
    {
        ResetReturn();
        _areRequestsBlocked = true;
        if (State != ConnectionState.Reconnecting)
        {
            (State, _brokeAt) = (ConnectionState.Reconnecting, _clock.LocalSeconds);
            ConnectionLost?.Invoke();
        }
    }

    private void OnSentAway()
    {
        State = ConnectionState.Offline;
        Exit(RoomExit.Replaced);
        SentAway?.Invoke();
    }

    private void Ask(Action<RoomRefusal>? done, string request, params object?[] arguments)
    {
        if (_link is not { } link || (_areRequestsBlocked && request is not (nameof(IRoomsHub.Return) or nameof(IRoomsHub.Reopen))))
        {
            _ownNotices.Enqueue(() => Answer(RoomRefusal.NotConnected));
        }
        else if (arguments.Any(IsTooLarge))
        {
            // The server would end the connection because of such a large request.
            _ownNotices.Enqueue(() => Answer(RoomRefusal.TooMuch));
        }
        else
        {
            _ = Send();
        }

        async Task Send()
        {
            var refusal = await link.Ask(request, arguments).ConfigureAwait(false);
            link.RunOnMainThread(() => Answer(refusal));
        }

        void Answer(RoomRefusal refusal)
        {
            if (refusal == RoomRefusal.NotInRoom && Room is not null)
            {
                // The client is connected again, but hasn't returned to its room yet.
                refusal = RoomRefusal.NotConnected;
            }

            if (done is not null)
            {
                done(refusal);
            }
            else if (refusal != RoomRefusal.None)
            {
                Refused?.Invoke(request, refusal);
            }
        }
    }

    private static bool IsTooLarge(object? argument) => RoomLimits.MostPayloadBytes < argument switch
    {
        byte[] bytes => bytes.Length,
        ObjectRow made => made.Data.Length,
        RoomRequest room => room.Properties.Length,
        RoomChange change => change.Properties?.Length ?? 0,
        _ => 0,
    };
}
