/*
 * Tests the web commands for gifts, the shop, looks, weekly waves and presents. A test makes new
 * players through the shared WebFixture, sends commands with Ask, and checks the replies: some are
 * parts separated by † that begin with a result such as OK or FAIL, others are JSON. Change edits
 * the stored data directly to supply gems or move time on. Several tests send one command many
 * times at once, because a gift, purchase or present must not count twice.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.SmallAvatars;

public sealed class SmallAvatarTests : IClassFixture<WebFixture>
{
    private const string YHAddress = "/api/vurVPS/mySQL_VUR_MarvostMultiplayerVPS.php";

    private readonly WebFixture _web;

    public SmallAvatarTests(WebFixture web)
    {
        _web = web;
        // xUnit constructs the class anew for each test, so the shared fixture gets this path
        // before every one.
        _web.EditionPath = YHAddress;
    }

    [Fact]
    public async Task A_gift_is_collected_once_and_then_needs_its_time_again()
    {
        string ann = await _web.NewPlayer();
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => _web.Ask(ann, "claimReward", ("rewardType", "GEM_BIG"))));
        Assert.Equal("OK†30†+30 Exp.†+50 Gems", Assert.Single(replies, static r => r.StartsWith("OK†", StringComparison.Ordinal)));
        var now = await Values(ann);
        Assert.Equal(("50", "30", "2"), (Text(now, "vw_gem"), Text(now, "vw_exp"), Text(now, "vw_level")));
        // The wait starts at 4320 × 60 = 259,200 and may have run down to 254,880 by now, which
        // leaves room for a slow test run.
        Assert.InRange(int.Parse(Text(now, "reward_gem_big"), CultureInfo.InvariantCulture), 4320 * 59, 4320 * 60);

        // While an avatar's need for friendship is filled, gifts bring more experience.
        Assert.StartsWith("OK†", await _web.Ask(ann, "healthRecover", ("recovery", "Love")), StringComparison.Ordinal);
        Assert.StartsWith("OK†29†", await _web.Ask(ann, "claimReward", ("rewardType", "GOLD")), StringComparison.Ordinal);
        Assert.Equal(("2", "250"), (Text(await Values(ann), "vw_love"), Text(await _web.Profile(ann), "vw_gold")));
    }

    [Fact]
    public async Task The_shop_sells_one_level_after_the_other_for_its_price()
    {
        string ann = await _web.NewPlayer();
        Assert.StartsWith("NOT_ENOUGH†", await Buy(ann, "UNLOCK_OUTFIT"), StringComparison.Ordinal);
        await _web.Change(ann, static p => p.Gems = 130);
        // Two levels cost 120 gems together, so 130 pay for two of the three simultaneous
        // purchases and leave 10.
        string[] bought = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Buy(ann, "UNLOCK_OUTFIT")));
        Assert.Equal(2, bought.Count(static r => r.StartsWith("OK†", StringComparison.Ordinal)));
        var profile = await _web.Profile(ann);
        Assert.Equal(("1", "1", "10"), (Text(profile, "vw_outfit_unlocked_1"), Text(profile, "vw_outfit_unlocked_2"), Text(profile, "vw_gem")));
        Assert.False(profile.TryGetProperty("vw_outfit_unlocked_3", out _));

        // Replaces the 10 gems left, so the three limits cost 1000 - 820 = 180 together.
        await _web.Change(ann, static p => p.Gems = 1000);
        for (int i = 0; i < 3; i++)
        {
            Assert.StartsWith("OK†", await Buy(ann, "SKILL_LIMIT"), StringComparison.Ordinal);
        }

        // 820 gems are still there, so it's the highest level and not the price that stops a
        // fourth purchase.
        Assert.StartsWith("FAIL†", await Buy(ann, "SKILL_LIMIT"), StringComparison.Ordinal);
        var shop = JsonSerializer.Deserialize<ShopItems>(await _web.Ask(ann, "getShopItemsV2"))!;
        Assert.Equal((13, 3), (shop.jsonShopItems.Count, shop.jsonShopItems.Single(static i => i.optionItem == "SKILL_LIMIT").levelCurrent));
        Assert.Equal((820, 3), ((await _web.Profile(ann)).GetProperty("vw_gem").GetString() is { } gems ? int.Parse(gems, CultureInfo.InvariantCulture) : 0,
            (await _web.Profile(ann)).GetProperty("vw_limit_skills").GetInt32()));
    }

    [Fact]
    public async Task Looks_lose_locked_and_impossible_parts()
    {
        string ann = await _web.NewPlayer();
        object[] parts =
        [
            new
            {
                TYPE = "UNIFORM", KEY = "MIMZU_UTC_COSTUME_7_WITCH_BOW", TEXTURE_SELECTED = "2", TEXTURE_DL = "../save",
                smartColor = new[] { new { index = 0, r = 7f, g = 0f, b = 0.5f } }, scale = new { x = 1000 },
            },
            new { TYPE = "HAT", KEY = "../../device" },
            new { TYPE = "UNIFORM", KEY = "MIMZU_OUTFIT_8_COOKING" },
            .. Enumerable.Range(0, 20).Select(static _ => new { TYPE = "HAT", KEY = "HAT_1" }),
        ];
        // TEXTURE_DL and scale are gone, and red is cut from 7 to 1. One entry of each type
        // remains: the second UNIFORM and the twenty HAT_1 are missing, and the HAT with the path
        // has lost its key.
        Assert.Equal(
            """{"smartCustomizationList":[{"TYPE":"UNIFORM","KEY":"MIMZU_UTC_COSTUME_7_WITCH_BOW","TEXTURE_SELECTED":"2","smartColor":["""
            + """{"index":0,"r":1,"g":0,"b":0.5}]},{"TYPE":"HAT"}]}""",
            await ShownLook(ann, parts));
        // A locked part loses its key, but its entry stays.
        Assert.Equal("""{"smartCustomizationList":[{"TYPE":"UNIFORM"}]}""", await ShownLook(ann, [new { TYPE = "UNIFORM", KEY = "MIMZU_UTC_COSTUME_8_WITCH_TIE_CLOTH_2" }]));
        // 40 gems pay for the first outfit level, which unlocks this part.
        await _web.Change(ann, static p => p.Gems = 40);
        await Buy(ann, "UNLOCK_OUTFIT");
        Assert.Contains("WITCH_TIE", await ShownLook(ann, [new { TYPE = "UNIFORM", KEY = "MIMZU_UTC_COSTUME_8_WITCH_TIE_CLOTH_2" }]), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Waves_count_for_the_week_if_the_player_can_have_beaten_them()
    {
        string ann = await _web.NewPlayer(), ben = await _web.NewPlayer();
        Assert.StartsWith("FAIL†", await Beat(ann, 120), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Beat(ann, 5), StringComparison.Ordinal);
        // Comes right after the wave before and is refused as too soon, while Ben's first wave
        // counts, since he has a clock of his own.
        Assert.StartsWith("FAIL†", await Beat(ann, 6), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Beat(ben, 7), StringComparison.Ordinal);
        Assert.Equal(5, (await _web.Profile(ann)).GetProperty("vw_highest_difficulty_map_2").GetInt32());
        var board = JsonSerializer.Deserialize<WeekBoard>(await _web.Ask(ann, "readWeeklyHighScore", ("limit", "150"), ("page", "0")))!;
        // With one wave each, Ben's difficulty 7 puts him above Ann's 5.
        Assert.Equal((2, 1, 7, 1), (board.OwnRank, board.OwnWaves, board.Rows[0].Hardest, board.Rows[0].Gems));

        // Three minutes aren't enough, and the refusal doesn't use them up: one more makes four,
        // and the wave counts.
        Assert.StartsWith("FAIL†", await After(minutes: 3), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await After(minutes: 1), StringComparison.Ordinal);

        // After a lost connection a game can report two waves at once.
        Assert.StartsWith("OK†", await After(minutes: 8), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Beat(ann, 4), StringComparison.Ordinal);
        // Four of Ann's reports have counted: the first at difficulty 5, then three at 4.
        Assert.Equal(4, JsonSerializer.Deserialize<WeekBoard>(await _web.Ask(ann, "readWeeklyHighScore", ("limit", "150"), ("page", "0")))!.OwnWaves);

        using (var scope = _web.Server.Services.CreateScope())
        {
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<WeekResult>()
                .ExecuteUpdateAsync(static all => all.SetProperty(r => r.Week, r => r.Week - 1), TestContext.Current.CancellationToken);
        }

        // Ann's profile is read twice to show that the gems for last week, 4 for her 4 waves, are
        // paid once.
        string[] gems = [Text(await _web.Profile(ann), "vw_gem"), Text(await _web.Profile(ann), "vw_gem"), Text(await _web.Profile(ben), "vw_gem")];
        Assert.Equal(["4", "4", "1"], gems);
        Assert.Equal(0, JsonSerializer.Deserialize<WeekBoard>(await _web.Ask(ann, "readWeeklyHighScore", ("limit", "150"), ("page", "0")))!.Total);

        async Task<string> After(int minutes)
        {
            // Moving the end of the clock back has the effect of waiting, without the test having
            // to.
            await _web.Change(ann, (p, db) => db.Set<Clock>().Single(c => c.PlayerId == p.Id && c.Name == "waves").Ends -= TimeSpan.FromMinutes(minutes));
            return await Beat(ann, 4);
        }
    }

    [Fact]
    public async Task Presents_go_only_to_friends_and_arrive_among_their_new_things()
    {
        string ann = await _web.NewPlayer(), ben = await _web.NewPlayer();
        string friend = $"{(await _web.Profile(ben)).GetProperty("accountNumber")}";
        await _web.Ask(ann, "claimReward", ("rewardType", "SURPRISE"));
        Assert.Equal(10, (await Bag(ann)).Surprises);
        await _web.Ask(ann, "unlockItem");
        var bag = await Bag(ann);
        BagSpot[] spots = [new(bag.Items[0].Id, BagPlace.Bag, 0)];
        await _web.Ask(ann, "saveInventory", ("bag_version", $"{bag.Version}"), ("payload", JsonSerializer.Serialize(spots)), ("thrown", ""));
        Assert.StartsWith("FAIL†", await Give(), StringComparison.Ordinal);
        await _web.Ask(ann, "addNewFriend", ("new_friend", $"{(await _web.Profile(ben)).GetProperty("accountNumber")}"));
        await _web.Ask(ben, "addNewFriend", ("new_friend", $"{(await _web.Profile(ann)).GetProperty("accountNumber")}"));
        // The id is one higher than that of Ann's only item, so she'd be giving something she
        // doesn't have.
        Assert.StartsWith("FAIL†", await Give(another: 1), StringComparison.Ordinal);
        string[] given = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Give()));
        Assert.Single(given, static r => r.StartsWith("OK†", StringComparison.Ordinal));
        // The one successful request moved the item: Ann has none left, and Ben has the same kind
        // among his new things.
        Assert.Equal((0, bag.Items[0].Kind, BagPlace.New), ((await Bag(ann)).Items.Count, (await Bag(ben)).Items.Single() is var got ? got.Kind : "", got.Place));
        // Version + 1 allows for Ann's own save but not for the present since, so an arrangement
        // made from the older bag is refused.
        Assert.StartsWith("CHANGED†", await _web.Ask(ann, "saveInventory", ("bag_version", $"{bag.Version + 1}"), ("payload", "[]"), ("thrown", "")), StringComparison.Ordinal);

        await _web.Ask(ann, "unlockItem");

        await _web.Change(ann, static (p, db) => db.Add(new OwnedGear { PlayerId = p.Id, Kind = "Keys/1", Place = BagPlace.New }));
        // Give reads this variable when it's called, so from here on it offers the item from the
        // new surprise.
        bag = await Bag(ann);
        // Give adds its argument to the first item's id, so the difference between the last and
        // the first id picks the key.
        Assert.Equal("FAIL†Keys stay with who found them", await Give(bag.Items[^1].Id - bag.Items[0].Id));
        await _web.Ask(ben, "blockForever", ("player", $"{(await _web.Profile(ann)).GetProperty("accountNumber")}"));
        Assert.Equal("FAIL†You aren't friends any more", await Give());

        // The friend number decides who receives the item: the user name says somebody else, and
        // Ben still gets it.
        Task<string> Give(long another = 0) => _web.Ask(
            ann, "transferItem", ("usernameToGiveItem", "Somebody else"), ("friend", friend), ("item", $"{bag.Items[0].Id + another}"));
    }

    private Task<string> Buy(string who, string item) => _web.Ask(who, "unlockItem", ("optionItem", item));

    private Task<string> Beat(string who, int difficulty) => _web.Ask(who, "updateHighestLevel", ("map", "2"), ("difficulty", $"{difficulty}"));

    private async Task<BagState> Bag(string who) => JsonSerializer.Deserialize<BagState>(await _web.Ask(who, "loadInventory"))!;

    private async Task<JsonElement> Values(string who) => JsonDocument.Parse(await _web.Ask(who, "getImportantValues")).RootElement;

    /// <summary>
    /// For fields sent as JSON text; GetString throws on a number, so those are read with GetInt32.
    /// </summary>
    private static string Text(JsonElement record, string field) => record.GetProperty(field).GetString()!;

    /// <summary>
    /// Sends the look as Base64 JSON, reads it back by the player's name and decodes the reply's
    /// second part, so the result is what the server made of it.
    /// </summary>
    private async Task<string> ShownLook(string who, object[] parts)
    {
        string look = JsonSerializer.Serialize(new { smartCustomizationList = parts });
        await _web.Ask(who, "addEquipment", ("equipment", Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(look))));
        string reply = await _web.Ask(who, "readEquipment", ("user_name", await _web.Name(who)));
        return System.Text.Encoding.UTF8.GetString(Convert.FromBase64String(reply.Split('†')[1]));
    }
}
