/*
 * Fills the database with creations and measures the processor time of list requests, for each
 * filter in each order. Measure calls Fill, then merges the fields of a filter into a set of
 * defaults and hands the request to ProcessorMilliseconds. It prints a table with a row for each
 * filter and a column for each order, then the lists of makers and the number of measurements
 * above the goal. The filters rely on the names, facets and marks that Fill creates, so the two
 * must be changed together.
 */
using Kobura.Protocol.Creations;
using Kobura.Server;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench.Server;

/// <summary>Measures how long lists take on a server with a hundred thousand worlds and as many paintings.</summary>
internal static class ManyCreations
{
    /// <summary>
    /// Each maker gets ten worlds and ten paintings: 100,000 of each kind, 200,000 creations in
    /// all.
    /// </summary>
    private const int Makers = 10_000, WorldsPerMaker = 10;

    private const int RequestsPerMeasurement = 5;

    /// <summary>
    /// Compared with the average processor time of a request, not with the time that passes until
    /// the answer.
    /// </summary>
    private const double GoalMilliseconds = 100d;

    /// <summary>
    /// The values are chosen to fit what Fill stores. For example, sky runs from 0 to 39, so
    /// "sky=39" fits about one world in 40, some 2500, while "sky=nothing" fits none. No creation
    /// has JACKET_200 itself; it is only linked to JACKET_7. "Stars 77777" is the name of one world
    /// and one painting.
    /// </summary>
    private static readonly (string What, (string, string)[] Fields)[] Filters =
    [
        ("all", []),
        ("page 80", [("page", "80")]),
        ("most have it", [("kind", "world"), ("facets", "time=day")]),
        ("few have it", [("kind", "world"), ("facets", "sky=39")]),
        ("three at once", [("kind", "world"), ("facets", "time=night&sky=7&size=large")]),
        ("none has it", [("kind", "world"), ("facets", "time=night&sky=nothing")]),
        ("outfit", [("kind", "texture"), ("facets", "outfit=JACKET_7")]),
        ("linked outfit", [("kind", "texture"), ("facets", "outfit=JACKET_200")]),
        ("category", [("category", "FACE")]),
        ("category, outfit", [("kind", "texture"), ("category", "FACE"), ("facets", "outfit=JACKET_7")]),
        ("5 stars", [("rating", "5")]),
        ("5 stars, day", [("kind", "world"), ("rating", "5"), ("facets", "time=day")]),
        ("common word", [("search", "star")]),
        ("rare word", [("search", "stars 77777")]),
        ("no such word", [("search", "elephant")]),
        ("whole name", [("search", "\"stars 77777\"")]),
        ("maker", [("search", "maker777")]),
        ("own", [("shelf", "0")]),
        ("favourites", [("shelf", "2")]),
        ("liked", [("shelf", "3")]),
        ("handed in", [("shelf", "4")]),
    ];

    public static async Task Measure(KoburaServer server, Func<string, (string, string)[], Task> ask)
    {
        Fill(server);
        Console.WriteLine($"{Makers * WorldsPerMaker:N0} worlds, as many paintings; ms on the processor, goal {GoalMilliseconds}");
        // The column titles come from the names of the enum, the measurements below from its
        // values; both are sorted by value, so they line up.
        Console.WriteLine($"{"",-18}{string.Concat(Enum.GetNames<CreationOrder>().Select(static o => $"{o,11}"))}");
        int missed = 0;
        foreach (var (what, fields) in Filters)
        {
            Console.Write($"{what,-18}");
            foreach (var order in Enum.GetValues<CreationOrder>())
            {
                // The defaults ask for the first 24 paintings. A filter's field replaces the
                // default of the same name, so "page 80" sends page once, as 80. The dictionary is
                // made anew for each order, and nothing carries over.
                var all = new Dictionary<string, string> { ["kind"] = "texture", ["shelf"] = "1", ["page"] = "0", ["limit"] = "24", ["order"] = $"{(int)order}" };
                foreach (var (name, value) in fields)
                {
                    all[name] = value;
                }

                double time = await ProcessorMilliseconds(() => ask("listCreations", [.. all.Select(static f => (f.Key, f.Value))]));
                // A time exactly at the goal is not a miss.
                missed += time > GoalMilliseconds ? 1 : 0;
                Console.Write($"{time,11:0.0}");
            }

            Console.WriteLine();
        }

        foreach (var order in Enum.GetValues<MakerOrder>())
        {
            double time = await ProcessorMilliseconds(() => ask("listMakers", [("kind", "texture"), ("order", $"{(int)order}")]));
            missed += time > GoalMilliseconds ? 1 : 0;
            Console.WriteLine($"{"best makers, " + order,-29}{time:0.0}");
        }

        Console.WriteLine($"{missed} missed the goal");
    }

    /// <summary>For server and client together, because both run in this process.</summary>
    private static async Task<double> ProcessorMilliseconds(Func<Task> act)
    {
        // Left out of the measurement, because a first request also pays for compiling code and
        // filling caches.
        await act();
        // CpuUsage covers the whole process, so nothing else may run meanwhile. The requests
        // follow one another: 400 ms over the five of them gives 80 ms.
        var before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < RequestsPerMeasurement; i++)
        {
            await act();
        }

        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / RequestsPerMeasurement;
    }

    private static void Fill(KoburaServer server)
    {
        using var scope = server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        // Added entities are saved all the same, but a change to a loaded one is no longer
        // noticed. That is why the asker needs the explicit Update below.
        db.ChangeTracker.AutoDetectChangesEnabled = false;

        // The newest player sends the requests. An older account owns the creations that come with the game.
        var asker = db.Players.OrderByDescending(static p => p.Id).First();
        asker.Role = "Admin";
        db.Update(asker);
        db.AddRange(Enumerable.Range(0, Makers).Select(static i => new Player { Name = $"Maker{i}", NameKey = $"maker{i}" }));
        // The new players must be stored before the next query can find their ids.
        db.SaveChanges();
        // The asker comes first and so owns creations too, followed by the first 9999 of the new
        // players. That makes 10,000 makers, and the last new player makes nothing.
        long[] makers = [asker.Id, .. db.Players.Where(p => p.Id > asker.Id).OrderBy(static p => p.Id).Select(static p => p.Id).Take(Makers - 1)];
        // The link is stored in both directions, one row for each.
        db.Add(new LinkedOutfit { Outfit = "JACKET_200", Other = "JACKET_7" });
        db.Add(new LinkedOutfit { Outfit = "JACKET_7", Other = "JACKET_200" });
        // The fixed seed gives each run the same sequence, so that runs can be compared. One more
        // or one fewer draw anywhere changes all values after it.
        var random = new Random(1);
        string[] categories = ["UNIFORM", "FACE", "HAIR"];
        // Each pass adds one world and one painting for each maker, 20,000 creations, and saves
        // them before the next pass.
        for (int number = 1; number <= WorldsPerMaker; number++)
        {
            // The names count from 1 to 100,000: the maker at index 7777 with number 7 gives
            // "Stars 77777", for both kinds. ToArray matters, because running the query again
            // would draw other numbers and make other objects than those saved.
            var made = makers.SelectMany((maker, i) => new[] { "world", "texture" }.Select(kind => new Creation
            {
                PlayerId = maker,
                Kind = kind,
                Edition = "QZ",
                Number = number,
                Name = $"Stars {(i * WorldsPerMaker) + number}",
                NameKey = $"stars {(i * WorldsPerMaker) + number}",
                Category = kind == "texture" ? categories[random.Next(3)] : "",
                State = random.Next(50) == 0 ? CreationState.HandedIn : CreationState.Public,
                Likes = random.Next(500),
                Downloads = random.Next(5000),
                Rating = random.Next(6),
            })).ToArray();
            db.AddRange(made);
            // Saving gives the creations their ids, which the facets and marks below refer to.
            db.SaveChanges();
            foreach (var creation in made)
            {
                (string, string)[] facets = creation.Kind == "texture"
                    ? [("outfit", $"JACKET_{random.Next(100)}")]
                    :
                    [
                        ("time", random.Next(4) == 0 ? "night" : "day"),
                        ("sky", $"{random.Next(40)}"),
                        ("size", random.Next(3) switch { 0 => "small", 1 => "middle", _ => "large" }),
                    ];
                // A painting gets one row, its outfit from JACKET_0 to JACKET_99; a world gets
                // three.
                db.AddRange(facets.Select(f => new CreationFacet { CreationId = creation.Id, Name = f.Item1, Word = f.Item2 }));
                // About one creation in a hundred, some 2000 in all, is both liked and a favourite
                // of the asker, so that the lists of these have something to find.
                if (random.Next(100) == 0)
                {
                    db.Add(new CreationMark { PlayerId = asker.Id, Kind = CreationMark.Like, CreationId = creation.Id });
                    db.Add(new CreationMark { PlayerId = asker.Id, Kind = CreationMark.Favourite, CreationId = creation.Id });
                }
            }

            db.SaveChanges();
            // Without this, each pass would leave its creations and facets tracked in memory. The
            // next pass needs only the ids of the makers and the asker.
            db.ChangeTracker.Clear();
        }
    }
}
