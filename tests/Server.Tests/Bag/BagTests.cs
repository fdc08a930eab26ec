/*
 * Asks a real server, as the game does, to open surprises, save bags and sell rows, and checks the
 * text answers and the bag loaded afterwards. A test starts with a new player, loads the bag and
 * sends that version back with a save, so the server can tell an outdated bag from a current one.
 * Answers start with a word such as OK, FAIL or CHANGED, followed by † and details. Where no
 * request exists for a step, the tests change the server's data through its own services.
 */
using System.Diagnostics;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Bag;

public sealed class BagTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Surprises_open_once_and_others_see_the_gear_in_the_hands()
    {
        string device = await web.NewPlayer();
        // The pattern only gives the awaited bag a name. A new player has version 1, three
        // surprises and nothing in the bag.
        Assert.Equal((1, 3, 0), await Load(device) is var fresh ? (fresh.Version, fresh.Surprises, fresh.Items.Count) : default);
        // Six requests at once compete for three surprises, so exactly three may succeed.
        string[] opened = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => web.Ask(device, "unlockItem")));
        Assert.Equal(3, opened.Count(static r => r.StartsWith("OK†", StringComparison.Ordinal)));

        // What follows must come from stored data, not from the memory of the running server.
        await web.Restart();
        var bag = await Load(device);
        Assert.Equal((0, 3), (bag.Surprises, bag.Items.Count(static i => i.Place == BagPlace.New)));
        var sword = bag.Items[0];
        Assert.StartsWith("Swords/", sword.Kind, StringComparison.Ordinal);

        // Only the sword moves. The others are sent with their present places, and the save raises
        // the version by one.
        Assert.Equal($"OK†{bag.Version + 1}", await Save(device, bag, [new(sword.Id, BagPlace.Hand, 0), .. Rest(bag)]));
        // A different player asks. The least damage shown is that of the kind plus the sword's own
        // roll.
        Assert.StartsWith(
            $"OK†††{sword.Kind}††††{{\"Least\":{GearKind.Find(sword.Kind)!.LeastDamage + sword.Roll.Damage},",
            await web.Ask(await web.NewPlayer(), "getPresence", ("user_name", await web.Name(device))), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Forged_and_outdated_bags_change_nothing()
    {
        string device = await web.NewPlayer(), other = await web.NewPlayer();
        await Load(device);
        await Load(other);
        await web.Ask(device, "unlockItem");
        await web.Ask(device, "unlockItem");
        await web.Ask(other, "unlockItem");
        var bag = await Load(device);
        long foreign = (await Load(other)).Items[0].Id, first = bag.Items[0].Id, second = bag.Items[1].Id;

        // In turn: a stranger's thing in place of an own one, one thing twice, two things in the
        // same cell, and a stranger's thing on top of a complete list. The version is current, so
        // it can't be the cause of the refusal.
        BagSpot[][] forged =
        [
            [new(first, BagPlace.Bag, 0), new(foreign, BagPlace.Bag, 5)],
            [new(first, BagPlace.Bag, 0), new(first, BagPlace.Bag, 5)],
            [new(first, BagPlace.Bag, 0), new(second, BagPlace.Bag, 0)],
            [new(first, BagPlace.Bag, 0), new(second, BagPlace.Bag, 5), new(foreign, BagPlace.Bag, 4)],
        ];
        foreach (var spots in forged)
        {
            Assert.StartsWith("FAIL†", await Save(device, bag, spots), StringComparison.Ordinal);
        }

        Assert.StartsWith("FAIL†", await web.Ask(device, "saveInventory", ("bag_version", $"{bag.Version}"), ("payload", "[null]")), StringComparison.Ordinal);
        // Cells 0 and 5 are the two ends of the first row, so the things don't overlap.
        BagSpot[] good = [new(first, BagPlace.Bag, 0), new(second, BagPlace.Bag, 5)];
        (string, string)[] asked = [("bag_version", $"{bag.Version}"), ("payload", JsonSerializer.Serialize(good)), ("request", "7")];
        string saved = await web.Ask(device, "saveInventory", asked);
        Assert.StartsWith("OK†", saved, StringComparison.Ordinal);

        // The answer was lost, so the game sends the same request again.
        Assert.Equal(saved, await web.Ask(device, "saveInventory", asked));
        // The version in bag is outdated by the save above, which gives CHANGED. The next line
        // uses the current version but leaves out a thing lying in the bag without throwing it
        // away, which gives FAIL.
        Assert.StartsWith("CHANGED†", await Save(device, bag, [new(first, BagPlace.Bag, 1), good[1]]), StringComparison.Ordinal);
        Assert.StartsWith("FAIL†", await Save(device, await Load(device), [good[0]]), StringComparison.Ordinal);

        var now = await Load(device);
        // Opened after now was loaded. The save still succeeds with the older state, and the thing
        // it doesn't mention waits in the New place.
        await web.Ask(device, "unlockItem");
        Assert.StartsWith("OK†", await Save(device, now, good), StringComparison.Ordinal);
        now = await Load(device);
        Assert.Equal([(BagPlace.Bag, 0), (BagPlace.Bag, 5), (BagPlace.New, 0)], now.Items.Select(static i => (i.Place, i.Cell)));

        // The second thing is thrown away by its number. The unmentioned new one stays, so two of
        // three remain.
        Assert.StartsWith("OK†", await Save(device, now, [good[0]], second.ToString()), StringComparison.Ordinal);
        Assert.Equal(2, (await Load(device)).Items.Count);

        // A player without weapons and surprises gets one surprise, not one at each look into the bag.
        string third = await web.NewPlayer();
        await Load(third);
        await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => web.Ask(third, "unlockItem")));
        var all = await Load(third);
        // Throws everything away after all surprises have been opened, which leaves the player
        // with nothing.
        Assert.StartsWith("OK†", await Save(third, all, [], string.Join(',', all.Items.Select(static i => i.Id))), StringComparison.Ordinal);
        // Loads twice, because the replacement surprise must be given at the first look and not
        // again at the second.
        Assert.Equal((1, 1), ((await Load(third)).Surprises, (await Load(third)).Surprises));
    }

    [Fact]
    public async Task A_bag_grows_for_points_up_to_a_limit_and_costs_more_each_time()
    {
        string device = await web.NewPlayer();
        await Load(device);
        await web.Ask(device, "unlockItem");
        var small = await Load(device);
        // Cell 42 is the first one below seven rows of six.
        BagSpot[] low = [new(small.Items[0].Id, BagPlace.Bag, 42)];
        Assert.StartsWith("FAIL†", await Save(device, small, low), StringComparison.Ordinal);
        Assert.StartsWith("NOT_ENOUGH_LOYALTY†", await web.Ask(device, "unlockItem", ("optionItem", "INVENTORY_CAPACITY")), StringComparison.Ordinal);

        // If the first enlargement costs the price once, the second twice and so on, ten cost 1 +
        // 2 + … + 10 = 55 times the price. After the first, 54 times the price is left.
        await web.Change(device, p => p.Loyalty = 55 * small.RowsPrice);
        Assert.EndsWith($"†{54 * small.RowsPrice}", await web.Ask(device, "unlockItem", ("optionItem", "INVENTORY_CAPACITY")), StringComparison.Ordinal);
        // The old version is still accepted, so buying rows doesn't make a loaded bag outdated.
        Assert.StartsWith("OK†", await Save(device, small, low), StringComparison.Ordinal);
        for (int i = 2; i <= 10; i++)
        {
            Assert.StartsWith("OK†", await web.Ask(device, "unlockItem", ("optionItem", "INVENTORY_CAPACITY")), StringComparison.Ordinal);
        }

        // The eleventh is refused with FAIL and not for lack of points: the limit is reached. Ten
        // enlargements lead to 27 rows, and a price of 0 goes with that limit.
        Assert.StartsWith("FAIL†", await web.Ask(device, "unlockItem", ("optionItem", "INVENTORY_CAPACITY")), StringComparison.Ordinal);
        Assert.Equal((27, 0), (await Load(device)) is var large ? (large.Rows, large.RowsPrice) : default);
    }

    [Fact]
    public async Task Paid_and_promised_surprises_give_better_gear_once()
    {
        string device = await web.NewPlayer();
        int price = (await Load(device)).BoxPrice;
        // Uses up the three free surprises, so that only the paid and the promised one are left
        // below.
        for (int i = 0; i < 3; i++)
        {
            await web.Ask(device, "unlockItem");
        }

        // Exactly the price of one box, so the answer has to end with 0 points.
        await web.Change(device, p => p.Loyalty = price);
        Assert.EndsWith("†0", await web.Ask(device, "unlockItem", ("optionItem", "LOOT_BOX_GEM")), StringComparison.Ordinal);
        // Adds the promised surprise through the server's own services. AddSurprise only takes
        // effect for the requests below once SaveChangesAsync has stored it.
        using (var scope = web.Server.Services.CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            string name = await web.Name(device);
            scope.ServiceProvider.GetRequiredService<Bags>()
                .AddSurprise(await db.Players.SingleAsync(p => p.Name == name, TestContext.Current.CancellationToken), Voucher.SuperiorSurprise, level: 20);
            await db.SaveChangesAsync(TestContext.Current.CancellationToken);
        }

        Assert.Equal(2, (await Load(device)).Surprises);
        string[] opened = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => web.Ask(device, "unlockItem")));
        Assert.Equal(2, opened.Count(static r => r.StartsWith("OK†", StringComparison.Ordinal)));
        // The things opened last are expected at the end of the list. The three free ones before
        // them are not checked.
        Assert.All((await Load(device)).Items.TakeLast(2), static i => Assert.True(i.Roll.Chance > 0));
    }

    [Fact]
    public async Task A_thing_of_a_newer_game_version_stays_and_blocks_nothing()
    {
        string device = await web.NewPlayer();
        await Load(device);
        await web.Ask(device, "unlockItem");
        await web.Ask(device, "unlockItem");
        var bag = await Load(device);
        Assert.StartsWith("OK†", await Save(device, bag, [new(bag.Items[0].Id, BagPlace.Bag, 0), new(bag.Items[1].Id, BagPlace.Bag, 5)]), StringComparison.Ordinal);
        using (var scope = web.Server.Services.CreateScope())
        {
            // ExecuteUpdateAsync writes straight to the database, so no SaveChangesAsync is needed
            // here.
            var gear = scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<OwnedGear>();
            await gear.Where(g => g.Id == bag.Items[0].Id)
                .ExecuteUpdateAsync(static s => s.SetProperty(static g => g.Kind, "Swords/FromTomorrow"), TestContext.Current.CancellationToken);
        }

        bag = await Load(device);
        // The unknown thing was stored in cell 0. The save leaves it out and puts the other thing
        // into that cell, which must work, and the unknown one is then found in the New place.
        Assert.StartsWith("OK†", await Save(device, bag, [new(bag.Items[1].Id, BagPlace.Bag, 0)]), StringComparison.Ordinal);
        Assert.Equal([("Swords/FromTomorrow", BagPlace.New), (bag.Items[1].Kind, BagPlace.Bag)], (await Load(device)).Items.Select(static i => (i.Kind, i.Place)));
    }

    /// <summary>
    /// Things after the first with their places unchanged, for saves that move only the first one.
    /// </summary>
    private static IEnumerable<BagSpot> Rest(BagState bag) => bag.Items.Skip(1).Select(static i => new BagSpot(i.Id, i.Place, i.Cell));

    private async Task<BagState> Load(string device) => JsonSerializer.Deserialize<BagState>(await web.Ask(device, "loadInventory"))!;

    /// <summary>
    /// Sends the version of the given bag, so passing an older state is how a test makes an
    /// outdated save. The thrown argument is a list of numbers separated by commas.
    /// </summary>
    private Task<string> Save(string device, BagState bag, BagSpot[] spots, string thrown = "") =>
        web.Ask(device, "saveInventory", ("bag_version", $"{bag.Version}"), ("payload", JsonSerializer.Serialize(spots)), ("thrown", thrown));
}
