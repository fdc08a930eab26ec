/*
 * Plays a request whose answer gets lost between a real server and the game, and checks that
 * repeating it does not use up a second surprise. The game talks to BadLine, a small relay on the
 * loopback address, which hands the bytes on to KoburaServer. While IsBad is set, requests still
 * reach the server but the game's connection closes without an answer.
 */
using System.Net;
using System.Net.Sockets;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Protocol.Bag;
using Kobura.Server;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class LostAnswerTests
{
    [Fact]
    public async Task A_request_repeated_after_a_lost_answer_uses_up_one_surprise_and_tells_what_was_in_it()
    {
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        // The server keeps its data inside the fixture's storage folder. Variables declared with
        // using are disposed in reverse order, so the server stops before the fixture goes.
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        using var line = new BadLine(new Uri(server.Address).Port);
        GameState.ServerAddress = line.Address;
        await WebApi.Ask("getBasicInformationV3");
        int before = (await Bag()).Surprises;

        line.IsBad = true;
        // The server has carried out this request, but the game cannot know that and reports it as
        // not handled.
        Assert.False((await WebApi.Ask("unlockItem")).IsHandled);
        line.IsBad = false;
        // This repeat must get the result of the first try. The bag is therefore one surprise
        // short, not two, and the message names the single item that lies in it.
        string found = (await WebApi.Ask("unlockItem")).Message;
        var bag = await Bag();
        Assert.Equal(before - 1, bag.Surprises);
        Assert.Contains(GearKind.Find(Assert.Single(bag.Items).Kind)!.Name, found, StringComparison.Ordinal);

        // Once an answer has arrived, the same call counts as a new request and opens another
        // surprise, which makes two in all.
        Assert.True((await WebApi.Ask("unlockItem")).IsOk);
        Assert.Equal(before - 2, (await Bag()).Surprises);

        static async Task<BagState> Bag() => Records.FromJson<BagState>((await WebApi.Ask("loadInventory")).Text);
    }

    /// <summary>A connection that brings all requests to the server. While it is bad, no answers come back.</summary>
    private sealed class BadLine : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system pick a free port, and Address reads the chosen one back after
        /// Start.
        /// </summary>
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly int _serverPort;

        public BadLine(int server)
        {
            _serverPort = server;
            _listener.Start();
            // Nobody awaits the loop. It runs until Dispose stops the listener, which makes the
            // pending accept fail.
            _ = Serve();
        }

        public string Address => $"http://{_listener.LocalEndpoint}";

        public bool IsBad { get; set; }

        public void Dispose() => _listener.Dispose();

        private async Task Serve()
        {
            while (true)
            {
                _ = Join(await _listener.AcceptTcpClientAsync());
            }
        }

        private async Task Join(TcpClient game)
        {
            using var server = new TcpClient();
            using (game)
            {
                await server.ConnectAsync(IPAddress.Loopback, _serverPort);
                var (there, back) = (server.GetStream(), game.GetStream());
                // Requests are copied without waiting, so that both directions run at the same
                // time.
                _ = back.CopyToAsync(there);
                byte[] piece = new byte[4096];
                // IsBad is looked at only after a piece of the answer has been read, when the
                // server has already acted. Leaving the loop closes both connections, and the
                // piece is dropped.
                while (await there.ReadAsync(piece) is > 0 and var length && !IsBad)
                {
                    await back.WriteAsync(piece.AsMemory(0, length));
                }
            }
        }
    }
}
