/*
 * Checks what the server grants players for fights and loot, and which skins they may put on a
 * weapon. Every request goes through the shared WebFixture, whose EditionPath the constructor sets
 * first. The tests then compare the fields of the answer, divided by †, or read the state back
 * with another request. Each test makes new players, so gold, duels and skins of one test don't
 * reach another.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.ServerTests.Web;
using Xunit;

namespace Kobura.ServerTests.Monsters;

public sealed class IslandTests : IClassFixture<WebFixture>
{
    private const string YHAddress = "/api/vurVPS/mySQL_VUR_MarvostMultiplayerVPS.php";

    private readonly WebFixture _web;

    public IslandTests(WebFixture web)
    {
        // xUnit makes a new instance of the class for each test, so the shared fixture gets this
        // path again before every one.
        _web = web;
        _web.EditionPath = YHAddress;
    }

    [Fact]
    public async Task The_server_decides_the_value_of_loot_and_limits_its_amount()
    {
        string ann = await _web.NewPlayer();
        // The pattern "is var" always matches. It only gives the element a name, so that one
        // request serves both comparisons.
        Assert.Equal(("Mummy", 10), (await _web.Profile(ann)).GetProperty("zombieLifes")[0] is var mummy
            ? (mummy.GetProperty("name").GetString()!, mummy.GetProperty("life").GetInt32())
            : default);

        // The game claims a monster of level 200. The server pays only for the highest level that a player with bare hands can beat.
        string[] found = (await AddGold()).Split('†');
        Assert.Equal("OK", found[0]);
        Assert.InRange(int.Parse(found[1], CultureInfo.InvariantCulture), 2, 126);
        // Both calls carry request number 7. The second must repeat the first answer, and the gold
        // in the profile below must still be that number, so nothing is paid twice.
        Assert.Equal(found, (await AddGold()).Split('†'));
        Assert.Equal(found[1], (await _web.Profile(ann)).GetProperty("vw_gold").GetString());

        // The requests run at the same time, so the limit must also hold when they overlap. Of 20
        // chests 10 to 12 may be given, and the exact number is needed below.
        string[] chests = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => _web.Ask(ann, "generateItemV2", ("monsterLevel", "3"))));
        int given = chests.Count(static r => r.StartsWith("OK†", StringComparison.Ordinal));
        Assert.InRange(given, 10, 12);

        // When nine new things wait, the next one moves them into the bag.
        var items = JsonSerializer.Deserialize<BagState>(await _web.Ask(ann, "loadInventory"))!.Items;
        // With 11 things given, for example, 9 lie in the bag and 2 still wait.
        Assert.Equal((given, 9), (items.Count, items.Count(static i => i.Place == BagPlace.Bag)));

        // The game repeats a request with the same number if no answer came.
        Task<string> AddGold() => _web.Ask(ann, "addGold", ("monsterLevel", "200"), ("gold", "1000000"), ("request", "7"));
    }

    [Fact]
    public async Task A_duel_counts_once_both_games_have_reported_it()
    {
        string ann = await _web.NewPlayer(), ben = await _web.NewPlayer();
        var (anns, bens) = (await _web.Name(ann), await _web.Name(ben));
        await _web.Ask(ann, "incrementKillsPvP", ("user_name_her", bens));
        await _web.Ask(ann, "incrementKillsPvP", ("user_name_her", bens));
        // Ann has reported her win twice, but without Ben's report it counts for neither player.
        Assert.Equal("OK†0†0", await _web.Ask(ann, "getPvPStats"));
        await _web.Ask(ben, "incrementDeathsPvP", ("user_name_her", anns));
        await _web.Ask(ben, "incrementDeathsPvP", ("user_name_her", anns));
        // The first number is kills and the second deaths. Both sides have reported twice, yet
        // only one duel counts.
        Assert.Equal(("OK†1†0", "OK†0†1"), (await _web.Ask(ann, "getPvPStats"), await _web.Ask(ben, "getPvPStats")));
    }

    [Fact]
    public async Task Players_put_only_their_own_skins_on_a_blaster_one_for_each_side()
    {
        const string Dot = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
        string ann = await _web.NewPlayer(), ben = await _web.NewPlayer();
        string skin = (await _web.Ask(ann, "uploadCreation", ("kind", "blaster-skin"), ("name", "Dots"), ("data", Dot), ("picture", Dot))).Split('†')[1];
        Assert.StartsWith("OK†", await Put(ann, skin, "0"), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Put(ann, skin, "1"), StringComparison.Ordinal);
        // Putting the same skin on the same side again is allowed and changes nothing: the answer
        // below still has one skin for each side.
        Assert.StartsWith("OK†", await Put(ann, skin, "1"), StringComparison.Ordinal);
        Assert.DoesNotContain("OK", await Put(ben, skin, "0"), StringComparison.Ordinal);
        Assert.Equal(($"OK†{skin}†{skin}", "OK†0†0"), (await Applied(ann), await Applied(ben)));
        // Clearing names only the weapon, so it empties both sides, and 0 stands for a side
        // without a skin.
        await _web.Ask(ann, "clearCustomizedWeapon", ("weapon", "RIFLE"));
        Assert.Equal("OK†0†0", await Applied(ann));
    }

    private Task<string> Put(string player, string skin, string side) =>
        _web.Ask(player, "applyStreamingWeaponTexture", ("id", skin), ("weapon", "RIFLE"), ("weapon_index", side));

    private Task<string> Applied(string player) => _web.Ask(player, "loadMyAppliedStreamingWeaponTextures", ("weapon", "RIFLE"));
}
