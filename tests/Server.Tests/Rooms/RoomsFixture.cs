/*
 * Runs a server on a temporary data folder for a test class and gives its tests clients and direct
 * database changes. Enter is the usual way in: it gets a token from Token, starts a client and
 * enters the lobby. The other helpers prepare accounts, blocks and room names in database scopes
 * of their own, so a test can set up what it needs without going through the hub. Clients are kept
 * in a list until the fixture is disposed.
 */
using Kobura.Protocol.Rooms;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class RoomsFixture : IAsyncLifetime
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid().ToString("N"));
    private readonly List<RawClient> _clients = [];

    /// <summary>
    /// Null until xUnit has awaited InitializeAsync, which happens before the tests run.
    /// </summary>
    public KoburaServer Server { get; private set; } = null!;

    public async ValueTask InitializeAsync() => Server = await KoburaServer.StartAsync(new ServerOptions { Data = _folder });

    /// <summary>
    /// Clients close before the server, and the folder goes last, once the server has stopped.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        foreach (var client in _clients)
        {
            await client.DisposeAsync();
        }

        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Creates the account if there is none, and sets its role.</summary>
    public string Token(string name, string role = "")
    {
        using var scope = Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var player = db.Players.SingleOrDefault(p => p.NameKey == name) ?? db.Players.Add(new Player { Name = name, NameKey = name }).Entity;
        player.Role = role;
        db.SaveChanges();
        return Server.Services.GetRequiredService<PlayerTokens>().Issue(player);
    }

    /// <summary>
    /// Goes through Token to create a missing account, which also resets the stored role to empty.
    /// </summary>
    public long Account(string name)
    {
        Token(name);
        using var scope = Server.Services.CreateScope();
        return scope.ServiceProvider.GetRequiredService<KoburaDb>().Players.Single(p => p.NameKey == name).Id;
    }

    public void RecordOpenedRoom(string name, string version, string room)
    {
        long account = Account(name);
        Change(db => db.RoomNames.Add(new RoomName { Name = RoomName.KeyOf(version, room), PlayerId = account, Given = DateTime.UtcNow }));
    }

    public void Block(string name, string other)
    {
        var (player, blocked) = (Account(name), Account(other));
        Change(db => db.Add(new Acquaintance { PlayerId = player, OtherId = blocked, IsBlocked = true }));
    }

    /// <summary>
    /// Changes the key alone, so asking for the old name afterwards creates a second account.
    /// </summary>
    public void Rename(string name, string newName) => Change(db => db.Players.Single(p => p.NameKey == name).NameKey = newName);

    public void Delete(string name) => Change(db => db.Players.Remove(db.Players.Single(p => p.NameKey == name)));

    public async Task<RawClient> Enter(string name, string version, string role = "")
    {
        var client = new RawClient(Server.Address, Token(name, role));
        // Kept before Start, so a client that fails to start or to enter is still disposed.
        _clients.Add(client);
        await client.Start();
        Assert.Equal(RoomRefusal.None, await client.Ask(nameof(IRoomsHub.EnterLobby), version));
        return client;
    }

    private void Change(Action<KoburaDb> change)
    {
        using var scope = Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        change(db);
        db.SaveChanges();
    }
}
