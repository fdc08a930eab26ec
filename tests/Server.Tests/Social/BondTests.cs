/*
 * Checks how two players form and end a bond, how long their consent lasts and which rings and
 * ranks a bond brings. Consent, Bonds and the deletions go through web requests, while AgeBonds
 * and WearableRings use the server's database and Closet directly. A bond arises when both have
 * called Consent in time, so the order of these calls decides each result. The tests share one
 * server and make their own players.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Friendship;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class BondTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task A_bond_needs_the_consent_of_both_within_a_minute_and_either_can_end_it()
    {
        var (ann, ben) = (await Person(), await Person());
        Assert.Equal("OK†", await Consent(ann, ben));
        // Consenting twice doesn't replace the other player's consent, so there is still no bond.
        Assert.Equal("OK†", await Consent(ann, ben));
        Assert.Empty(await Bonds(ben));
        // Ann's consent is now older than a minute. Ben's therefore counts as a first one, and Ann
        // has to consent again.
        await AgeBonds(TimeSpan.FromMinutes(2));
        Assert.Equal("OK†", await Consent(ben, ann));
        Assert.StartsWith("OK†You", await Consent(ann, ben));
        // Right after the bond has formed, a repeated consent reports the success again. Only
        // later, as below, is it a DUPLICATE.
        Assert.StartsWith("OK†You", await Consent(ben, ann));
        await AgeBonds(TimeSpan.FromDays(7.5));
        // Days counts full days, so 7.5 gives 7.
        Assert.Equal((ben.Id, 7), (await Bonds(ann)).Single() is var bond ? (bond.Player.Id, bond.Days) : default);
        Assert.StartsWith("DUPLICATE†", await Consent(ben, ann));
        await web.Ask(ben.Device, "deleteRelation", Player(ann));
        Assert.Empty(await Bonds(ann));
    }

    [Fact]
    public async Task A_block_cancels_the_consent_to_a_bond()
    {
        var (ann, ben) = (await Person(), await Person());
        await Consent(ann, ben);
        await web.Ask(ann.Device, "blockForever", Player(ben));
        // Ben's reply is the one for a first consent, so it doesn't tell him of the block.
        Assert.Equal("OK†", await Consent(ben, ann));
        Assert.Empty(await Bonds(ann));
    }

    [Fact]
    public async Task A_player_has_at_most_ten_bonds()
    {
        var ann = await Person();
        for (int i = 0; i < BondRules.MostBonds; i++)
        {
            var friend = await Person();
            await Consent(friend, ann);
            await Consent(ann, friend);
        }

        // The limit is checked at the first consent already, although Ann hasn't answered it.
        Assert.StartsWith("TOO_MANY†", await Consent(await Person(), ann));
    }

    [Theory]
    [InlineData("deleteRelation")]
    [InlineData("deleteAccount")]
    public async Task Rings_stay_unlocked_after_a_bond_has_ended(string end)
    {
        var (ann, ben) = (await Person(), await Person());
        Assert.Equal("5", await WearableRings(ann));
        await Consent(ann, ben);
        await Consent(ben, ann);
        // The bond adds ring 6, but ring 10 is still taken off since the bond is new.
        Assert.Equal("5 6", await WearableRings(ann));
        Assert.StartsWith("OK", await web.Ask(ben.Device, end, Player(ann)));
        Assert.Equal("5 6", await WearableRings(ann));
    }

    /// <summary>
    /// The days lie on both sides of a step where possible: 2 and 3 days give ranks 2 and 3, 13 and
    /// 14 give 4 and 5.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 2)]
    [InlineData(3, 3)]
    [InlineData(13, 4)]
    [InlineData(14, 5)]
    [InlineData(400, 6)]
    public void The_rank_of_a_bond_grows_with_its_days(int days, int rank) => Assert.Equal(rank, BondRules.RankAfter(days));

    private static (string, string) Player((string Device, long Id) player) => ("player", player.Id.ToString(CultureInfo.InvariantCulture));

    private async Task<(string Device, long Id)> Person()
    {
        string device = await web.NewPlayer();
        return (device, (await web.Profile(device)).GetProperty("accountNumber").GetInt64());
    }

    /// <summary>Puts on three rings and returns those that stay: everybody may wear ring 5, ring 6 needs a bond, and ring 10 an older bond.</summary>
    private async Task<string> WearableRings((string Device, long Id) who)
    {
        await using var scope = web.Server.Services.CreateAsyncScope();
        string? look = await scope.ServiceProvider.GetRequiredService<Closet>().Clean(who.Id, "QZ", """{"RINGS":{"r_ring":5,"l_ring":6,"l_index":10}}""");
        return string.Join(" ", JsonDocument.Parse(look!).RootElement.GetProperty("RINGS").EnumerateObject().Select(static r => r.Value.GetInt32()));
    }

    private Task<string> Consent((string Device, long Id) who, (string Device, long Id) other) => web.Ask(who.Device, "insertNewPartner", Player(other));

    private async Task<List<ListedBond>> Bonds((string Device, long Id) who) => JsonSerializer.Deserialize<List<ListedBond>>(await web.Ask(who.Device, "getFriendshipPartners"))!;

    /// <summary>
    /// Lets time pass without waiting by moving the start of all stored consents back, including
    /// those of other tests. A new consent must be given after this call to count as recent.
    /// </summary>
    private async Task AgeBonds(TimeSpan by)
    {
        await using var scope = web.Server.Services.CreateAsyncScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        foreach (var yes in await db.Set<BondYes>().ToListAsync())
        {
            yes.Since -= by;
        }

        await db.SaveChangesAsync();
    }
}
