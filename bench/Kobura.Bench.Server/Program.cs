/*
 * Starts a server in this process, registers a number of devices and runs one of three benchmarks
 * against it over HTTP. With "cards" or "creations" only that benchmark runs. Otherwise a few
 * plain actions are measured under the load of all devices, and FullSchool follows, last because
 * it fills the database. All requests go through Ask, which throws on a failure, so a broken
 * action ends the run and does not count as a fast one.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using Kobura.Bench.Server;
using Kobura.Server;

// Processor times are those of client and server together.
// Arguments and their defaults: seconds for each action 3, devices 32. Or one word: "cards" measures only card battles, "creations" only lists of
// creations.
// KOBURA_POSTGRES is the connection string of a database to use instead of a file.
bool isForCards = args is ["cards"], isForCreations = args is ["creations"];
int seconds = args.Length > 0 && !isForCards && !isForCreations ? int.Parse(args[0]) : 3;
// Card battles need two devices for each of the 1000 battles in CardTables. Lists of creations
// need exactly one, because ManyCreations takes the newest player for the one who asks, and that
// must be keys[0].
int devices = isForCards ? 2000 : isForCreations ? 1 : args.Length > 1 ? int.Parse(args[1]) : 32;
string folder = Directory.CreateTempSubdirectory("kobura-bench").FullName;
var started = Stopwatch.StartNew();
// The rates are set far above the load, so that the limits do not distort the times. All devices
// register from this one machine, so the accounts allowed in an hour must cover them.
await using (var server = await KoburaServer.StartAsync(new ServerOptions
{
    Data = folder,
    Postgres = Environment.GetEnvironmentVariable("KOBURA_POSTGRES"),
    PlayerRate = 1_000_000,
    AddressRate = 10_000_000,
    AccountsPerHour = devices,
}))
{
    Console.WriteLine($"Started in {started.ElapsedMilliseconds} ms; {devices} devices, {seconds} s each\n");
    using var http = new HttpClient { BaseAddress = new Uri(server.Address + "/api/qzVPS/mySQL_QZ_MarvostMultiplayerVPS.php") };
    string[] keys = [.. Enumerable.Range(0, devices).Select(static _ => RandomNumberGenerator.GetHexString(64, lowercase: true))];
    // Each device sends a first request before anything is measured, so that its account exists by
    // then.
    await Task.WhenAll(keys.Select(key => Ask(http, key, "getBasicInformationV3")));
    if (isForCards)
    {
        await CardTables.Measure(keys, (key, func, fields) => Ask(http, key, func, fields));
    }
    else if (isForCreations)
    {
        await ManyCreations.Measure(server, (func, fields) => Ask(http, keys[0], func, fields));
    }
    else
    {
        Console.WriteLine($"{"action",-24}{"a second",10}{"median ms",12}{"p99 ms",10}{"CPU us",10}");
        foreach (string func in (string[])["checkInternet", "getSpins", "changeGender", "getBasicInformationV3"])
        {
            // One second of the same load is thrown away first, so that compiling and filling
            // caches do not count.
            await Measure(http, keys, func, TimeSpan.FromSeconds(1));
            var processor = Environment.CpuUsage.TotalTime;
            var times = await Measure(http, keys, func, TimeSpan.FromSeconds(seconds));
            // Processor time of the whole process for each request: 3 s spent on 10,000 requests
            // are 300 us.
            double each = (Environment.CpuUsage.TotalTime - processor).TotalMicroseconds / times.Count;
            times.Sort();
            Console.WriteLine($"{func,-24}{times.Count / seconds,10}{times[times.Count / 2],12:0.0}{times[times.Count * 99 / 100],10:0.0}{each,10:0}");
        }

        await FullSchool.Measure(server, async (func, fields) => (await Ask(http, keys[0], func, fields)).Length);
    }
}

// Stands after the block, because the server must be disposed before its folder can go.
Directory.Delete(folder, recursive: true);

// Each key has a loop that sends its next request only after the last answer, so no more requests
// are open than there are keys. Each loop fills a list of its own, which needs no lock. A request
// begun just before the end is still finished and counted.
static async Task<List<double>> Measure(HttpClient http, string[] keys, string func, TimeSpan length)
{
    var clock = Stopwatch.StartNew();
    var all = await Task.WhenAll(keys.Select(async key =>
    {
        var times = new List<double>();
        while (clock.Elapsed < length)
        {
            var before = clock.Elapsed;
            await Ask(http, key, func);
            times.Add((clock.Elapsed - before).TotalMilliseconds);
        }

        return times;
    }));
    return [.. all.SelectMany(static t => t)];
}

static async Task<string> Ask(HttpClient http, string key, string func, params (string Name, string Value)[] fields)
{
    using var form = new FormUrlEncodedContent(
        [new("func", func), new("user_phone_id", key), new("user_sex", "male"), .. fields.Select(static f => KeyValuePair.Create(f.Name, f.Value))]);
    // A null address posts to the BaseAddress of the client itself.
    using var response = await http.PostAsync((Uri?)null, form);
    string reply = await response.Content.ReadAsStringAsync();
    // A failure can also come with a successful status, as a text that begins with FAIL, so both
    // are checked.
    if (!response.IsSuccessStatusCode || reply.StartsWith("FAIL", StringComparison.Ordinal))
    {
        throw new InvalidOperationException($"{func}: {reply}");
    }

    return reply;
}
