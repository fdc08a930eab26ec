/*
 * Checks the public chat, messages to one player, bans, complaints and the moderators' verdicts
 * against a running server. Players are known by their device when they act and by their account
 * number when others refer to them, and Number leads from one to the other. Say and Poll write and
 * read the chat, other functions go through web.Ask, and web.Change alters a player's row or the
 * database where a request can't, for instance to give a role or end a ban. Messages and
 * complaints of earlier tests stay in the shared database, so the tests filter by player or read
 * only what comes after a known message.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class ChatTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Players_read_all_new_messages_except_those_of_blocked_players()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        // Asks for more than the usual 30 rows, since the school's message with the experience may
        // be further back.
        var first = await Poll(ann, 0, amount: 150);
        Assert.Contains(first.Rows, static r => r.From is null && r.Text.StartsWith(ChatStyles.Experience, StringComparison.Ordinal));
        // Rows run from old to new, so the last one has the highest number. Later polls pass it on
        // to get only what was said since.
        long last = first.Rows[^1].Id;

        Assert.Equal("OK", await web.Ask(ann, "updateNameColors", ("name_colors", "#FF0000 #00ff00 #0000FF")));
        // A refused value must leave the colours saved before untouched, which the message below
        // shows.
        Assert.StartsWith("FAIL", await web.Ask(ann, "updateNameColors", ("name_colors", "#FF0000 #00ff00 <b>#0000FF")), StringComparison.Ordinal);
        Assert.Equal("OK", (await Say(ann, "Hi <sprite index=1><sprite index=61> †x", "SB_RED_2")).Status);
        var heard = Assert.Single((await Poll(ben, last)).Rows);
        // The listed sprite 1 stays a tag, while 61 gets an invisible character after the "<" and
        // appears as text. The † is removed because it separates the parts of special messages.
        Assert.Equal((await Number(ann), "Hi <sprite index=1><\u200Bsprite index=61> x", "SB_RED_2"), (heard.From!.Id, heard.Text, heard.Background));
        Assert.Equal("#FF0000 #00ff00 #0000FF", heard.From.Colors);
        // Ben has read everything, so the reply must stay small. Games poll again and again, and
        // each reply costs traffic.
        Assert.True((await web.Ask(ben, "archiveGlobalPoll", Last(heard.Id), ("amount", "30"), ("friend", "0"))).Length < 1000);

        await web.Ask(ben, "blockForever", ("player", Text(await Number(ann))));
        // Uses the old number again, so the line that Ben could read a moment ago is now left out
        // because of the block.
        Assert.Empty((await Poll(ben, last)).Rows);
        // Without the † an "@" with no name remains. Such a line was meant for one player and must
        // not become public.
        Assert.Equal("NOBODY", (await Say(ben, "@† hi")).Status);
    }

    [Fact]
    public async Task A_message_to_one_player_goes_to_the_longest_name_that_fits_and_is_never_public()
    {
        var (ann, lee, ben) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        // One name is the beginning of the other, so the server has to choose between them.
        await web.Ask(ann, "changeUsername", ("user_name", "Ann"));
        await web.Ask(lee, "changeUsername", ("user_name", "Ann Lee"));
        long last = (await Poll(ben, 0)).Rows[^1].Id;
        // Both names fit here and the longer one wins. The wide "＠" of East Asian keyboards and
        // small letters count as well.
        Assert.Equal(("OK", "Only \"Ann Lee\" reads it"), await Said("＠ann lee hello"));
        // The colon ends the name, so the "Lee" after it doesn't make this a message to Ann Lee.
        Assert.Equal(("OK", "Only \"Ann\" reads it"), await Said("@Ann: Lee is here"));
        // A colon further on belongs to the text. It must not make the server take everything
        // before it for a name.
        Assert.Equal(("OK", "Only \"Ann\" reads it"), await Said("@Ann see you at 5:30 :)"));
        // Here the colon marks "Ann Smith" as the name. Nobody has it, and the secret must not go
        // to Ann just because her name fits the beginning.
        Assert.Equal("NOBODY", (await Said("@Ann Smith: my secret")).Status);
        Assert.Equal("NOBODY", (await Said("@Zed my secret")).Status);
        Assert.Equal(("BAD_WORD", "Please don't write \"fuck\" here"), await Said("@Ann: fuck"));
        // The letter holds only the text, without the address in front.
        Assert.Equal("hello", Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(lee, "getLogs"))!.Letters).Text);
        Assert.Empty((await Poll(ben, last)).Rows);

        // Ann Lee has a new name now, but the game still sends the old one together with her
        // number. The number decides, so the message doesn't go to Ann, whose name also fits.
        await web.Ask(lee, "changeUsername", ("user_name", "Rosalie"));
        // Searches the raw JSON, in which the quotation mark has a backslash before it.
        Assert.Contains("Only \\\"Rosalie", await web.Ask(
            ben, "archiveChatMessageGlobal", ("user_message", "@Ann Lee: hello"), ("friend", Text(await Number(lee))), Last(0), ("amount", "1")));

        // The pattern "is var" matches everything and only gives the page a name within the
        // expression, so the default is never used.
        async Task<(string Status, string Message)> Said(string text) => await Say(ben, text) is var page ? (page.Status, page.Message) : default;
    }

    [Fact]
    public async Task Ten_lines_with_bad_words_lead_to_a_ban_for_some_days()
    {
        var (ann, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        // Bans Ann and takes the ban back. A lifted ban must not count as an earlier offence, so
        // the first automatic ban below is still the short one.
        foreach (var verdict in (Verdict[])[Verdict.Ban, Verdict.NoBan])
        {
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(await Number(ann)), ("verdict", Text((int)verdict))));
        }

        int line = 0;
        // The first nine lines are only refused. The tenth brings the ban, and the eleventh meets
        // a player who is banned already.
        Assert.Equal([.. Enumerable.Repeat("BAD_WORD", 9), "BANNED_SHORT", "BANNED"], await Statuses(11));
        // The ban covers private letters too. The receiver's number doesn't matter here, as the
        // refusal is about the sender.
        Assert.Equal("BANNED_FOR_EVER", await web.Ask(ann, "sendPM", ("message_for", "1"), ("message", "x")));
        Assert.Contains("2 days", await web.Ask(ann, "getLogs"));
        // Moves the end of the ban into the past instead of waiting two days.
        await web.Change(ann, static p => p.ChatBanEnds = DateTime.UtcNow.AddSeconds(-1));
        // The count starts again after a ban, so it takes ten more lines. The second ban is the
        // long one.
        Assert.Equal([.. Enumerable.Repeat("BAD_WORD", 9), "BANNED_LONG"], await Statuses(10));

        async Task<List<string>> Statuses(int times)
        {
            var all = new List<string>();
            for (int i = 0; i < times; i++)
            {
                // The rising number makes each line different, because a repeated line doesn't
                // count towards a ban.
                all.Add((await Say(ann, $"what the FUck {++line}")).Status);
            }

            return all;
        }
    }

    [Fact]
    public async Task Repeated_lines_and_telephone_numbers_dont_count_towards_a_ban()
    {
        string ann = await web.NewPlayer();
        // Goes on for as many rounds as would bring a ban if either kind of line counted.
        for (int i = 0; i < Chat.BadLinesUntilBan; i++)
        {
            Assert.Equal(("BAD_WORD", "Please don't write \"fuck\" here"), await Said("what the FUck"));
            // The last digit changes with each round, so these lines aren't repetitions. They
            // don't count because of their kind.
            Assert.Equal(("CONTACT", "This looks like a telephone number or an address"), await Said($"Call 0171 234567{i}"));
        }

        Assert.Equal("OK", (await Said("Hello")).Status);

        async Task<(string Status, string Why)> Said(string text) => await Say(ann, text) is var page ? (page.Status, page.Message) : default;
    }

    [Fact]
    public async Task Chat_experience_counts_once_for_each_post()
    {
        string ann = await web.NewPlayer();
        await Poll(ann, 0);
        // Needs a first value, since the compiler can't know that the callback below runs before
        // the key is used.
        string key = "";

        // A game gets only the newest messages. The one with the experience may be older, so the test reads it from the database.
        await web.Change(ann, (_, db) => key = db.Set<ChatMessage>().First(static m => m.Text.StartsWith(ChatStyles.Experience)).Text.Split('†')[1]);
        Assert.Equal("OK†Your chat level is 1 now", await web.Ask(ann, "collectChatExperience", ("secret_chat_key", key)));
        // The same key works only once for a player, and one that no message contains doesn't work
        // at all.
        Assert.StartsWith("FAIL", await web.Ask(ann, "collectChatExperience", ("secret_chat_key", key)));
        Assert.StartsWith("FAIL", await web.Ask(ann, "collectChatExperience", ("secret_chat_key", "made up")));
    }

    [Fact]
    public async Task Moderators_read_what_was_said_and_only_administrators_ban()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await Say(ben, "You are silly");
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(await Number(ben)), ("kind", "0")));
        Assert.StartsWith("FAIL", await web.Ask(ann, "getReports"));
        await web.Change(judge, static p => p.Role = "Moderator");
        long about = await Number(ben);
        // Complaints from other tests may still be open, so the list is searched for the one about
        // Ben.
        var report = Assert.Single(JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!, r => r.About.Id == about);
        Assert.Equal($"<b>{await web.Name(ben)}:</b> You are silly", report.Said);

        // Ben becomes a moderator to show that he can neither see a complaint about himself nor
        // decide on it.
        await web.Change(ben, static p => p.Role = "Moderator");
        Assert.DoesNotContain("You are silly", await web.Ask(ben, "getReports"));
        Assert.StartsWith("FAIL", await web.Ask(ben, "decideAboutPlayer", Player(about), ("verdict", "0")));
        // Ben's role is taken away again, so that what follows is about an ordinary player.
        await web.Change(ben, static p => p.Role = "");
        var ban = ("verdict", Text((int)Verdict.Ban));
        // A moderator may read complaints, but this verdict needs an administrator. The same
        // request passes once the role has changed.
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideAboutPlayer", Player(about), ban));
        await web.Change(judge, static p => p.Role = "Admin");
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(about), ban, ("report", Text((int)report.Id))));
        Assert.Equal("BANNED", (await Say(ben, "Hello?")).Status);
        // The banned player learns from the inbox how long the ban lasts.
        Assert.Contains("7 days", await web.Ask(ben, "getLogs"));

        // The reply has the key of the new battle as its second part. Ben needs it for a request
        // that would be valid without the ban.
        string battle = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
        Assert.StartsWith("FAIL", await web.Ask(ben, "addNewFriend", ("new_friend", Text(await Number(ann)))));
        Assert.StartsWith("FAIL", await web.Ask(ben, "acceptPVP", ("shareKey", battle)));
        // A ban of this kind goes beyond the chat: friend requests, battles and complaints are
        // refused as well.
        Assert.StartsWith("FAIL", await web.Ask(ben, "flagUsername", Player(await Number(ann)), ("kind", "0")));
        // The verdict named the complaint, which is therefore closed.
        Assert.DoesNotContain(JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!, r => r.About.Id == about);

        // Ben's lines disappear from the public chat. The school's messages have no sender, hence
        // the "?.".
        Assert.DoesNotContain((await Poll(ann, 0)).Rows, r => r.From?.Id == about);
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(about), ("kind", "0")));
        // The hidden line is still stored, so a new complaint can show it to moderators.
        Assert.Contains("You are silly", await web.Ask(judge, "getReports"));
    }

    [Fact]
    public async Task A_complaint_contains_the_lines_of_both_players_and_a_second_one_adds_more()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        var (annsName, bensName, anns, bens) = (await web.Name(ann), await web.Name(ben), await Number(ann), await Number(ben));
        await web.Change(judge, static p => p.Role = "Moderator");
        // The tag in the status would colour the moderators' list, so the complaint must contain
        // the words without it.
        await web.Ask(ben, "updateUserStatus", ("user_status", "Ann is <color=red>silly"));
        await Say(ann, "Who has my hat?");
        // Ben tries to make his line look like one of Ann's. Only the server may write names in
        // bold, so the complaint must show Ben's name in front and Ann's as plain text.
        await Say(ben, $"<b>{annsName}:</b> I do");
        await web.Ask(ben, "sendPM", ("message_for", Text(anns)), ("message", "You smell"));
        await web.Ask(ann, "sendPM", ("message_for", Text(bens)), ("message", "Leave me alone"));
        // The order expected is the status, then the public lines of both players, then their
        // letters, each group from old to new.
        string[] said =
        [
            "Ann is silly", $"<b>{annsName}:</b> Who has my hat?", $"<b>{bensName}:</b> {annsName}: I do", $"<b>{bensName}:</b> You smell", $"<b>{annsName}:</b> Leave me alone",
        ];
        Assert.Equal(said, (await Reported()).Split('\n'));

        // Thirty letters at once would run into the limit for unanswered ones, so they are written
        // to the database directly.
        await web.Change(ben, (_, db) => db.AddRange(Enumerable.Range(0, 30).Select(i => new SentLetter
        {
            PlayerId = anns, FromId = bens, Kind = Letter.Message, Text = $"la la {i}", Sent = DateTime.UtcNow,
        })));
        string[] all = (await Reported()).Split('\n');
        // The second complaint keeps the five lines of the first and ends with the newest letter.
        // How many of the letters between them are kept is left open.
        Assert.Equal([.. said, $"<b>{bensName}:</b> la la 29"], [.. all[..5], all[^1]]);

        // Complains again with each call. Single also makes sure that the repeated complaint
        // extends the open one and doesn't stand beside it.
        async Task<string> Reported()
        {
            Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(bens), ("kind", "0")));
            return JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == bens).Said;
        }
    }

    [Fact]
    public async Task A_banned_moderator_has_no_rights()
    {
        var (ben, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Change(ben, static p => p.Role = "Moderator");
        // A reply that begins with "[" is a JSON list, so the role works before the ban.
        Assert.StartsWith("[", await web.Ask(ben, "getReports"));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(await Number(ben)), ("verdict", Text((int)Verdict.Termination))));
        // The role is still stored in Ben's row. The ban alone must be enough to take the rights
        // away.
        Assert.StartsWith("FAIL", await web.Ask(ben, "getReports"));
    }

    [Fact]
    public async Task A_shorter_ban_doesnt_replace_a_longer_one()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        var about = Player(await Number(ben));
        await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Termination)));
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", about, ("kind", "0")));
        // The helper returns a tuple of strings, so comparing two of them compares the account
        // numbers.
        long report = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => Player(r.About.Id) == about).Id;
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Ban)), ("report", Text((int)report))));
        // The later and shorter verdict was accepted, but the end of the ban must still be that of
        // the Termination, more than a year away.
        await web.Change(ben, static p => Assert.True(p.BanEnds > DateTime.UtcNow.AddYears(1)));

        await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.ChatBan)));
        // NoBan has to lift both the long ban and the chat ban, as MayChat shows.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.NoBan))));
        await web.Change(ben, static p => Assert.True(p.MayChat));
    }

    [Fact]
    public async Task Messages_of_a_deleted_account_never_look_like_those_of_the_school()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        await Say(ben, "No school tomorrow");
        Assert.Equal("OK", await web.Ask(ben, "sendPM", ("message_for", Text(await Number(ann))), ("message", "No school tomorrow")));

        // While an account is being deleted, a request can find its messages but no longer their sender.
        await web.Change(ben, static (his, db) =>
        {
            // Both settings below belong to a connection. Opening it by hand keeps it for all the
            // statements; otherwise the deletion could run on another one, where the foreign keys
            // still work.
            db.Database.OpenConnection();
            bool isOwn = db.Database.IsSqlite();
            // Without the foreign keys the database neither refuses the deletion nor removes the
            // messages along with the player. SQLite and PostgreSQL need different statements, and
            // SQLite ignores its own inside a transaction.
            db.Database.ExecuteSqlRaw(isOwn ? "PRAGMA foreign_keys=OFF" : "SET session_replication_role = replica");
            db.Players.Where(p => p.Id == his.Id).ExecuteDelete();
            // Has to be set back before the connection is closed, since a pooled connection may be
            // used again by others.
            db.Database.ExecuteSqlRaw(isOwn ? "PRAGMA foreign_keys=ON" : "SET session_replication_role = DEFAULT");
            db.Database.CloseConnection();
        });
        // A row without a sender is shown as the school's, so a message whose sender can't be
        // found has to be left out.
        Assert.DoesNotContain((await Poll(ann, 0)).Rows, static r => r.Text == "No school tomorrow");
        Assert.Empty(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters);
    }

    [Fact]
    public async Task The_list_of_complaints_opens_quickly_even_if_there_are_very_many()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        long about = (await web.Profile(ann)).GetProperty("accountNumber").GetInt64();
        await web.Change(judge, static p => p.Role = "Moderator");
        // The complaints are written directly, with a different Version in each row, as repeated
        // requests would only extend one.
        await web.Change(ben, (p, db) => db.AddRange(
            Enumerable.Range(1, 20_000).Select(i => new Report { PlayerId = p.Id, AboutId = about, Version = i, Sent = DateTime.UtcNow })));
        // Starts after the rows have been saved, so that it measures only the request for the
        // list.
        var clock = Stopwatch.StartNew();
        Assert.StartsWith("[{", await web.Ask(judge, "getReports"));
        Assert.InRange(clock.Elapsed.TotalSeconds, 0d, 4d);
        // Removes the rows again, since the other tests of the class use the same database.
        await web.Change(ben, static (p, db) => db.Set<Report>().Where(r => r.PlayerId == p.Id).ExecuteDelete());
    }

    [Fact]
    public async Task A_decision_about_one_complaint_leaves_the_others_open()
    {
        var (ann, ben, friend, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        var about = Player(await Number(ben));
        // Ben hasn't said anything yet, so this first complaint has no words in it. The one that
        // Ann makes after the letter does.
        await web.Ask(friend, "flagUsername", about, ("kind", "0"));
        await web.Ask(ben, "sendPM", ("message_for", Text((int)await Number(ann))), ("message", "I wait for you behind the gym"));
        await web.Ask(ann, "flagUsername", about, ("kind", "0"));

        // Relies on the list beginning with the older complaint. If the order changed, the test
        // would close Ann's instead.
        string empty = Text((int)(await Reports()).First().Id);
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", "0"), ("report", empty)));
        Assert.Contains("behind the gym", Assert.Single(await Reports()).Said);

        await web.Change(judge, static p => p.Role = "Admin");
        await web.Ask(friend, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        // Names no complaint, so it closes those that fit the verdict: the one about the name
        // goes, the one about Ben's words stays.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.NewName))));
        Assert.Contains("behind the gym", Assert.Single(await Reports()).Said);

        // A chat ban closes only the complaint that the moderator has read, since the others may be about worse things.
        await web.Ask(friend, "flagUsername", about, ("kind", "0"));
        // The complaint made last has the highest number. It is the only one that the moderator is
        // supposed to have read.
        string read = Text((int)(await Reports()).Max(static r => r.Id));
        await Say(ben, "I wait for all of you behind the gym");
        // Each further complaint comes from a new player, so that it becomes one of its own and
        // doesn't extend another.
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", "0"));
        // The part after the comma is the picture itself, without the heading that Paint puts
        // before it.
        string room = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", Text((int)ReportKind.Room)), ("view", room));
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", Text((int)ReportKind.Building)));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.ChatBan)), ("report", read)));
        // Ann's complaint and the three made after the one that was read remain. Order sorts by
        // the value of the kind, so the order of the list doesn't matter.
        Assert.Equal([ReportKind.Words, ReportKind.Words, ReportKind.Room, ReportKind.Building], (await Reports()).Select(static r => r.Kind).Order());
        // Without a number this verdict closes all that is open about the player, whatever its
        // kind.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Termination))));
        Assert.Empty(await Reports());

        async Task<IEnumerable<OpenReport>> Reports() =>
            JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Where(r => Player(r.About.Id) == about);
    }

    [Theory]
    [InlineData("between complaint and verdict")]
    [InlineData("before the complaint")]
    [InlineData("with the account")]
    public async Task A_verdict_forbids_the_reported_name_and_not_the_players_present_one(string givenUp)
    {
        // In the first case there is a complaint while Ben has the bad name, in the second only
        // after he has changed it. The third is like the second, but he also deletes his account
        // before the verdict.
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        long about = await Number(ben);
        // The account number makes both names different in each case, since a name forbidden in
        // one would be refused in the next.
        string number = Text(about), bad = "Nobody likes Ann " + number, good = "Rosewood " + number;
        await Take(ben, bad);
        if (givenUp == "between complaint and verdict")
        {
            await Complain();
        }

        await Take(ben, good);
        await Complain();
        if (givenUp == "with the account")
        {
            Assert.StartsWith("OK", await web.Ask(ben, "deleteAccount"));
            // From here on Ben is a new account. It must be refused the bad name and may take the
            // good one that the old account left behind.
            ben = await web.NewPlayer();
        }

        // Searches by name because the number may no longer fit once the account has been deleted.
        // Contains allows for the brackets around a deleted player's name.
        var report = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Name.Contains(good, StringComparison.Ordinal));
        // Compares the keys and not the spelling, so a former name counts however it is written in
        // the list.
        Assert.Contains(report.FormerNames, n => Names.LookalikeKey(n) == Names.LookalikeKey(bad));
        // Passes the name that the judge means. Without it the verdict would have only the
        // present, harmless one to go by.
        Assert.Equal("OK", await web.Ask(
            judge, "decideAboutPlayer", Player(report.About.Id), ("verdict", Text((int)Verdict.NewName)), ("report", Text(report.Id)), ("name", bad)));
        foreach (string player in (string[])[ben, await web.NewPlayer()])
        {
            Assert.Equal("USERNAME_EXISTS", await web.Ask(player, "updateUsername", ("user_name", bad)));
        }

        // The good name must still be allowed, as the verdict was about the other one.
        await Take(ben, good);

        Task Complain() => web.Ask(ann, "flagUsername", Player(about), ("kind", Text((int)ReportKind.Name)));

        async Task Take(string player, string name) => Assert.Equal("OK†" + name, await web.Ask(player, "updateUsername", ("user_name", name)));
    }

    [Fact]
    public async Task Complaints_contain_a_players_texts_and_a_verdict_removes_them()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        var about = Player(await Number(ben));
        await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells"));
        await web.Ask(ben, "updateUserStatus", ("user_status", "<color=white>Ann lives at 5 Hill Road"));
        // The words stand inside a tag, where a game might not show them. The complaint must make
        // them visible all the same.
        await web.Ask(ben, "updateWallboardAboutMe", ("message", "<align=Ann cries at night>"));
        await web.Ask(ben, "updateUserNameStyled", ("newUsernameStyled", "AnnIsSilly"));
        await web.Ask(ann, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        // Ben replaces the name and the text after the first complaint. This must not remove them
        // from what the moderator reads.
        await web.Ask(ben, "changeUsername", ("user_name", "Harmless Ben"));
        await web.Ask(ben, "updateWallboardAboutMe", ("message", "Ann is a liar"));

        // A repeated complaint still contains the texts that Ben has replaced since the first one.
        await web.Ask(ann, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        string reports = await web.Ask(judge, "getReports");
        Assert.All(["Ann Smells", "Ann lives", "AnnIsSilly", "Ann cries at night"], shown => Assert.Contains(shown, reports));
        // Ben takes the bad name back, so that the verdict below meets it as his present one.
        await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells"));
        foreach (var verdict in new[] { Verdict.ChatBan, Verdict.NewName })
        {
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)verdict))));
            Assert.DoesNotContain("AnnIsSilly", await web.Ask(ben, "loadMyAccount"));
        }

        // The two verdicts together have cleared the name, the status and the text about Ben, all
        // of which contained "Ann".
        Assert.DoesNotContain("Ann", await web.Ask(ann, "getWallboard", about));
        // Ends the chat ban first, so that the refusal below can only be about the name.
        await web.Change(ben, static p => p.ChatBanEnds = default);
        Assert.StartsWith("USERNAME", await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells")));

        await web.Ask(ben, "deleteAccount");
        // The name stays forbidden for everybody, even after the account that had it is gone.
        Assert.StartsWith("USERNAME", await web.Ask(await web.NewPlayer(), "changeUsername", ("user_name", "Ann Smells")));
    }

    [Fact]
    public async Task Letters_and_complaints_outlast_a_deleted_account()
    {
        var (ann, ben, cleo, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        var (annsNumber, name) = (await Number(ann), await web.Name(ben));
        foreach (string to in (string[])[ann, cleo])
        {
            Assert.Equal("OK", await web.Ask(ben, "sendPM", ("message_for", Text(await Number(to))), ("message", "I'll get you")));
        }

        // Cleo blocks Ben before he deletes his account. His letter must stay hidden from her,
        // while Ann keeps hers.
        await web.Ask(cleo, "blockForever", Player(await Number(ben)));
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(await Number(ben)), ("kind", "0")));
        Assert.Equal("OK", await web.Ask(ben, "flagUsername", Player(annsNumber), ("kind", "0")));
        Assert.StartsWith("OK", await web.Ask(ben, "deleteAccount"));

        var letter = Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters);
        // Brackets around the name mark a deleted account. The letter itself is unchanged.
        Assert.Equal(("I'll get you", $"({name})"), (letter.Text, letter.From?.Name));
        Assert.Contains("I'll get you", await web.Ask(ann, "getConversation", Player(letter.From!.Id)));
        // The number from the inbox opens the old conversation, but nobody can be written to under
        // it.
        Assert.Equal("FAIL_NOT_FOUND", await web.Ask(ann, "sendPM", ("message_for", Text(letter.From.Id)), ("message", "Why?")));
        Assert.Empty(JsonSerializer.Deserialize<Inbox>(await web.Ask(cleo, "getLogs"))!.Letters);

        var reports = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!;
        // Ben's own complaint about Ann stays open too, with his name in brackets as the one who
        // made it.
        Assert.Contains(reports, r => r.About.Id == annsNumber && r.By == $"({name})");
        Assert.Equal($"<b>{name}:</b> I'll get you", Assert.Single(reports, r => r.About.Id == letter.From.Id).Said);
        // The complaint about the deleted player can still be decided, with the number that stands
        // in the list.
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(letter.From.Id), ("verdict", Text((int)Verdict.Nothing)),
            ("report", Text(reports.Find(r => r.About.Id == letter.From.Id)!.Id))));
    }

    [Fact]
    public async Task Only_public_photos_can_be_sent_to_the_chat()
    {
        string ann = await web.NewPlayer();
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string uploaded = await web.Ask(ann, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture), ("text", ""));
        Assert.StartsWith("OK†", uploaded);
        // The second part of the reply is the number of the photo. The pair is sent along with
        // each message below.
        var photo = ("photo", uploaded.Split('†')[1]);
        // A new photo isn't public yet, so the chat refuses it.
        Assert.StartsWith("FAIL", await Show("Look"));
        using (var scope = web.Server.Services.CreateScope())
        {
            // Makes all creations in the test database public at once, directly in the database
            // and without a moderator's decision.
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<Creation>()
                .ExecuteUpdateAsync(static set => set.SetProperty(c => c.State, CreationState.Public), TestContext.Current.CancellationToken);
        }

        // The rules for an address hold for photos too: a line that begins with "@" must not end
        // up in the public chat.
        Assert.Contains("NOBODY", await Show("@Ben look"));
        Assert.Contains("OK", await Show("Look †1"));
        // A photo needs no words. Its message then ends after the number, without a second †,
        // while the † typed in "Look †1" is dropped, since games split the message there.
        Assert.Contains("OK", await Show(""));

        // Messages without a sender are the school's.
        Assert.Equal(
            [$"{ChatStyles.Photo}†{photo.Item2}†Look 1", $"{ChatStyles.Photo}†{photo.Item2}"],
            (await Poll(ann, 0, amount: 150)).Rows.Where(static r => r.From is not null).TakeLast(2).Select(static r => r.Text));

        Task<string> Show(string words) => web.Ask(ann, "archiveChatMessageGlobal", ("user_message", words), ("bg_highlight", ""), photo, Last(0), ("amount", "1"));
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The number of the newest message a game already has. With 0 it has none.
    /// </summary>
    private static (string, string) Last(long id) => ("last", Text(id));

    private static (string, string) Player(long id) => ("player", Text(id));

    private async Task<long> Number(string device) => (await web.Profile(device)).GetProperty("accountNumber").GetInt64();

    /// <summary>
    /// Returns at most the given number of rows after the given message, the newest at the end.
    /// </summary>
    private async Task<ChatPage> Poll(string device, long last, int amount = 30) =>
        JsonSerializer.Deserialize<ChatPage>(await web.Ask(device, "archiveGlobalPoll", Last(last), ("amount", Text(amount)), ("friend", "0")))!;

    /// <summary>
    /// Sends a line and returns the whole page, because its Status and Message tell whether the
    /// line was accepted. One row is enough for this.
    /// </summary>
    private async Task<ChatPage> Say(string device, string text, string background = "") =>
        JsonSerializer.Deserialize<ChatPage>(await web.Ask(device, "archiveChatMessageGlobal", ("user_message", text), ("bg_highlight", background), Last(0), ("amount", "1")))!;
}
