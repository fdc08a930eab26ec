/*
 * Runs fashion contests through web requests against one server that the tests of this class share
 * through WebFixture. NewParticipant makes a player who may vote, Enter and Vote act on the open
 * contest, and Row reads the looks back. Finished contests come from database rows written with,
 * or moved to, a smaller contest id, so no test has to wait for a contest to end. Looks entered in
 * the open contest are withdrawn or moved away before a test ends, because one test counts exactly
 * one player's look there.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Social.Contests;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class ContestTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task An_empty_server_has_contests_with_seven_looks_and_past_ones_with_winners()
    {
        string ann = await web.NewPlayer();
        var all = JsonSerializer.Deserialize<List<ListedContest>>(await web.Ask(ann, "getAllFashionContest"))!;
        // Distinct keeps the order of first appearance, so this also checks that upcoming contests
        // are listed before the open one and finished ones after it.
        Assert.Equal([ContestState.Upcoming, ContestState.Open, ContestState.Finished], all.Select(static c => c.State).Distinct());
        Assert.All(all, static c => Assert.Equal(c.State == ContestState.Finished, c.Winner.Length > 0));
        var row = await Row(ann, Contest.Open.Id);
        Assert.Equal(7, row.Looks.DistinctBy(static l => l.Sample).Count());
        // Ann comes straight from NewPlayer and so lacks the runes and wheels that NewParticipant
        // hands out; "4" is the last of the keys given there.
        Assert.Contains("4", row.LacksToVote);
    }

    [Fact]
    public async Task A_player_has_one_look_and_one_vote_a_day_and_none_for_the_own_look()
    {
        var (ann, ben) = (await NewParticipant(), await NewParticipant());
        Assert.Equal("OK", await Enter(ann, """{"hat_KEY":"HAT_7"}"""));
        Assert.StartsWith("DUPLICATE", await Enter(ann, """{"hat_KEY":"HAT_4"}"""));
        var looks = (await Row(ben, Contest.Open.Id)).Looks;
        // Ann's look takes one of the seven places and leaves six samples. A look left behind in
        // the open contest by another test would break this count.
        Assert.Equal((7, 1), (looks.Count, looks.Count(static l => l.Player is not null)));
        // Looks of players come before samples, so the first one is Ann's.
        long hers = looks[0].Id;
        Assert.StartsWith("FAIL", await Vote(ann, hers));
        Assert.StartsWith("FAIL", await Vote(ben, -1000));
        Assert.Equal("OK", await Vote(ben, hers));
        // The second vote is for a different look, which shows that the limit counts votes per day
        // and not per look.
        Assert.StartsWith("TIMEOUT", await Vote(ben, looks[1].Id));
        var row = await Row(ben, Contest.Open.Id);
        Assert.Equal((1, await web.Name(ben), true), (row.Looks[0].Votes, row.Looks[0].Voters.Single().Name, row.NextVote > DateTime.UtcNow));

        // Looks can be copied only after their contest.
        Assert.StartsWith("FAIL", await web.Ask(ben, "getOutfitSave", ("outfitID", Text(hers))));
        await using (var scope = web.Server.Services.CreateAsyncScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            // Read once, so that both updates below move rows of the same contest even if the open
            // one changes in between.
            int open = Contest.Open.Id;
            // Moving the rows to the previous id turns the entry into one of a finished contest.
            // The look is replaced as well, to give the copy below two things that it must drop.
            await db.Set<ContestEntry>().Where(e => e.ContestId == open)
                .ExecuteUpdateAsync(static s => s.SetProperty(e => e.ContestId, e => e.ContestId - 1)
                    .SetProperty(e => e.Look, """{"hat_KEY":"HAT_7","mermaid_KEY":"MERMAID_TAIL","ASSET_2_0_EQUIPS":[{"asset_id":"@For Mia"}]}"""));
            // The votes have to follow the entry, or Ann's look would reach the finished contest
            // without the vote that makes it win.
            await db.Set<ContestVote>().Where(v => v.ContestId == open).ExecuteUpdateAsync(static s => s.SetProperty(v => v.ContestId, v => v.ContestId - 1));
        }

        // The copy lacks a tail that Ben may not wear, and a thing that exists only on Ann's machine.
        Assert.Equal("""OK†{"hat_KEY":"HAT_7","ASSET_2_0_EQUIPS":[]}""", await web.Ask(ben, "getOutfitSave", ("outfitID", Text(hers))));
        var last = JsonSerializer.Deserialize<List<ListedContest>>(await web.Ask(ben, "getAllFashionContest"))!.Find(static c => c.Id == Contest.Open.Id - 1)!;
        Assert.Equal(await web.Name(ann), last.Winner);
        Assert.Equal("Won a fashion contest", JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(ann, "getWallboard", ("player", "0")))!.News.Single().Text);
        // Asking twice checks that repeated loading of the profile doesn't write a second letter.
        await web.Profile(ann);
        await web.Profile(ann);
        var letter = Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters);
        Assert.Equal($"You have won the fashion contest \"{last.Name}\"", letter.Text);
        Assert.StartsWith("CANNOT_BE_DELETED", await web.Ask(ann, "deleteFashion", ("fashionID", Text(last.Id))));
    }

    [Fact]
    public async Task An_open_contest_hides_the_names_of_blocked_players()
    {
        var (ann, ben) = (await NewParticipant(), await NewParticipant());
        Assert.Equal(("OK", "OK"), (await Enter(ann, "{}"), await Enter(ben, "{}")));
        string name = await web.Name(ben), hers = await web.Name(ann);
        // Ben has to vote before Ann blocks him, so that there is a vote whose voter can be
        // hidden.
        Assert.Equal("OK", await Vote(ben, (await Row(ben, Contest.Open.Id)).Looks.First(l => l.Player?.Name == hers).Id));
        await web.Ask(ann, "blockForever", ("player", Text(await Number(ben))));
        var looks = (await Row(ann, Contest.Open.Id)).Looks;
        Assert.DoesNotContain(looks, l => l.Player?.Name == name);
        // The block takes Ben's name from the voters but leaves his vote counted: one vote, no
        // voters listed.
        Assert.Equal((1, 0), looks.First(l => l.Player?.Name == hers) is var own ? (own.Votes, own.Voters.Count) : default);
        await web.Ask(ann, "deleteFashion", ("fashionID", Text(Contest.Open.Id)));
        await web.Ask(ben, "deleteFashion", ("fashionID", Text(Contest.Open.Id)));
    }

    [Fact]
    public async Task A_winner_who_was_told_stays_the_winner()
    {
        var (ann, ben, cleo) = (await NewParticipant(), await NewParticipant(), await NewParticipant());
        // An id that the other tests don't use, so their entries can't change who wins here.
        int contest = Contest.Open.Id - 4;
        await web.Change(ann, (p, db) => db.Add(new ContestEntry { ContestId = contest, PlayerId = p.Id, Look = "{}" }));
        await web.Change(ben, (p, db) => db.Add(new ContestEntry { ContestId = contest, PlayerId = p.Id, Look = "{}" }));
        // Loading the profile tells Ann that she has won while no look has a vote. It must come
        // before the late vote, which would otherwise decide the contest.
        await web.Profile(ann);
        long bens = (await Row(ben, contest)).Looks[1].Id;
        await web.Change(cleo, (p, db) => db.Add(new ContestVote { PlayerId = p.Id, Day = DateTime.UtcNow.Date, ContestId = contest, LookId = bens }));
        // Ann stays in front with 0 votes although Ben now has 1, so the list follows the winner
        // already told and not the new count.
        Assert.Equal([0, 1], (await Row(cleo, contest)).Looks.Take(2).Select(static l => l.Votes));
        // Gives the server the same occasion to write a letter as Ann had; without it the missing
        // letter would prove little.
        await web.Profile(ben);
        Assert.DoesNotContain("You have won", await web.Ask(ben, "getLogs"));
    }

    [Fact]
    public async Task Withdrawing_a_look_removes_its_votes_from_the_players_total()
    {
        var (ann, ben) = (await NewParticipant(), await NewParticipant());
        // Ben's vote succeeds in each round, although he has one a day, because withdrawing the
        // look also removes his vote. In the first round there is nothing to withdraw, and that
        // reply isn't checked.
        for (int i = 0; i < 3; i++)
        {
            await web.Ask(ann, "deleteFashion", ("fashionID", Text(Contest.Open.Id)));
            Assert.Equal("OK", await Enter(ann, "{}"));
            string name = await web.Name(ann);
            Assert.Equal("OK", await Vote(ben, (await Row(ben, Contest.Open.Id)).Looks.First(l => l.Player?.Name == name).Id));
        }

        long id = await Number(ann);
        await using var scope = web.Server.Services.CreateAsyncScope();
        // Three votes were cast, but two went with their withdrawn looks, so the counter must be 1
        // and not 3.
        Assert.Equal(1, (await scope.ServiceProvider.GetRequiredService<KoburaDb>().Counters.SingleAsync(c => c.PlayerId == id && c.Name == Leaders.ContestVotesCounter)).Value);
        await web.Ask(ann, "deleteFashion", ("fashionID", Text(Contest.Open.Id)));
    }

    [Fact]
    public async Task Each_player_sees_the_looks_in_another_order_with_the_own_one_first()
    {
        string ann = await NewParticipant(), name = await web.Name(ann);
        Assert.Equal("OK", await Enter(ann, "{}"));
        // With Ann's look, 15 looks of players compete for the places on a page.
        string[] others = await Task.WhenAll(Enumerable.Range(0, 14).Select(_ => NewParticipant()));
        Assert.All(await Task.WhenAll(others.Select(o => Enter(o, "{}"))), static reply => Assert.Equal("OK", reply));
        var seen = await Task.WhenAll(others.Select(o => Row(o, Contest.Open.Id)));
        // Ann's look need only turn up on somebody's first page, as the order differs by viewer.
        // Player is null for samples, so this counts on pages filled by players.
        Assert.Contains(seen, row => row.Looks.Exists(l => l.Player!.Name == name));
        Assert.Equal(name, (await Row(ann, Contest.Open.Id)).Looks[0].Player!.Name);
        await Task.WhenAll(others.Append(ann).Select(o => web.Ask(o, "deleteFashion", ("fashionID", Text(Contest.Open.Id)))));
    }

    [Fact]
    public async Task A_winner_gets_a_letter_even_after_months()
    {
        var (ann, ben) = (await NewParticipant(), await NewParticipant());
        await web.Change(ann, static (p, db) =>
        {
            // Ann's is the only player's look in this contest and nobody votes, yet it wins.
            db.Add(new ContestEntry { ContestId = Contest.Open.Id - 9, PlayerId = p.Id, Look = "{}" });

            // In this contest the school's own look won.
            db.Add(new ContestEntry { ContestId = Contest.Open.Id - 8, PlayerId = p.Id, Look = "{}" });
            // One vote for the sample beats Ann's look with none, so this contest must not bring
            // her a second letter.
            db.Add(new ContestVote { ContestId = Contest.Open.Id - 8, PlayerId = p.Id, Day = DateTime.UtcNow.Date, LookId = new Contest(Contest.Open.Id - 8).SampleAt(1).Id });
        });
        // The test loads no profile of Ann after storing her entries, so the letter has to come
        // about through Ben's upload or her own getLogs.
        Assert.Equal("OK", await Enter(ben, "{}"));
        Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(ann, "getLogs"))!.Letters, static l => l.Text.StartsWith("You have won", StringComparison.Ordinal));
        await web.Ask(ben, "deleteFashion", ("fashionID", Text(Contest.Open.Id)));
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The account number also serves as PlayerId in the database rows that tests add.
    /// </summary>
    private async Task<long> Number(string device) => (await web.Profile(device)).GetProperty("accountNumber").GetInt64();

    private async Task<string> NewParticipant()
    {
        string device = await web.NewPlayer();
        long id = await Number(device);
        await using var scope = web.Server.Services.CreateAsyncScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        // Adds eight rows, keys "1" to "4" for both kinds, directly to the database, so that the
        // player needn't earn them first.
        db.AddRange(Enumerable.Range(1, 4)
            .SelectMany(i => new[] { Possession.Rune, Possession.Wheel }.Select(kind => new Possession { PlayerId = id, Kind = kind, Key = Text(i) })));
        await db.SaveChangesAsync();
        return device;
    }

    /// <summary>
    /// Asks for page 0, so Looks holds just the first page as this player sees it.
    /// </summary>
    private async Task<ContestRow> Row(string device, int contest) =>
        JsonSerializer.Deserialize<ContestRow>(await web.Ask(device, "getFashionGears", ("fashionID", Text(contest)), ("pagination", "0")))!;

    /// <summary>
    /// The look travels as Base64 of its UTF-8 JSON. The raw reply is returned, so that tests can
    /// also check refusals.
    /// </summary>
    private Task<string> Enter(string device, string look) =>
        web.Ask(device, "uploadFashion", ("fashionID", Text(Contest.Open.Id)), ("idle", "0"), ("equipment", Convert.ToBase64String(Encoding.UTF8.GetBytes(look))));

    private Task<string> Vote(string device, long look) => web.Ask(device, "voteForFashion", ("fashionID", Text(Contest.Open.Id)), ("outfitID", Text(look)));
}
