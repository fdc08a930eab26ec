/*
 * Plays through the wardrobe pages of the player and of the school's girls by clicking named
 * widgets and reading back the saved outfits. The constructor prepares a goods list; a test that
 * needs other prices, or no list, changes the replies and the edition before it opens the page.
 * Running the world for a moment lets replies arrive. Take opens a shelf, scrolls to a thing and
 * clicks it, with Find and FindOnShelf doing the search.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization;

public sealed class WardrobePageTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of this class for each test, so each gets its own fixture, and
    /// Dispose ends it.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    /// <summary>
    /// The outfit is asked for anew each time. Tests also write through it, so it has to be the
    /// live outfit and no copy.
    /// </summary>
    private EquippedKobura Worn => SaveGame.Instance.getKoburasEquipment();

    /// <summary>
    /// Only the scepter has a price here, so the clothes the tests click cost nothing unless a test
    /// replaces this list.
    /// </summary>
    public WardrobePageTests() => _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"SCEPTER","Price":2}]}""";

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_click_puts_a_thing_on_and_another_one_takes_it_off()
    {
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Take("hat", "Straw hat");
        Assert.Equal("HAT_1", Worn.hat_KEY);
        Assert.True(((Button)Find("Straw hat")).Selected);
        Take("hat", "Straw hat");
        Assert.Equal(EquippedKobura.Nothing, Worn.hat_KEY);

        // Unless a side is chosen, a click puts on or takes off both boots.
        Take("shoe", "Boot, black");
        Screens.Click("Left");
        // Both boots are on by now. With the left side chosen, the click takes off the left one
        // only.
        Screens.Click("Boot, black");
        Assert.Equal(("BOOTS_RIGHT_XBLACK", EquippedKobura.Nothing), (Worn.bootsRight_KEY, Worn.bootsLeft_KEY));

        Screens.Click("take-off");
        Assert.Equal(EquippedKobura.Nothing, Worn.bootsRight_KEY);
        Worn.uniform_KEY = "BLAZER_WINTER_DEFAULT";
        // This take-off has to be confirmed, and the uniform ends as SAILOR_SUMMER_TIGHTS instead
        // of Nothing.
        Screens.Click("take-off");
        Screens.Click("yes");
        Assert.Equal("SAILOR_SUMMER_TIGHTS", Worn.uniform_KEY);

        Take("wing", "Hero's cape");
        Assert.Equal((EquippedKobura.Nothing, Roles.Failure), (Worn.cape_KEY, Screens.Find("notice")!.Role));
    }

    [Fact]
    public void Undo_also_brings_back_the_clothes_from_before_a_look_from_elsewhere()
    {
        Worn.uniform_KEY = "BLAZER_SUMMER_DEFAULT";
        // The outfit is replaced before the page opens, yet the page's first undo brings back the
        // one from before. The second undo finds nothing older and changes nothing.
        MenuAvatar.Wear(_game.World, new EquippedKobura());
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Screens.Click("undo");
        Assert.Equal("BLAZER_SUMMER_DEFAULT", Worn.uniform_KEY);
        Screens.Click("undo");
        Assert.Equal("BLAZER_SUMMER_DEFAULT", Worn.uniform_KEY);
    }

    [Fact]
    public void Undo_goes_back_one_change_at_a_time_and_brings_a_painting_back()
    {
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        // The painting is set without a click on the page, so undo must keep what was worn right
        // before a change and not only what the page itself has chosen.
        Worn.STREAMING_TEXTURE_ASSET.setIdAndType("UNIFORM-mine", "UNIFORM");
        string first = Worn.uniform_KEY;
        Take("shirt", "Blazer, summer");
        Assert.Equal((true, ""), (Worn.uniform_KEY != first, Worn.STREAMING_TEXTURE_ASSET.uniformID));
        Assert.NotNull(Screens.Find("notice"));
        Take("hat", "Straw hat");
        Screens.Click("undo");
        // The first undo takes back only the hat; the painting returns with its uniform in the
        // second.
        Assert.Equal((EquippedKobura.Nothing, ""), (Worn.hat_KEY, Worn.STREAMING_TEXTURE_ASSET.uniformID));
        Screens.Click("undo");
        Assert.Equal((first, "UNIFORM-mine"), (Worn.uniform_KEY, Worn.STREAMING_TEXTURE_ASSET.uniformID));

        new SaveSlots<EquippedKobura>("outfits-safes").Save("Other", new EquippedKobura { uniform_KEY = "BLAZER_WINTER_DEFAULT" });
        Screens.Click("Kept here");
        Screens.Click("Other");
        Screens.Click("use");
        Assert.Equal("BLAZER_WINTER_DEFAULT", Worn.uniform_KEY);
        Screens.Click("Dress up");
        Screens.Click("undo");
        // Wearing a kept outfit counts as one step, so a single undo brings back both the uniform
        // and its painting.
        Assert.Equal((first, "UNIFORM-mine"), (Worn.uniform_KEY, Worn.STREAMING_TEXTURE_ASSET.uniformID));
    }

    [Fact]
    public void What_was_put_on_last_is_dyed_and_hair_can_be_white()
    {
        Screens.Open<OutfitSaveManager>();
        Take("scarf", "Scarf");
        Screens.Click("more-colours");
        ((ColorPicker)Screens.Find("picker")!).Value = Color.FromHex("#123456");
        Assert.Equal(Color.FromHex("#123456"), Worn.GetColor("SCARF"));
        // Opening the hair shelf points the picker at the hair, so the scarf must keep its colour.
        Screens.Click("shelf-hair");
        ((ColorPicker)Screens.Find("picker")!).Value = Color.White;
        Assert.Equal((Color.White, Color.FromHex("#123456")), (Worn.GetColor("HAIR"), Worn.GetColor("SCARF")));

        // Undo treats quick changes of a colour as one, so the test waits before the next change.
        _game.World.Run(2f);
        ((ColorPicker)Screens.Find("picker")!).Value = Color.FromHex("#654321");
        Screens.Click("more-colours");
        Screens.Click("undo");
        Assert.Equal(Color.White, Worn.GetColor("HAIR"));
        // White must reach the look as a colour and not be taken for no colour at all.
        Assert.Equal(Color.White, Dresser.LookOf(EquippedKoburaTransfer.Mine()).HairColor);
        // Two undos take back three changes: the first colours of scarf and hair were set without
        // time passing and count as one, and putting on the scarf is the other.
        Screens.Click("undo");
        Screens.Click("undo");
        Assert.Equal(EquippedKobura.Nothing, Worn.scarf_KEY);
    }

    [Fact]
    public void A_quest_unlocks_clothes_in_its_edition()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"SCARF_ROUND","Price":2}]}""";
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Take("hat", "Sheriff's hat");
        Assert.Equal((EquippedKobura.Nothing, Roles.Failure), (Worn.hat_KEY, Screens.Find("notice")!.Role));
        // The quest is won while the page is open, so the lock has to be checked at the click and
        // not only on opening.
        SaveGame.Instance.newJSON.jsonStoryMode.storymodeQuests.Add(new() { questName = "MarvostsUtility/Sheriff of Tokaze", questState = "success" });
        Take("hat", "Sheriff's hat");
        Assert.Equal("HAT_16", Worn.hat_KEY);
    }

    [Fact]
    public void Each_finger_and_limb_wears_its_own()
    {
        Screens.Open<OutfitSaveManager>();
        Screens.Click("rings");
        for (int i = 1; i <= 4; i++)
        {
            // Armour must be missing before each of the four tips; after the last one and its 7
            // seconds it can be clicked.
            Assert.Null(Screens.Find("Armour"));
            Screens.Click($"tip-{i}");
            _game.World.Run(7f);
            Assert.Null(Screens.Find($"tip-{i}"));
        }

        Screens.Click("Armour");
        Screens.Click("With stars");
        Screens.Click("Left knee");
        Screens.Click("With gems");
        Screens.Click("colour-Blue");
        Screens.Click("Right knee");
        Screens.Click("Left knee");
        Screens.Click("take-off");
        // Three limbs end with three different pairs, so a choice for one must not spill over to
        // another.
        Assert.Equal([(3, 1), (1, 1), (5, 4)], new[] { "R_ARM", "R_THIGH", "L_THIGH" }.Select(Worn.ARMORS.At));

        Screens.Click("Rings");
        Screens.Click("Friend");
        Assert.Equal(Roles.Failure, Screens.Find("notice")!.Role);
        Screens.Click("Acquaintance");
        Assert.Equal(2, Worn.RINGS.r_index);
    }

    [Fact]
    public void Each_body_has_its_own_hair_and_girls_of_the_school_keep_theirs()
    {
        Screens.Open<OutfitSaveManager>();
        Screens.Click("shelf-hair");
        Assert.NotNull(FindOnShelf("Ponytail"));
        // Wearing a boys' uniform changes the body and with it what the hair shelf offers.
        Take("shirt", "Uniform with stand-up collar, for boys");
        Screens.Click("shelf-hair");
        Assert.Null(FindOnShelf("Ponytail"));

        Screens.Open<GirlsCustomizationSaveManager>();
        Screens.Click("shelf-shirt");
        Assert.Null(FindOnShelf("Uniform with stand-up collar, for boys"));
        Take("hat", "Beret");
        Assert.Equal("HAT_4", SaveGame.Instance.openJSONQuessas().jsonQuessasList[0].outfit.keyHat);
        // The hat must leave her hair clips in place.
        Assert.Equal("TIE_HAIR_CLIPS", SchoolPeople.LookOf(SaveGame.Instance.openJSONQuessas().jsonQuessasList[0])["TIE_HAIR"]);
    }

    [Fact]
    public void All_girls_in_school_uniform_get_the_same_and_the_others_keep_their_clothes()
    {
        var girls = SaveGame.Instance.openJSONQuessas();
        (girls.jsonQuessasList[0].outfit.keyUniform, girls.jsonQuessasList[1].outfit.keyUniform) = ("BLAZER_WINTER_DEFAULT", "uniforms/YUKATA_AOI");
        // The girls are saved before the page opens. The first is in school uniform and the second
        // isn't, so of n girls n - 1 must end in the first one's uniform and one in her yukata.
        SaveGame.Instance.saveJSONQuessas(girls);
        Screens.Open<GirlsCustomizationSaveManager>();
        Screens.Click("for-all");
        Screens.Click("yes");
        var worn = SaveGame.Instance.openJSONQuessas().jsonQuessasList.CountBy(static g => g.outfit.keyUniform).ToDictionary();
        Assert.Equal((1, girls.jsonQuessasList.Count - 1), (worn["uniforms/YUKATA_AOI"], worn["BLAZER_WINTER_DEFAULT"]));
    }

    [Fact]
    public void All_girls_get_what_one_wears_from_a_shelf_and_keep_the_rest()
    {
        Screens.Open<GirlsCustomizationSaveManager>();
        // Kept from before the click, to show that only the open shelf is copied to the others.
        string[] glasses = [.. SaveGame.Instance.openJSONQuessas().jsonQuessasList.Select(static g => g.outfit.keyGlasses)];
        Take("hat", "Beret");
        Screens.Click("for-all");
        Screens.Click("yes");
        var girls = SaveGame.Instance.openJSONQuessas().jsonQuessasList;
        Assert.All(girls, static g => Assert.Equal("HAT_4", g.outfit.keyHat));
        Assert.Equal(glasses, girls.Select(static g => g.outfit.keyGlasses));
    }

    [Fact]
    public void Copying_a_girls_look_changes_only_clothes()
    {
        (Worn.cubeMap, Worn.shadowHair_R, Worn.STROKE_L, Worn.mermaid_R, Worn.hat_KEY) = (2, 0.25f, 7, 0.5f, "HAT_1");
        Screens.Open<GirlsCustomizationSaveManager>();
        Take("scarf", "Thick scarf");
        Screens.Click("Copy");
        Screens.Click("wear-hers");
        Assert.Equal((2, 0.25f, 7, 0.5f), (Worn.cubeMap, Worn.shadowHair_R, Worn.STROKE_L, Worn.mermaid_R));
        // Empty places are copied too: she wears no hat, so the player's goes.
        Assert.Equal((EquippedKobura.Nothing, "SCARF_ROUND"), (Worn.hat_KEY, Worn.scarf_KEY));
    }

    [Theory]
    [InlineData("OK†Bought†0", "SCARF_ROUND")]
    [InlineData("FAIL†You need more points", EquippedKobura.Nothing)]
    public void Clothes_that_cost_points_are_worn_only_once_they_are_paid(string reply, string worn)
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        // One scarf is owned in spite of its price, the other costs 2 of the player's 5 points.
        _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"SCARF_ROUND","Price":2},{"Item":"SCARF_BACK","Price":2,"IsOwned":true}]}""";
        _game.Web.Replies["subtractLoyalty"] = reply;
        AllStaticMemberVariable.PLAYER_LOYALTY = 5;
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Take("scarf", "Scarf, tied behind");
        Assert.Equal("SCARF_BACK", Worn.scarf_KEY);
        Screens.Click("Scarf, tied behind");
        Take("scarf", "Thick scarf");
        Assert.Equal(EquippedKobura.Nothing, Worn.scarf_KEY);
        Screens.Click("yes");
        _game.World.Run(0.1f);
        // Single also proves that the owned scarf led to no payment. With the FAIL reply the
        // payment is asked for, but nothing is worn.
        Assert.Equal(("SCARF_ROUND", worn), (_game.Web.Requests.Single(static a => a["func"] == "subtractLoyalty")["item"], Worn.scarf_KEY));
    }

    [Fact]
    public void Both_of_a_pair_are_paid_before_they_are_worn()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"ARMLET_BAND_RIGHT","Price":1},{"Item":"ARMLET_BAND_LEFT","Price":1}]}""";
        _game.Web.Replies["subtractLoyalty"] = "OK†Bought†4";
        AllStaticMemberVariable.PLAYER_LOYALTY = 5;
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Take("hand", Wearables.Find("ARMLET_BAND_RIGHT")!.name);
        Screens.Click("yes");
        _game.World.Run(1f);
        // One second after the first payment the left one is still off, as it has its own price
        // and its own question.
        Assert.Equal(EquippedKobura.Nothing, Worn.armletLeft_KEY);
        Screens.Click("yes");
        _game.World.Run(0.1f);
        Assert.Equal(("ARMLET_BAND_RIGHT", "ARMLET_BAND_LEFT"), (Worn.armletRight_KEY, Worn.armletLeft_KEY));
    }

    [Fact]
    public void In_QZ_a_click_unlocks_closed_things_free_of_charge()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"SCARF_ROUND","Price":2},{"Item":"TAIL_FOX","Price":2}],"open":["SCARF_ROUND"]}""";
        _game.Web.Replies["simpleEcho"] = "OK†Yours";
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        Take("scarf", "Thick scarf");
        Take("tail", "Fox tail");
        _game.World.Run(0.1f);
        Assert.Equal(("SCARF_ROUND", "TAIL_FOX"), (Worn.scarf_KEY, Worn.tail_KEY));
        // Only the closed tail is asked for; the scarf is already in the open list.
        Assert.Equal(["TAIL_FOX"], _game.Web.Requests.Where(static a => a["func"] == "simpleEcho").Select(static a => a["key"]));
    }

    [Fact]
    public void A_part_of_its_name_finds_a_thing_on_any_shelf()
    {
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        ((TextField)Screens.Find("find-thing")!).Text = "FOX T";
        // The search ignores case and reaches across shelves, as no shelf has been clicked.
        Screens.Click("Fox tail");
        Assert.Equal("Fox tail", Wearables.Find(Worn.tail_KEY)?.name);
        ((TextField)Screens.Find("find-thing")!).Text = "";
        Assert.NotNull(FindOnShelf("Blazer, summer"));
    }

    [Theory]
    [InlineData(AllStaticMemberVariable.GAME_SET.KX)]
    [InlineData(AllStaticMemberVariable.GAME_SET.QZ)]
    public void Whole_looks_come_without_what_is_not_paid_or_unlocked(AllStaticMemberVariable.GAME_SET edition)
    {
        AllStaticMemberVariable.GAME = edition;
        _game.Web.Replies["getGoods"] =
            """{"goods":[{"Item":"GLASSES_SQUARE","Price":2},{"Item":"BLAZER_WINTER_DEFAULT","Price":3},{"Item":"ARMLET_BAND_LEFT","Price":1,"IsOwned":true}]}""";
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        string uniform = Worn.uniform_KEY;
        Take("star", "Class speaker");
        // The unpaid uniform and glasses are left out and their places stay as they were, while
        // the owned armlet and the lenses, which have no price, are put on.
        Assert.Equal((uniform, EquippedKobura.Nothing, "ARMLET_BAND_LEFT", "LENSE_BLUE"), (Worn.uniform_KEY, Worn.glasses_KEY, Worn.armletLeft_KEY, Worn.lense_KEY));
    }

    [Theory]
    [InlineData(AllStaticMemberVariable.GAME_SET.KX)]
    [InlineData(AllStaticMemberVariable.GAME_SET.QZ)]
    public void Without_the_server_only_free_clothes_can_be_put_on(AllStaticMemberVariable.GAME_SET edition)
    {
        AllStaticMemberVariable.GAME = edition;
        _game.Web.Replies.Remove("getGoods");
        Screens.Open<OutfitSaveManager>();
        _game.World.Run(0.1f);
        // Keys gives a lazy sequence, so it is copied here. Otherwise Except would compare the
        // outfit with itself after each surprise and find nothing new.
        string[] before = [.. Keys()];
        Take("hat", "Straw hat");
        Assert.Equal((EquippedKobura.Nothing, Roles.Failure), (Worn.hat_KEY, Screens.Find("notice")!.Role));
        Take("shirt", "Blazer, summer, blue");
        Assert.Equal("BLAZER_SUMMER_DEFAULT_BLUE", Worn.uniform_KEY);
        Take("star", "Class speaker");
        for (int i = 0; i < 20; i++)
        {
            Screens.Click("surprise");
            // A key that Wearables doesn't know counts as free. The key is also the message, to
            // name what failed.
            Assert.All(Keys().Except(before), static key => Assert.True((Wearables.Find(key)?.price ?? 0) == 0, key));
        }

        IEnumerable<string> Keys() => OutfitSlot.All.Select(slot => slot.Key(Worn));
    }

    private void Take(string shelf, string thing)
    {
        Screens.Click("shelf-" + shelf);
        // The result isn't needed: the call scrolls the thing into view for the click and fails
        // with a clear message if it is missing.
        Find(thing);
        Screens.Click(thing);
    }

    private Widget Find(string thing) => FindOnShelf(thing) ?? throw new InvalidOperationException($"\"{thing}\" isn't on the shelf");

    private Widget? FindOnShelf(string thing)
    {
        var list = (ScrollList)Screens.Find("things")!;
        // Reveal is called row by row and only until the name fits, so the list stops at the thing
        // found. A missing one costs a walk through the whole list and gives null.
        return Enumerable.Range(0, list.Count).Select(list.Reveal).FirstOrDefault(w => w?.Name == thing);
    }
}
