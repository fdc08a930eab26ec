/*
 * Loads the server with walkers, one for each token, and measures it over a fixed window. Run has
 * them join their rooms, starts a Walk loop for each, waits for the warm-up and only then switches
 * measuring on and reads the processor times. After the window it reads them again, stops the
 * loops and gathers the latencies. The server must have been started with rooms x players tokens.
 */
using System.Diagnostics;
using System.Globalization;

namespace Kobura.Bench.Rooms;

internal static class Load
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(15);

    /// <param name="players">Players in each room.</param>
    /// <param name="rate">Steps of each player a second.</param>
    public static async Task<LoadResult> Run(ServerProcess server, int rooms, int players, int rate, TimeSpan time)
    {
        var walkers = server.Tokens.Select(token => new Walker(server.Address, token)).ToArray();
        await Parallel.ForAsync(0, rooms, async (room, _) =>
        {
            // Rooms fill in parallel, but the players of one room join in turn, because player 0
            // must have created it. With ten players, room 2 gets walkers 20 to 29.
            for (int player = 0; player < players; player++)
            {
                await walkers[(room * players) + player].Join("Room " + room.ToString(CultureInfo.InvariantCulture), opens: player == 0);
            }
        });

        using var stop = new CancellationTokenSource();
        var walking = walkers.Select((walker, i) => Walk(walker, i, rate, stop.Token)).ToArray();
        await Task.Delay(WarmUp);
        Array.ForEach(walkers, w => w.IsMeasuring = true);
        var (watch, work) = (Stopwatch.StartNew(), server.ProcessorTime);
        var ownWork = Environment.CpuUsage.TotalTime;
        await Task.Delay(time);
        // Processor time divided by elapsed time gives busy cores: 20 s of work in a window of 10
        // s is 2.
        double cores = (server.ProcessorTime - work) / watch.Elapsed;
        double playersCores = (Environment.CpuUsage.TotalTime - ownWork) / watch.Elapsed;
        Array.ForEach(walkers, w => w.IsMeasuring = false);
        double seconds = watch.Elapsed.TotalSeconds;
        await stop.CancelAsync();
        await Task.WhenAll(walking);
        double[] latencies = [.. walkers.SelectMany(w => w.Latencies).Order()];
        double megabytes = server.MemoryMegabytes;
        await Parallel.ForEachAsync(walkers, (walker, _) => walker.DisposeAsync());
        return new LoadResult(latencies.Length / seconds, cores, playersCores, megabytes, latencies);
    }

    private static async Task Walk(Walker walker, int index, int rate, CancellationToken stop)
    {
        // Spreads the first steps over one period. At rate 20 the period is 50 ms, and walker 1
        // waits 7919 % 50 = 19 ms, walker 2 38 ms. The integer division needs a rate from 1 to
        // 1000.
        await Task.Delay(index * 7919 % (1000 / rate), CancellationToken.None);
        using var timer = new PeriodicTimer(TimeSpan.FromSeconds(1.0 / rate));
        while (!stop.IsCancellationRequested)
        {
            // The token is checked only between steps, so a loop ends without an exception, at
            // most about a period late.
            await walker.Step();
            await timer.WaitForNextTickAsync(CancellationToken.None);
        }
    }
}
