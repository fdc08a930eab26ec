using Kobura.Server;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class SharedServerTests : IDisposable
{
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

    [Fact]
    public async Task Whose_data_is_damaged_has_the_account_of_the_day_before()
    {
        string address = "", key = new('a', 64);
        using var http = new HttpClient();
        await using (await SharedServer.Open(Options("home"), a => address = a))
        {
            await Ask("getRoomsToken");
            Assert.Equal("OK†Ann", await Ask("updateUsername", "Ann"));
        }

        string spare = Path.Combine(_folder, "home", "kobura-spare.db");
        await using (await SharedServer.Open(Options("home"), a => address = a, TimeSpan.Zero))
        {
            Assert.True(SpinWait.SpinUntil(() => File.Exists(spare), 20_000));
        }

        SqliteConnection.ClearAllPools();
        File.WriteAllBytes(Path.Combine(_folder, "home", "kobura.db"), new byte[8192]);
        await using var server = await SharedServer.Open(Options("home"), a => address = a);
        Assert.NotNull(server!.Spare);
        Assert.StartsWith("home.damaged-", server.Aside, StringComparison.Ordinal);
        Assert.Equal("Ann", (await Ask("getRoomsToken")).Split('†')[2]);

        async Task<string> Ask(string func, string name = "")
        {
            using var form = new FormUrlEncodedContent([new("func", func), new("user_phone_id", key), new("user_name", name)]);
            using var reply = await http.PostAsync(address + WebFixture.QZ, form);
            return await reply.Content.ReadAsStringAsync();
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

    private ServerOptions Options(string name) => new() { Data = Path.Combine(_folder, name) };
}
