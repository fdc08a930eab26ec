/*
 * Simulates a school class: 30 new players, reached through one fixture server, send their web
 * requests at the same time and then meet in one room. InitializeAsync first restarts the server
 * with the rates of a fresh ServerOptions, so the load meets the default limits. The test itself
 * registers the players, lets Play run for each of them concurrently and hands the same devices to
 * MeetInRoom. A refusal at any of these steps fails the test.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Web;
using Kobura.ServerTests.Rooms;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class ClassTests : IAsyncLifetime
{
    private const int Children = 30;

    private static readonly string Photo = Convert.ToBase64String(Pictures.Png(RandomNumberGenerator.GetBytes(160 * 140 * 4), 160, 140));

    private readonly WebFixture _school = new();

    public async ValueTask InitializeAsync()
    {
        var usual = new ServerOptions();
        // A fresh ServerOptions supplies all three limits, so a changed default is tested here
        // without an edit.
        await _school.Restart(options => (options.PlayerRate, options.AddressRate, options.AccountsPerHour) = (usual.PlayerRate, usual.AddressRate, usual.AccountsPerHour));
    }

    public ValueTask DisposeAsync() => _school.DisposeAsync();

    [Fact]
    public async Task Thirty_children_behind_one_address_can_play_without_refusals()
    {
        string[] devices = await Task.WhenAll(Enumerable.Range(0, Children).Select(_ => _school.NewPlayer()));
        // Task.WhenAll keeps the order of its input, so numbers[i] belongs to devices[i]. Play
        // relies on this to leave out the player's own number, which makes 29 friend requests for
        // each child.
        long[] numbers = await Task.WhenAll(devices.Select(async d => (await _school.Profile(d)).GetProperty("accountNumber").GetInt64()));
        await Task.WhenAll(devices.Select(Play));
        await MeetInRoom(devices);

        async Task Play(string device)
        {
            await Get("uploadAvatar", ("avatarbase64", Photo), ("idle", "0"));
            foreach (long classmate in numbers.Where((_, i) => devices[i] != device))
            {
                await Get("addNewFriend", ("new_friend", $"{classmate}"));
            }

            for (int i = 0; i < 3; i++)
            {
                string said = await Get("archiveChatMessageGlobal", ("user_message", $"Who comes to the fair? {i}"), ("bg_highlight", ""), ("last", "0"), ("amount", "30"));
                Assert.Equal("OK", JsonSerializer.Deserialize<ChatPage>(said)!.Status);
                await Get("uploadCreation", ("kind", "photo"), ("name", $"Photo {i}"), ("data", Photo), ("picture", Photo), ("text", ""));
                // The length grows by one each round, so no two backups of a player are equal.
                await Get("updateBackup", ("user_safe_game", new string('s', 300_000 + i)));
                await Get("updateDefaultMapIfPossible", ("content", CubeText.Write(Enumerable.Range(0, 5000).Select(static n => new DocumentEntry(n, 0, [1])))));
                if (device != devices[0])
                {
                    await Get("sendPM", ("message_for", $"{numbers[0]}"), ("message", "Hello!"));
                }
            }

            async Task<string> Get(string func, params (string Name, string Value)[] fields)
            {
                string reply = await _school.Ask(device, func, fields);
                // Replies come as text that starts with OK or as a JSON object. Anything else
                // counts as a refusal and throws with the name of the function, which Task.WhenAll
                // passes on to the test.
                return reply.StartsWith("OK", StringComparison.Ordinal) || reply.StartsWith('{') ? reply : throw new InvalidOperationException($"{func}: {reply}");
            }
        }
    }

    private async Task MeetInRoom(string[] devices)
    {
        List<RawClient> clients = [];
        try
        {
            foreach (string device in devices)
            {
                // The token is the second field of the reply, after OK.
                clients.Add(new RawClient(_school.Server.Address, (await _school.Ask(device, "getRoomsToken")).Split('†')[1]));
            }

            await Task.WhenAll(clients.Select(static c => c.Start()));
            await All(static c => c.Ask(nameof(IRoomsHub.EnterLobby), "class QZ"));
            Assert.Equal(RoomRefusal.None, await clients[0].Ask(nameof(IRoomsHub.Create), new RoomRequest("Class", Children, "", true, true, [], [])));
            // The creator doesn't join its own room. It reports None without asking, so that All
            // can check one answer for each client.
            await All(c => c == clients[0] ? Task.FromResult(RoomRefusal.None) : c.Ask(nameof(IRoomsHub.Join), "Class", "", true));
            for (int i = 0; i < 3; i++)
            {
                // No child writes faster than this.
                await Task.Delay(TimeSpan.FromSeconds(2), TestContext.Current.CancellationToken);
                await All(static c => c.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, RoomLine.Deed, Values.Pack(["Here I am", "Blue"]), false));
            }
        }
        finally
        {
            // Clients are added one by one, so this also disposes those made before a later step
            // failed.
            await Task.WhenAll(clients.Select(static c => c.DisposeAsync().AsTask()));
        }

        async Task All(Func<RawClient, Task<RoomRefusal>> ask) => Assert.All(await Task.WhenAll(clients.Select(ask)), static answer => Assert.Equal(RoomRefusal.None, answer));
    }
}
