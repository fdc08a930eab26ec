/*
 * Checks how games that use the same data folder share one server, and how a server gets going
 * again after damaged data, emptied key files or an interrupted upgrade. Xunit makes a new
 * instance of the class for each test, so each has a temporary folder of its own, which Dispose
 * deletes afterwards. Options names a data folder below it, and calling it twice with one name
 * stands for two games with the same data. Ask sends an action to the current address, where the
 * key tells the players apart.
 */
using System.Text.Json;
using Kobura.Server;
using Kobura.Server.Data;
using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class SharedServerTests : IDisposable
{
    /// <summary>
    /// SQLite's default page size. The damage must start at a multiple of it to hit exactly one
    /// page.
    /// </summary>
    private const int DatabasePageBytes = 4096;

    private readonly string _folder = Directory.CreateTempSubdirectory("kobura-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Games_with_the_same_data_share_a_server_and_others_have_their_own()
    {
        string first = "", second = "", other = "";
        // This one isn't opened with await using, because the test closes it midway while the
        // second game stays open. The callbacks store the address in a variable, so if a game is
        // given a new address later, requests made through that variable go there.
        var one = await SharedServer.Open(Options("a"), address => first = address);
        await using var two = await SharedServer.Open(Options("a"), address => second = address);
        await using (await SharedServer.Open(Options("b"), address => other = address))
        {
            Assert.Equal(first, second);
            Assert.NotEqual(first, other);
        }

        string player = new('a', 64);
        await Ask(first, player, "getRoomsToken");
        // The copy is made before the player is named Ann. If it wrongly replaced the database
        // later, the name would be lost and the last check would fail.
        DailyCopy.Renew(Path.Combine(_folder, "a"));
        Assert.Equal("OK†Ann", await Ask(first, player, "updateUsername", "Ann"));
        await one!.DisposeAsync();

        // A folder in place of the log keeps the database from being opened, as a virus scanner might. The data is whole, so no copy may replace it.
        string log = Path.Combine(_folder, "a", "kobura.db-wal");
        // SQLite removes the log when the last connection closes. If the file were still there,
        // CreateDirectory would throw.
        Assert.False(File.Exists(log));
        Directory.CreateDirectory(log);
        // Keeps the database blocked for six seconds after the first game has left, so that the
        // second has to cope with failed attempts. It then gets 50 tries, 200 milliseconds apart,
        // to answer.
        await Task.Delay(6000);
        Directory.Delete(log);
        using var http = new HttpClient();
        for (int i = 0; i < 50 && !await Answers(); i++)
        {
            await Task.Delay(200);
        }

        Assert.True(await Answers());
        Assert.Equal("Ann", (await Ask(second, player, "getRoomsToken")).Split('†')[2]);

        async Task<bool> Answers()
        {
            try
            {
                return (await http.GetAsync(second + "/guide/safe")).IsSuccessStatusCode;
            }
            catch (HttpRequestException)
            {
                // While no server listens at the address the connection fails, which counts as not
                // answering yet. Other exceptions still fail the test.
                return false;
            }
        }
    }

    /// <summary>New accounts must not get the numbers of lost ones, which other players' games may still list as friends or as blocked.</summary>
    /// <param name="damage">A single damaged page is a case of its own, because SQLite opens such a file without an error.</param>
    [Theory]
    [InlineData("a page")]
    [InlineData("all")]
    [InlineData("gone")]
    public async Task The_last_copy_replaces_a_damaged_database(string damage)
    {
        var options = Options("home");
        string address = "", key = new('a', 64), database = Path.Combine(options.Data, "kobura.db");
        long lost;
        await using (await SharedServer.Open(options, a => address = a))
        {
            await Ask(address, key, "getRoomsToken");
            Assert.Equal("OK†Ann", await Ask(address, key, "updateUsername", "Ann"));
            // The order matters: the copy holds Ann, but not the account made on the next line,
            // whose number is the one that must not be given out again.
            DailyCopy.Renew(options.Data);
            lost = await Number(new('b', 64));
        }

        byte[] file = File.ReadAllBytes(database);
        // The integer divisions find the start of a page in the middle. With 40 pages, 40 / 2 *
        // 4096 clears the bytes from 81,920 to 86,015. In the other cases the whole file is
        // cleared, and for "gone" an empty file is written instead.
        file.AsSpan(damage == "a page" ? file.Length / DatabasePageBytes / 2 * DatabasePageBytes : 0, damage == "a page" ? DatabasePageBytes : file.Length).Clear();
        File.WriteAllBytes(database, damage == "gone" ? [] : file);

        await using (var server = await SharedServer.Open(options, a => address = a))
        {
            Assert.NotNull(server!.CopyTime);
            // The damaged database is kept in the data folder under another name.
            Assert.True(File.Exists(Path.Combine(options.Data, server.ReplacedDatabase!)));
            Assert.Equal("Ann", (await Ask(address, key, "getRoomsToken")).Split('†')[2]);
            // The copy doesn't know how many accounts were made after it, so the server has to
            // skip some numbers. Counting on from the copy would give this player the lost number.
            Assert.InRange(await Number(new('c', 64)), lost + 1, lost + 2000);
        }

        await using var next = await SharedServer.Open(options, a => address = a);
        // The replacement is reported by the server that made it, and not again at the next start.
        Assert.Null(next!.ReplacedDatabase);

        async Task<long> Number(string player) =>
            JsonDocument.Parse(await Ask(address, player, "getBasicInformationV3")).RootElement.GetProperty("accountNumber").GetInt64();
    }

    /// <summary>A power cut must not lose earnings: the game deletes its own record of them once the server has confirmed them.</summary>
    [Fact]
    public async Task The_games_own_server_writes_confirmed_changes_to_the_disk()
    {
        var options = Options("a");
        options.OldestIsAdmin = true;
        await using var server = await KoburaServer.StartAsync(options);
        using var scope = server.Services.CreateScope();
        // SQLite reports FULL as 2. The setting belongs to a connection, so it is read through the
        // server's own KoburaDb, as a new connection could show a different value.
        const int Full = 2;
        Assert.Equal(Full, scope.ServiceProvider.GetRequiredService<KoburaDb>().Database.SqlQueryRaw<int>("PRAGMA synchronous").AsEnumerable().Single());
    }

    [Fact]
    public async Task Players_can_enter_rooms_after_a_power_cut_that_emptied_the_key_files()
    {
        string address = "", player = new('a', 64);
        await using (await SharedServer.Open(Options("home"), a => address = a))
        {
            await Ask(address, player, "getRoomsToken");
        }

        // The files stay in place but hold no key, so the server has to manage without the old
        // keys.
        foreach (string file in Directory.GetFiles(Path.Combine(_folder, "home", "keys")))
        {
            File.WriteAllText(file, "");
        }

        await using var server = await SharedServer.Open(Options("home"), a => address = a);
        Assert.StartsWith("OK†", await Ask(address, player, "getRoomsToken"), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_game_of_another_build_gets_no_server()
    {
        // Holding this file open without sharing acts as a running game. The address file then
        // names a build that differs from this one, so Open must return null and never call the
        // callback.
        using var hold = new FileStream(Path.Combine(_folder, "in-use"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        File.WriteAllLines(Path.Combine(_folder, "address"), ["http://127.0.0.1:1", "older"]);
        Assert.Null(await SharedServer.Open(Options(""), static _ => Assert.Fail("It must not play there")));
    }

    [Fact]
    public async Task A_server_starts_again_after_an_interrupted_upgrade()
    {
        // Without pooling, closing the connection really releases the file before the server opens
        // it.
        await using (var database = new SqliteConnection($"Data Source={Path.Combine(_folder, "kobura.db")};Pooling=False"))
        {
            await database.OpenAsync();
            using var command = database.CreateCommand();
            // EF Core keeps a row in this table while it upgrades a database, and waits for as
            // long as the row exists. A process that dies midway leaves it behind, so the time
            // limit below turns endless waiting into a failure.
            command.CommandText =
                """CREATE TABLE "__EFMigrationsLock" ("Id" INTEGER PRIMARY KEY, "Timestamp" TEXT NOT NULL); INSERT INTO "__EFMigrationsLock" VALUES (1, '2026-01-01')""";
            await command.ExecuteNonQueryAsync();
        }

        await using var server = await KoburaServer.StartAsync(Options("")).WaitAsync(TimeSpan.FromSeconds(30));
    }

    private static async Task<string> Ask(string address, string key, string func, string name = "")
    {
        using var http = new HttpClient();
        using var form = new FormUrlEncodedContent([new("func", func), new("user_phone_id", key), new("user_name", name)]);
        using var reply = await http.PostAsync(address + WebFixture.QZ, form);
        return await reply.Content.ReadAsStringAsync();
    }

    private ServerOptions Options(string name) => new() { Data = Path.Combine(_folder, name) };
}
