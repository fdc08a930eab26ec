/*
 * Fills one room with cubes over a builder's connection, then times how long ten further
 * connections take to receive them. Measure sends the cubes first and starts the clock only before
 * the joiners connect through Enter. The joiners' handlers count down one shared number. Until it
 * reaches zero, the builder keeps making calls and the slowest answer is kept.
 */
using System.Diagnostics;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench.Rooms;

/// <summary>Measures how quickly ten players who join at the same time receive a large building.</summary>
internal static class CubeTower
{
    private const int Cubes = 20_000, Joiners = 10, CubesPerMessage = 2000;

    /// <summary>Returns the time until all ten have all cubes, and the longest time that the builder waited for an answer meanwhile.</summary>
    public static async Task<(TimeSpan All, TimeSpan Wait)> Measure(ServerProcess server)
    {
        // Players 0 to 10 take part, so the server must have at least eleven tokens. The builder
        // ignores the pieces it hears, because only the joiners count.
        await using var builder = await Enter(server, 0, static _ => { });
        await builder.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Create), new RoomRequest("Tower", RoomLimits.MostPlayers, "", true, true, [], []));
        foreach (int[] some in Enumerable.Range(0, Cubes).Chunk(CubesPerMessage))
        {
            byte[] cubes = DocumentEntry.Pack(some.Select(static n => new DocumentEntry(n, 0, [1])));
            await builder.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cubes);
        }

        // Starts at 20,000 x 10 = 200,000. Handlers of ten connections lower it concurrently,
        // hence Interlocked there and Volatile here.
        int missing = Cubes * Joiners;
        var clock = Stopwatch.StartNew();
        var joiners = await Task.WhenAll(Enumerable.Range(1, Joiners).Select(i => Enter(server, i, heard => Interlocked.Add(ref missing, -heard))));
        await Task.WhenAll(joiners.Select(static j => j.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Join), "Tower", "", true)));
        var longest = TimeSpan.Zero;
        while (Volatile.Read(ref missing) > 0)
        {
            var asked = Stopwatch.StartNew();
            await builder.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, "wave", Array.Empty<byte>(), false);
            // Elapsed is read before the pause below, so the 30 ms do not count as waiting.
            longest = asked.Elapsed > longest ? asked.Elapsed : longest;
            await Task.Delay(30);
        }

        var all = clock.Elapsed;
        await Task.WhenAll(joiners.Select(static j => j.DisposeAsync().AsTask()));
        return (all, longest);
    }

    private static async Task<HubConnection> Enter(ServerProcess server, int player, Action<int> heard)
    {
        var hub = new HubConnectionBuilder()
            .WithUrl(server.Address + IRoomsHub.Path, options => options.AccessTokenProvider = () => Task.FromResult<string?>(server.Tokens[player]))
            .AddMessagePackProtocol()
            .Build();
        // Registered before the connection starts, so that no piece can arrive unheard.
        hub.On<string, int, byte[]>(nameof(IRoomsClient.PieceTold), (_, _, packed) => heard(DocumentEntry.Read(packed, DocumentKind.Cubes)!.Count));
        await hub.StartAsync();
        await hub.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.EnterLobby), "tower");
        return hub;
    }
}
