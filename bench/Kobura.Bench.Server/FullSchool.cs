/*
 * Fills the server's database with players, scores, paintings and chat messages, then times
 * requests against it. Measure calls Fill first, since the questions search for what it stores.
 * Each question is asked repeatedly, one request at a time; at the end many simulated chats poll
 * within the same few seconds. Fill writes straight to the database through the server's own
 * services, while the requests go through the ask function.
 */
using System.Diagnostics;
using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Server;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench.Server;

/// <summary>Measures how long requests take on a server with a hundred thousand players.</summary>
internal static class FullSchool
{
    private const int Players = 100_000, Chats = 1000, Messages = 5000, Paintings = 10_000;

    /// <summary>
    /// Each entry holds the action, its fields and the goal in milliseconds, which is printed but
    /// not compared. The chat poll must stay last, because Measure takes it as Questions[^1] for
    /// the open chats.
    /// </summary>
    private static readonly (string Func, (string, string)[] Fields, double Goal)[] Questions =
    [
        ("searchUserName", [("name", "otter7")], 100),
        ("searchUserName", [("name", "a")], 100),
        ("readHighScoreAI", [("limit", "300"), ("page", "0")], 100),
        ("listCreations", [("kind", "texture"), ("shelf", "1"), ("order", "0"), ("page", "0"), ("limit", "24")], 20),
        ("listCreations", [("kind", "texture"), ("shelf", "1"), ("order", "2"), ("page", "300"), ("limit", "24")], 50),
        ("listCreations", [("kind", "texture"), ("shelf", "1"), ("order", "0"), ("page", "0"), ("limit", "24"), ("search", "otter7")], 100),
        ("archiveGlobalPoll", [("last", Messages.ToString(CultureInfo.InvariantCulture)), ("amount", "30"), ("friend", "0")], 50),
    ];

    public static async Task Measure(KoburaServer server, Func<string, (string, string)[], Task<int>> ask)
    {
        Fill(server);
        Console.WriteLine($"\n{Players:N0} players\n{"action",-24}{"median ms",12}{"p95 ms",10}{"goal",8}{"bytes",10}");
        foreach (var (func, fields, goal) in Questions)
        {
            // This first request is not timed. It supplies the size for the table and takes the
            // one-time costs of a first call out of the times.
            int bytes = await ask(func, fields);
            var times = new List<double>();
            // Of 40 sorted times, Print shows index 20 as the median and index 38 as p95.
            for (int i = 0; i < 40; i++)
            {
                times.Add(await Time(() => ask(func, fields)));
            }

            Print(func, times, goal, bytes);
        }

        // Each open chat asks every 4.9 seconds.
        double[] all = await Task.WhenAll(Enumerable.Range(0, Chats).Select(async i =>
        {
            // Chat 500 asks after 2450 ms. Each chat asks once, so the thousand requests are one
            // full round, about 204 a second.
            await Task.Delay(i * 4900 / Chats);
            return await Time(() => ask("archiveGlobalPoll", Questions[^1].Fields));
        }));
        // The size is not measured here, so the column shows 0.
        Print($"{Chats} open chats", [.. all], 50, 0);
    }

    private static async Task<double> Time(Func<Task> act)
    {
        var watch = Stopwatch.StartNew();
        await act();
        return watch.Elapsed.TotalMilliseconds;
    }

    private static void Print(string what, List<double> times, double goal, int bytes)
    {
        times.Sort();
        Console.WriteLine($"{what,-24}{times[times.Count / 2],12:0.0}{times[times.Count * 95 / 100],10:0.0}{goal,8:0}{bytes,10}");
    }

    private static void Fill(KoburaServer server)
    {
        string[] animals = ["Otter", "Fox", "Lynx", "Badger", "Puffin"];
        using var scope = server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        // Otherwise each Add would make the context look through all tracked entities for changes.
        // Added entities are saved without that.
        db.ChangeTracker.AutoDetectChangesEnabled = false;
        for (int i = 0; i < Players; i++)
        {
            // Player 70 becomes SunnyOtter70, one of the names that contain the searched "otter7".
            // Otters have the numbers divisible by five.
            string name = $"Sunny{animals[i % animals.Length]}{i}";
            db.Players.Add(new Player { Name = name, NameKey = name.ToLowerInvariant(), DaysPlayed = i % 300 });
            // Saves after players 9999, 19,999 and so on, and clears the tracker to keep it small.
            // Players must stay a multiple of 10,000, or the last ones would still be unsaved when
            // the ids are read below.
            if (i % 10_000 == 9999)
            {
                db.SaveChanges();
                db.ChangeTracker.Clear();
            }
        }

        foreach (long id in db.Players.Select(static p => p.Id).ToList())
        {
            // The multiplication scatters the scores, so that they do not simply rise with the id:
            // id 1 gets 7919, id 13 gets 102,947 - 100,003 = 2944.
            db.Records.Add(new PlayerRecord { PlayerId = id, Edition = "QZ", Score = id * 7919 % 100_003 });
        }

        // The players with the lowest ids get one public painting each, with 0 to 502 likes.
        foreach (long id in db.Players.Select(static p => p.Id).Order().Take(Paintings).ToList())
        {
            db.Add(new Creation
            {
                PlayerId = id, Kind = "texture", Edition = "QZ", Number = 1, Name = "Stars", NameKey = "stars", State = CreationState.Public,
                Likes = (int)(id * 7919 % 503),
            });
        }

        long writer = db.Players.Min(static p => p.Id);
        db.AddRange(Enumerable.Range(0, Messages).Select(i => new ChatMessage { PlayerId = writer, Text = "Hello " + i, Sent = DateTime.UtcNow }));
        // Stores the records, paintings and messages together; nothing after the loop over the
        // players was saved before.
        db.SaveChanges();
    }
}
