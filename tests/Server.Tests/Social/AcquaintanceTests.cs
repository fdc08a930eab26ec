/*
 * Checks friendships, blocks, friend requests, private letters, rankings and name search against a
 * running server. Most steps go through web.Ask, which sends a named function with its fields as a
 * player's device and returns the reply as text; the helpers at the end turn such replies into
 * typed objects. Where a rule would stop the setup or the inbox would hide the result, a test
 * works on the database or on the Letters service instead. The tests share one WebFixture and so
 * one server with its data, which is why they make new players through Person and look only at
 * those.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Kobura.ServerTests.Web;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class AcquaintanceTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Players_who_have_added_each_other_are_friends_even_under_new_names()
    {
        // Person gives a device, which acts as the sender of requests, and an account number, by
        // which other players refer to the account.
        var (ann, ben) = (await Person(), await Person());
        Assert.StartsWith("OK†", await Add(ann, ben));
        // A tie is seen from the first player's side. After Ann's request alone, she has Added
        // Ben, while for Ben the same request reads AddedBack.
        Assert.Equal((Ties.Added, Ties.AddedBack), (await TiesOf(ann, ben), await TiesOf(ben, ann)));
        // The list pattern matches only if there is one letter and it is unread. Otherwise the
        // right side becomes default, (null, 0), and the comparison fails without an exception.
        Assert.Equal(("friend", ann.Id), (await InboxOf(ben)) is { Letters: [var asked], Unread: 1 } ? (asked.Kind, asked.From!.Id) : default);

        // Ann changes her name while her request is waiting. The tie must follow the account
        // number, so Ben's answer still makes them friends and his list shows the new name.
        Assert.Equal("OK", await web.Ask(ann.Device, "changeUsername", ("user_name", "Renamed " + ann.Id)));
        await Add(ben, ann);
        Assert.Equal((Ties.Friends, 0), (await TiesOf(ann, ben), (await InboxOf(ben)).Unread));
        // The request and the news of the friendship don't stand side by side: Ben still sees one
        // letter, now with the other text.
        Assert.Equal("Is your friend now", Assert.Single((await InboxOf(ben)).Letters).Text);
        Assert.Equal("Renamed " + ann.Id, (await CircleOf(ben)).People.Single().Player.Name);

        // Ben has just polled the server when Ann's list is read, so it must show him as online.
        await web.Ask(ben.Device, "checkLogs");
        Assert.True((await CircleOf(ann)).People.Single().IsOnline);
        Assert.Equal("OK", await web.Ask(ben.Device, "blockForever", Player(ann)));
        // A block ends the friendship in both directions. Ben sees Blocked but Ann sees None, the
        // same as for a stranger, so the tie doesn't tell her about the block.
        Assert.Equal((Ties.None, Ties.Blocked), (await TiesOf(ann, ben), await TiesOf(ben, ann)));
        // Ann gets the usual OK although the letter never shows up in Ben's inbox. A different
        // reply would give the block away.
        Assert.Equal("OK", await web.Ask(ann.Device, "sendPM", ("message_for", Text(ben.Id)), ("message", "Hello?")));
        Assert.Empty((await InboxOf(ben)).Letters);

        // The function that removes a friend also lifts a block. The earlier friendship doesn't
        // come back: both sides are at None afterwards.
        await web.Ask(ben.Device, "deleteFriend", Player(ann));
        Assert.Equal((Ties.None, Ties.None), (await TiesOf(ann, ben), await TiesOf(ben, ann)));
    }

    [Fact]
    public async Task A_blocked_player_cant_accept_an_earlier_friend_request()
    {
        var (ann, ben, cem) = (await Person(), await Person(), await Person());
        // Ann needs a friend and an old name before the block. Otherwise the zeros expected on her
        // page below would prove nothing.
        await Add(ann, cem);
        await Add(cem, ann);
        Assert.Equal("OK", await web.Ask(ann.Device, "changeUsername", ("user_name", $"Ann {ann.Id}")));
        await Add(ann, ben);
        await web.Ask(ann.Device, "blockForever", Player(ben));
        // The block also takes back the letter with Ann's earlier request.
        Assert.Empty((await InboxOf(ben)).Letters);
        // Ann's request came first, so without the block this answer would make them friends. Ben
        // must end at Added, as if only he had asked.
        await Add(ben, ann);
        var page = await PageOf(ann, ben);
        Assert.Equal((Ties.Added, 0, 0), (page.Player.Ties, page.OldNames.Count, page.Friends.Count));
        // Cem opens the same page and does see Ann's friend, so the empty list above comes from
        // the block and not from the page.
        Assert.Equal([cem.Id], (await PageOf(ann, cem)).Friends.Select(static f => f.Player.Id));
    }

    /// <summary>A deleted account's buildings remain. To hide them from players who blocked the account, games still need its number.</summary>
    [Fact]
    public async Task A_block_outlasts_the_blocked_players_account()
    {
        // Ann blocks only Ben. The account called next is deleted as well, to show that Gone lists
        // blocked accounts and not all deleted ones.
        var (ann, ben, next) = (await Person(), await Person(), await Person());
        await web.Ask(ann.Device, "blockForever", Player(ben));
        foreach (var gone in new[] { ben, next })
        {
            Assert.StartsWith("OK", await web.Ask(gone.Device, "deleteAccount"));
            // Runs after both deletions: the first puts Ben's number into Gone, the second must
            // leave the list as it is.
            Assert.Equal([ben.Id], (await CircleOf(ann)).Gone);
        }

        var left = Assert.Single((await CircleOf(ann)).People).Player;
        Assert.Equal(Ties.Blocked, left.Ties);
        // The block is lifted with the number that Ann's list shows for the deleted player, since
        // that is what a game has at hand. This must remove Ben's old number from Gone too.
        Assert.Equal("OK", await web.Ask(ann.Device, "deleteFriend", Player((ann.Device, left.Id))));
        Assert.Empty((await CircleOf(ann)).Gone);
    }

    [Fact]
    public async Task At_most_thirty_friend_requests_can_wait_for_an_answer()
    {
        var ann = await Person();
        // Requests 1 to 30 go to different players, none of whom answers. The next one, to a
        // further player, is the first over the limit.
        for (int i = 0; i < 30; i++)
        {
            Assert.StartsWith("OK†", await Add(ann, await Person()));
        }

        var last = await Person();
        Assert.StartsWith("TOO_MANY†", await Add(ann, last));
        // Once the other player has asked first, Ann's request is an answer and doesn't have to
        // wait for one. It passes although her thirty others are still open.
        await Add(last, ann);
        Assert.StartsWith("OK†", await Add(ann, last));
    }

    [Fact]
    public async Task Friend_requests_of_many_new_accounts_dont_hide_that_of_a_verified_player()
    {
        var (ann, friend, ben) = (await Person(), await Person(), await Person());
        // Somebody whom Ann has added herself must stay in her list, however many strangers ask
        // her.
        await Add(ann, friend);
        await using (var scope = web.Server.Services.CreateAsyncScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            Player[] made = [.. Enumerable.Range(0, 300).Select(static i => new Player { Name = $"Thrown away {i}", NameKey = $"thrown away {i}" })];
            db.AddRange(made);
            // The first save gives the new players their numbers. The rows added next copy p.Id,
            // so they can't be made before it.
            await db.SaveChangesAsync(TestContext.Current.CancellationToken);
            // PlayerId is the one who asks and OtherId the one who is asked, so these are 300
            // requests to Ann.
            db.AddRange(made.Select(p => new Acquaintance { PlayerId = p.Id, OtherId = ann.Id, Since = DateTime.UtcNow }));
            await db.SaveChangesAsync(TestContext.Current.CancellationToken);
        }

        // Ben has to be verified before he asks, since this sets him apart from the 300 new
        // accounts.
        await web.MarkVerified(ben.Device);
        await Add(ben, ann);
        var known = (await CircleOf(ann)).People;
        // Of the 301 requests only 100 are listed. With the friend whom Ann added herself this
        // makes 101: the friend, Ben and 99 of the new accounts.
        Assert.Equal((true, true, 101), (known.Exists(p => p.Player.Id == friend.Id), known.Exists(p => p.Player.Id == ben.Id), known.Count));
    }

    [Fact]
    public async Task Many_letters_of_one_sender_dont_push_out_those_of_others()
    {
        var (ann, friend, quiet) = (await Person(), await Person(), await Person());
        // Ann adds the friend first. Letters to somebody who has given no sign of interest stop
        // after ten a day, and the loop below needs sixty.
        await Add(ann, friend);
        await Write(quiet, "Hello");
        for (int i = 0; i < 60; i++)
        {
            await Write(friend, $"{i}");
        }

        // The request is sent twice but may leave only one letter, as the list expected for this
        // sender shows.
        await Add(quiet, ann);
        await Add(quiet, ann);
        // Reads the stored letters, because the inbox a game gets has only the last one of each
        // conversation.
        await web.Change(ann.Device, (_, db) =>
        {
            var inbox = db.Set<SentLetter>().Where(l => l.PlayerId == ann.Id).OrderBy(static l => l.Id).ToList();
            // The limit counts for each sender: of the texts "0" to "59" the oldest ten are
            // dropped, which leaves 50 beginning with "10". The older "Hello" of the other sender
            // stays.
            Assert.Equal((50, "10"), (inbox.Count(l => l.FromId == friend.Id), inbox.First(l => l.FromId == friend.Id).Text));
            Assert.Equal(["Hello", "Wants to be your friend"], inbox.Where(l => l.FromId == quiet.Id).Select(static l => l.Text));
        });

        Task Write((string Device, long Id) from, string text) => Send(from, ann, text);
    }

    [Fact]
    public async Task Without_an_answer_a_player_can_write_ten_messages_a_day()
    {
        var (ann, ben) = (await Person(), await Person());
        for (int i = 0; i < 10; i++)
        {
            await Send(ben, ann, "Hello");
        }

        // Send calls the service directly, so the eleventh letter shows up as a Refusal exception
        // and not as a reply text.
        await Assert.ThrowsAsync<Refusal>(() => Send(ben, ann, "Hello?"));
        // One letter from Ann counts as an answer and lifts the limit for Ben at once, on the same
        // day.
        await Send(ann, ben, "Hi");
        await Send(ben, ann, "There you are");
    }

    [Fact]
    public async Task The_inbox_shows_only_the_last_message_of_each_conversation()
    {
        var (ann, quiet) = (await Person(), await Person());
        (string Device, long Id)[] busy = [await Person(), await Person()];
        await web.Ask(quiet.Device, "sendPM", ("message_for", Text(ann.Id)), ("message", "Hello"));
        // Strangers can't send fifty letters each in a day, so the rows are written directly. Even
        // numbers come from the first busy player and odd ones from the second, which makes "98"
        // and "99" their last letters.
        await web.Change(ann.Device, (_, db) => db.AddRange(Enumerable.Range(0, 100)
            .Select(i => new SentLetter { PlayerId = ann.Id, FromId = busy[i % 2].Id, Kind = Letter.Message, Text = $"{i}", Sent = DateTime.UtcNow })));
        // The newest conversation comes first. "Hello" is older than a hundred other letters and
        // must still be there, so the limit has to apply to conversations and not to letters.
        Assert.Equal(["99", "98", "Hello"], (await InboxOf(ann)).Letters.Select(static l => l.Text));
    }

    [Fact]
    public async Task A_full_list_of_friends_doesnt_prevent_a_block()
    {
        var (ann, ben) = (await Person(), await Person());
        await web.Change(ann.Device, (_, db) =>
        {
            Player[] friends = [.. Enumerable.Range(0, 500).Select(static i => new Player { Name = $"Friend {i}", NameKey = $"friend {i}" })];
            db.AddRange(friends);
            // Saves here to get the numbers of the new players, which both rows of each friendship
            // need.
            db.SaveChanges();
            // A friendship is two rows, one for each direction.
            db.AddRange(friends.SelectMany(f => new[] { new Acquaintance { PlayerId = ann.Id, OtherId = f.Id }, new Acquaintance { PlayerId = f.Id, OtherId = ann.Id } }));
        });
        // The tuple is evaluated from left to right: the friend request is refused because of the
        // 500 friends, then the block of the same player succeeds.
        Assert.Equal(("FAIL†Your lists are full", "OK"), (await Add(ann, ben), await web.Ask(ann.Device, "blockForever", Player(ben))));
    }

    [Fact]
    public async Task Players_can_refuse_letters_of_strangers_except_answers()
    {
        var (ann, ben, stranger) = (await Person(), await Person(), await Person());
        // Ben hasn't added Ann, but she has added him. That alone makes him no stranger, so he may
        // write below.
        await Add(ann, ben);
        await web.Ask(ann.Device, "updatePrivacy", ("shows_room", "1"), ("shows_play", "1"), ("strangers_write", "0"));
        Assert.StartsWith("FAIL", await Write(stranger, ann));
        Assert.Equal("OK", await Write(ben, ann));
        // Ann writes to the stranger first, which turns the next letter into an answer.
        await Write(ann, stranger);
        Assert.Equal("OK", await Write(stranger, ann));

        Task<string> Write((string Device, long Id) from, (string Device, long Id) to) =>
            web.Ask(from.Device, "sendPM", ("message_for", Text(to.Id)), ("message", "Hello"));
    }

    [Fact]
    public async Task Letters_are_cleaned_and_count_as_read_once_opened()
    {
        var (ann, ben) = (await Person(), await Person());
        // Tags inside a word are taken out before the check, so splitting a word with them doesn't
        // hide it.
        Assert.Equal("FAIL†Please don't write \"fuck\" here", await Write("oh f<b></b>uck"));
        Assert.Equal("FAIL_NOT_FOUND", await web.Ask(ann.Device, "sendPM", ("message_for", "999999"), ("message", "x")));
        // Harmless words that contain shorter rude ones must pass. The line break, the unlisted
        // tags and the † sign, which separates the parts of replies, must not arrive as they are.
        Assert.Equal("OK", await Write("grass hole\nin saltwater <size=300>class</size> <icon=star> †<b>7</b><sprite index=61><sprite index>"));
        var letter = Assert.Single((await InboxOf(ben)).Letters);
        // The break becomes a space and the † disappears. <b> keeps working, while the other tags
        // get an invisible character after the "<", so that they are shown as text and not carried
        // out.
        Assert.Equal("grass hole in saltwater <\u200Bsize=300>class<\u200B/size> <\u200Bicon=star> <b>7</b><\u200Bsprite index=61><\u200Bsprite index>", letter.Text);

        await Write("and more", ben, ann);
        var both = JsonSerializer.Deserialize<List<Letter>>(await web.Ask(ben.Device, "getConversation", Player(ann)))!;
        // A conversation lists the newest letter first, here Ben's answer before Ann's letter.
        Assert.Equal([ben.Id, ann.Id], both.Select(static l => l.From!.Id));
        // Opening the conversation has marked Ann's letter as read for Ben, so he has 0 unread.
        // Ann hasn't opened Ben's answer and still has 1.
        Assert.Equal(("OK†0", "OK†1"), (await web.Ask(ben.Device, "checkLogs"), await web.Ask(ann.Device, "checkLogs")));

        // The sender doesn't learn when a letter is read.
        await Write("Are you there?");
        // Ann marks everything as read before the first copy is taken. Between the two copies only
        // Ben's reading can then make a difference.
        await web.Ask(ann.Device, "seenMessageLogAll");
        string sent = await web.Ask(ann.Device, "getConversation", Player(ben));
        await web.Ask(ben.Device, "getConversation", Player(ann));
        Assert.Equal(sent, await web.Ask(ann.Device, "getConversation", Player(ben)));

        // A default tuple has no device, which stands for the usual direction from Ann to Ben.
        Task<string> Write(string text, (string Device, long Id) from = default, (string Device, long Id) to = default) =>
            web.Ask((from.Device is null ? ann : from).Device, "sendPM", ("message_for", Text((to.Device is null ? ben : to).Id)), ("message", text));
    }

    [Fact]
    public async Task A_deleted_account_leaves_only_its_letters()
    {
        var (ann, ben) = (await Person(), await Person());
        await Add(ann, ben);
        await web.Ask(ann.Device, "sendPM", ("message_for", Text(ben.Id)), ("message", "Bye"));
        await web.Ask(ben.Device, "sendPM", ("message_for", Text(ann.Id)), ("message", "Write to me"));
        await web.Ask(ann.Device, "archiveChatMessageGlobal", ("user_message", "Bye, all"), ("last", "0"), ("amount", "1"));
        // Gives the deletion below one more row that refers to both players.
        await web.Ask(ann.Device, "flagUsername", Player(ben), ("kind", "0"));
        Assert.StartsWith("OK", await web.Ask(ann.Device, "deleteAccount"));
        // The tie disappears from Ben's list, but the conversation stays in his inbox.
        Assert.Equal((0, 1), ((await CircleOf(ben)).People.Count, (await InboxOf(ben)).Letters.Count));
        Assert.DoesNotContain("Bye, all", await web.Ask(ben.Device, "archiveGlobalPoll", ("last", "0"), ("amount", "150"), ("friend", "0")));
        var gone = (await InboxOf(ben)).Letters[0].From!;
        // The sender's number is taken from the inbox, since a game has no other way to find the
        // deleted account. Player ignores the device, so it can be empty.
        var both = JsonSerializer.Deserialize<List<Letter>>(await web.Ask(ben.Device, "getConversation", Player(("", gone.Id))))!;
        Assert.Equal(["Write to me", "Bye"], both.Select(static l => l.Text));

        await web.Ask(ben.Device, "deleteAccount");
        using var scope = web.Server.Services.CreateScope();
        // With the second account gone nobody can read the conversation any more, so no letter
        // from or to the first one may remain.
        Assert.False(scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<SentLetter>().Any(l => l.PlayerId == gone.Id || l.FromId == gone.Id));
    }

    [Fact]
    public async Task Friends_get_a_notice_when_an_account_is_deleted()
    {
        var (ann, ben, cem) = (await Person(), await Person(), await Person());
        await Add(ann, ben);
        await Add(ben, ann);
        // Cem has been asked but hasn't answered. He isn't a friend, so he gets no notice, and the
        // request disappears from his inbox.
        await Add(ann, cem);
        // The name has to be read before the deletion, as the notice quotes it.
        string name = await web.Name(ann.Device);
        Assert.StartsWith("OK", await web.Ask(ann.Device, "deleteAccount"));
        Assert.StartsWith($"\"{name}\" has deleted the account", (await InboxOf(ben)).Letters[0].Text);
        Assert.Empty((await InboxOf(cem)).Letters);
    }

    [Fact]
    public async Task Rankings_hide_the_names_of_blocked_players()
    {
        const string Clan = "Down with Ann";
        var (ann, ben) = (await Person(), await Person());
        string name = await web.Name(ben.Device), kind = CreationKind.ForAllEditions[0];
        // Puts Ben into each of the four lists read below. The huge score keeps him on the first
        // page, whatever other players the database holds.
        await web.Change(ben.Device, (_, db) => db.AddRange(
            new PlayerRecord { PlayerId = ben.Id, Edition = "QZ", Score = long.MaxValue / 2 },
            new ClanMember { PlayerId = ben.Id, IsApproved = true, Clan = new() { Name = Clan, NameKey = Clan, ShortName = "DOWN" } },
            new WeekResult { PlayerId = ben.Id, Week = (int)(DateTime.UtcNow - DateTime.MinValue).TotalDays / 7, Waves = 1 },
            new Creation { PlayerId = ben.Id, Kind = kind, Edition = "QZ", Name = "Kite", NameKey = "kite", State = CreationState.Public }));
        string[] lists = ["readHighScoreAI", "retrieveClans", "readWeeklyHighScore", "listMakers"];
        // Ann must see the name in all the lists first. Otherwise its absence after the block
        // would prove nothing.
        Assert.All(await Read(), list => Assert.Contains(name, list));
        await web.Ask(ann.Device, "blockForever", Player(ben));
        // The reply is passed as the message too, so a failure shows the list that still has the
        // name.
        Assert.All(await Read(), list => Assert.False(list.Contains(name, StringComparison.Ordinal) || list.Contains(Clan, StringComparison.Ordinal), list));

        Task<string[]> Read() =>
            Task.WhenAll(lists.Select(func => web.Ask(ann.Device, func, ("page", "0"), ("limit", "50"), ("kind", kind), ("order", "0"))));
    }

    [Fact]
    public async Task The_search_finds_any_part_of_a_name_and_puts_beginnings_first()
    {
        var (ann, one, two) = (await Person(), await Person(), await Person());
        // The first case ignores accents and capitals and puts the name that begins with the text
        // before one that has it further in. The second ignores spaces, and "Frost Otter" must
        // come before "FrostOtter48".
        foreach (var (first, second, text) in new[] { ("The Zoë Lee", "Zoe Leeward", "ZOE lee"), ("FrostOtter48", "Frost Otter", "frost otter") })
        {
            await web.Ask(one.Device, "changeUsername", ("user_name", first));
            await web.Ask(two.Device, "changeUsername", ("user_name", second));
            var found = JsonSerializer.Deserialize<List<ListedPlayer>>(await web.Ask(ann.Device, "searchUserName", ("name", text)))!;
            Assert.Equal([two.Id, one.Id], found.Select(static p => p.Id));
        }

        // Names that begin like "Gretchen" but don't contain it must not fill the reply.
        await web.Ask(one.Device, "changeUsername", ("user_name", "Miss Gretchen"));
        // Thirty names share only the letters "Gret" with the text searched for. If they took up
        // places in the reply, "Miss Gretchen" could drop out, since it doesn't begin with the
        // text.
        await web.Change(two.Device, static (_, db) => db.AddRange(Enumerable.Range(1, 30).Select(static i => new Player { Name = $"Greta {i}", NameKey = $"greta {i}" })));
        Assert.Contains(await web.Name(one.Device), await web.Ask(ann.Device, "searchUserName", ("name", "Gretchen")));
    }

    private static (string, string) Player((string Device, long Id) player) => ("player", Text(player.Id));

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    private async Task<(string Device, long Id)> Person()
    {
        string device = await web.NewPlayer();
        return (device, (await web.Profile(device)).GetProperty("accountNumber").GetInt64());
    }

    /// <summary>
    /// Serves both to ask and to accept: the request that meets one from the other side makes the
    /// friendship.
    /// </summary>
    private Task<string> Add((string Device, long Id) who, (string Device, long Id) other) => web.Ask(who.Device, "addNewFriend", ("new_friend", Text(other.Id)));

    /// <summary>
    /// Sends a letter through the server's own services and not as a web request, so that a Refusal
    /// reaches the test as an exception. The true at the end is only the result that Make expects
    /// from its delegate.
    /// </summary>
    private async Task Send((string Device, long Id) from, (string Device, long Id) to, string text)
    {
        using var scope = web.Server.Services.CreateScope();
        await scope.ServiceProvider.GetRequiredService<Changes>().Make(from.Id, async () =>
        {
            await scope.ServiceProvider.GetRequiredService<Letters>().Send(to.Id, from.Id, Letter.Message, text);
            return true;
        });
    }

    /// <summary>
    /// Takes the owner of the page first and the viewer second. The request goes out from the
    /// viewer's device, because ties, old names and friends depend on who is looking.
    /// </summary>
    private async Task<PlayerProfile> PageOf((string Device, long Id) whose, (string Device, long Id) viewer) =>
        JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(viewer.Device, "getWallboard", Player(whose)))!;

    private async Task<Circle> CircleOf((string Device, long Id) who) => JsonSerializer.Deserialize<Circle>(await web.Ask(who.Device, "getAllmyFriends"))!;

    /// <summary>
    /// A player who isn't in the list has no tie, so a missing entry counts as None.
    /// </summary>
    private async Task<Ties> TiesOf((string Device, long Id) who, (string Device, long Id) other) =>
        (await CircleOf(who)).People.Find(p => p.Player.Id == other.Id)?.Player.Ties ?? Ties.None;

    private async Task<Inbox> InboxOf((string Device, long Id) who) => JsonSerializer.Deserialize<Inbox>(await web.Ask(who.Device, "getLogs"))!;
}
