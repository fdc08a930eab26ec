/*
 * Plays the menus of the small-avatar game from the outside. Server answers are laid into
 * _game.Web.Replies under the name of the func that asks for them, widgets are clicked by name,
 * and the world is run on for some simulated seconds until the screens or the recorded requests
 * can be checked. The constructor writes the static game choice and user before it opens the
 * footer menu, so the tests start with 60 gems and no gold. A reply has to be in place before time
 * runs on after the step that asks for it. The roulette is the exception: it is turned directly,
 * without screens or server.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy;
using Kobura.Game.Economy.Bag;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Start;
using Kobura.Protocol.Bag;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.SmallAvatars;

/// <summary>
/// xUnit makes a new instance for each test, so the world and the recorded requests start afresh.
/// AllStaticMemberVariable is static and outlives the instance, which is why the constructor sets
/// it again.
/// </summary>
public sealed class SmallMenuTests : IDisposable
{
    /// <summary>
    /// The reward values set which gifts lie ready: GOLD and DRINK stand at 0 and can be collected
    /// at once, LOVE stands at 125 and has to wait.
    /// </summary>
    private const string UserJson =
        """{"vw_level":"1","vw_exp":"0","vw_expBefore":"0","vw_expNext":"28","vw_gold":"0","vw_gem":"60","reward_gold":"0","reward_drink":"0","reward_love":"125"}""";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public SmallMenuTests()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        // The text has a single opening brace, so Replace puts the further fields in exactly once,
        // right at the start. The 9999 keeps the other gifts from becoming ready in the 130
        // seconds that the longest test runs.
        AllStaticMemberVariable.basicUser = Records.FromJson<BasicUser>(
            UserJson.Replace(
                "{",
                """{"userName":"Mika","reward_gold_big":"9999","reward_gem":"9999","reward_gem_big":"9999","reward_quest":"9999","""
                + """ "reward_spell":"9999","reward_special":"9999","reward_surprise":"9999",""",
                StringComparison.Ordinal));
        // Comes last because the menu is to find the game choice and the user already set.
        Screens.Open<MimzuFooterNavigationManager>();
    }

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_click_collects_all_that_lies_ready_and_a_second_one_nothing()
    {
        _game.World.Create("gifts").Add<GiftWindow>();
        _game.World.Run(0.2f);
        Assert.Equal(["GOLD", "DRINK"], _game.World.Get<Figure>().ReadyGifts.Select(static g => g.Key));
        _game.Web.Replies["claimReward"] = "OK†30†+30 Exp.†+250 Gold";
        // These values take the place of the old counters after the claim. GOLD now waits 1800 and
        // DRINK 3600, while LOVE is back at 125.
        _game.Web.Replies["getImportantValues"] =
            """{"vw_level":"2","vw_exp":"60","vw_expBefore":"28","vw_expNext":"112","vw_gold":"250","reward_gold":"1800","reward_drink":"3600","reward_love":"125"}""";
        Assert.True(Screens.Click("collect-gifts"));
        // No time passes between the two clicks, so this one comes before any answer. Its result
        // is left open; what counts is that each reward type is asked for just once below.
        Screens.Click("collect-gifts");
        Wait(() => Figure.Gold == 250);
        Assert.Equal(["GOLD", "DRINK"], Asked("claimReward").Select(static a => a["rewardType"]));
        Wait(() => Notice() == "Level Up: 2");
        _game.World.Run(0.2f);
        Assert.Null(Screens.Find("gifts"));

        // 130 seconds are more than the 125 of LOVE but far less than 1800 and 3600, so LOVE alone
        // is ready and the gift window's widget comes back.
        _game.World.Run(130f, 0.05f);
        Assert.Equal(["LOVE"], _game.World.Get<Figure>().ReadyGifts.Select(static g => g.Key));
        Assert.NotNull(Screens.Find("gifts"));
    }

    [Fact]
    public void The_arrow_runs_on_to_the_field_that_the_server_has_drawn()
    {
        var roulette = new Roulette();
        // One roulette serves all eight fields, so this also checks that Start works again after a
        // stop.
        for (int field = 1; field <= 8; field++)
        {
            bool rests = false;
            roulette.Start();
            // The number of turns grows with the field, from 21 (1.05 seconds) to 28 (1.4
            // seconds), so the stop is asked for at a different moment in each round.
            for (int i = 0; i < 20 + field; i++)
            {
                roulette.Turn(0.05f);
            }

            roulette.StopAt(field, () => rests = true);
            // 100 turns of 0.05 make 5 seconds, within which the arrow must come to rest on the
            // field and call back.
            for (int i = 0; i < 100; i++)
            {
                roulette.Turn(0.05f);
            }

            Assert.Equal((true, false, field), (rests, roulette.IsTurning, roulette.CurrentField));
        }
    }

    [Fact]
    public void A_purchase_without_enough_gems_is_refused_once_and_changes_nothing()
    {
        // The first item is at level 2 with a price of 40, and its button shows 120, which fits 40
        // × (2 + 1). The second is at level 3 of 3 and gets no buy button.
        _game.Web.Replies["getShopItemsV2"] =
            """{"jsonShopItems":[{"optionItem":"UNLOCK_OUTFIT","textTitle":"Next uniform","price":40,"gemPurchaseTypeIcon":"gem","icon":"shirt","levelMax":10,"levelCurrent":2},"""
            + """{"optionItem":"SKILL_LIMIT","price":30,"gemPurchaseTypeIcon":"gem","icon":"sword","levelMax":3,"levelCurrent":3}]}""";
        _game.Web.Replies["unlockItem"] = "NOT_ENOUGH†You have too few gems";
        Assert.True(Screens.Click("You"));
        _game.World.Run(0.1f);
        Assert.True(Screens.Click("tab-small-shop"));
        Wait(() => Screens.Find("buy-UNLOCK_OUTFIT") is not null);
        Assert.Equal(("120", null), (Screens.Find<Button>("buy-UNLOCK_OUTFIT")!.Text, Screens.Find("buy-SKILL_LIMIT")));
        Assert.True(Screens.Click("buy-UNLOCK_OUTFIT"));
        // Clicked again before the answer can come. The single unlockItem request below shows that
        // it sends nothing.
        Screens.Click("buy-UNLOCK_OUTFIT");
        Wait(() => Notice() == "You have too few gems");
        Assert.Single(Asked("unlockItem"));
        // The refusal came from the server, since the request went out although 120 is more than
        // 60. Afterwards the gems are unchanged and the button can be used again.
        Assert.Equal((Currency.Gems.Text(60), true), (Screens.Find<Label>("gems")!.Text, Screens.Find("buy-UNLOCK_OUTFIT")!.Enabled));
    }

    [Fact]
    public void Buying_a_surprise_opens_the_bag_in_which_it_waits()
    {
        _game.Web.Replies["getShopItemsV2"] = """{"jsonShopItems":[{"optionItem":"LOOT_BOX","price":10,"gemPurchaseTypeIcon":"gem","icon":"gift"}]}""";
        _game.Web.Replies["unlockItem"] = "OK†It waits in your bag";
        _game.Web.Replies["loadInventory"] = JsonSerializer.Serialize(new BagState(5, 7, 1, [], 20, 15));
        Assert.True(Screens.Click("You"));
        _game.World.Run(0.1f);
        Assert.True(Screens.Click("tab-small-shop"));
        Wait(() => Screens.Find("buy-LOOT_BOX") is not null);
        Assert.True(Screens.Click("buy-LOOT_BOX"));
        // Unlike the outfit above, a LOOT_BOX is not bought by the first click: the request waits
        // for the "yes".
        Assert.Empty(Asked("unlockItem"));
        Assert.True(Screens.Click("yes"));
        // The test never opens the bag itself, so finding this button shows that the purchase led
        // there. "back" must then return to the shop.
        Wait(() => Screens.Find<Button>("surprise") is { Text: "Open a surprise: a sword" });
        Assert.True(Screens.Click("back"));
        Wait(() => Screens.Find("buy-LOOT_BOX") is not null);
    }

    [Fact]
    public void Difficulty_goes_from_0_to_199_and_is_kept()
    {
        Assert.True(Screens.Click("Play"));
        _game.World.Run(0.1f);
        // Three clicks down try to pass the lower end, and the value must stop at 0. The slider
        // does the same at the upper end: 500 becomes 199, in the value and in the label.
        for (int i = 0; i < 3; i++)
        {
            Screens.Click("easier");
        }

        Assert.Equal(0, _game.World.Get<Islands>().Difficulty);
        Screens.Find<Slider>("difficulty-slider")!.Value = 500f;
        Assert.Equal((199, "Monster difficulty: 199"), (_game.World.Get<Islands>().Difficulty, Screens.Find<Label>("difficulty")!.Text));
        Assert.NotNull(Screens.Find("Your island"));
    }

    [Fact]
    public void A_thing_chosen_by_keys_is_given_to_the_chosen_friend_once()
    {
        var plain = new GearRoll(0, 0, 0, 0, 0, 0, 0);
        _game.Web.Replies["loadInventory"] = JsonSerializer.Serialize(
            new BagState(5, 7, 0, [new(7, "Shields/1", BagPlace.Bag, 0, plain), new(8, "Rings/1", BagPlace.Bag, 1, plain)], 20, 15));
        // Ren has Ties 3 and is offered as a receiver; Stranger has Ties 1 and must be left out.
        _game.Web.Replies["getAllmyFriends"] = """{"People":[{"Player":{"Id":3,"Name":"Ren","Ties":3}},{"Player":{"Id":4,"Name":"Stranger","Ties":1}}]}""";
        _game.Web.Replies["checkIfSlotsAreFreeFor"] = "OK†There is room";
        _game.Web.Replies["transferItem"] = "OK†Your friend has it now";
        Screens.Open<BagMenu>();
        Wait(() => Screens.Find("surprise") is not null);
        Screens.Find("board")!.Focus();
        // The presses move the choice within the board and not the focus, which stays on "board".
        // They end on the ring with id 8, as the request at the end shows.
        Screens.Press(Key.Right);
        Screens.Press(Key.Right);
        Screens.Press(Key.Right);
        Assert.Equal("board", Screens.Focused?.Name);
        while (Screens.Focused?.Name != "present")
        {
            // Without this assertion a press that nobody takes would leave the focus where it is
            // and the loop would never end.
            Assert.True(Screens.Press(Key.Down));
        }

        Screens.Press(Key.Enter);
        Wait(() => Screens.Find("Ren") is not null);
        Assert.Equal((GearKind.Find("Rings/1")!.Name, null), (Screens.Find<Label>("present-thing")!.Text, Screens.Find("Stranger")));
        Screens.Click("Ren");
        Wait(() => Screens.Find("yes") is not null);
        Screens.Click("yes");
        Wait(() => Notice() == "Your friend has it now");
        var told = Assert.Single(Asked("transferItem"));
        Assert.Equal(("Ren", "3", "8"), (told["usernameToGiveItem"], told["friend"], told["item"]));
    }

    /// <summary>
    /// The query is lazy: it reads the requests when it is enumerated, not when Asked is called.
    /// </summary>
    private IEnumerable<Dictionary<string, string>> Asked(string func) => _game.Web.Requests.Where(a => a["func"] == func);

    /// <summary>
    /// Gives an empty text if there is no notice or no label in it, so it can be polled before a
    /// notice appears.
    /// </summary>
    private string Notice() => Screens.Find("notice")?.Tree().OfType<Label>().FirstOrDefault()?.Text ?? "";

    /// <summary>
    /// Runs the world in steps of 0.05 for at most 10 seconds and fails the test if the condition
    /// has not come true by then.
    /// </summary>
    private void Wait(Func<bool> done) => Assert.True(_game.World.RunUntil(done, 10f, 0.05f));
}
