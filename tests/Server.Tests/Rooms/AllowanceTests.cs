/*
 * Checks the limits that keep one player from using up the server or a room: requests, objects,
 * kept calls, connections, memory and unread notices. RoomsFixture gives players who are connected
 * as RawClient, and their requests are answered with a RoomRefusal, where None means success. Each
 * group of players enters with a new GUID as version, so the name "Room" can be used again in
 * every test. Some tests change the RoomsOptions that all tests share, and put the old value back
 * once the player concerned has entered or returned.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Numerics;
using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using static Kobura.Protocol.Rooms.RoomRefusal;
using static Kobura.ServerTests.Rooms.Requests;

namespace Kobura.ServerTests.Rooms;

public sealed class AllowanceTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    /// <summary>
    /// SignalR expects this text before anything else, ended by the character 1E. It is JSON even
    /// though the messages after it are MessagePack.
    /// </summary>
    private static readonly byte[] Handshake = [.. "{\"protocol\":\"messagepack\",\"version\":1}\u001e"u8];

    /// <summary>Each kilobyte of a request counts like one more request.</summary>
    [Theory]
    [InlineData("Zoe", 60, 0)]
    [InlineData("Zac", 6, 10_000)]
    public async Task A_player_who_sends_too_much_has_to_wait(string name, int times, int bytes)
    {
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.RequestsPerSecond;
        // The low rate is set only while this player enters, so the test relies on the server
        // taking over the rate at that moment. Ann enters afterwards with the usual one.
        options.RequestsPerSecond = 5;
        var who = await rooms.Enter(name, Guid.NewGuid().ToString());
        options.RequestsPerSecond = rate;
        var other = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        long start = Stopwatch.GetTimestamp();
        // Zoe sends 60 small requests. Zac sends only 6, but each counts like about eleven, so 66
        // in all. At 5 a second both need several seconds.
        var waits = Task.WhenAll(Enumerable.Range(0, times).Select(_ => who.Ask(nameof(IRoomsHub.Edit), "", new byte[bytes])));
        // Nobody is in a room, so Edit is refused without any work, and only the allowance can
        // cause a delay. Ann's answer must come while the others still wait.
        Assert.Equal(NotInRoom, await other.Ask(nameof(IRoomsHub.Edit), "", Array.Empty<byte>()));
        Assert.False(waits.IsCompleted);
        // Requests beyond the rate are delayed, not dropped: each one gets its answer in the end.
        Assert.All(await waits, static answer => Assert.Equal(NotInRoom, answer));
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 1, 100);
    }

    [Theory]
    [InlineData(1, RoomLimits.MostSummonedObjectsOfPlayer)]
    [InlineData(0, RoomLimits.MostSummonedObjectsOfRoom)]
    public async Task The_objects_of_a_player_and_of_a_room_are_limited(int owner, int most)
    {
        var dee = await rooms.Enter("Dee", Guid.NewGuid().ToString());
        await dee.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = new List<RoomRefusal>();
        // Tries ten more than allowed. Owner 1 is Dee, who made the room, and owner 0 is the room
        // itself, which has a limit of its own.
        for (int i = 1; i <= most + 10; i++)
        {
            answers.Add(await dee.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, i), owner, "dragon", [], StateAtOrigin)));
        }

        Assert.Equal(most, answers.Count(static a => a == None));
    }

    [Fact]
    public async Task Guests_cant_take_a_student_who_follows_another_player()
    {
        string version = Guid.NewGuid().ToString();
        // The players get the numbers 1, 2 and 3 in the order in which they come into the room.
        // The ids and owners below depend on it.
        var (ann, bea, cora) = (await rooms.Enter("Ann", version), await rooms.Enter("Bea", version), await rooms.Enter("Cora", version));
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await bea.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await cora.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        // The avatars use 1 as the second part of their ids. Take counts up before use and so
        // begins with 2, and no id comes twice.
        int made = 1;
        // The additional byte in the state marks a student who follows somebody.
        byte[] calm = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes(), follows = new ObjectState(Vector3.Zero, Quaternion.Identity, new byte[] { 1 }).ToBytes();
        await bea.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 1), 2, LookRecord.Avatar, [], calm));
        await cora.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(3, 1), 3, LookRecord.Avatar, [], calm));
        Assert.Equal(None, await Take(ann, 1, 0, "Mia", calm));
        Assert.Equal(None, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(cora, 3, 3, "Mia", follows));
        // Bea could take Mia from Ann while Mia was calm, but now she follows Cora. Ann, who made
        // the room, may still take her.
        Assert.Equal(NotYours, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(ann, 1, 1, "Mia", calm));

        Task<RoomRefusal> Take(RawClient who, int number, int owner, string student, byte[] state) =>
            who.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(number, ++made), owner, MapThings.StudentTemplate, Values.Pack([student]), state));
    }

    [Fact]
    public async Task Numbers_of_players_are_given_out_again_when_all_are_used_up()
    {
        string version = Guid.NewGuid().ToString();
        rooms.RecordOpenedRoom("Ann", version, "Room");
        // Ann opens the room again with herself as number 1 and the highest possible number as the
        // last one given. Ben can't get a higher one, so he needs a number that is free again.
        Assert.Equal(None, await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Reopen), Request("Room"),
            new Dictionary<long, int> { [rooms.Account("Ann")] = 1 }, ObjectIds.HighestPlayerNumber));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        int his = (await ben.Joined).You;
        // Creating an object shows that Ben's number is fit for use, since the number is a part of
        // the object's id.
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", [], StateAtOrigin)));
    }

    [Fact]
    public async Task A_newcomer_gets_an_avatar_even_if_others_have_used_up_the_rooms_memory()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        foreach (string name in (string[])["Gil", "Gus", "Gwen", "Gia"])
        {
            var greedy = await rooms.Enter(name, version);
            await greedy.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            int kept = 0;
            // Goes from large to small calls, each size until it is refused, so that in the end
            // not even 50 bytes more are accepted. Every call has a new name, because one with a
            // known name takes no further place.
            foreach (int bytes in (int[])[47_000, 1000, 50])
            {
                while (await greedy.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, $"{kept++}", Values.Pack([new byte[bytes]]), true) == None)
                {
                }
            }
        }

        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int his = (await ben.Joined).You;
        // Ben's object carries 8000 bytes, far more than the others could still add, and must be
        // accepted all the same.
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", Values.Pack([new byte[8000]]), StateAtOrigin)));
    }

    [Fact]
    public async Task Returning_to_a_room_doesnt_raise_the_limit_for_kept_objects()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var place = options.PlaceTimeout;
        // Gil's place must not be held for him after he leaves, so that he really has to come
        // back. The old value returns only when he is in the room again.
        options.PlaceTimeout = TimeSpan.Zero;
        var gil = await rooms.Enter("Gil", version);
        await gil.Ask(nameof(IRoomsHub.Create), Request("Room"));
        // Ann stays in the room while Gil is away, so that it isn't left empty.
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int made = 0, most = await Fill();
        await gil.DisposeAsync();
        gil = await rooms.Enter("Gil", version);
        // The server may need a moment to notice that the old connection has ended, so Gil asks
        // again until he is let in as number 1.
        while (await gil.Ask(nameof(IRoomsHub.Return), "Room", 1) != None)
        {
            await Task.Delay(200, TestContext.Current.CancellationToken);
        }

        options.PlaceTimeout = place;
        // The first filling made the ids 1 to most without a gap. They belong to the room, owner
        // 0, so they are still there after Gil's absence.
        for (int i = 1; i <= most; i++)
        {
            Assert.Equal(None, await gil.Ask(nameof(IRoomsHub.DestroyObject), ObjectIds.Of(1, i)));
        }

        // If his return had given him a new allowance on top of the old one, more objects than the
        // first time would fit now.
        Assert.Equal(most, await Fill());

        async Task<int> Fill()
        {
            int before = made;
            // A refused object doesn't raise the counter, so ids have no gaps. If 5 fit at first,
            // the second filling makes 6 to 10 and returns 10 - 5 = 5.
            while (await gil.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, made + 1), 0, "ball", Values.Pack([new byte[47_000]]), StateAtOrigin)) == None)
            {
                made++;
            }

            return made - before;
        }
    }

    [Fact]
    public async Task Connections_and_kept_calls_of_one_player_are_limited()
    {
        string version = Guid.NewGuid().ToString();
        var first = await rooms.Enter("Kai", version);
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        // Together with the first connection this makes one more than allowed.
        for (int i = 0; i < options.MostConnectionsPerPlayer; i++)
        {
            await rooms.Enter("Kai", version);
        }

        // The server tells the oldest connection to leave, and cuts it off a moment later if it stays.
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            // Asks for about five seconds at most. A request fails as soon as the connection is
            // cut, and if none does, the missing exception fails the test.
            for (int i = 0; i < 50; i++)
            {
                await first.Ask(nameof(IRoomsHub.EnterLobby), version);
                await Task.Delay(100);
            }
        });

        var (greedy, other) = (await rooms.Enter("Ida", version), await rooms.Enter("Lou", version));
        await greedy.Ask(nameof(IRoomsHub.Create), Request("Shared"));
        await other.Ask(nameof(IRoomsHub.Join), "Shared", "", true);
        // One call more than allowed, each with its own name, so exactly one must be refused.
        var kept = await Task.WhenAll(Enumerable.Range(0, RoomLimits.MostKeptCallsOfPlayer + 1).Select(i => Keep(greedy, "RPC" + i)));
        Assert.Equal([TooMuch], kept.Where(static answer => answer != None));
        // The limit belongs to the player and not to the room, so Lou can still keep a call. Ida
        // can repeat RPC0, because a call kept under a known name takes no new place.
        Assert.Equal(None, await Keep(other, "RPC"));
        Assert.Equal(None, await Keep(greedy, "RPC0"));

        static Task<RoomRefusal> Keep(RawClient who, string name) => who.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, name, Array.Empty<byte>(), true);
    }

    [Fact]
    public async Task A_client_that_reads_no_notices_is_disconnected()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.RequestsPerSecond;
        // Eva has to send hundreds of large calls quickly, so she enters with a rate that won't
        // slow her down.
        options.RequestsPerSecond = 1_000_000;
        var eva = await rooms.Enter("Eva", version);
        await eva.Ask(nameof(IRoomsHub.Create), Request("Room"));
        options.RequestsPerSecond = rate;

        // A bare socket that nobody reads from, so the notices for Ben pile up. RawClient isn't
        // used for him for this reason.
        using var silent = new ClientWebSocket();
        silent.Options.SetRequestHeader("Authorization", "Bearer " + rooms.Token("Ben"));
        await silent.ConnectAsync(new Uri(rooms.Server.Address.Replace("http", "ws") + IRoomsHub.Path), TestContext.Current.CancellationToken);
        await silent.SendAsync(Handshake, WebSocketMessageType.Text, true, TestContext.Current.CancellationToken);
        await Say(nameof(IRoomsHub.EnterLobby), version);
        await Say(nameof(IRoomsHub.Join), "Room", "", true);
        byte[] much = Values.Pack([new byte[RoomLimits.MostPayloadBytes - 100]]);
        // Ben's requests are sent without waiting for answers, so Eva tries until the server knows
        // him as a player of the room.
        while (await Tell() == NoSuchPlayer)
        {
            await Task.Delay(50, TestContext.Current.CancellationToken);
        }

        // Starts with 1, because the loop above ended with a call that was delivered.
        int told = 1;
        while (await Tell() == None && told < 1500)
        {
            told++;
        }

        // At least 100 notices show that a slow client isn't cut off at once. The upper bound
        // shows that the server doesn't collect them without end, and the 1500 above only stops
        // the loop.
        Assert.InRange(told, 100, 1000);

        Task<RoomRefusal> Tell() => eva.Ask(nameof(IRoomsHub.Call), CallTarget.Player(2).Code, 0, "RPC", much, false);

        // The message has no invocation id, so by the rules of SignalR the server sends no result
        // for it.
        Task Say(string request, params object[] arguments) => silent.SendAsync(
            new MessagePackHubProtocol().GetMessageBytes(new InvocationMessage(request, arguments)), WebSocketMessageType.Binary, true, default).AsTask();
    }

    [Fact]
    public async Task Connections_without_a_token_are_refused()
    {
        await using var stranger = new RawClient(rooms.Server.Address, null);
        // The refusal comes as an HTTP error while connecting, before any request to the hub is
        // possible.
        await Assert.ThrowsAsync<HttpRequestException>(stranger.Start);
    }

    [Fact]
    public async Task Very_long_names_are_refused_quickly()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 10; i++)
        {
            Assert.Equal(BadWords, await ann.Ask(nameof(IRoomsHub.Create), Request(new string('n', 60_000))));
        }

        // Ten names of 60,000 letters may take three seconds together, which a check of words
        // whose time grows with the square of the length would hardly manage.
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 3);
    }
}
