/*
 * Checks what players may see of one another and how reports, verdicts and bans act on names,
 * pictures and rooms. Requests go to the server through web.Ask, while Enter opens a RawClient
 * connection to the rooms hub and brings it into a lobby; web.Change sets roles and other rows
 * that would take long to reach by playing. The tests share one server, so they make new players,
 * use room names of their own and filter the list of reports by account number. Hub messages
 * arrive on their own time, so tests poll for them, often for a later marker that proves an
 * earlier change has gone out.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Kobura.Protocol.Economy;
using Kobura.Protocol.Pets;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Kobura.Server.Rooms;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Kobura.ServerTests.Rooms;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class ProfileTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task A_players_page_shows_friends_and_old_names_only_to_friends()
    {
        var (ann, ben, tom, zed) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        string before = await web.Name(ann);
        await Befriend(ben);
        // Ann asks Tom before she changes her name, but Tom answers after both have new names. He
        // must still count as a friend and see her old name.
        await web.Ask(ann, "addNewFriend", ("new_friend", await Number(tom)));
        await web.Ask(ann, "changeUsername", ("user_name", "Ann of today"));

        await web.Ask(tom, "changeUsername", ("user_name", "Tom of today"));
        await web.Ask(tom, "addNewFriend", ("new_friend", await Number(ann)));

        // The server puts a zero-width space behind the "<", so the text no longer contains a
        // complete size tag. The reply carries the changed text, which is also what strangers read
        // later.
        Assert.Equal("OK†I like <\u200Bsize=90>rain", await web.Ask(ann, "updateWallboardAboutMe", ("message", "I like <size=90>rain")));

        var (friend, later, stranger) = (await Page(ben), await Page(tom), await Page(zed));
        Assert.Equal(("Ann of today", before, 2), (friend.Player.Name, friend.OldNames.Single().Text, friend.Friends.Count));
        // Ann has two friends, Ben and Tom, so both of them see the same count.
        Assert.Equal((1, 2), (later.OldNames.Count, later.Friends.Count));
        Assert.Equal((0, 0, "I like <\u200Bsize=90>rain"), (stranger.OldNames.Count, stranger.Friends.Count, stranger.AboutMe));

        Assert.Equal("OK", await web.Ask(ann, "forgetOldNames"));
        Assert.Empty((await Page(ben)).OldNames);

        async Task<PlayerProfile> Page(string viewer) => JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(viewer, "getWallboard", ("player", await Number(ann))))!;

        // A friendship needs a request from both sides; one alone leaves the two as strangers.
        async Task Befriend(string friend)
        {
            await web.Ask(ann, "addNewFriend", ("new_friend", await Number(friend)));
            await web.Ask(friend, "addNewFriend", ("new_friend", await Number(ann)));
        }
    }

    [Fact]
    public async Task Strangers_see_a_players_picture_only_after_a_moderators_approval()
    {
        var (ann, ben, zed, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        // Paint returns text with a comma, and the part behind it is the Base64 picture that
        // uploadAvatar takes.
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1], number = await Number(ann);
        await web.MarkVerified(ann);
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Ask(ann, "uploadAvatar", ("idle", "0"), ("avatarbase64", picture));
        // Ann doesn't answer Zed's request, so Zed remains a stranger, while Ben becomes a friend
        // through requests in both directions.
        await web.Ask(zed, "addNewFriend", ("new_friend", number));
        await web.Ask(ben, "addNewFriend", ("new_friend", number));
        await web.Ask(ann, "addNewFriend", ("new_friend", await Number(ben)));
        Assert.Equal((false, true), (await Sees(zed), await Sees(ben)));

        // The role alone doesn't show the picture on the page; the judge gets its number from the
        // open report instead.
        Assert.Equal(0, JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(judge, "getWallboard", ("player", number)))!.Player.Picture);

        // Complaints of players who can't see the picture don't hide it.
        foreach (string stranger in (string[])[await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer()])
        {
            await web.MarkVerified(stranger);
            await Report(stranger);
        }

        Assert.True(await Sees(ben));

        // Keeps the number of the first picture. The next upload gets a new number even though the
        // bytes are the same, so a verdict on the old number must fail. That way nobody approves a
        // picture that was exchanged after they looked at it.
        var waiting = await Waiting();
        await web.Ask(ann, "uploadAvatar", ("idle", "0"), ("avatarbase64", picture));
        Assert.StartsWith("FAIL", await Pass(judge, waiting));
        // The number is current this time, so the refusal is due to Ben not being a moderator.
        Assert.StartsWith("FAIL", await Pass(ben, await Waiting()));
        Assert.False(await Sees(zed));

        // Blocking takes away what the friendship allowed, before any moderator has approved the
        // picture.
        await web.Ask(ann, "blockForever", ("player", await Number(ben)));
        Assert.False(await Sees(ben));
        Assert.Equal("OK", await Pass(judge, await Waiting()));
        // After the approval three complaints of players no longer hide the picture, but a single
        // one of a moderator does.
        foreach (string by in (string[])[await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer()])
        {
            await web.MarkVerified(by);
            await Report(by);
        }

        Assert.True(await Sees(zed));

        await Report(judge);
        Assert.False(await Sees(zed));

        // Expects OK even where the complaint changes nothing, so the reply doesn't tell the
        // reporter whether it had an effect.
        async Task Report(string by) => Assert.Equal("OK", await web.Ask(by, "flagUsername", ("player", number), ("kind", $"{(int)ReportKind.Picture}")));

        // Other tests leave reports on the shared server, so the list is narrowed to pictures of
        // Ann. First throws if there is none.
        async Task<ListedPlayer> Waiting() => JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!
            .First(r => r.Kind == ReportKind.Picture && r.About.Id.ToString(CultureInfo.InvariantCulture) == number).About;

        // Sends the picture's number along with the verdict, which lets the server compare it with
        // the picture that is current.
        Task<string> Pass(string by, ListedPlayer seen) =>
            web.Ask(by, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.PictureForAll}"), ("picture", $"{seen.Picture}"));

        // Asks in two ways and demands that they agree: a picture number above 0 on the page goes
        // with a picture that can be fetched, and 0 with a refusal.
        async Task<bool> Sees(string viewer)
        {
            bool isListed = JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(viewer, "getWallboard", ("player", number)))!.Player.Picture > 0;
            Assert.StartsWith(isListed ? "OK†" : "FAIL", await web.Ask(viewer, "getPlayerPicture", ("player", number)));
            return isListed;
        }
    }

    [Fact]
    public async Task Complaints_about_an_old_picture_dont_hide_the_new_one_from_friends()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        string number = await Number(ann);
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Ask(ben, "addNewFriend", ("new_friend", number));
        await web.Ask(ann, "addNewFriend", ("new_friend", await Number(ben)));
        await Show();
        // Marks the first picture as passed directly in the database. Complaints of players who
        // can't see a picture don't hide it, so without this step the three below would show
        // nothing.
        await web.Change(ann, static (player, db) => db.Avatars.Single(a => a.PlayerId == player.Id).Passed = 1);
        for (int i = 0; i < 3; i++)
        {
            string stranger = await web.NewPlayer();
            await web.MarkVerified(stranger);
            Assert.Equal("OK", await web.Ask(stranger, "flagUsername", ("player", number), ("kind", $"{(int)ReportKind.Picture}")));
        }

        // The same bytes are uploaded again and still count as a new picture, to which the three
        // complaints don't belong.
        await Show();
        Assert.StartsWith("OK†", await web.Ask(ben, "getPlayerPicture", ("player", number)));

        Task Show() => web.Ask(ann, "uploadAvatar", ("idle", "0"), ("avatarbase64", new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1]));
    }

    [Theory]
    [InlineData(ReportKind.Building)]
    [InlineData(ReportKind.Room)]
    public async Task Moderators_see_a_picture_of_reported_buildings_and_can_forbid_building(ReportKind kind)
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        string number = await Number(ann), view = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        await web.Change(judge, static p => p.Role = "Admin");
        // The reporter's game sends the picture of the building or room as Base64 with the
        // complaint.
        Assert.Equal("OK", await web.Ask(ben, "flagUsername", ("player", number), ("kind", $"{(int)kind}"), ("view", view)));
        // Ann is new in each run of the theory, so exactly one open report can be about her.
        var report = Assert.Single(await Open());
        Assert.True(report.HasView);
        Assert.StartsWith("OK†", await web.Ask(judge, "getPlayerPicture", ("player", number), ("report", $"{report.Id}")));
        // Ben sent this picture himself, yet he can't fetch it from the report, as he is no
        // moderator.
        Assert.StartsWith("FAIL†", await web.Ask(ben, "getPlayerPicture", ("player", number), ("report", $"{report.Id}")));
        // Naming the report closes it along with the verdict, which is why the list is empty
        // afterwards.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.NoBuilding}"), ("report", $"{report.Id}")));
        Assert.Empty(await Open());
        // Ann's game learns from this request whether she may build: BANNED after the first
        // verdict, OK after the second.
        Assert.StartsWith("BANNED†", await web.Ask(ann, "trackSpammers"));

        // No report is named here, so a ban can be lifted without an open complaint.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.BuildingAgain}")));
        Assert.Equal("OK", await web.Ask(ann, "trackSpammers"));

        async Task<IEnumerable<OpenReport>> Open() => JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!
            .Where(r => r.About.Id.ToString(CultureInfo.InvariantCulture) == number);
    }

    [Fact]
    public async Task The_owner_of_ready_made_content_cant_be_reported_or_renamed()
    {
        var (ann, judge) = (await web.NewPlayer(), await web.NewPlayer());
        string nobody = "";
        // One lambda does two things: it makes the judge an admin and copies the id of the player
        // with NobodyKey into the captured variable. The change must be complete before the
        // requests below use that id.
        await web.Change(judge, (p, db) => (p.Role, nobody) = ("Admin", $"{db.Players.Single(static o => o.NameKey == Player.NobodyKey).Id}"));
        Assert.StartsWith("FAIL†", await web.Ask(ann, "flagUsername", ("player", nobody), ("kind", "0")));
        Assert.StartsWith("FAIL†", await web.Ask(judge, "decideAboutPlayer", ("player", nobody), ("verdict", $"{(int)Verdict.NewName}")));
        Assert.StartsWith("OK†", await web.Ask(ann, "deleteAccount"));
    }

    [Fact]
    public async Task A_scan_uses_the_servers_counts_and_leaves_out_what_the_player_hides()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        // Eight hugs counted by the server are enough for the personality "Warm heart".
        for (int i = 0; i < 8; i++)
        {
            await web.Ask(ann, "incrementHug");
        }

        var scan = await Scan(ben);
        Assert.Equal(("Warm heart", 0, null), (scan.Personality, scan.Hostility, scan.Play));
        // One heartbeat adds five minutes. Ann sees them herself at once, Ben only after she sets
        // shows_play to 1.
        await web.Ask(ann, "incrementHeartbeat");
        Assert.Equal(5, (await Scan(ann)).Play!.Minutes);
        await web.Ask(ann, "updatePrivacy", ("shows_room", "1"), ("shows_play", "1"), ("strangers_write", "1"));
        Assert.Equal(5, (await Scan(ben)).Play!.Minutes);

        async Task<PlayerScan> Scan(string viewer) => JsonSerializer.Deserialize<PlayerScan>(await web.Ask(viewer, "readScanPlayerDetail", ("player", await Number(ann))))!;
    }

    [Fact(Timeout = 30_000)]
    public async Task The_lobby_names_a_host_only_while_the_host_allows_it()
    {
        string ann = await web.NewPlayer(), name = await web.Name(ann);
        // The stranger joins no room and just listens in the lobby, so what it receives is what
        // any player there is told.
        await using RawClient host = await Enter(ann), guest = await Enter(await web.NewPlayer()), stranger = await Enter(await web.NewPlayer());
        Assert.Equal(RoomRefusal.None, await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Room", 4, "", true, true, [], [])));
        Assert.Equal(RoomRefusal.None, await guest.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        await WaitForHost(name);
        await Show("0");
        await WaitForHost("");

        // The guest keeps the room alive while Ann is away, so her setting must also reach rooms
        // she has left. The client is disposed again at the end of the method and has to bear
        // that.
        await host.DisposeAsync();
        await Show("1");
        await WaitForHost(name);

        Task<string> Show(string isShown) => web.Ask(ann, "updatePrivacy", ("shows_room", isShown), ("shows_play", "0"), ("strangers_write", "1"));

        async Task WaitForHost(string expected)
        {
            // A room that isn't listed yet gives null, which differs from "" as well, so a missing
            // room isn't mistaken for a hidden host. The test's timeout cancels the delay and ends
            // a wait that would go on forever.
            while (stranger.RoomsEverListed.GetValueOrDefault("Room")?.Host != expected)
            {
                await Task.Delay(5, TestContext.Current.CancellationToken);
            }
        }
    }

    [Fact]
    public async Task A_guest_whom_the_host_blocks_is_put_out_and_cant_return()
    {
        string ann = await web.NewPlayer(), ben = await web.NewPlayer();
        await using RawClient host = await Enter(ann), guest = await Enter(ben);
        Assert.Equal(RoomRefusal.None, await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Refuge", 4, "", true, true, [], [])));
        Assert.Equal(RoomRefusal.None, await guest.Ask(nameof(IRoomsHub.Join), "Refuge", "", true));
        await web.Ask(ann, "blockForever", ("player", await Number(ben)));
        // Ben was inside when Ann blocked him, and a plain join must now be refused.
        Assert.Equal(RoomRefusal.PutOut, await guest.Ask(nameof(IRoomsHub.Join), "Refuge", "", true));

        string carl = await web.NewPlayer();
        // Not declared with await using, because Carl's connection has to end in the middle of the
        // test: he is blocked while away.
        var before = await Enter(carl);
        Assert.Equal(RoomRefusal.None, await before.Ask(nameof(IRoomsHub.Join), "Refuge", "", true));
        // The seat is what a returning player shows to get the old place back, so it is noted
        // before the connection closes.
        long seat = (await before.Joined).Seat;
        await before.DisposeAsync();
        await web.Ask(ann, "blockForever", ("player", await Number(carl)));
        await using RawClient after = await Enter(carl);
        // Rejoin takes another path than Join, and the block must hold there too.
        Assert.Equal(RoomRefusal.PutOut, await after.Ask(nameof(IRoomsHub.Rejoin), "Refuge", seat, 0L));

        // Ben is shut out of Ann's room but not of the lobby: on the same connection he can still
        // open his own.
        Assert.Equal(RoomRefusal.None, await guest.Ask(nameof(IRoomsHub.Create), new RoomRequest("Own refuge", 4, "", true, true, [], [])));
    }

    [Fact]
    public async Task A_complaint_about_a_room_contains_its_title()
    {
        var (ann, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        await using RawClient host = await Enter(await web.NewPlayer()), guest = await Enter(ann);
        // The title is part of the packed room table and differs from the name "Cosy", so finding
        // it in the report shows that the server looked it up itself.
        byte[] title = Values.PackTable(new Dictionary<string, object?> { [RoomKeys.Title] = "Ann cries at night" });
        await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Cosy", 4, "", true, true, title, []));
        Assert.Equal("OK", await web.Ask(ann, "blockOriginCreator", ("room_name", "Cosy")));
        Assert.Contains("Ann cries at night", await web.Ask(judge, "getReports"));
    }

    [Fact]
    public async Task Complaints_dont_reveal_the_names_of_hidden_rooms()
    {
        await using RawClient host = await Enter(await web.NewPlayer());
        // The fifth argument is false here, unlike for the other rooms in these tests, and keeps
        // the room out of the lobby's list.
        Assert.Equal(RoomRefusal.None, await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Den 4711", 4, "", true, false, [], [])));
        // "Den 4712" doesn't exist and "Den 4711" is hidden. If any of the twelve replies
        // differed, a player could find hidden rooms by trying names.
        Assert.Equal(await Try("Den 4712"), await Try("Den 4711"));

        async Task<string[]> Try(string room)
        {
            // A new player for each name, so that a limit on complaints starts from the same point
            // in both runs.
            string device = await web.NewPlayer();
            await using var guesser = await Enter(device);
            // Repeats the complaint, because the replies might only diverge after several tries.
            var replies = new string[12];
            for (int i = 0; i < replies.Length; i++)
            {
                replies[i] = await web.Ask(device, "blockOriginCreator", ("room_name", room));
            }

            return replies;
        }
    }

    [Fact]
    public async Task Moderators_can_give_a_room_only_harmless_titles()
    {
        var (ann, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        await using RawClient host = await Enter(ann), moderator = await Enter(judge);
        await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Sunny", 4, "", true, true, [], []));
        Assert.Equal(RoomRefusal.None, await moderator.Ask(nameof(IRoomsHub.Join), "Sunny", "", true));
        // The moderator is a guest here and not the host, so a title of their own choice is
        // refused; one made by HarmlessTitle is accepted.
        Assert.Equal(RoomRefusal.NotMaster, await Call("Ben cries at night"));
        Assert.Equal(RoomRefusal.None, await Call(HarmlessTitle.Make(Random.Shared)));

        // Only the title is packed; the other two parts of the change stay null.
        Task<RoomRefusal> Call(string title) => moderator.Ask(
            nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [RoomKeys.Title] = title }), null, null));
    }

    [Fact(Timeout = 30_000)]
    public async Task The_lobby_no_longer_lists_a_room_whose_host_was_banned()
    {
        var judge = await web.NewPlayer();
        await web.Change(judge, static p => p.Role = "Moderator");
        await using RawClient host = await Enter(await web.NewPlayer()), friend = await Enter(await web.NewPlayer()), other = await Enter(await web.NewPlayer());
        await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Ann cries at night", 4, "", true, true, [], []));
        // The friend stays in the room, so it can't disappear just because its banned host was the
        // last one inside.
        Assert.Equal(RoomRefusal.None, await friend.Ask(nameof(IRoomsHub.Join), "Ann cries at night", "", true));
        await using var moderator = await Enter(judge);
        // From a moderator this request acts on the host at once, where the same request from a
        // player files a complaint.
        Assert.StartsWith("OK", await web.Ask(judge, "blockOriginCreator", ("room_name", "Ann cries at night")));
        // A marker: this room is created after the ban, so a list that contains it is newer than
        // the ban and the missing room means something.
        await other.Ask(nameof(IRoomsHub.Create), new RoomRequest("Late show", 4, "", true, true, [], []));
        // Connects after the ban, because RoomsEverListed would otherwise still hold the room from
        // an earlier list.
        await using var visitor = await Enter(await web.NewPlayer());
        while (!visitor.RoomsEverListed.ContainsKey("Late show"))
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        Assert.DoesNotContain("Ann cries at night", visitor.RoomsEverListed.Keys);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task An_earlier_host_isnt_banned_for_a_room_of_a_later_one(bool deletes)
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        // The moderator has to be in the lobby "hosts QZ", as the noted room names are keyed by
        // lobby and name.
        await using RawClient reader = await Enter(judge);
        foreach (var (device, hours) in new[] { (ann, 2), (ben, 1) })
        {
            // Both have hosted "Fun", Ann two hours ago and Ben one hour ago, so Ben is the later
            // host.
            await web.Change(device, (p, db) => db.Add(new RoomName { PlayerId = p.Id, Name = RoomName.KeyOf("hosts QZ", "Fun"), Given = DateTime.UtcNow.AddHours(-hours) }));
        }

        if (deletes)
        {
            await web.Ask(ben, "deleteAccount");
        }
        else
        {
            await using var host = await Enter(ben);
            // Ben hosts 30 more rooms after "Fun". He must leave each one before he can create the
            // next.
            for (int i = 0; i < 30; i++)
            {
                Assert.Equal(RoomRefusal.None, await host.Ask(nameof(IRoomsHub.Create), new RoomRequest($"Other {i}", 4, "", true, true, [], [])));
                await host.Ask(nameof(IRoomsHub.Leave));
            }

            // The server notes room names with a delay, so this counts until all 30 are stored.
            // The delay sits in the loop's last part and thus follows each count.
            for (int noted = 0; noted < 30; await Task.Delay(20, TestContext.Current.CancellationToken))
            {
                await web.Change(ben, (p, db) => noted = db.RoomNames.Count(r => r.PlayerId == p.Id && r.Name.Contains("Other")));
            }
        }

        // With Ben no longer found for "Fun", the server must admit that it doesn't know the host
        // and not fall back to Ann's older row.
        Assert.StartsWith("FAIL†Nobody knows", await web.Ask(judge, "blockOriginCreator", ("room_name", "Fun")));
    }

    [Fact(Timeout = 30_000)]
    public async Task Players_who_are_banned_from_writing_cant_write_through_names_either()
    {
        var (ben, cem, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        // Gives Ben plenty of loyalty, so that the refusals below aren't due to having none.
        await web.Change(ben, static p => p.Loyalty = 1000);
        // Two cases are covered: Ben's room exists when the ban comes, Cem's is created under the
        // ban.
        await using RawClient before = await Enter(ben), after = await Enter(cem), other = await Enter(judge);
        await Open(before, "Ann lies");
        foreach (string liar in new[] { ben, cem })
        {
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", await Number(liar)), ("verdict", $"{(int)Verdict.ChatBan}")));
        }

        // Creation still succeeds for a banned player; the room is just left out of the list.
        await Open(after, "Ann lies again");
        // Created last, as a marker: once it is listed, the two rooms before it would have been
        // listed too.
        await Open(other, "Harmless");
        await using var reader = await Enter(await web.NewPlayer());
        while (!reader.RoomsEverListed.ContainsKey("Harmless"))
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        Assert.DoesNotContain(reader.RoomsEverListed.Keys, static room => room.StartsWith("Ann", StringComparison.Ordinal));
        byte[] pets = Values.Pack([new[] { "BEE" }, new[] { "Ann lies" }, new[] { PetRules.UsualSize }, false]);
        // The call itself goes through and the reader, who joins later, receives it with the room.
        // Only the pet's name has been emptied.
        await after.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, PetRules.Deed, pets, true);
        // A room missing from the list can still be joined by its name.
        await reader.Ask(nameof(IRoomsHub.Join), "Ann lies again", "", true);
        Assert.True(Values.TryUnpack((await reader.Joined).Calls.Single().Arguments, out object?[] shown));
        Assert.Equal([""], (string[])shown[1]!);
        // Names of players, clans, styled names and names of backup accounts are further ways to
        // show text to others, so each must be refused.
        Assert.StartsWith("FAIL", await web.Ask(ben, "changeUsername", ("user_name", "Ann Lies")));
        Assert.StartsWith("FAIL", await web.Ask(ben, "createClan", ("clan_name", "Ann Lies"), ("clan_abbreviation", "AL"), ("clan_flag", "1")));
        Assert.StartsWith("FAIL", await web.Ask(ben, "updateUserNameStyled", ("newUsernameStyled", "Ann Lies")));
        Assert.StartsWith("FAIL", await web.Ask(ben, "createNewBackupSurvival", ("user_name", "Ann Lies"), ("user_password", "correct horse")));

        static async Task Open(RawClient who, string room) =>
            Assert.Equal(RoomRefusal.None, await who.Ask(nameof(IRoomsHub.Create), new RoomRequest(room, 4, "", true, true, [], [])));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_ban_from_writing_removes_the_players_status_and_names_of_pets_in_rooms(bool isJudged)
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        Assert.Equal("OK†Ann lies", await web.Ask(ben, "updateUserStatus", ("user_status", "Ann lies")));
        await using RawClient host = await Enter(ann), guest = await Enter(ben), late = await Enter(judge);
        // The theory runs twice on the same server, so the two runs need different room names.
        string room = $"Meadow {isJudged}";
        await host.Ask(nameof(IRoomsHub.Create), new RoomRequest(room, 4, "", true, true, [], []));
        await guest.Ask(nameof(IRoomsHub.Join), room, "", true);
        byte[] pets = Values.Pack([new[] { "BEE" }, new[] { "Ann lies" }, new[] { PetRules.UsualSize }, false]);
        Assert.Equal(RoomRefusal.None, await guest.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, PetRules.Deed, pets, true));
        if (isJudged)
        {
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", await Number(ben)), ("verdict", $"{(int)Verdict.ChatBan}")));
        }

        // Without a verdict Ben earns the ban himself by sending as many bad lines as the server
        // allows. The number in the text makes each line different.
        for (int i = 0; i < Chat.BadLinesUntilBan && !isJudged; i++)
        {
            await web.Ask(ben, "archiveChatMessageGlobal", ("user_message", $"what the FUck {i}"), ("last", "0"), ("amount", "1"));
        }

        // PresenceRules.Deed tells games to ask again for the line over Ben's head.
        Assert.True(SpinWait.SpinUntil(() => host.Called.Any(static c => c.Name == PresenceRules.Deed), 20_000));
        // The empty fields after OK show that the status is gone for those who ask again.
        Assert.StartsWith("OK†††", await web.Ask(ann, "getPresence", ("user_name", await web.Name(ben))));
        // The host first received the pets with their name, so the last call counts. It is read
        // without further waiting and must therefore have arrived by the time the presence call
        // was seen and answered.
        Assert.True(Values.TryUnpack(host.Called.Last(static c => c.Name == PetRules.Deed).Arguments, out object?[] shown));
        Assert.Empty((string[])shown[1]!);
        await late.Ask(nameof(IRoomsHub.Join), room, "", true);
        // Someone who joins later must not get the old name from the calls that the room keeps.
        Assert.Empty((await late.Joined).Calls);
    }

    [Fact]
    public async Task A_clans_new_name_replaces_the_old_one_above_heads_in_rooms()
    {
        var (ben, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        // Stores clan and membership directly, with Ben as an approved member, so no request to
        // join has to be accepted first.
        await web.Change(ben, static (p, db) => db.Add(new ClanMember
        {
            PlayerId = p.Id, IsApproved = true, Clan = new Clan { Name = "Zoe lies", NameKey = "zoe lies", ShortName = "LIE", Flag = 1 },
        }));
        await using RawClient host = await Enter(await web.NewPlayer()), guest = await Enter(ben);
        await host.Ask(nameof(IRoomsHub.Create), new RoomRequest("Clearing", 4, "", true, true, [], []));
        await guest.Ask(nameof(IRoomsHub.Join), "Clearing", "", true);
        // The verdict names the player, and the server finds the clan through the membership.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", await Number(ben)), ("verdict", $"{(int)Verdict.NewClanName}")));
        // The host isn't in the clan, yet must be told to ask again for the line above Ben's head.
        // The wait gives up after ten seconds and then fails the test.
        Assert.True(SpinWait.SpinUntil(() => host.Called.Any(static c => c.Name == PresenceRules.Deed), 10_000));
    }

    [Fact]
    public async Task The_leaderboard_ranks_by_score_over_its_pages()
    {
        var (low, high) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(high, static p => p.DaysPlayed = 40);

        // With 30 runes against 6 the order is clear before the claims below are sent.
        foreach (var (device, runes) in new[] { (low, 6), (high, 30) })
        {
            await web.Change(device, (p, db) => db.AddRange(Enumerable.Range(1, runes).Select(i => new Possession { PlayerId = p.Id, Kind = Possession.Rune, Key = $"{i}" })));
            await web.Ask(device, "inserHighscoreQZ", ("last_seen", "Lobby"), ("equipment", Convert.ToBase64String("{\"lense_KEY\":\"LENSE_BLUE\"}"u8)));
        }

        // A third player has the bond with both, so there is a text to show or hide in either row.
        long friend = (await web.Profile(await web.NewPlayer())).GetProperty("accountNumber").GetInt64();
        foreach (string device in new[] { low, high })
        {
            await web.Change(device, (p, db) => db.Add(new BondYes { PlayerId = p.Id, OtherId = friend, IsBond = true }));
        }

        // Findings that only a player's game claims don't count for the ranking.
        string[] claims = ["quests", "qphotos", "qfiles"];
        // Low claims 500 of each kind, far more than High's 30 runes, and would lead if these
        // counted.
        Assert.Equal("OK", await web.Ask(
            low, "inserHighscore",
            [("version", "49.176.5551234"), ("last_seen", "Lobby"), ("equipment", Convert.ToBase64String("{}"u8)), .. claims.Select(static c => (c, "500"))]));

        // One row per page, so the second page must go on with rank 2 instead of starting again at
        // 1.
        var (first, second) = ((await Page(0)).Rows.Single(), (await Page(1)).Rows.Single());
        Assert.Equal((1, await web.Name(high), 40), (first.Rank, first.Player.Name, first.Values["days"]));
        // OwnRank is taken from page 0, where Low has no row, so it doesn't depend on the page
        // shown.
        Assert.Equal((2, await web.Name(low), 2), (second.Rank, second.Player.Name, (await Page(0)).OwnRank));

        // Only friends see when a player was last online, and with whom the player has a bond.
        Assert.All((string[])["seen", "friend"], text => Assert.Equal((true, false), (first.Texts[text].Length == 0, second.Texts[text].Length == 0)));

        await web.Ask(low, "addNewFriend", ("new_friend", await Number(high)));
        await web.Ask(high, "addNewFriend", ("new_friend", await Number(low)));
        Assert.NotEqual("", (await Page(0)).Rows.Single().Texts["friend"]);
        // Blocking hides the bond again although both had added each other as friends.
        await web.Ask(high, "blockForever", ("player", await Number(low)));
        Assert.Equal("", (await Page(0)).Rows.Single().Texts["friend"]);

        async Task<LeaderPage> Page(int page) =>
            JsonSerializer.Deserialize<LeaderPage>(await web.Ask(low, "readHighScoreAI", ("limit", "1"), ("page", page.ToString(CultureInfo.InvariantCulture))))!;
    }

    /// <summary>
    /// Gets a token over the web, which stands behind the † in the reply, and opens the hub
    /// connection with it. Start has to come before the first Ask, and the lobby before any room.
    /// The caller owns the client and disposes of it.
    /// </summary>
    private async Task<RawClient> Enter(string device, string lobby = "hosts QZ")
    {
        var client = new RawClient(web.Server.Address, (await web.Ask(device, "getRoomsToken")).Split('†')[1]);
        await client.Start();
        Assert.Equal(RoomRefusal.None, await client.Ask(nameof(IRoomsHub.EnterLobby), lobby));
        return client;
    }

    private async Task<string> Number(string device) => (await web.Profile(device)).GetProperty("accountNumber").GetInt64().ToString(CultureInfo.InvariantCulture);
}
