using System.Text;
using Kobura.Server;
using Kobura.Server.Data;
using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>
/// Runs alone: it closes the pooled connections of all databases in this process. Another server that opens one in that moment could get one that is
/// in use.
/// </summary>
[Collection(nameof(SharedServerTests))]
[CollectionDefinition(nameof(SharedServerTests), DisableParallelization = true)]
public sealed class SharedServerTests : IDisposable
{
    /// <summary>Bytes of a page of the database.</summary>
    private const int Page = 4096;

    private readonly string _folder = Directory.CreateTempSubdirectory("kobura-").FullName;

    public void Dispose()
    {
        SqliteConnection.ClearAllPools();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Games_with_the_same_data_share_a_server_and_others_have_their_own()
    {
        string first = "", second = "", other = "";
        var one = await SharedServer.Open(Options("a"), address => first = address);
        await using var two = await SharedServer.Open(Options("a"), address => second = address);
        await using (await SharedServer.Open(Options("b"), address => other = address))
        {
            Assert.Equal(first, second);
            Assert.NotEqual(first, other);
        }

        await one!.DisposeAsync();

        // For a while nothing can open the data, as when a scanner reads it.
        string data = Path.Combine(_folder, "a", "kobura.db");
        File.Move(data, data + "-aside");
        Directory.CreateDirectory(data);
        await Task.Delay(6000);
        Directory.Delete(data);
        File.Move(data + "-aside", data);
        using var http = new HttpClient();
        for (int i = 0; i < 50 && !await Answers(); i++)
        {
            await Task.Delay(200);
        }

        Assert.True(await Answers());

        async Task<bool> Answers()
        {
            try
            {
                return (await http.GetAsync(second + "/guide/safe")).IsSuccessStatusCode;
            }
            catch (HttpRequestException)
            {
                return false;
            }
        }
    }

    /// <summary>Also if nothing of it is left, as after the repair of a disk.</summary>
    [Theory]
    [InlineData(8192)]
    [InlineData(0)]
    public async Task Whose_data_is_damaged_has_the_account_of_the_day_before(int left)
    {
        string address = "", key = new('a', 64);
        await using (await SharedServer.Open(Options("home"), a => address = a))
        {
            await Ask(address, key, "getRoomsToken");
            Assert.Equal("OK†Ann", await Ask(address, key, "updateUsername", "Ann"));
        }

        string spare = Path.Combine(_folder, "home", "kobura-spare.db");
        await using (await SharedServer.Open(Options("home"), a => address = a, TimeSpan.Zero))
        {
            Assert.True(SpinWait.SpinUntil(() => File.Exists(spare), 20_000));

            // Who comes and goes after that isn't in there.
            string guest = new('b', 64);
            await Ask(address, guest, "getRoomsToken");
            Assert.StartsWith("OK†", await Ask(address, guest, "deleteAccount"), StringComparison.Ordinal);
        }

        SqliteConnection.ClearAllPools();
        File.WriteAllBytes(Path.Combine(_folder, "home", "kobura.db"), new byte[left]);
        if (left == 0)
        {
            Directory.Delete(Path.Combine(_folder, "home", "keys"), recursive: true);
        }

        await using var server = await SharedServer.Open(Options("home"), a => address = a);
        Assert.NotNull(server!.Spare);
        Assert.StartsWith("home.damaged-", server.Aside, StringComparison.Ordinal);
        Assert.Equal("Ann", (await Ask(address, key, "getRoomsToken")).Split('†')[2]);
    }

    /// <summary>Their game deletes its own note of a dragon or a won card as soon as the server says that it has it.</summary>
    [Fact]
    public async Task What_the_own_server_has_confirmed_is_on_the_disk()
    {
        var options = Options("a");
        options.OldestIsAdmin = true;
        await using var server = await KoburaServer.StartAsync(options);
        using var scope = server.Services.CreateScope();
        const int Full = 2;
        Assert.Equal(Full, scope.ServiceProvider.GetRequiredService<KoburaDb>().Database.SqlQueryRaw<int>("PRAGMA synchronous").AsEnumerable().Single());
    }

    [Fact]
    public async Task Players_get_into_the_rooms_again_after_a_power_cut_that_left_the_keys_empty()
    {
        string address = "", player = new('a', 64);
        await using (await SharedServer.Open(Options("home"), a => address = a))
        {
            await Ask(address, player, "getRoomsToken");
        }

        foreach (string file in Directory.GetFiles(Path.Combine(_folder, "home", "keys")))
        {
            File.WriteAllText(file, "");
        }

        await using var server = await SharedServer.Open(Options("home"), a => address = a);
        Assert.StartsWith("OK†", await Ask(address, player, "getRoomsToken"), StringComparison.Ordinal);
    }

    /// <summary>
    /// Some pages can't be read: of the accounts, so that no server starts with them, or of something that is found out while players go on. Whoever came
    /// since the copy was made and is lost begins anew, under a number that nobody had.
    /// </summary>
    [Theory]
    [InlineData("Ben", true)]
    [InlineData("old700", false)]
    public async Task Of_a_partly_damaged_database_only_what_cant_be_read_is_of_the_day_before(string spoilt, bool isBenLost)
    {
        var options = Options("home");
        string database = Path.Combine(options.Data, "kobura.db"), spare = Path.Combine(options.Data, "kobura-spare.db"), address = "", ann = new('a', 64), ben = new('b', 64);
        await using (await SharedServer.Open(options, a => address = a))
        {
            await Ask(address, ann, "getRoomsToken");
            await Ask(address, ann, "updateUsername", "Ann");
        }

        Change("""
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 3000)
            INSERT INTO "Counters" ("PlayerId", "Name", "Value") SELECT 1, 'old' || i, i FROM n
            """);
        Change($"VACUUM INTO '{spare}'");
        File.SetLastWriteTimeUtc(spare, DateTime.UtcNow.AddDays(-2));
        Change("""UPDATE "Counters" SET "Value" = -"Value"; INSERT INTO "Counters" ("PlayerId", "Name", "Value") VALUES (1, 'new', 1)""");
        await using (await SharedServer.Open(options, a => address = a))
        {
            await Ask(address, ben, "getRoomsToken");
            Assert.Equal("OK†Ben", await Ask(address, ben, "updateUsername", "Ben"));
        }

        long last = (long)Change("""SELECT MAX("Id") FROM "Players" """)!;
        SqliteConnection.ClearAllPools();
        byte[] file = File.ReadAllBytes(database);
        foreach (string text in new[] { "old1500", spoilt })
        {
            for (int at; (at = file.AsSpan().IndexOf(Encoding.UTF8.GetBytes(text))) >= 0;)
            {
                file.AsSpan(at / Page * Page, Page).Clear();
            }
        }

        File.WriteAllBytes(database, file);
        if (!isBenLost)
        {
            await using (await SharedServer.Open(options, static _ => { }, TimeSpan.Zero))
            {
                Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(options.Data, "damaged")), 20_000));
            }
        }

        await using (var server = await SharedServer.Open(options, a => address = a))
        {
            Assert.StartsWith("kobura-damaged-", server!.Aside, StringComparison.Ordinal);
            Assert.Equal(File.GetLastWriteTimeUtc(spare), server.Spare);
            Assert.Equal("Ann", (await Ask(address, ann, "getRoomsToken")).Split('†')[2]);
            Assert.Equal(isBenLost, (await Ask(address, ben, "getRoomsToken")).Split('†')[2] != "Ben");
        }

        Assert.Equal(3001L, Change("""SELECT COUNT(*) FROM "Counters" WHERE "PlayerId" = 1 AND ("Name" = 'new' OR "Name" LIKE 'old%')"""));
        Assert.InRange((long)Change("""SELECT COUNT(*) FROM "Counters" WHERE "Name" LIKE 'old%' AND "Value" > 0""")!, 1, 500);
        Assert.Equal(isBenLost ? last + 1 : last, Change("""SELECT MAX("Id") FROM "Players" """));
        Assert.Null(Change("PRAGMA foreign_key_check"));
        Assert.Equal("ok", Change("PRAGMA integrity_check"));

        object? Change(string sql) => Run(database, sql);
    }

    /// <summary>Others' games would take them for whoever had it: a friend, or somebody who is blocked.</summary>
    [Fact]
    public async Task Who_comes_after_an_old_copy_was_put_back_has_a_number_that_nobody_had()
    {
        var options = Options("home");
        string database = Path.Combine(options.Data, "kobura.db"), copy = Path.Combine(_folder, "copy.db");
        long before = await Newcomer('a');
        Run(database, $"VACUUM INTO '{copy}'");
        long lost = await Newcomer('b');
        SqliteConnection.ClearAllPools();
        File.Delete(database + "-wal");
        File.Copy(copy, database, overwrite: true);
        Run(database, """UPDATE "Players" SET "Created" = datetime("Created", '-1 hour')""");
        Assert.InRange(await Newcomer('c'), lost + 1, before + 100);

        async Task<long> Newcomer(char key)
        {
            string address = "";
            await using (await SharedServer.Open(options, a => address = a))
            {
                await Ask(address, new(key, 64), "getRoomsToken");
            }

            return (long)Run(database, """SELECT MAX("Id") FROM "Players" """)!;
        }
    }

    [Fact]
    public async Task A_game_of_another_build_gets_no_server()
    {
        using var hold = new FileStream(Path.Combine(_folder, "in-use"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        File.WriteAllLines(Path.Combine(_folder, "address"), ["http://127.0.0.1:1", "older"]);
        Assert.Null(await SharedServer.Open(Options(""), static _ => Assert.Fail("It must not play there")));
    }

    /// <summary>What a server leaves that is killed while it brings its database up to date.</summary>
    [Fact]
    public async Task A_torn_upgrade_bars_nobody()
    {
        await using (var database = new SqliteConnection($"Data Source={Path.Combine(_folder, "kobura.db")}"))
        {
            await database.OpenAsync();
            using var command = database.CreateCommand();
            command.CommandText =
                """CREATE TABLE "__EFMigrationsLock" ("Id" INTEGER PRIMARY KEY, "Timestamp" TEXT NOT NULL); INSERT INTO "__EFMigrationsLock" VALUES (1, '2026-01-01')""";
            await command.ExecuteNonQueryAsync();
        }

        await using var server = await KoburaServer.StartAsync(Options("")).WaitAsync(TimeSpan.FromSeconds(30));
    }

    private static object? Run(string database, string sql)
    {
        using var db = new SqliteConnection($"Data Source={database};Pooling=False");
        db.Open();
        using var command = db.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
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
