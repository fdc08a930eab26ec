/*
 * Exercises the clan rules end to end: founding, joining, admission, ranks, succession, refunds,
 * and the renaming of reported clans. Tests create players with a chosen loyalty, send named
 * requests with their device strings, and compare the text replies, which are either fields
 * separated by † or JSON. Effects are then read back through other requests, such as the profile,
 * the inbox or the clan page. Several setup calls ignore their reply, so a failed step shows up
 * only in a later assertion.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Kobura.ServerTests.Web;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

/// <summary>
/// xUnit builds a new instance for each test but hands all of them the same fixture, so the tests
/// use different clan names to keep out of each other's way.
/// </summary>
public sealed class ClanTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task A_clan_costs_loyalty_and_only_its_president_admits_and_promotes_members()
    {
        var (ann, ben, cleo) = (await Person(14), await Person(2), await Person(2));
        Assert.Equal("OK", Status(await FoundClan(ann, "Night Owls", "owl")));
        // Ben has only 2 loyalty, yet he gets the replies about names, so names are checked before
        // the price. Letter case doesn't make a name different.
        Assert.Equal("CLAN NAME ALRADY EXISTS", Status(await FoundClan(ben, "night owls", "nto")));
        Assert.Equal("CLAN ABBREVIATION ALRADY EXISTS", Status(await FoundClan(ben, "Wild Owls", "owl")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "<b>Owls</b>", "XX")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "Wild Owls", "KKK")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "Wild Owls", "D1CK")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "Anus King", "OWLS")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "Our Kobura Support", "HELP")));
        Assert.Equal("DOUBLE-CHECK YOUR CLAN NAMES", Status(await FoundClan(ben, "The Kobura", "OWLS")));
        Assert.Equal("NOT ENOUGH LOYALTY", Status(await FoundClan(ben, "Early Birds", "EBI")));
        // Ann can't afford a second clan either, so this reply also shows that membership is
        // checked before loyalty.
        Assert.Equal("YOU ARE ALREADY PRESIDENT OF A CLAN", Status(await FoundClan(ann, "Early Birds", "EBI")));

        Assert.Equal("OK", Status(await Join(ben, "owl")));
        Assert.Equal("OK", Status(await Join(cleo, "OWL")));
        Assert.Equal("YOU ARE MEMBER OF A CLAN ALREADY", Status(await Join(ben, "OWL")));
        // Joining only files a request: Ben counts as a member for a second attempt, but stays
        // unapproved until the president acts.
        Assert.Equal("0", (await web.Profile(ben.Device)).GetProperty("clan_member_approved").GetString());
        Assert.Equal(ClanRules.JoinRequestLetter, JsonSerializer.Deserialize<Inbox>(await web.Ask(ann.Device, "getLogs"))!.Letters[0].Kind);
        // Cleo is herself still waiting and isn't president, so she can't admit Ben.
        Assert.Equal("FAIL", Status(await web.Ask(cleo.Device, "approveMembership", Player(ben))));
        Assert.Equal("OK", await web.Ask(ann.Device, "approveMembership", Player(ben)));
        Assert.Equal("OK", await web.Ask(ann.Device, "updateRank", Player(ben), ("new_rank", "2")));
        // Rank 2 lifts Ben above the lowest rank but gives him no right to change the flag.
        Assert.Equal("YOU ARE NOT PRESIDENT OF THIS CLAN", Status(await web.Ask(ben.Device, "updateFlagForClan", ("clan_flag", "3"))));
        Assert.Equal("OWL", (await web.Ask(cleo.Device, "getPresence", ("user_name", await web.Name(ben.Device)))).Split('†')[6]);

        var home = (await Home(ben))!;
        // Rank 0 is the president, and larger numbers stand lower. The order is asserted too,
        // because the next line picks members by index.
        Assert.Equal([(ann.Id, 0, true), (ben.Id, 2, true), (cleo.Id, ClanRanks.Lowest, false)], home.Members.Select(static m => (m.Player.Id, m.Rank, m.IsApproved)));
        // The abbreviation appears on a player only after admission, and in capitals although Ann
        // typed "owl".
        Assert.Equal(("OWL", ""), (home.Members[1].Player.Clan, home.Members[2].Player.Clan));

        // Only players who were never admitted get back what joining cost.
        var dora = await Person(2);
        await Join(dora, "OWL");
        await web.Ask(ann.Device, "approveMembership", Player(dora));
        // Each started with 2 and paid 2 to join. Ben and Dora were admitted and stay at 0, while
        // Cleo was still waiting and returns to 2.
        foreach (var (left, loyalty) in new[] { (ben, "0"), (cleo, "2"), (dora, "0") })
        {
            Assert.Equal("OK", Status(await web.Ask(ann.Device, "leaveClan", Player(left))));
            Assert.Equal(loyalty, (await web.Profile(left.Device)).GetProperty("loyalty").GetString());
        }
    }

    [Fact]
    public async Task The_member_with_the_highest_rank_follows_a_president_and_an_empty_clan_is_closed()
    {
        var (ann, ben, cleo) = (await Person(12), await Person(2), await Person(2));
        await FoundClan(ann, "Tea Club", "TEA");
        foreach (var newcomer in new[] { ben, cleo })
        {
            await Join(newcomer, "TEA");
            await web.Ask(ann.Device, "approveMembership", Player(newcomer));
        }

        // Both are admitted, so only this rank decides who succeeds Ann: 1 is closer to the
        // president's 0 than Ben's rank is.
        await web.Ask(ann.Device, "updateRank", Player(cleo), ("new_rank", "1"));
        Assert.StartsWith("OK", await web.Ask(ann.Device, "deleteAccount"));
        Assert.Equal((true, false), ((await Home(cleo))!.IsMine, (await Home(ben))!.IsMine));
        Assert.Contains("You are the president", await web.Ask(cleo.Device, "getLogs"));

        // Giving Ben the rank that Cleo had before her succession must not unseat her.
        await web.Ask(cleo.Device, "updateRank", Player(ben), ("new_rank", "1"));
        Assert.True((await Home(cleo))!.IsMine);
        // The list may hold clans of other tests, so the entry is picked by abbreviation, and
        // Single fails if it is missing or doubled.
        var listed = JsonSerializer.Deserialize<ClanPage>(await web.Ask(ben.Device, "retrieveClans", ("page", "0"), ("limit", "50")))!.Clans
            .Single(static c => c.ShortName == "TEA");
        Assert.Equal((2, cleo.Id), (listed.Members, listed.President.Id));

        // Ben still waits for admission when the clan closes. He can found a new clan only if he gets back what joining cost.
        await web.Ask(cleo.Device, "leaveClan", Player(ben));
        await web.Change(ben.Device, static p => p.Loyalty = 12);
        // Ben's 12 drop to 10 here. The 2 he gets back when the clan closes make 12 again, the
        // amount other founders here start with.
        await Join(ben, "TEA");
        // Cleo is the last admitted member. A waiting player doesn't inherit the clan, so it
        // closes, and its name and abbreviation become free.
        await web.Ask(cleo.Device, "leaveClan", Player(cleo));
        Assert.Equal((null, null), (await Home(ben), await Home(cleo)));
        Assert.Equal("OK", Status(await FoundClan(ben, "Tea Club", "TEA")));
    }

    [Fact]
    public async Task A_player_who_isnt_admitted_gets_the_price_back()
    {
        var (ann, ben) = (await Person(12), await Person(4));
        await FoundClan(ann, "Late Risers", "LATE");
        await Join(ben, "LATE");
        await web.Ask(ben.Device, "leaveClan", Player(ben));
        Assert.Equal("4", (await web.Profile(ben.Device)).GetProperty("loyalty").GetString());

        await Join(ben, "LATE");
        // Ann is the only admitted member, so her leaving closes the clan and refunds Ben: 4 - 2 +
        // 2 = 4.
        Assert.Equal("OK", await web.Ask(ann.Device, "leaveClan", Player(ann)));
        Assert.Equal("4", (await web.Profile(ben.Device)).GetProperty("loyalty").GetString());
        // Single also proves that withdrawing his own request earlier sent Ben no letter.
        Assert.Equal("You don't belong to \"Late Risers\" any more", Assert.Single(JsonSerializer.Deserialize<Inbox>(await web.Ask(ben.Device, "getLogs"))!.Letters).Text);
    }

    [Fact]
    public async Task A_clans_bad_name_can_be_reported_with_any_member_and_is_replaced()
    {
        var (ann, ben, judge) = (await Person(12), await Person(2), await Person(0));
        await web.Change(judge.Device, static p => p.Role = "Admin");
        await FoundClan(ann, "Ben Is Ugly", "BIU");
        await Join(ben, "BIU");
        await web.Ask(ann.Device, "approveMembership", Player(ben));
        Assert.Equal("OK", await web.Ask(judge.Device, "flagUsername", Player(ann), ("kind", Number((int)ReportKind.Clan))));
        Assert.Contains("[BIU] Ben Is Ugly", await web.Ask(judge.Device, "getReports"));

        // The report was filed against Ann but is decided through Ben, since it concerns the clan
        // they share.
        Assert.Equal("OK", await web.Ask(judge.Device, "decideAboutPlayer", Player(ben), ("verdict", Number((int)Verdict.NewClanName))));
        // This compares the whole list, so any other report still open on the server would fail
        // it.
        Assert.Equal("[]", await web.Ask(judge.Device, "getReports"));
        var home = (await Home(ann))!;
        Assert.DoesNotContain("Ugly", home.Name);
        Assert.Equal(home.ShortName, home.Members[1].Player.Clan);
        Assert.NotEqual("BIU", home.ShortName);
        Assert.Contains("broke the rules", await web.Ask(ann.Device, "getLogs"));

        // A forbidden name stays forbidden if it is written with look-alike letters.
        await web.Change(ann.Device, static p => p.Loyalty = 24);
        await web.Ask(ann.Device, "leaveClan", Player(ann));
        Assert.Equal("CLAN NAME ALRADY EXISTS", Status(await FoundClan(ann, "Ben is ugIy", "BEN")));
        Assert.Equal("CLAN ABBREVIATION ALRADY EXISTS", Status(await FoundClan(ann, "Night Birds", "B1U")));
        // The ban covers clans only: a player may still be called "Biu".
        Assert.Equal("OK", await web.Ask(judge.Device, "changeUsername", ("user_name", "Biu")));
        Assert.Equal("OK", Status(await FoundClan(ann, "Night Birds", "NIB")));
    }

    [Fact]
    public async Task A_verdict_renames_the_reported_clan_and_not_the_members_present_one()
    {
        var (ann, ben, judge) = (await Person(12), await Person(14), await Person(0));
        await web.Change(judge.Device, static p => p.Role = "Admin");
        await FoundClan(ann, "Kite Flyers", "KITE");
        await FoundClan(ben, "Ann Is Ugly", "AIU");
        await web.Ask(ann.Device, "flagUsername", Player(ben), ("kind", Number((int)ReportKind.Clan)));
        // Ben was alone in his clan, so it closes while the report about it is still open. His 14
        // loyalty leaves enough to join Ann's clan.
        await web.Ask(ben.Device, "leaveClan", Player(ben));
        await Join(ben, "KITE");
        await web.Ask(ann.Device, "approveMembership", Player(ben));

        await web.Ask(ann.Device, "flagUsername", Player(ben), ("kind", Number((int)ReportKind.Clan)));
        // Ben was flagged twice, under different clans, yet Single requires exactly one open
        // report about him.
        long report = JsonSerializer.Deserialize<List<OpenReport>>(await web.Ask(judge.Device, "getReports"))!.Single(r => r.About.Id == ben.Id).Id;
        // The report's number and the name shown in it tie the verdict to the old clan, although
        // Ben now belongs to "Kite Flyers".
        Assert.Equal("OK", await web.Ask(
            judge.Device, "decideAboutPlayer", Player(ben), ("verdict", Number((int)Verdict.NewClanName)), ("report", Number(report)), ("name", "[AIU] Ann Is Ugly")));
        Assert.Equal("Kite Flyers", (await Home(ann))!.Name);
    }

    [Fact]
    public async Task The_evidence_for_a_complaint_is_read_without_delaying_changes()
    {
        var (ann, ben) = (await Person(0), await Person(0));
        // The test holds the gate until the reply has arrived. A request that waited for the gate
        // could never finish, so the time limit turns that deadlock into a failure.
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            string reply = await web.Ask(ann.Device, "flagUsername", Player(ben), ("kind", Number((int)ReportKind.Clan))).WaitAsync(TimeSpan.FromSeconds(20));
            Assert.Equal("FAIL†They belong to no clan", reply);
        }
    }

    /// <summary>
    /// A reply without † comes back whole, so this works for a bare "OK" as well.
    /// </summary>
    private static string Status(string reply) => reply.Split('†')[0];

    private static (string, string) Player((string Device, long Id) player) => ("player", Number(player.Id));

    private static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Loyalty is set directly on the stored player, and the number that other requests use to name
    /// this player is read from the profile.
    /// </summary>
    private async Task<(string Device, long Id)> Person(int loyalty)
    {
        string device = await web.NewPlayer();
        await web.Change(device, p => p.Loyalty = loyalty);
        return (device, (await web.Profile(device)).GetProperty("accountNumber").GetInt64());
    }

    private Task<string> FoundClan((string Device, long Id) who, string name, string shortName) =>
        web.Ask(who.Device, "createClan", ("clan_name", name), ("clan_abbreviation", shortName), ("clan_flag", "1"));

    private Task<string> Join((string Device, long Id) who, string shortName) => web.Ask(who.Device, "joinClan", ("clan_abbreviation", shortName));

    /// <summary>
    /// Only a reply that starts as a JSON object is parsed; any other text means no clan and gives
    /// null. An empty reply would throw at the index.
    /// </summary>
    private async Task<ClanHome?> Home((string Device, long Id) who) =>
        await web.Ask(who.Device, "retrieveClanInformation") is var reply && reply[0] == '{' ? JsonSerializer.Deserialize<ClanHome>(reply) : null;
}
