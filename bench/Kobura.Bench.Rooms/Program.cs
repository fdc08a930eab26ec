/*
 * Plays both sides of the benchmark. Started with "serve" and a number, it is the server process
 * that ServerProcess.Start launches from this same program; otherwise it starts that process, runs
 * the load and prints the result.
 */
using System.Globalization;
using Kobura.Bench.Rooms;

// Arguments and their defaults: rooms 100, players in each 10, steps of each player a second 20, seconds 10.
if (args is ["serve", var count])
{
    await ServerProcess.Serve(int.Parse(count, CultureInfo.InvariantCulture));
    return;
}

// Arguments replace the defaults by position, four at most: "50 5" means 50 rooms of 5 players,
// still at 20 steps for 10 seconds.
int[] numbers = [100, 10, 20, 10];
for (int i = 0; i < args.Length; i++)
{
    numbers[i] = int.Parse(args[i], CultureInfo.InvariantCulture);
}

var (rooms, players, rate, seconds) = (numbers[0], numbers[1], numbers[2], numbers[3]);
using var server = await ServerProcess.Start(rooms * players);
var result = await Load.Run(server, rooms, players, rate, TimeSpan.FromSeconds(seconds));
Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
    rooms x players   {rooms} x {players}
    updates a second  {rate} of each player, {result.Seen:N0} seen by others
    server            {result.Cores:0.00} cores, {result.Megabytes:0} MB
    players           {result.PlayersCores:0.00} cores
    latency           p50 {result.Percentile(50):0} ms, p99 {result.Percentile(99):0} ms, longest {result.Percentile(100):0} ms
    """));
// Runs only with the defaults, whose 1000 tokens are more than CubeTower needs. The walkers have
// disconnected by then.
if (args.Length == 0)
{
    var (all, wait) = await CubeTower.Measure(server);
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
        20,000 cubes      reach ten joiners in {all.TotalSeconds:0.0} s; what others do meanwhile takes {wait.TotalMilliseconds:0} ms at most
        """));
}
