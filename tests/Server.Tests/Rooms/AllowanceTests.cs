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
    /// <summary>The first word of a connection.</summary>
    private static readonly byte[] Hello = [.. "{\"protocol\":\"messagepack\",\"version\":1}\u001e"u8];

    /// <summary>Whatever comes of it: it would keep the processors from everybody else.</summary>
    [Fact]
    public async Task Who_sends_more_than_any_game_waits()
    {
        var zoe = await rooms.Enter("Zoe", Guid.NewGuid().ToString());
        long start = Stopwatch.GetTimestamp();
        await Task.WhenAll(Enumerable.Range(0, 1100).Select(_ => zoe.Ask(nameof(IRoomsHub.Leave))));
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 1, 100);
    }

    [Fact]
    public async Task Who_only_calls_what_is_not_there_is_cut_off()
    {
        var zoe = await rooms.Enter("Zoe", Guid.NewGuid().ToString());
        await Assert.ThrowsAnyAsync<Exception>(() => Task.WhenAll(Enumerable.Range(0, 300).Select(_ => zoe.Ask("Nothing"))));
        await Assert.ThrowsAsync<InvalidOperationException>(() => zoe.Ask(nameof(IRoomsHub.Leave)));
    }

    [Fact]
    public async Task Who_sends_empty_frames_waits()
    {
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var (bytes, states) = (options.ByteRate, options.StateByteRate);
        (options.ByteRate, options.StateByteRate) = (1000, 1000);
        using var line = new ClientWebSocket();
        line.Options.SetRequestHeader("Authorization", $"Bearer {rooms.Token("Pia")}");
        await line.ConnectAsync(new Uri($"{rooms.Server.Address.Replace("http", "ws", StringComparison.Ordinal)}{IRoomsHub.Path}"), default);
        (options.ByteRate, options.StateByteRate) = (bytes, states);
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < 6000; i++)
        {
            await line.SendAsync(ReadOnlyMemory<byte>.Empty, WebSocketMessageType.Binary, endOfMessage: true, default);
        }

        await line.SendAsync(Hello, WebSocketMessageType.Text, endOfMessage: true, default);
        await line.ReceiveAsync(new byte[100], default);
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 1, 100);
    }

    [Fact]
    public async Task Nobody_has_the_others_make_avatars_all_the_time()
    {
        var ava = await rooms.Enter("Ava", Guid.NewGuid().ToString());
        await ava.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.InRange(await Make(1, 100), 5, 40);

        // Nor one each second, for as long as they like.
        await Task.Delay(4000, TestContext.Current.CancellationToken);
        Assert.InRange(await Make(101, 10), 0, 2);

        async Task<int> Make(int first, int count) => (await Task.WhenAll(Enumerable.Range(first, count).Select(i =>
            ava.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, i), 1, LookRecord.Avatar, Values.Pack([""]), State))))).Count(static a => a == None);
    }

    [Theory]
    [InlineData(1, RoomLimits.CalledOfPlayer)]
    [InlineData(0, RoomLimits.CalledOfRoom)]
    public async Task Nobody_fills_a_room_with_what_all_games_have_to_build(int owner, int most)
    {
        var dee = await rooms.Enter("Dee", Guid.NewGuid().ToString());
        await dee.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = new List<RoomRefusal>();
        for (int i = 1; i <= most + 10; i++)
        {
            answers.Add(await dee.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, i), owner, "dragon", [], State)));
        }

        Assert.Equal(most, answers.Count(static a => a == None));
    }

    [Fact]
    public async Task Who_connects_anew_has_the_others_build_no_more_than_before()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        int built = 0;
        for (int i = 0; i < 4; i++)
        {
            var rob = await rooms.Enter("Rob", version);
            await rob.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            int his = (await rob.Joined).You;
            for (int thing = 1; thing <= 8; thing++)
            {
                built += await rob.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, thing), his, "dragon", [], State)) == None ? 1 : 0;
                await rob.Ask(nameof(IRoomsHub.DestroyObject), ObjectIds.Of(his, thing));
            }
        }

        Assert.InRange(built, 8, 20);
    }

    [Fact]
    public async Task What_somebody_has_filled_the_room_with_while_its_host_was_gone_gives_way()
    {
        string version = Guid.NewGuid().ToString();
        var ben = await rooms.RuleInsteadOfAnn(version);
        for (int i = 1; i <= RoomLimits.CalledOfRoom; i++)
        {
            Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, i), 0, "nothing", [], State)));
        }

        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of((await ann.Joined).You, 1), 0, "monster", [], State)));
    }

    [Fact]
    public async Task Nobody_has_the_server_look_for_their_old_rooms_all_the_time()
    {
        // Nobody else here goes by that name: for a minute the server listens to them no more.
        var rex = await rooms.Enter("Rex", Guid.NewGuid().ToString());
        var answers = new List<RoomRefusal>();
        for (int i = 0; i < 100; i++)
        {
            answers.Add(await rex.Ask(nameof(IRoomsHub.Reopen), Request("Never there"), new Dictionary<long, int>(), 1));
        }

        Assert.InRange(answers.Count(static a => a == NotYours), 10, 70);
    }

    [Fact]
    public async Task No_guest_gathers_all_students_of_a_room()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 100), 2, LookRecord.Avatar, [], State));
        for (int i = 1; i <= 15; i++)
        {
            Assert.Equal(None, await Take(ann, 1, 0, i));
        }

        // Those who are far away stay there once some are with him.
        for (int i = 1; i <= 15; i++)
        {
            Assert.Equal(i < 10 ? None : NotYours, await Take(ben, 2, 2, i));
        }

        var cleo = await rooms.Enter("Cleo", version);
        await cleo.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        Assert.Equal(5, (await cleo.Joined).Objects.Count(static o => o is { Owner: 2, Template: MapThings.Student }));

        static Task<RoomRefusal> Take(RawClient who, int number, int owner, int student) => who.Ask(
            nameof(IRoomsHub.CreateObject),
            new ObjectRow(ObjectIds.Of(number, student), owner, MapThings.Student, Values.Pack([$"Student {student}"]),
                new ObjectState(new Vector3(student < 10 ? student : 900f, 0f, 0f), Quaternion.Identity).ToBytes()));
    }

    [Fact]
    public async Task Guests_bring_few_students_along_and_lead_nobody_away_who_follows_somebody()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, bea, cora) = (await rooms.Enter("Ann", version), await rooms.Enter("Bea", version), await rooms.Enter("Cora", version));
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await bea.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await cora.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int made = 1;
        byte[] calm = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes(), follows = new ObjectState(Vector3.Zero, Quaternion.Identity, new byte[] { 1 }).ToBytes();
        await bea.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 1), 2, LookRecord.Avatar, [], calm));
        await cora.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(3, 1), 3, LookRecord.Avatar, [], calm));
        Assert.Equal(None, await Take(ann, 1, 0, "Mia", calm));
        Assert.Equal(None, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(cora, 3, 3, "Mia", follows));
        Assert.Equal(NotYours, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(ann, 1, 1, "Mia", calm));

        for (int i = 0; i < 6; i++)
        {
            Assert.Equal(i < 4 ? None : TooMuch, await Take(bea, 2, 2, $"Stranger {i}", calm));
        }

        await ann.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [RoomKeys.NoBuilding] = true }), null, null));
        Assert.Equal(NotMaster, await Take(cora, 3, 3, "Somebody", calm));
        Assert.Equal(None, await Take(cora, 3, 3, "Mia", calm));

        Task<RoomRefusal> Take(RawClient who, int number, int owner, string student, byte[] state) =>
            who.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(number, ++made), owner, MapThings.Student, Values.Pack([student]), state));
    }

    [Fact]
    public async Task Nobody_comes_and_goes_all_the_time()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        var pip = await rooms.Enter("Pip", version);
        int came = 0;
        for (int i = 0; i < 90; i++)
        {
            came += await pip.Ask(nameof(IRoomsHub.Join), "Room", "", true) == None ? 1 : 0;
            await pip.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(came, 30, 70);

        // Each time somebody takes up their place the whole room is told to them.
        RawClient[] tim = [await rooms.Enter("Tim", version), await rooms.Enter("Tim", version)];
        await tim[0].Ask(nameof(IRoomsHub.Join), "Room", "", true);
        long seat = (await tim[0].Joined).Seat;
        came = 0;
        for (int i = 1; i < 90; i++)
        {
            came += await tim[i % 2].Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L) == None ? 1 : 0;
        }

        Assert.InRange(came, 30, 70);
    }

    [Fact]
    public async Task Who_comes_and_goes_uses_up_no_numbers_of_others()
    {
        string version = Guid.NewGuid().ToString();
        rooms.NoteOpened("Ann", version, "Room");
        Assert.Equal(None, await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Reopen), Request("Room"),
            new Dictionary<long, int> { [rooms.Account("Ann")] = 1 }, ObjectIds.MostPlayers));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        int his = (await ben.Joined).You;
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", [], State)));
    }

    [Fact]
    public async Task However_much_others_keep_in_a_room_a_newcomer_gets_an_avatar()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate;
        options.ByteRate = RoomLimits.KeptBytes;
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        foreach (string name in (string[])["Gil", "Gus", "Gwen", "Gia"])
        {
            var greedy = await rooms.Enter(name, version);
            await greedy.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            int kept = 0;
            foreach (int bytes in (int[])[47_000, 1000, 50])
            {
                while (await greedy.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, $"{kept++}", Values.Pack([new byte[bytes]]), true) == None)
                {
                }
            }
        }

        options.ByteRate = rate;
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int his = (await ben.Joined).You;
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", Values.Pack([new byte[8000]]), State)));
    }

    [Fact]
    public async Task Who_comes_back_can_keep_no_more_in_the_room_than_before()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var (rate, place) = (options.ByteRate, options.KeepPlace);
        (options.ByteRate, options.KeepPlace) = (RoomLimits.KeptBytes, TimeSpan.Zero);
        var gil = await rooms.Enter("Gil", version);
        await gil.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int made = 0, most = await Fill();
        await gil.DisposeAsync();
        gil = await rooms.Enter("Gil", version);
        while (await gil.Ask(nameof(IRoomsHub.Return), "Room", 1) != None)
        {
            await Task.Delay(200, TestContext.Current.CancellationToken);
        }

        (options.ByteRate, options.KeepPlace) = (rate, place);
        for (int i = 1; i <= most; i++)
        {
            Assert.Equal(None, await gil.Ask(nameof(IRoomsHub.DestroyObject), ObjectIds.Of(1, i)));
        }

        Assert.Equal(most, await Fill());

        async Task<int> Fill()
        {
            int before = made;
            while (await gil.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, made + 1), 0, "ball", Values.Pack([new byte[47_000]]), State)) == None)
            {
                made++;
            }

            return made - before;
        }
    }

    [Fact]
    public async Task Who_comes_into_a_full_room_again_and_again_leaves_the_line_to_others()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate;
        options.ByteRate = RoomLimits.KeptBytes;
        var ida = await rooms.Enter("Ida", version);
        options.ByteRate = rate;
        await ida.Ask(nameof(IRoomsHub.Create), Request("Room"));
        byte[] wall = Encoding.UTF8.GetBytes("0 wall ".PadRight(DocumentKind.Things.EntryBytes, 'x'));
        foreach (int[] some in Enumerable.Range(0, DocumentKind.Things.Most).Chunk(150))
        {
            Assert.Equal(None, await ida.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack(some.Select(i => new DocumentEntry(i, 0, wall)))));
        }

        var ivo = await rooms.Enter("Ivo", version);
        int came = 0;

        // Meanwhile the line gets free again: a slow machine lets him in more often.
        while (came < 500 && await ivo.Ask(nameof(IRoomsHub.Join), "Room", "", true) == None)
        {
            came++;
            await ivo.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(came, 20, 499);
        Assert.Equal(None, await (await rooms.Enter("Ina", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true));
    }

    [Fact]
    public async Task Some_guests_together_fill_nobodys_connection_and_silence_nobody()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        var hope = await rooms.Enter("Hope", version);
        await hope.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int told = 0;
        foreach (string name in (string[])["Hal", "Hans", "Hana", "Hugo"])
        {
            var greedy = await rooms.Enter(name, version);
            await greedy.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            while (await Tell(greedy, 47_000) == None)
            {
                told++;
            }
        }

        Assert.InRange(told, 8, 25);
        Assert.Equal(None, await Tell(hope, 5000));

        static Task<RoomRefusal> Tell(RawClient who, int bytes) =>
            who.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, "RPC", Values.Pack([new byte[bytes]]), false);
    }

    [Fact]
    public async Task No_guest_fills_the_connections_of_others_with_long_names_of_calls()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var (bytes, share) = (options.ByteRate, options.ShareRate);
        (options.ByteRate, options.ShareRate) = (1000, 1000);
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        var noa = await rooms.Enter("Noa", version);
        (options.ByteRate, options.ShareRate) = (bytes, share);
        await noa.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        Assert.Contains(TooFast, await Task.WhenAll(Enumerable.Range(0, 100).Select(_ =>
            noa.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, new string('x', RoomLimits.Name), Array.Empty<byte>(), false))));
    }

    [Fact]
    public async Task Nobody_can_use_up_what_all_share()
    {
        string version = Guid.NewGuid().ToString();
        var first = await rooms.Enter("Kai", version);
        Assert.Equal(RoomClosed, await first.Ask(nameof(IRoomsHub.Create), Request("Closed") with { Open = false }));
        Assert.Equal(None, await (await rooms.Enter("Uma", version)).Ask(nameof(IRoomsHub.Create), Request("Closed")));

        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        for (int i = 0; i < options.ConnectionsOfPlayer; i++)
        {
            await rooms.Enter("Kai", version);
        }

        // Whoever doesn't go when told to is cut off a moment later.
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (int i = 0; i < 50; i++)
            {
                await first.Ask(nameof(IRoomsHub.EnterLobby), version);
                await Task.Delay(100);
            }
        });

        int rate = options.RequestRate;
        options.RequestRate = 100_000;
        var (greedy, other) = (await rooms.Enter("Ida", version), await rooms.Enter("Lou", version));
        options.RequestRate = rate;
        await greedy.Ask(nameof(IRoomsHub.Create), Request("Shared"));
        await other.Ask(nameof(IRoomsHub.Join), "Shared", "", true);
        int most = options.RoomsOfNetwork;
        options.RoomsOfNetwork = 2;
        Assert.Equal(TooMuch, await (await rooms.Enter("Uma", "any other")).Ask(nameof(IRoomsHub.Create), Request("One more")));
        Assert.Equal(None, await (await rooms.Enter("Ria", "any other")).Ask(nameof(IRoomsHub.Create), Request("Her only one")));
        options.RoomsOfNetwork = most;
        var kept = await Task.WhenAll(Enumerable.Range(0, RoomLimits.KeptCallsOfPlayer + 1).Select(i => Keep(greedy, "RPC" + i)));
        Assert.Equal([TooMuch], kept.Where(static answer => answer != None));
        Assert.Equal(None, await Keep(other, "RPC"));
        Assert.Equal(None, await Keep(greedy, "RPC0"));

        static Task<RoomRefusal> Keep(RawClient who, string name) => who.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, name, Array.Empty<byte>(), true);
    }

    [Fact]
    public async Task Who_takes_no_notices_is_hung_up_on_before_they_fill_the_memory()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate;
        options.ByteRate = 100_000_000;
        var eva = await rooms.Enter("Eva", version);
        options.ByteRate = rate;
        await eva.Ask(nameof(IRoomsHub.Create), Request("Room"));

        using var deaf = new ClientWebSocket();
        deaf.Options.SetRequestHeader("Authorization", "Bearer " + rooms.Token("Ben"));
        await deaf.ConnectAsync(new Uri(rooms.Server.Address.Replace("http", "ws") + IRoomsHub.Path), TestContext.Current.CancellationToken);
        await deaf.SendAsync(Hello, WebSocketMessageType.Text, true, TestContext.Current.CancellationToken);
        await Say(nameof(IRoomsHub.EnterLobby), version);
        await Say(nameof(IRoomsHub.Join), "Room", "", true);
        byte[] much = Values.Pack([new byte[RoomLimits.CallBytes - 100]]);
        while (await Tell() == NoSuchPlayer)
        {
            await Task.Delay(50, TestContext.Current.CancellationToken);
        }

        int told = 1;
        while (await Tell() == None && told < 1500)
        {
            told++;
        }

        Assert.InRange(told, 100, 1000);

        Task<RoomRefusal> Tell() => eva.Ask(nameof(IRoomsHub.Call), CallTarget.Player(2).Code, 0, "RPC", much, false);

        Task Say(string request, params object[] arguments) => deaf.SendAsync(
            new MessagePackHubProtocol().GetMessageBytes(new InvocationMessage(request, arguments)), WebSocketMessageType.Binary, true, default).AsTask();
    }

    [Fact]
    public async Task A_flood_is_held_back_and_nobody_comes_in_without_a_token()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = await Task.WhenAll(Enumerable.Range(0, 1000).Select(_ =>
            ann.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, "RPC_Flood", Array.Empty<byte>(), false)));
        Assert.InRange(answers.Count(a => a == None), 100, 600);
        Assert.All(answers, a => Assert.True(a is None or TooFast));

        // Each room that opens is written down.
        var restless = await rooms.Enter("Zoe", Guid.NewGuid().ToString());
        int opened = 0;
        for (int i = 0; i < 80; i++)
        {
            opened += await restless.Ask(nameof(IRoomsHub.Create), Request("Room")) == None ? 1 : 0;
            await restless.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(opened, 50, 70);

        await using var stranger = new RawClient(rooms.Server.Address, null);
        await Assert.ThrowsAsync<HttpRequestException>(stranger.Start);
    }

    [Fact]
    public async Task Endless_names_keep_the_server_from_nobody()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 10; i++)
        {
            Assert.Equal(BadWords, await ann.Ask(nameof(IRoomsHub.Create), Request(new string('n', 60_000))));
        }

        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 3);
    }
}
