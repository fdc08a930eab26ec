/*
 * Simulates one player over a hub connection. Join connects, enters a room and creates an avatar;
 * each Step then sends the avatar's state with the time of sending inside. Hear unpacks the states
 * that arrive and takes that time from the present one. This works only because all walkers run in
 * one process and so read the same Stopwatch.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench.Rooms;

/// <summary>A simulated player who walks, and measures how long other players' steps take to arrive.</summary>
internal sealed class Walker : IAsyncDisposable
{
    /// <summary>
    /// At 20 steps a second, clothes change once a minute and the smaller action comes every two
    /// seconds.
    /// </summary>
    private const int StepsPerClothesChange = 1200;

    private const int StepsPerAction = 40;

    private static readonly byte[] Look = Values.Pack(
        ["""{"uniformTexture_KEY":"SAILOR_SUMMER_DEFAULT","hair_KEY":"HAIR_STYLE_7_X0","hair_R":0.5,"lense_KEY":"LENSE_GREEN","playerScale_KEY":100}"""]);

    private readonly HubConnection _hub;
    /// <summary>
    /// Set by the Joined handler and awaited in Join. It takes only one result, so a walker can
    /// join one room in its life.
    /// </summary>
    private readonly TaskCompletionSource<int> _playerNumber = new();
    private readonly StateBatch _states = new();
    private int _avatarId;
    /// <summary>
    /// A random start from 0 to 1199 keeps the walkers from changing clothes all at the same
    /// moment.
    /// </summary>
    private int _steps = Random.Shared.Next(StepsPerClothesChange);

    public Walker(string server, string token)
    {
        _hub = new HubConnectionBuilder()
            .WithUrl(server + IRoomsHub.Path, options => options.AccessTokenProvider = () => Task.FromResult<string?>(token))
            .AddMessagePackProtocol()
            .Build();
        // Both handlers are in place before Join starts the connection, so the Joined message
        // cannot be missed.
        _hub.On<RoomSnapshot>(nameof(IRoomsClient.Joined), room => _playerNumber.SetResult(room.You));
        _hub.On<byte[]>(nameof(IRoomsClient.States), Hear);
    }

    /// <summary>
    /// Hear adds to this list without a lock, so read it only after measuring has been switched
    /// off.
    /// </summary>
    public List<double> Latencies { get; } = [];

    public bool IsMeasuring { get; set; }

    public async Task Join(string room, bool opens)
    {
        await _hub.StartAsync();
        await Ask(nameof(IRoomsHub.EnterLobby), "bench");
        await (opens
            ? Ask(nameof(IRoomsHub.Create), new RoomRequest(room, RoomLimits.MostPlayers, "", true, true, [], []))
            : Ask(nameof(IRoomsHub.Join), room, "", true));
        // The player's number comes with the Joined message and not with the answer to the
        // request. The avatar's id is made from it, so the avatar has to wait for it.
        int number = await _playerNumber.Task;
        _avatarId = ObjectIds.Of(number, 1);
        await Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(_avatarId, number, LookRecord.Avatar, Look, State()));
    }

    /// <summary>
    /// The two kinds of calls are not awaited, so that their answers do not delay the walking
    /// rhythm. Steps of one walker must not overlap, because they share _steps and _states.
    /// </summary>
    public Task Step()
    {
        _steps++;
        // Step 1200 is a multiple of 40 too; testing this case first means that only the clothes
        // are sent then.
        if (_steps % StepsPerClothesChange == 0)
        {
            _ = Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, LookRecord.ClothesDeed, Look, true);
        }
        else if (_steps % StepsPerAction == 0)
        {
            _ = Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, "start crane", Values.Pack([]), false);
        }

        _states.Add(_avatarId, 0, State());
        // SendAsync, unlike InvokeAsync, does not wait for the server to finish handling the
        // message.
        return _hub.SendAsync(nameof(IRoomsHub.SendStates), _states.Take(0));
    }

    public ValueTask DisposeAsync() => _hub.DisposeAsync();

    // The time of sending, and twenty bytes in place of a character's movement.
    private static byte[] State() =>
        new ObjectState(Vector3.One, Quaternion.Identity, (byte[])[.. BitConverter.GetBytes(Stopwatch.GetTimestamp()), .. new byte[20]]).ToBytes();

    private void Hear(byte[] batch)
    {
        if (!IsMeasuring)
        {
            return;
        }

        foreach (var entry in StateBatch.Read(batch))
        {
            // The walker's own avatar is left out, so only steps of others count.
            if (entry.Id != _avatarId)
            {
                // State puts the timestamp into the first eight bytes of Extra; ToInt64 reads just
                // these and ignores the twenty after them.
                long sent = BitConverter.ToInt64(ObjectState.Read(entry.State).Extra.Span);
                Latencies.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            }
        }
    }

    /// <summary>
    /// Turns every refusal into an exception. Where the task is awaited, as in Join, a refused
    /// request therefore ends the run instead of skewing it.
    /// </summary>
    private async Task Ask(string request, params object?[] arguments)
    {
        var refusal = await _hub.InvokeCoreAsync<RoomRefusal>(request, arguments);
        if (refusal != RoomRefusal.None)
        {
            throw new InvalidOperationException($"{request}: {refusal}");
        }
    }
}
