/*
 * Shares one rooms server among the tests of a class and makes the players' connections to it.
 * Enter makes an account and a token through Token, connects a client and waits; Meet and
 * MeetInThrees build on it to fill a room. Clients make progress only when polled, which Until
 * does for those in the list of clients, so waiting for them has to go through it. Restart
 * replaces the server but keeps its folder, address and clients.
 */
using System.Diagnostics;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomsFixture : IAsyncLifetime
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid().ToString("N"));
    private readonly List<RoomsClient> _clients = [];
    private KoburaServer _server = null!;
    private PlayerTokens _tokens = null!;
    private int _lastRoomNumber;

    public string Address => _server.Address;

    public RoomsTime Time { get; } = new();

    public RoomsOptions Options => Service<RoomsOptions>();

    public T Service<T>()
        where T : notnull => _server.Services.GetRequiredService<T>();

    public async ValueTask InitializeAsync()
    {
        _server = await KoburaServer.StartAsync(new ServerOptions { Data = _folder }, Time);
        _tokens = Service<PlayerTokens>();

        // All tests of a class share the server and the same few players, but each test has connections of its own.
        Options.MostConnectionsPerPlayer = Options.MostRoomsPerHost = 1000;
    }

    public async ValueTask DisposeAsync()
    {
        // Clients go first, while the server they are connected to still runs.
        foreach (var client in _clients)
        {
            await client.DisposeAsync();
        }

        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Random names could look like telephone numbers, which the server refuses.</summary>
    public string NewRoomName() => $"Room {++_lastRoomNumber}";

    public async Task Restart(Func<Task> meanwhile)
    {
        // The address is read before the server ends and given to the new one, so that clients can
        // find it again at the same port. The callback runs while no server is listening.
        string address = Address;
        await _server.DisposeAsync();
        await meanwhile();
        _server = await KoburaServer.StartAsync(new ServerOptions { Data = _folder, Urls = address }, Time);
        _tokens = Service<PlayerTokens>();
        // The options belong to a server's services, so the new server needs the raised limits
        // again.
        Options.MostConnectionsPerPlayer = Options.MostRoomsPerHost = 1000;
    }

    /// <param name="role">The account's new role; null if the role stays.</param>
    public Func<Task<string?>> Token(string name, string? role = null)
    {
        using var scope = _server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var player = db.Players.SingleOrDefault(p => p.NameKey == name) ?? db.Players.Add(new Player { Name = name, NameKey = name }).Entity;
        player.Role = role ?? player.Role;
        // Saved before any token is issued, because a new player gets its number from the database
        // only here.
        db.SaveChanges();

        // After a restart, new connections need tokens from the new server.
        return () => Task.FromResult<string?>(_tokens.Issue(player));
    }

    /// <summary>Closes the rooms of a test. They could hide a later test's room, because a list shows only its first rows.</summary>
    public void LeaveAllRooms() => _clients.ForEach(static c => c.Leave());

    public async Task<RoomsClient> Enter(string name, string version, string? address = null)
    {
        var client = new RoomsClient(address ?? Address, Token(name), Time) { MostSendsPerSecond = 50 };
        // The client must be in the list before the wait below, since Until polls the list and an
        // unpolled client wouldn't become connected.
        _clients.Add(client);
        client.Connect(version);
        await Until(() => client.State == ConnectionState.Connected);
        return client;
    }

    public async Task<(RoomsClient Ann, RoomsClient Ben)> Meet(string version, string? bensAddress = null, string? annsAddress = null)
    {
        var ann = await Enter("Ann", version, annsAddress);
        var ben = await Enter("Ben", version, bensAddress);
        ann.Create(new RoomSettings("Room", 12));
        await Until(() => ann.Room is not null);
        ben.Join("Room");
        await Until(() => ann.Players.Count == 2 && ben.Players.Count == 2);
        return (ann, ben);
    }

    public async Task<(RoomsClient Ann, RoomsClient Ben, RoomsClient Cleo)> MeetInThrees()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Meet(version);
        var cleo = await Enter("Cleo", version);
        cleo.Join("Room");
        // This waits for what Ann and Cleo see, not for Ben's list of players. A test that reads
        // Ben's list should wait for it too.
        await Until(() => ann.Players.Count == 3 && cleo.Me is not null);
        return (ann, ben, cleo);
    }

    public async Task Until(Func<bool> holds, RoomsClient? another = null)
    {
        var watch = Stopwatch.StartNew();
        for (int frames = 0; !holds(); frames++)
        {
            // Fails only when both limits are passed. At 5 ms a frame, 3000 frames take 15
            // seconds, so the 30 seconds decide; at 20 ms a frame they take 60 seconds, so a slow
            // machine gets that long.
            Assert.True(watch.Elapsed < TimeSpan.FromSeconds(30) || frames < 3000, "It didn't happen in time.");
            await Task.Delay(5);
            _clients.ForEach(c => c.Poll());
            // For a client that a test made itself and that isn't in the list.
            another?.Poll();
        }
    }
}
