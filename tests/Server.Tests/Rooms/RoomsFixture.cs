using Kobura.Protocol.Rooms;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

/// <summary>A real server, and connections that may ask what a well-behaved game never would.</summary>
public sealed class RoomsFixture : IAsyncLifetime
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid().ToString("N"));
    private readonly List<RawClient> _clients = [];

    public KoburaServer Server { get; private set; } = null!;

    public async ValueTask InitializeAsync() => Server = await KoburaServer.StartAsync(new ServerOptions { Data = _folder });

    public async ValueTask DisposeAsync()
    {
        foreach (var client in _clients)
        {
            await client.DisposeAsync();
        }

        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>A connection in the lobby of a version.</summary>
    public async Task<RawClient> Enter(string name, string version, string role = "")
    {
        var player = new Player { Name = name, NameKey = name, Role = role };
        var client = new RawClient(Server.Address, Server.Services.GetRequiredService<PlayerTokens>().Issue(player));
        _clients.Add(client);
        await client.Start();
        Assert.Equal(RoomRefusal.None, await client.Ask(nameof(IRoomsHub.EnterLobby), version));
        return client;
    }
}
