/*
 * Tests how players earn and spend points, skills, clothes, runes, outfits and extras through the
 * web functions. The tests share one server from the class fixture, but each makes its own
 * players, so balances don't mix. They use web.Change or the database to set up what would
 * otherwise take days of play, send requests with web.Ask, and compare the reply fields, which are
 * separated by †. Several requests send a wrong price or amount on purpose, to show that the
 * server's own figures count. The last test needs no server and compares the tables of tasks and
 * counters.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class EconomyTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Skills_are_bought_once_for_the_servers_price()
    {
        string device = await web.NewPlayer();
        await web.Change(device, static p => p.Loyalty = 300);
        // The client claims a cost of 0, but the server takes its own price, as the balance of 42
        // further down shows.
        Assert.Equal("OK†STEALTH", await web.Ask(device, "unlockKoburasSkill", ("skill", "STEALTH"), ("costs", "0")));
        Assert.Equal("OK†STEALTH", await web.Ask(device, "unlockKoburasSkill", ("skill", "STEALTH")));
        Assert.StartsWith("NOT_ENOUGH_LOYALTY†", await web.Ask(device, "unlockKoburasSkill", ("skill", "MAGIC")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "unlockKoburasSkill", ("skill", "4")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "subtractLoyalty", ("costs", "1")));
        Assert.StartsWith("OK†", await web.Ask(device, "subtractLoyalty", ("item", "ORDINARY_LOCKS"), ("costs", "1")));
        // HAT_1 costs 1, so STEALTH and ORDINARY_LOCKS together took 257 of the 300 points. The
        // second request for STEALTH got the same answer as the first without another charge.
        Assert.EndsWith("†42", await web.Ask(device, "subtractLoyalty", ("item", "HAT_1")));
        Assert.Contains("""{"Item":"HAT_1","Price":1,"IsOwned":true}""", await web.Ask(device, "getGoods", ("kind", "clothes")));

        var profile = await web.Profile(device);
        // A skill that wasn't bought is missing from the profile altogether, so the test looks for
        // the absence of the property and not for a 0.
        Assert.Equal(("42", "1", false), (
            profile.GetProperty("loyalty").GetString(), profile.GetProperty("koburas_stealth").GetString(), profile.TryGetProperty("koburas_magic", out _)));
    }

    [Fact]
    public async Task In_QZ_clothes_are_free_and_players_with_five_runes_can_wear_all()
    {
        string device = await web.NewPlayer();
        int priced = PriceList.ClothesPrices.Count(static c => c.Value > 0);
        Assert.InRange(await Open(), 1, priced / 2);
        Assert.StartsWith("FAIL†", await web.Ask(device, "simpleEcho", ("key", "MAGIC")));
        // Two equal requests run at the same time, and both must succeed although only one can add
        // the item. Single throws if the two answers differ in their first field.
        Assert.Equal("OK", (await Task.WhenAll(web.Ask(device, "simpleEcho", ("key", "HAT_1")), web.Ask(device, "simpleEcho", ("key", "HAT_1"))))
            .Select(static r => r.Split('†')[0]).Distinct().Single());
        Assert.Contains("""{"Item":"HAT_1","Price":1,"IsOwned":true}""", await web.Ask(device, "getGoods", ("kind", "clothes")));

        string name = await web.Name(device);
        using (var scope = web.Server.Services.CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            long id = await db.Players.Where(p => p.Name == name).Select(static p => p.Id).SingleAsync(TestContext.Current.CancellationToken);
            // The five runes are written straight to the database as possessions with the keys 1
            // to 5, which spares the test the tasks that earn them.
            db.AddRange(Enumerable.Range(1, 5).Select(i => new Possession { PlayerId = id, Kind = Possession.Rune, Key = i.ToString(CultureInfo.InvariantCulture) }));
            await db.SaveChangesAsync(TestContext.Current.CancellationToken);
        }

        // Now the open list must be as long as the number of clothes with a price above zero,
        // where before it held at most half as many.
        Assert.Equal(priced, await Open());

        async Task<int> Open() =>
            JsonDocument.Parse(await web.Ask(device, "getGoods", ("kind", "clothes"))).RootElement.GetProperty("open").GetArrayLength();
    }

    [Fact]
    public async Task Points_can_be_claimed_now_and_again_after_a_pause()
    {
        string device = await web.NewPlayer();
        Assert.Equal("FIRST LOYALTY POINT ADDED", await web.Ask(device, "incrementLoyaltyPoints"));
        Assert.StartsWith("Come back in ", await web.Ask(device, "incrementLoyaltyPoints"));
        // Moving the next claim one second into the past replaces the wait.
        await web.Change(device, static p => p.NextClaim = DateTime.UtcNow.AddSeconds(-1));
        Assert.Equal("LOYALTY POINT ADDED", await web.Ask(device, "incrementLoyaltyPoints"));
        Assert.StartsWith($"{await web.Name(device)}†6†6†5†1", await web.Ask(device, "getUsernameAndLoyaltyPoints"));
    }

    [Fact]
    public async Task The_server_draws_the_prize_for_a_tip_and_limits_the_number_a_day()
    {
        string device = await web.NewPlayer();
        int sum = 0;
        for (int i = 0; i < 10; i++)
        {
            string[] reply = (await web.Ask(device, "addLoyalty", ("loyalty", "1000000"))).Split('†');
            Assert.Equal("OK", reply[0]);
            // The player asks for 1000000 each time, but the reply tells what was drawn. The sum
            // of these amounts must equal the balance at the end, so neither the requested amount
            // nor the refused eleventh tip may be credited.
            sum += int.Parse(reply[1], CultureInfo.InvariantCulture);
        }

        // A restart must not reset the limit: the server inside a game ends with the game.
        await web.Restart();

        Assert.StartsWith("FAIL†", await web.Ask(device, "addLoyalty", ("loyalty", "1")));
        Assert.Equal(sum.ToString(CultureInfo.InvariantCulture), (await web.Profile(device)).GetProperty("loyalty").GetString());
    }

    [Fact]
    public async Task Runes_are_earned_and_open_symbols_and_verified_rooms()
    {
        string device = await web.NewPlayer();
        Assert.Equal("NOT_ENOUGH†RUNE_8†Play on 3 days in a row (1/3)", await web.Ask(device, "unlockRune", ("rune", "RUNE_8"), ("wheels", "27")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "updateRune", ("user_rune", "2")));
        Assert.Contains("\"amIVerified\":false", await web.Ask(device, "verifyByPlaytime"));

        // The record of 3 fulfils the task that stood at 1/3 above, and the account becomes four
        // days older. Both are needed before the requests below, which were refused or answered
        // with false until now.
        await web.Change(device, static p => (p.PlayStreakRecord, p.Created) = (3, p.Created.AddDays(-4)));
        Assert.StartsWith("OK†RUNE_8†", await web.Ask(device, "unlockRune", ("rune", "RUNE_8")));
        // Unlike a skill or an outfit, a rune that was already unlocked isn't confirmed a second
        // time.
        Assert.StartsWith("NOT_ENOUGH†", await web.Ask(device, "unlockRune", ("rune", "RUNE_8")));
        Assert.StartsWith("OK†", await web.Ask(device, "updateRune", ("user_rune", "2")));
        Assert.Contains("\"amIVerified\":true", await web.Ask(device, "verifyByPlaytime"));

        var profile = await web.Profile(device);
        Assert.Equal(("1", "2", true), (profile.GetProperty("rune_8").GetString(), profile.GetProperty("rune_selected").GetString(), profile.GetProperty("af").GetBoolean()));
    }

    [Fact]
    public async Task Outfits_are_bought_once_and_listed_as_the_players_own()
    {
        string device = await web.NewPlayer();
        await web.Change(device, static p => p.Loyalty = 13);
        // Outfit 3 costs 9, because 13 points become 4. The repeated purchase leaves 4 as well,
        // and outfit 2 is then too dear at 5.
        Assert.EndsWith("†4", await web.Ask(device, "qevPurchaseOutfit", ("id", "3")));
        Assert.EndsWith("†4", await web.Ask(device, "qevPurchaseOutfit", ("id", "3")));
        Assert.StartsWith("FAIL†It costs 5 ", await web.Ask(device, "qevPurchaseOutfit", ("id", "2")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "qevPurchaseOutfit", ("id", "999")));
        Assert.Equal("OK†4", await web.Ask(device, "getUsersQevCoins"));

        string list = await web.Ask(device, "qevLoadOutfits", ("page", "0"), ("gender", "f"), ("limit", "3"));
        Assert.Equal(["1", "2", "3"], JsonDocument.Parse(list).RootElement.GetProperty("jsonQevListings").EnumerateArray().Select(static o => o.GetProperty("id").ToString()));
        // Split gives one piece more than there are matches, so the subtraction counts the
        // matches: exactly one of the three listings is marked as owned.
        Assert.Equal(1, list.Split("\"j_fk_kx_qev_outfits_id\":\"3\"").Length - 1);

        // Only the part after the comma is uploaded, and the list must return exactly this text.
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        Assert.StartsWith("FAIL", await web.Ask(device, "uploadNewQevAssetOutfit", ("id", "3"), ("base64_preview", picture)));
        // The same upload is refused for an ordinary player and accepted once the role is Admin.
        await web.Change(device, static p => p.Role = "Admin");
        Assert.StartsWith("OK", await web.Ask(device, "uploadNewQevAssetOutfit", ("id", "3"), ("base64_preview", picture)));
        list = await web.Ask(device, "qevLoadOutfits", ("page", "0"), ("gender", "f"), ("limit", "3"));
        // Listings without a preview still carry the property as an empty text, so the result
        // keeps three entries, and only outfit 3 shows the picture.
        Assert.Equal(["", "", picture], JsonDocument.Parse(list).RootElement.GetProperty("jsonQevListings")
            .EnumerateArray().Select(static o => o.GetProperty("outfit_base64_preview").ToString()));
    }

    [Fact]
    public async Task Special_extras_cost_points()
    {
        string device = await web.NewPlayer();
        // The 58 points alone don't pay for the first extra. Only after the 8 spins have been
        // converted does the same request succeed, with 1 left over.
        await web.Change(device, static p => (p.Spins, p.Points) = (8, 58));
        Assert.StartsWith("FAIL†", await web.Ask(device, "updateUsernameExclsuive", ("user_name", "X")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "unlockExclusive", ("exclusive", "1")));
        Assert.StartsWith("OK†", await web.Ask(device, "convertSpinsToPoints"));
        Assert.EndsWith("†1", await web.Ask(device, "unlockExclusive", ("exclusive", "1")));
        Assert.Equal("OK†0†2†1†0†0", await web.Ask(device, "getRewardedPointsAndStats"));
        Assert.Equal("OK†X", await web.Ask(device, "updateUsernameExclsuive", ("user_name", "X")));

        string status = new('ü', 100);
        Assert.StartsWith("FAIL†", await web.Ask(device, "updateUserStatus", ("user_status", status)));
        await web.Change(device, static p => p.Points = 10);
        // This reply isn't checked here, but a failed unlock would show in the next line, where
        // the status that was refused before must be accepted.
        await web.Ask(device, "unlockExclusive", ("exclusive", "6"));
        Assert.Equal("OK†" + status, await web.Ask(device, "updateUserStatus", ("user_status", status)));
        // A new player looks up X, which proves that both the new name and the status are visible
        // to others.
        Assert.Contains(status, await web.Ask(await web.NewPlayer(), "getPresence", ("user_name", "X")));
    }

    [Fact]
    public void Everything_that_tasks_and_secrets_measure_is_counted()
    {
        var counted = TextTable.Read("counters", "server").Rows.Select(static row => row[0]).Concat(RuneProgress.Measures).ToHashSet();
        var measured = RuneTask.Of("QZ").Concat(RuneTask.Of("KX")).Select(static t => t.Measure).Concat(Secrets.All.Select(static s => s.Counter));
        // A task or secret whose measure isn't in the counted set could not make progress, so a
        // misspelt name in either table is caught here.
        Assert.All(measured, m => Assert.Contains(m, counted));
        // These numbers pin the size of both task lists. Whoever adds or removes a task must
        // change them too.
        Assert.Equal((50, 6), (RuneTask.Of("QZ").Count, RuneTask.Of("KX").Count));
    }
}
