/*
 * Plays card battles between pairs of devices and times two kinds of requests. Measure first sets
 * up all battles, putting the player who begins first in each pair. Then the battles run side by
 * side: a card is laid, both players ask for the state, and a pause follows. Time collects the
 * durations in two shared lists, which Print sums up once all battles are over.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Cards;

namespace Kobura.Bench.Server;

/// <summary>Measures how long requests take while a thousand card battles are played.</summary>
internal static class CardTables
{
    /// <summary>
    /// Measure needs twice as many keys, 2000.
    /// </summary>
    private const int Battles = 1000;

    private const double GoalMilliseconds = 100d;

    private static readonly TimeSpan MovePause = TimeSpan.FromSeconds(5);

    /// <param name="keys">Device identifiers, two for each battle.</param>
    public static async Task Measure(IReadOnlyList<string> keys, Func<string, string, (string, string)[], Task<string>> ask)
    {
        var (moves, questions) = (new List<double>(), new List<double>());
        string[][] tables = await Task.WhenAll(Enumerable.Range(0, Battles).Select(async i =>
        {
            // Battle 3 is played by keys 6 and 7, so no device is in two battles.
            string first = keys[2 * i], second = keys[(2 * i) + 1];
            // The reply is split at the dagger, and its second part is the key with which the
            // other player accepts.
            string key = (await ask(first, "createPVP", [("gloryType", "GLORY")])).Split('†')[1];
            await ask(second, "acceptPVP", [("shareKey", key)]);
            var deal = JsonSerializer.Deserialize<TCG_JSONFull>(await ask(first, "initPVPFull", []))!;
            return deal.first_turn == TCG_JSONFull.MineFirst ? new[] { first, second } : [second, first];
        }));
        await Task.WhenAll(tables.Select(async (players, i) =>
        {
            // Spreads the battles over one pause: battle 500 starts after 2.5 s. A thousand
            // battles with a move every five seconds thus make up to about 200 moves a second,
            // evenly spread.
            await Task.Delay(MovePause * i / Battles);
            for (int slot = 1; slot <= CardBoard.Slots; slot++)
            {
                // Players alternate and each lays the cards in order: slot 1 is player 0 with card
                // 0, slot 2 player 1 with card 0, slot 3 player 0 with card 1.
                await Time(moves, () => ask(players[(slot - 1) % 2], "putCardInPos", [("position", Text(slot)), ("cardIndex", Text((slot - 1) / 2))]));
                await Task.WhenAll(players.Select(player => Time(questions, () => ask(player, "statusBattle", [("statusBattle", "")]))));
                await Task.Delay(MovePause);
            }
        }));
        Console.WriteLine($"\n{Battles:N0} card battles\n{"action",-24}{"median ms",12}{"p95 ms",10}{"goal",8}");
        Print("putCardInPos", moves);
        Print("statusBattle", questions);
    }

    private static async Task Time(List<double> times, Func<Task> act)
    {
        var watch = Stopwatch.StartNew();
        await act();
        // Many battles add to the same list at once, and List is not thread-safe.
        lock (times)
        {
            times.Add(watch.Elapsed.TotalMilliseconds);
        }
    }

    private static void Print(string name, List<double> times)
    {
        times.Sort();
        // Of 200 sorted times this is the one at index 190. The list must not be empty.
        double late = times[times.Count * 95 / 100];
        Console.WriteLine($"{name,-24}{times[times.Count / 2],12:0.0}{late,10:0.0}{GoalMilliseconds,8:0}{(late <= GoalMilliseconds ? "" : "  MISSED")}");
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
