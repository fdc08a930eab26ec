/*
 * Checks that the server copes with a database that is half-written, not ready yet or left behind
 * by a killed process. Each test works in temporary folders of its own and deletes them at the
 * end, and none uses the shared fixture, because starting the server is what is tested. Two tests
 * run KoburaServer inside the test process, while the last one begins with a separate process that
 * can be killed and then opens the same folder again in-process.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Kobura.Server;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class KilledServerTests
{
    /// <summary>Copies a half-written database, like one that a killed server leaves before it has turned on the write-ahead log.</summary>
    [Fact]
    public async Task A_server_that_was_killed_while_creating_its_database_starts_again()
    {
        var (made, left) = (Directory.CreateTempSubdirectory("kobura-half").FullName, Directory.CreateTempSubdirectory("kobura-left").FullName);
        // Without pooling, disposing the connection really closes the file, so the folder can be
        // deleted later.
        using (var half = new SqliteConnection($"Data Source={made}/kobura.db;Pooling=False"))
        {
            half.Open();
            using var command = half.CreateCommand();
            // The tiny cache forces SQLite to write changed pages to the file before the commit.
            // Each of the 400 rows holds 4000 characters, about 1.6 MB in all, and the transaction
            // stays open, so a journal lies beside the file.
            command.CommandText = """
                PRAGMA cache_size=2; CREATE TABLE half (text); BEGIN;
                WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 400) INSERT INTO half SELECT hex(randomblob(2000)) FROM n
                """;
            command.ExecuteNonQuery();
            // The copy must be made while the transaction is open, since closing the connection
            // rolls it back and removes the journal.
            foreach (string file in Directory.GetFiles(made))
            {
                File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
            }
        }

        Assert.True(File.Exists(Path.Combine(left, "kobura.db-journal")));
        await using (await KoburaServer.StartAsync(new ServerOptions { Data = left }))
        {
        }

        Directory.Delete(made, recursive: true);
        Directory.Delete(left, recursive: true);
    }

    [Fact]
    public async Task Requests_wait_until_the_database_is_ready()
    {
        string old = Directory.CreateTempSubdirectory("kobura-old").FullName, made = Directory.CreateTempSubdirectory("kobura-new").FullName, address;
        // This server only finds a usable address, which is free again once it has been disposed.
        await using (var server = await KoburaServer.StartAsync(new ServerOptions { Data = old }))
        {
            address = server.Address;
        }

        using var http = new HttpClient();
        // The start isn't awaited, so that the requests below arrive while the new database is
        // still being made.
        var start = KoburaServer.StartAsync(new ServerOptions { Data = made, Urls = address });
        string reply = "";
        while (reply.Length == 0)
        {
            try
            {
                reply = await Ask(address, "getRoomsToken");
            }
            catch (HttpRequestException) when (!start.IsFaulted)
            {
                // The server doesn't listen yet.
            }
        }

        Assert.StartsWith("OK†", reply);
        await (await start).DisposeAsync();
        Directory.Delete(old, recursive: true);
        Directory.Delete(made, recursive: true);

        async Task<string> Ask(string to, string func)
        {
            using var form = new FormUrlEncodedContent([new("func", func), new("user_phone_id", RandomNumberGenerator.GetHexString(64))]);
            using var response = await http.PostAsync(to + WebFixture.QZ, form);
            return await response.Content.ReadAsStringAsync();
        }
    }

    [Fact]
    public async Task Confirmed_changes_survive_when_the_server_is_killed()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-killed").FullName;
        string device = RandomNumberGenerator.GetHexString(64);
        using var http = new HttpClient();
        string name = "";
        // Killing needs a separate process, as a kill inside the test process would end the tests
        // as well.
        using (var server = Process.Start(new ProcessStartInfo(
            "dotnet", [typeof(KoburaServer).Assembly.Location, "--data", folder, "--urls", "http://127.0.0.1:0"])
        { RedirectStandardOutput = true })!)
        {
            // Port 0 lets the system choose a free port, so the address has to be read from the
            // end of the server's first line of output.
            string address = (await server.StandardOutput.ReadLineAsync())!.Split(' ')[^1];
            await Ask(address, "getRoomsToken");
            for (int i = 0; i < 5; i++)
            {
                name = "Killed" + i;
                Assert.Equal("OK†" + name, await Ask(address, "updateUsername", name));
            }

            // The kill follows the last confirmed change directly, with no orderly shutdown that
            // could still save something.
            server.Kill();
            await server.WaitForExitAsync();
        }

        await using (var server = await KoburaServer.StartAsync(new ServerOptions { Data = folder }))
        {
            Assert.Equal(name, (await Ask(server.Address, "getRoomsToken")).Split('†')[2]);
        }

        Directory.Delete(folder, recursive: true);

        async Task<string> Ask(string address, string func, string name = "")
        {
            using var form = new FormUrlEncodedContent([new("func", func), new("user_phone_id", device), new("user_name", name)]);
            using var response = await http.PostAsync(address + WebFixture.QZ, form);
            return await response.Content.ReadAsStringAsync();
        }
    }
}
