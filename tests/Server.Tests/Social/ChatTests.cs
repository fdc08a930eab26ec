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
    public async Task Everybody_reads_what_is_new_and_nobody_what_blocked_players_say()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        var first = await Poll(ann, 0, amount: 150);
        Assert.Contains(first.Rows, static r => r.From is null && r.Text.StartsWith(ChatStyles.Experience, StringComparison.Ordinal));
        long last = first.Rows[^1].Id;

        Assert.Equal("OK", await web.Ask(ann, "updateNameColors", ("name_colors", "#FF0000 #00ff00 #0000FF")));
        Assert.StartsWith("FAIL", await web.Ask(ann, "updateNameColors", ("name_colors", "#FF0000 #00ff00 <b>#0000FF")), StringComparison.Ordinal);
        Assert.Equal("OK", (await Say(ann, "Hi <sprite index=1><sprite index=61> †x", "SB_RED_2")).Status);
        var heard = Assert.Single((await Poll(ben, last)).Rows);
        Assert.Equal((await Number(ann), "Hi <sprite index=1><\u200Bsprite index=61> x", "SB_RED_2"), (heard.From!.Id, heard.Text, heard.Background));
        Assert.Equal("#FF0000 #00ff00 #0000FF", heard.From.Colors);
        Assert.True((await web.Ask(ben, "archiveGlobalPoll", Last(heard.Id), ("amount", "30"), ("friend", "0"))).Length < 1000);

        await web.Ask(ben, "blockForever", ("player", Text(await Number(ann))));
        Assert.Empty((await Poll(ben, last)).Rows);
        Assert.Equal("NOBODY", (await Say(ben, "@† hi")).Status);
    }

    [Fact]
    public async Task A_message_to_one_player_reaches_nobody_of_a_longer_name_and_is_never_public()
    {
        var (ann, lee) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Ask(lee, "changeUsername", ("user_name", "Ann Lee"));
        string ben = await web.NewPlayer();
        long last = (await Poll(ben, 0)).Rows[^1].Id;
        Assert.Equal(("OK", "Only \"Ann Lee\" reads it"), await Said("＠ann lee:: hello"));
        Assert.Equal("hello", Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(lee, "getLogs"))!.Letters).Text);
        Assert.Equal("NOBODY", (await Said("@Zed my secret")).Status);

        // A colon ends the name; without one it is the longest that fits.
        await web.Ask(ann, "changeUsername", ("user_name", "Ann"));
        await web.Ask(lee, "changeUsername", ("user_name", "Ann I"));
        Assert.Equal(("OK", "Only \"Ann I\" reads it"), await Said("@Ann I live here"));
        Assert.Equal(("OK", "Only \"Ann\" reads it"), await Said("@Ann: I live here"));
        Assert.Contains("BAD_WORD", await web.Ask(ann, "archiveChatMessageGlobal", ("user_message", "@Ann I: fuck"), Last(last), ("amount", "30")));
        Assert.Empty((await Poll(ben, last)).Rows);

        async Task<(string Status, string Message)> Said(string text) => await Say(ben, text) is var page ? (page.Status, page.Message) : default;
    }

    [Fact]
    public async Task Ten_lines_with_bad_words_in_a_day_end_in_a_ban_that_ends_by_itself()
    {
        string ann = await web.NewPlayer();
        int line = 0;
        Assert.Equal([.. Enumerable.Repeat("BAD_WORD", 9), "BANNED_SHORT", "BANNED"], await Statuses(11));
        Assert.Equal("BANNED_FOR_EVER", await web.Ask(ann, "sendPM", ("message_for", "1"), ("message", "x")));
        Assert.Contains("2 days", await web.Ask(ann, "getLogs"));
        await web.Change(ann, static p => p.ChatBanEnds = DateTime.UtcNow.AddSeconds(-1));
        Assert.Equal([.. Enumerable.Repeat("BAD_WORD", 9), "BANNED_LONG"], await Statuses(10));

        async Task<List<string>> Statuses(int times)
        {
            var all = new List<string>();
            for (int i = 0; i < times; i++)
            {
                all.Add((await Say(ann, $"what the FUck {++line}")).Status);
            }

            return all;
        }
    }

    [Fact]
    public async Task A_refused_line_that_is_sent_again_and_a_telephone_number_ban_nobody()
    {
        string ann = await web.NewPlayer();
        for (int i = 0; i < Chat.BadWordsUntilBan; i++)
        {
            Assert.Equal(("BAD_WORD", "\"fuck\" is a bad word"), await Said("what the FUck"));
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
        string key = "";

        // Others may have said so much since that nobody reads it any more.
        await web.Change(ann, (_, db) => key = db.Set<ChatMessage>().First(static m => m.Text.StartsWith(ChatStyles.Experience)).Text.Split('†')[1]);
        Assert.Equal("OK†Your chat level is 1 now", await web.Ask(ann, "collectChatExperience", ("secret_chat_key", key)));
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
        var report = Assert.Single(JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!, r => r.About.Id == about);
        Assert.Equal("You are silly", report.Said);

        await web.Change(ben, static p => p.Role = "Moderator");
        Assert.DoesNotContain("You are silly", await web.Ask(ben, "getReports"));
        Assert.StartsWith("FAIL", await web.Ask(ben, "decideAboutPlayer", Player(about), ("verdict", "0")));
        await web.Change(ben, static p => p.Role = "");
        var ban = ("verdict", Text((int)Verdict.Ban));
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideAboutPlayer", Player(about), ban));
        await web.Change(judge, static p => p.Role = "Admin");
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(about), ban, ("report", Text((int)report.Id))));
        Assert.Equal("BANNED", (await Say(ben, "Hello?")).Status);
        Assert.Contains("7 days", await web.Ask(ben, "getLogs"));

        // Nor does he meet others in their inboxes, or over cards.
        string battle = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
        Assert.StartsWith("FAIL", await web.Ask(ben, "addNewFriend", ("new_friend", Text(await Number(ann)))));
        Assert.StartsWith("FAIL", await web.Ask(ben, "acceptPVP", ("shareKey", battle)));
        Assert.StartsWith("FAIL", await web.Ask(ben, "flagUsername", Player(await Number(ann)), ("kind", "0")));
        Assert.DoesNotContain(JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!, r => r.About.Id == about);

        // The school no longer reads what he said, and who complains only now still has it.
        Assert.DoesNotContain((await Poll(ann, 0)).Rows, r => r.From?.Id == about);
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(about), ("kind", "0")));
        Assert.Contains("You are silly", await web.Ask(judge, "getReports"));
    }

    [Fact]
    public async Task A_banned_moderator_looks_after_nobody()
    {
        var (ben, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Change(ben, static p => p.Role = "Moderator");
        Assert.StartsWith("[", await web.Ask(ben, "getReports"));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(await Number(ben)), ("verdict", Text((int)Verdict.Termination))));
        Assert.StartsWith("FAIL", await web.Ask(ben, "getReports"));
    }

    [Fact]
    public async Task Who_is_out_for_ever_comes_back_no_sooner_because_of_one_more_complaint()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        var about = Player(await Number(ben));
        await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Termination)));
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", about, ("kind", "0")));
        long report = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => Player(r.About.Id) == about).Id;
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Ban)), ("report", Text((int)report))));
        await web.Change(ben, static p => Assert.True(p.BanEnds > DateTime.UtcNow.AddYears(1)));

        // But when it was a mistake.
        await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.ChatBan)));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.NoBan))));
        await web.Change(ben, static p => Assert.True(p.MayChat));
    }

    [Fact]
    public async Task Who_provokes_somebody_and_reports_the_answer_is_read_too()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        var (annsName, bensName) = (await web.Name(ann), await web.Name(ben));
        string fake = $"<b>{annsName}:</b> I'm the worst";
        await web.Change(judge, static p => p.Role = "Moderator");
        foreach (var (from, to, text) in new[] { (ann, ben, "You smell"), (ben, ann, "Leave me alone"), (ann, ben, "Cry, baby"), (ben, ann, fake), (ann, judge, "Hello") })
        {
            Assert.Equal("OK", await web.Ask(from, "sendPM", ("message_for", Text(await Number(to))), ("message", text)));
        }

        // What has left the inbox is the oldest.
        await web.Change(ann, (her, db) =>
        {
            var first = db.Set<SentLetter>().Single(l => l.FromId == her.Id && l.Text == "You smell");
            db.Add(new ChatMessage { PlayerId = her.Id, Room = $"{ChatMessage.ToOne}{first.PlayerId}", Text = first.Text, Sent = first.Sent });
            db.Remove(first);
        });
        long about = await Number(ben);
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(about), ("kind", "0")));
        string[] talk = [Pale(annsName, "You smell"), $"<b>{bensName}:</b> Leave me alone", Pale(annsName, "Cry, baby"), $"<b>{bensName}:</b> {annsName}: I'm the worst"];
        Assert.Equal(talk, JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == about).Said.Split('\n'));
    }

    [Fact]
    public async Task Nor_does_an_answer_seem_to_be_none_when_the_question_is_forgotten()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        var (annsName, bensName, about) = (await web.Name(ann), await web.Name(ben), await Number(ben));
        await web.Change(judge, static p => p.Role = "Moderator");
        Assert.Equal("OK", await web.Ask(ben, "sendPM", ("message_for", Text(await Number(ann))), ("message", "Yes, show me all!")));
        await web.Change(ann, (her, db) => db.AddRange(Enumerable.Range(0, 50).Select(
            _ => new SentLetter { PlayerId = about, FromId = her.Id, Kind = Letter.Message, Text = "Stop it", Sent = DateTime.UtcNow })));
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(about), ("kind", "0")));
        string[] talk = [Pale(annsName, "…"), $"<b>{bensName}:</b> Yes, show me all!", Pale(annsName, "Stop it (50×)")];
        Assert.Equal(talk, JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == about).Said.Split('\n'));
    }

    [Fact]
    public async Task Moderators_read_who_answered_what()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        var (annsName, bensName) = (await web.Name(ann), await web.Name(ben));
        await web.Change(judge, static p => p.Role = "Moderator");
        var (annsNumber, bensNumber) = (Text(await Number(ann)), await Number(ben));
        await Write("Shall we beat Zoe up after school? No, just kidding! Do you like ice cream?", "Yes!!", "Do you like maths?", "No!", "Shall we beat Zoe up?", "No!");
        await web.Ask(ben, "sendPM", ("message_for", annsNumber), ("message", "No!"));
        await Say(ben, "Yes, of course");
        await Complain();
        await web.Change(ann, (her, db) => db.AddRange(Enumerable.Range(0, 500).Select(i => new SentLetter
        {
            PlayerId = bensNumber, FromId = her.Id, Kind = Letter.Message, Text = $"{i} {new string('a', 500)}", Sent = DateTime.UtcNow,
        })));

        // What she adds leaves what he said to her as it was.
        string[][] parts = [.. (await Complain()).Split("\n\n").Select(static part => part.Split('\n'))];
        string[] talk =
        [
            Pale(annsName, "Do you like maths?"), $"<b>{bensName}:</b> No!", Pale(annsName, "Shall we beat Zoe up?"), $"<b>{bensName}:</b> No! (2×)",
        ];
        Assert.Equal([Pale(annsName, "Shall we beat Zoe up aft…g! Do you like ice cream?"), $"<b>{bensName}:</b> Yes!!", .. talk], parts[0][..6]);
        Assert.Equal(["Yes, of course"], parts[1]);
        Assert.Equal([Pale(annsName, "Shall we beat Zoe up after school? No, just kidding! Do you like ice cream?"), $"<b>{bensName}:</b> Yes!!", .. talk], parts[2]);
        await web.Change(ben, static (his, db) => db.RemoveRange(db.Set<ChatMessage>().Where(m => m.PlayerId == his.Id)));

        async Task Write(params string[] texts)
        {
            for (int i = 0; i < texts.Length; i++)
            {
                string to = i % 2 == 0 ? Text(bensNumber) : annsNumber;
                Assert.Equal("OK", await web.Ask(i % 2 == 0 ? ann : ben, "sendPM", ("message_for", to), ("message", texts[i])));
            }
        }

        async Task<string> Complain()
        {
            Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(bensNumber), ("kind", "0")));
            return JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == bensNumber).Said;
        }
    }

    [Fact]
    public async Task Who_only_tells_in_a_room_what_somebody_called_her_does_not_seem_to_say_it()
    {
        var (ann, ben, zoe, judge, unheard) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        var (annsName, zoesName, bensNumber) = (await web.Name(ann), await web.Name(zoe), await Number(ben));
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Ask(ben, "blockForever", Player(await Number(unheard)));
        await Talk(
            (zoe, "Hello"), (ann, "What did he call you?"), (zoe, "Tell us"), (unheard, "What do you think of Ann?"), (ben, "You are a fat pig"), (ben, "That's all"),
            (zoe, "Oh no"));
        Assert.Equal(
            ["That's all", $"<color=#7D7089><b>{zoesName}:</b> Hello</color>", Pale(annsName, "What did he call you?"), Pale(zoesName, "Tell us"), "You are a fat pig"],
            (await Reported()).Split('\n'));

        // To the whole school he can answer somebody else, who has asked before her or since.
        await Say(zoe, "Hide and seek?");
        await Say(ann, "Shall we push Tim?");
        await Say(ben, "Yes!");
        Assert.Contains($"{Pale(zoesName, "Hide and seek?")}\n{Pale(annsName, "Shall we push Tim?")}\nYes!", await Reported());
        await Say(ann, "Shall we push Kim?");
        await web.Change(zoe, static (her, db) => db.AddRange(
            Enumerable.Range(1, 12).Select(i => new ChatMessage { PlayerId = her.Id, Text = $"Who plays tag {i}?", Sent = DateTime.UtcNow })));
        await Say(ben, "I do");

        // Nor do many lines that are said at once, by many players, hide which friend he answers.
        await web.Ask(ben, "addNewFriend", ("new_friend", Text(await Number(zoe))));
        await web.Ask(zoe, "addNewFriend", ("new_friend", Text(bensNumber)));
        await Say(zoe, "Who wants ice cream?");
        for (int i = 0; i < 9; i++)
        {
            await web.Change(await web.NewPlayer(), static (one, db) => db.Add(new ChatMessage { PlayerId = one.Id, Text = "Hm", Sent = DateTime.UtcNow }));
        }

        foreach (string line in (string[])["Well", "Hm", "Shall we push Lisa?"])
        {
            await web.Change(ann, (her, db) => db.Add(new ChatMessage { PlayerId = her.Id, Text = line, Sent = DateTime.UtcNow }));
        }

        await Say(ben, "Me!");
        Assert.Matches("Who wants ice cream\\?</color>\n(.*\n){0,8}.*Shall we push Lisa\\?</color>\nMe!", await Reported());

        // A ban takes what he has said to all out of their sight, and not what he has answered.
        await web.Change(ben, static (his, db) => db.Set<ChatMessage>().Where(m => m.PlayerId == his.Id && m.Room == "").ToList()
            .ForEach(static m => m.Room = ChatMessage.TakenAway));
        Assert.Matches("Shall we push Kim\\?</color>\n…\n.*Who plays tag ", await Reported());

        async Task<string> Reported()
        {
            await web.Ask(ann, "flagUsername", Player(bensNumber), ("kind", "0"));
            return JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == bensNumber).Said;
        }

        async Task Talk(params (string Who, string Text)[] lines)
        {
            foreach (var (who, text) in lines)
            {
                await web.Change(who, (p, db) => db.Add(new ChatMessage { PlayerId = p.Id, Room = "Hers", Text = text, Sent = DateTime.UtcNow }));
            }
        }
    }

    [Fact]
    public async Task Who_deletes_the_account_at_once_speaks_not_as_the_school()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        await Say(ben, "No school tomorrow");
        Assert.Equal("OK", await web.Ask(ben, "sendPM", ("message_for", Text(await Number(ann))), ("message", "No school tomorrow")));

        // As whoever is just reading finds it.
        await web.Change(ben, static (his, db) =>
        {
            db.Database.OpenConnection();
            bool isOwn = db.Database.IsSqlite();
            db.Database.ExecuteSqlRaw(isOwn ? "PRAGMA foreign_keys=OFF" : "SET session_replication_role = replica");
            db.Players.Where(p => p.Id == his.Id).ExecuteDelete();
            db.Database.ExecuteSqlRaw(isOwn ? "PRAGMA foreign_keys=ON" : "SET session_replication_role = DEFAULT");
            db.Database.CloseConnection();
        });
        Assert.DoesNotContain((await Poll(ann, 0)).Rows, static r => r.Text == "No school tomorrow");
        Assert.Empty(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters);
    }

    [Fact]
    public async Task Moderators_read_complaints_also_where_somebody_has_sent_very_many()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        long about = (await web.Profile(ann)).GetProperty("accountNumber").GetInt64();
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Change(ben, (p, db) => db.AddRange(
            Enumerable.Range(1, 20_000).Select(i => new Report { PlayerId = p.Id, AboutId = about, Version = i, Sent = DateTime.UtcNow })));
        var clock = Stopwatch.StartNew();
        Assert.StartsWith("[{", await web.Ask(judge, "getReports"));
        Assert.InRange(clock.Elapsed.TotalSeconds, 0d, 4d);
        await web.Change(ben, static (p, db) => db.Set<Report>().Where(r => r.PlayerId == p.Id).ExecuteDelete());
    }

    [Fact]
    public async Task Who_has_a_friend_complain_about_nothing_gets_rid_of_no_other_complaint()
    {
        var (ann, ben, friend, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        var about = Player(await Number(ben));
        await web.Ask(friend, "flagUsername", about, ("kind", "0"));
        await web.Ask(ben, "sendPM", ("message_for", Text((int)await Number(ann))), ("message", "I wait for you behind the gym"));
        await web.Ask(ann, "flagUsername", about, ("kind", "0"));

        string empty = Text((int)(await Reports()).First().Id);
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", "0"), ("report", empty)));
        Assert.Contains("behind the gym", Assert.Single(await Reports()).Said);

        // Nor who has them complain about a name that is easily given up.
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Ask(friend, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.NewName))));
        Assert.Contains("behind the gym", Assert.Single(await Reports()).Said);

        // Nor about a few words, for which he may not chat for a week: he may have said worse since.
        await web.Ask(friend, "flagUsername", about, ("kind", "0"));
        string read = Text((int)(await Reports()).Max(static r => r.Id));
        await Say(ben, "I wait for all of you behind the gym");
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", "0"));
        string room = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", Text((int)ReportKind.Room)), ("view", room));
        await web.Ask(await web.NewPlayer(), "flagUsername", about, ("kind", Text((int)ReportKind.Building)));
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.ChatBan)), ("report", read)));
        Assert.Equal([ReportKind.Words, ReportKind.Words, ReportKind.Room, ReportKind.Building], (await Reports()).Select(static r => r.Kind).Order());
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)Verdict.Termination))));
        Assert.Empty(await Reports());

        async Task<IEnumerable<OpenReport>> Reports() =>
            JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Where(r => Player(r.About.Id) == about);
    }

    [Theory]
    [InlineData("between complaint and verdict")]
    [InlineData("before the complaint")]
    [InlineData("with the account")]
    public async Task A_verdict_forbids_the_bad_name_for_all_and_not_the_one_that_its_bearer_has_taken_since(string givenUp)
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        long about = await Number(ben);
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
            ben = await web.NewPlayer();
        }

        var report = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Name.Contains(good, StringComparison.Ordinal));
        Assert.Contains(report.FormerNames, n => Names.Read(n) == Names.Read(bad));
        Assert.Equal("OK", await web.Ask(
            judge, "decideAboutPlayer", Player(report.About.Id), ("verdict", Text((int)Verdict.NewName)), ("report", Text(report.Id)), ("name", bad)));
        foreach (string player in (string[])[ben, await web.NewPlayer()])
        {
            Assert.Equal("USERNAME_EXISTS", await web.Ask(player, "updateUsername", ("user_name", bad)));
        }

        await Take(ben, good);

        Task Complain() => web.Ask(ann, "flagUsername", Player(about), ("kind", Text((int)ReportKind.Name)));

        async Task Take(string player, string name) => Assert.Equal("OK†" + name, await web.Ask(player, "updateUsername", ("user_name", name)));
    }

    [Fact]
    public async Task What_somebody_shows_about_others_is_reported_with_them_and_goes_with_the_verdict()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Admin");
        var about = Player(await Number(ben));
        await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells"));
        await web.Ask(ben, "updateUserStatus", ("user_status", "<color=white>Ann lives at 5 Hill Road"));
        await web.Ask(ben, "updateWallboardAboutMe", ("message", "<align=Ann cries at night>"));
        await web.Ask(ben, "updateUserNameStyled", ("newUsernameStyled", "AnnIsSilly"));
        await web.Ask(ann, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        await web.Ask(ben, "changeUsername", ("user_name", "Harmless Ben"));
        await web.Ask(ben, "updateWallboardAboutMe", ("message", "Ann is a liar"));

        // Whoever complains again has not lost what is gone by now.
        await web.Ask(ann, "flagUsername", about, ("kind", Text((int)ReportKind.Name)));
        string reports = await web.Ask(judge, "getReports");
        Assert.All(["Ann Smells", "Ann lives", "AnnIsSilly", "Ann cries at night"], shown => Assert.Contains(shown, reports));
        await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells"));
        foreach (var verdict in new[] { Verdict.ChatBan, Verdict.NewName })
        {
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", about, ("verdict", Text((int)verdict))));
            Assert.DoesNotContain("AnnIsSilly", await web.Ask(ben, "loadMyAccount"));
        }

        Assert.DoesNotContain("Ann", await web.Ask(ann, "getWallboard", about));
        await web.Change(ben, static p => p.ChatBanEnds = default);
        Assert.StartsWith("USERNAME", await web.Ask(ben, "changeUsername", ("user_name", "Ann Smells")));

        // Nor does a new account bring it back.
        await web.Ask(ben, "deleteAccount");
        Assert.StartsWith("USERNAME", await web.Ask(await web.NewPlayer(), "changeUsername", ("user_name", "Ann Smells")));
    }

    [Fact]
    public async Task Who_deletes_their_account_leaves_letters_and_complaints_behind()
    {
        var (ann, ben, cleo, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        var (annsNumber, name) = (await Number(ann), await web.Name(ben));
        foreach (string to in (string[])[ann, cleo])
        {
            Assert.Equal("OK", await web.Ask(ben, "sendPM", ("message_for", Text(await Number(to))), ("message", "I'll get you")));
        }

        await web.Ask(cleo, "blockForever", Player(await Number(ben)));
        Assert.Equal("OK", await web.Ask(ann, "flagUsername", Player(await Number(ben)), ("kind", "0")));
        Assert.Equal("OK", await web.Ask(ben, "flagUsername", Player(annsNumber), ("kind", "0")));
        Assert.StartsWith("OK", await web.Ask(ben, "deleteAccount"));

        var letter = Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters);
        Assert.Equal(("I'll get you", $"({name})"), (letter.Text, letter.From?.Name));
        Assert.Contains("I'll get you", await web.Ask(ann, "getConversation", Player(letter.From!.Id)));
        Assert.Equal("FAIL_NOT_FOUND", await web.Ask(ann, "sendPM", ("message_for", Text(letter.From.Id)), ("message", "Why?")));
        Assert.Empty(JsonSerializer.Deserialize<Inbox>(await web.Ask(cleo, "getLogs"))!.Letters);

        var reports = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!;
        Assert.Contains(reports, r => r.About.Id == annsNumber && r.By == $"({name})");
        Assert.Equal($"<b>({name}):</b> I'll get you", Assert.Single(reports, r => r.About.Id == letter.From.Id).Said);
        Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", Player(letter.From.Id), ("verdict", Text((int)Verdict.Nothing)),
            ("report", Text(reports.Find(r => r.About.Id == letter.From.Id)!.Id))));
    }

    [Fact]
    public async Task Who_talks_all_the_time_pushes_nobody_elses_lines_out_nor_an_own_threat()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await Say(ann, "Who has seen my hat?");
        await Say(ben, "I'll get you");
        await Repeat(static _ => "la la");

        var rows = (await Poll(judge, 0)).Rows;

        // Lines of accounts that other tests have deleted leave gaps.
        Assert.InRange(rows.Count, 25, 30);
        Assert.Contains(rows, static r => r.Text == "Who has seen my hat?");
        await web.Change(judge, static p => p.Role = "Moderator");
        string[] lines = (await Reported()).Split('\n');
        Assert.Equal(["la la", Pale(await web.Name(ann), "Who has seen my hat?"), "I'll get you"], [lines[0], .. lines[^2..]]);

        // Nor does it fill the moderators' lists, or leave no room there for the threat.
        await Repeat(static i => $"{i} {new string('a', 790)}");
        string said = await Reported();
        Assert.InRange(said.Length, 5000, 45_000);
        Assert.Contains("I'll get you", said);
        await Say(ben, $"{new string('b', 700)} Cry, baby");
        Assert.Contains("Cry, baby", await Reported());

        // Nor does who writes smileys end up with half a one, which PostgreSQL doesn't keep: nobody could add to a complaint any more.
        await web.Change(ann, static (hers, db) => db.Set<Report>().Single(r => r.PlayerId == hers.Id).Said = string.Concat(Enumerable.Repeat("😀", 10_000)) + "!");
        Assert.DoesNotContain('\uFFFD', await Reported());

        // The other tests have the same chat.
        await web.Change(ben, static (his, db) => db.RemoveRange(db.Set<ChatMessage>().Where(m => m.PlayerId == his.Id)));

        Task Repeat(Func<int, string> line) => web.Change(ben, (his, db) =>
            db.AddRange(Enumerable.Range(0, 200).Select(i => new ChatMessage { PlayerId = his.Id, Text = line(i), Sent = DateTime.UtcNow })));

        async Task<string> Reported()
        {
            long about = await Number(ben);
            await web.Ask(ann, "flagUsername", Player(about), ("kind", "0"));
            return JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge, "getReports"))!.Single(r => r.About.Id == about).Said;
        }
    }

    [Fact]
    public async Task Who_talks_to_the_whole_school_for_hours_hides_no_threat()
    {
        var (ann, ben, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        string threat = $"{await web.Name(ann)}, you will cry", gossip = $"What a nice sunny day it is! Zoe has {new string('l', 30)}ice. See you tomorrow";
        await web.Change(ben, (his, db) => db.AddRange(Enumerable.Range(0, 2500).Select(i => new ChatMessage
        {
            PlayerId = his.Id, Room = i == 0 ? "Yard" : "", Text = i == 0 ? "I wait for you outside" : i == 1000 ? threat : $"{i} {new string('a', 100)}", Sent = DateTime.UtcNow,
        })));
        await web.Change(ben, (his, db) => db.AddRange(Enumerable.Range(0, 30).Select(i => new ChatMessage
        {
            PlayerId = his.Id, Room = i > 15 ? ChatMessage.Shown : "", Text = i == 0 ? gossip : i > 15 ? $"{i} {new string('b', 300)}" : $"{i}", Sent = DateTime.UtcNow,
        })));
        await Say(ben, "Bye");
        await web.Ask(ann, "flagUsername", Player(await Number(ben)), ("kind", "0"));
        string reports = await web.Ask(judge, "getReports");
        Assert.All(["I wait for you outside", threat, gossip], line => Assert.Contains(line, reports));
        await web.Change(ben, static (his, db) => db.RemoveRange(db.Set<ChatMessage>().Where(m => m.PlayerId == his.Id)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Of_who_talks_or_writes_day_and_night_only_what_a_complaint_reads_fills_the_disk(bool isLetter)
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        long number = await Number(ben);
        await web.Change(ann, (her, db) =>
        {
            db.AddRange(Enumerable.Range(0, 5000).Select(_ => new ChatMessage { PlayerId = her.Id, Room = "Yard", Text = "a", Sent = DateTime.UtcNow }));
            db.AddRange(Enumerable.Range(0, 10).Select(
                _ => new SentLetter { PlayerId = number, FromId = her.Id, Kind = Letter.Message, Text = "b", Sent = DateTime.UtcNow.AddDays(-2) }));
        });
        long[] before = await Kept();
        Assert.StartsWith("OK", isLetter ? await web.Ask(ann, "sendPM", ("message_for", Text(number)), ("message", "Bye")) : (await Say(ann, "Bye")).Status);
        long[] after = await Kept();
        Assert.Equal(before[^2000..], after[..^1]);

        async Task<long[]> Kept()
        {
            long[] kept = [];
            await web.Change(ann, (her, db) => kept = [.. db.Set<ChatMessage>().Where(m => m.PlayerId == her.Id).OrderBy(static m => m.Id).Select(static m => m.Id)]);
            return kept;
        }
    }

    [Fact]
    public async Task Lines_without_a_word_silence_nobody()
    {
        await using var busy = new WebFixture();
        await busy.InitializeAsync();
        var school = new ChatTests(busy);
        string pupil = await busy.NewPlayer();
        for (int i = 0; i < 5; i++)
        {
            string newcomer = await busy.NewPlayer();
            for (int line = 0; line < 30; line++)
            {
                await school.Say(newcomer, " ");
            }
        }

        string[] answers = [(await school.Say(pupil, "Hello")).Status, (await school.Say(pupil, "Who is here?")).Status];
        Assert.Equal(["OK", "OK"], answers);
    }

    [Fact]
    public async Task A_photo_comes_into_the_chat_only_when_everybody_may_see_it()
    {
        string ann = await web.NewPlayer();
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string uploaded = await web.Ask(ann, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture), ("text", ""));
        Assert.StartsWith("OK†", uploaded);
        var photo = ("photo", uploaded.Split('†')[1]);
        Assert.StartsWith("FAIL", await Show("Look"));
        using (var scope = web.Server.Services.CreateScope())
        {
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<Creation>()
                .ExecuteUpdateAsync(static set => set.SetProperty(c => c.State, CreationState.Public), TestContext.Current.CancellationToken);
        }

        Assert.Contains("NOBODY", await Show("@Ben look"));
        Assert.Contains("OK", await Show("Look †1"));
        Assert.Contains("OK", await Show(""));

        // The radio may greet whoever comes.
        Assert.Equal(
            [$"{ChatStyles.Photo}†{photo.Item2}†Look 1", $"{ChatStyles.Photo}†{photo.Item2}"],
            (await Poll(ann, 0, amount: 150)).Rows.Where(static r => r.From is not null).TakeLast(2).Select(static r => r.Text));

        Task<string> Show(string words) => web.Ask(ann, "archiveChatMessageGlobal", ("user_message", words), ("bg_highlight", ""), photo, Last(0), ("amount", "1"));
    }

    /// <summary>Each complaint about somebody adds to the one before, in the one change that is possible at a time.</summary>
    [Fact]
    public void Who_has_complained_about_somebody_thousands_of_times_has_nobody_wait()
    {
        string said = string.Join('\n', Enumerable.Range(0, 8000)), earlier = string.Join("\n\n", Enumerable.Range(0, 3000).Select(static i => $"†a ({i}×)"));
        long start = Stopwatch.GetTimestamp();
        Assert.Equal($"{said}\n\n{earlier}", Evidence.Add(said, earlier));
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 0.5);
    }

    [Fact]
    public async Task New_accounts_talk_no_verified_player_out_of_sight()
    {
        string vera = await web.NewPlayer();
        await web.Trust(vera);
        Assert.Equal("OK", (await Say(vera, "Who plays hide and seek?")).Status);
        for (int i = 0; i < 40; i++)
        {
            await web.Change(await web.NewPlayer(), static (p, db) => db.Add(new ChatMessage { PlayerId = p.Id, Text = "Hello", Sent = DateTime.UtcNow }));
        }

        Assert.Contains((await Poll(vera, 0, amount: 20)).Rows, static r => r.Text == "Who plays hide and seek?");
    }

    /// <summary>As moderators read what the one who complains has written.</summary>
    private static string Pale(string name, string text) => $"<color=#7D7089><b>{name}:</b> {text}</color>";

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static (string, string) Last(long id) => ("last", Text(id));

    private static (string, string) Player(long id) => ("player", Text(id));

    private async Task<long> Number(string device) => (await web.Profile(device)).GetProperty("accountNumber").GetInt64();

    private async Task Befriend(string one, string other)
    {
        await web.Ask(one, "addNewFriend", ("new_friend", Text(await Number(other))));
        await web.Ask(other, "addNewFriend", ("new_friend", Text(await Number(one))));
    }

    private async Task<ChatPage> Poll(string device, long last, int amount = 30) =>
        JsonSerializer.Deserialize<ChatPage>(await web.Ask(device, "archiveGlobalPoll", Last(last), ("amount", Text(amount)), ("friend", "0")))!;

    private async Task<ChatPage> Say(string device, string text, string background = "") =>
        JsonSerializer.Deserialize<ChatPage>(await web.Ask(device, "archiveChatMessageGlobal", ("user_message", text), ("bg_highlight", background), Last(0), ("amount", "1")))!;
}
