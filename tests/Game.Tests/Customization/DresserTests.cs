/*
 * Tests how a saved look becomes a record for others and how a person then wears it.
 * EquippedKobura is the saved form, EquippedKoburaTransfer the one that is sent, and
 * Dresser.LookOf turns the latter into outfit, colours and accessories. The tests that dress
 * somebody use Dress on a scene object and, where they look at models, call Finish first. Others
 * feed in old, forged or oversized text and check what is left of it.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Npc;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization;

public sealed class DresserTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_look_is_sent_whole_within_its_limit_and_in_the_expected_order()
    {
        var worn = new EquippedKobura { skin = 4, RINGS = { l_ring = 7 } };
        // With a key and a colour in each slot, the record is about as full as ordinary clothes
        // can make it, which makes the length check below worth something.
        foreach (var slot in OutfitSlot.All)
        {
            worn[slot.Name] = "THE_KEY_OF_" + slot.Name;
            worn.SetColor(slot.Name, Color.FromHex("#8A5540"));
        }

        string sent = Records.ToJson(EquippedKoburaTransfer.Of(worn));
        string[] keys = [.. System.Text.Json.JsonDocument.Parse(sent).RootElement.EnumerateObject().Select(static p => p.Name)];
        // The positions of the keys are part of the format. These five samples notice a property
        // that is inserted, removed or moved before them: hat_KEY must come first and skin has the
        // index 73.
        Assert.Equal(("hat_KEY", "uniformTexture_KEY", "dynamicColors", "CLAN_ABBREVIATION", "skin"), (keys[0], keys[11], keys[48], keys[72], keys[73]));
        Assert.InRange(sent.Length, 1, 8192);

        var got = EquippedKoburaTransfer.Read(sent)!;
        // Two round trips are compared: text to record and back, then record to saved form. A
        // field that is missing from either conversion shows up as a difference in the JSON.
        Assert.Equal(sent, Records.ToJson(got));
        Assert.Equal(Records.ToJson(worn), Records.ToJson(got.ToWorn()));
    }

    [Fact]
    public void Pyjamas_stay_on_when_the_look_changes_and_the_new_clothes_show_afterwards()
    {
        var somebody = _game.World.Create("somebody");
        var person = somebody.Dress(EquippedKoburaTransfer.Mine());
        // OtherClothes lies over the look for as long as the component exists. Dressing somebody
        // meanwhile changes the skin at once, but outfit and print wait underneath.
        var pyjamas = somebody.Add(new OtherClothes { Outfit = "PAJAMAS" });
        var patterned = new EquippedKobura { skin = 3 };
        patterned[PaintedPart.Clothes.PrintSlot] = "PRINT_CHERRY";
        somebody.Dress(EquippedKoburaTransfer.Of(patterned));
        Assert.Equal(("PAJAMAS", "", Skins.All[3]), (person.Look.Outfit, person.Look.ClothesPainting, person.Look.Skin));

        // After the component is gone, the look comes from the record that arrived while the
        // pyjamas were on, not from the one that was worn before them.
        pyjamas.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal((Dresser.LookOf(EquippedKoburaTransfer.Of(patterned)).Outfit, "PRINT_CHERRY"), (person.Look.Outfit, person.Look.ClothesPainting));
    }

    [Fact]
    public void A_newly_dressed_person_wears_exactly_what_the_record_says()
    {
        // The hat slot gets the key of a bag on purpose. A key that doesn't belong to its slot
        // must show nothing there, which the check of HAT below confirms.
        var scarfless = new EquippedKobura { glasses_KEY = "GLASSES_1_NERD", schoolbagBack_KEY = "BAG_BACK_SCHOOL", SCEPTER_L = 0, hat_KEY = "BAG_BACK_SCHOOL" };
        scarfless.SetColor("GLASSES", Color.Black);
        var somebody = _game.World.Create("somebody");
        var person = somebody.Dress(EquippedKoburaTransfer.Of(scarfless));
        // Models may still be loading after Dress. Finish completes that, so the pieces can be
        // read right away.
        person.Finish();
        var worn = somebody.Get<Worn>()!;
        var glasses = worn["GLASSES"];
        Assert.Equal(Color.Black, glasses!.Material.Tint);
        Assert.Null(worn["HAT"]);
        int parts = Count();

        // A person who comes later finds all models ready.
        Assert.NotNull(_game.World.Create("another").Dress(EquippedKoburaTransfer.Of(scarfless)).Object.Get<Worn>()!["GLASSES"]);

        // The same record again must keep the person, the very same glasses object and the number
        // of renderers. Building the pieces anew or adding them twice would break one of these.
        Assert.Same(person, somebody.Dress(EquippedKoburaTransfer.Of(scarfless)));
        person.Finish();
        Assert.Equal((glasses, parts), (worn["GLASSES"], Count()));

        // A record without clothes takes off what the earlier one put on. The scale of 9000 is far
        // out of range and ends as 2.9.
        somebody.Dress(new EquippedKoburaTransfer { playerScale_KEY = 9000 });
        person.Finish();
        Assert.Equal((null, null, 2.9f), (worn["GLASSES"], worn["BAG_BACK"], somebody.Transform.LocalScale.Y));
        Assert.Null(somebody.Get<Equipment>()!.At("LeftHand"));

        int Count()
        {
            // The world runs briefly before counting, so that changes still pending after dressing
            // are included.
            _game.World.Run(0.1f);
            return somebody.AllBelow<MeshRenderer>().Count();
        }
    }

    [Fact]
    public void Nails_studs_and_armour_show_where_the_record_has_them()
    {
        var worn = new EquippedKobura();
        foreach (string place in (string[])["R_INDEX", "R_THUMB", "L_PINKY"])
        {
            // Put takes a place, a kind and a colour number. The kinds count from one and the
            // shape names from zero, so kind 3 on R_INDEX becomes nail-index-2-r.
            Assert.True(worn.NAILS.Put(place, 3, 1));
        }

        Assert.True(worn.SPIKES.Put("L_FOREARM", 5, 10));
        // 99 gives the same #2D2C3A as the 10 of the studs above, so an excessive colour number
        // still gives a usable colour.
        Assert.True(worn.ARMORS.Put("R_CALVES", 2, 99));
        var somebody = _game.World.Create("somebody");
        somebody.Dress(EquippedKoburaTransfer.Of(worn)).Finish();

        // All nails are one mesh, and so is what the limbs wear.
        WornPiece[] sets = [.. somebody.AllBelow<WornPiece>()];
        Assert.Equal(2, sets.Length);
        // The name of a set lists its pieces after a first word, which Skip(1) drops. Sorting by
        // ordinal value makes the result independent of the order in which the sets were built.
        Assert.Equal(
            ["armor-calves-1-r#2D2C3A", "nail-index-2-r#DB4A48", "nail-pinky-2-l#DB4A48", "nail-thumb-2-r#DB4A48", "studs-forearm-4-l#2D2C3A"],
            sets.SelectMany(static s => s.Object.Name.Split(' ').Skip(1)).Order(StringComparer.Ordinal));
        Assert.All(sets, static s => Assert.NotEmpty(s.Object.Get<MeshRenderer>()!.Mesh!.Positions));
    }

    /// <summary>
    /// Without a lookVersion, white hair and the green of the second row both turn into #8A5540,
    /// while blue stays as saved. With lookVersion 1, white is taken at its word. The first row
    /// also has an outfit key that maps to another outfit and a loose sock that must not appear as
    /// an accessory.
    /// </summary>
    [Theory]
    [InlineData("""{"uniform_KEY":"SAILOR_SUMMER_TIGHTS","hair_R":1,"hair_G":1,"hair_B":1,"looseSocksLeft_KEY":"LOOSE_SOCKS_WHITE_LEFT"}""", "SAILOR_SUMMER_DEFAULT", "#8A5540")]
    [InlineData("""{"uniform_KEY":"BOY_COAT","hair_R":0,"hair_G":0.69803923,"hair_B":0.26666668}""", "BOY_COAT", "#8A5540")]
    [InlineData("""{"uniform_KEY":"BOY_COAT","hair_R":0,"hair_G":0,"hair_B":1}""", "BOY_COAT", "#0000FF")]
    [InlineData("""{"lookVersion":1,"uniform_KEY":"BOY_COAT","hair_R":1,"hair_G":1,"hair_B":1}""", "BOY_COAT", "#FFFFFF")]
    public void Old_saves_show_what_they_always_showed_and_white_hair_is_white_from_now_on(string saved, string outfit, string hair)
    {
        var look = Dresser.LookOf(EquippedKoburaTransfer.Of(Records.FromJson<EquippedKobura>(saved)));
        Assert.Equal((outfit, Color.FromHex(hair), 0), (look.Outfit, look.HairColor, look.Accessories.Count));
    }

    [Fact]
    public void A_forged_record_loses_its_invalid_values_and_the_rest_shows()
    {
        // Ninety entries for the same slot, with a null before them, have to shrink to a single
        // colour.
        string colors = string.Join(',', Enumerable.Repeat("""{"APPLIED_KEY":"SCARF","_R":1}""", 90));
        var got = EquippedKoburaTransfer.Read(
            $$"""{"hat_KEY":"{{new string('A', 900)}}","flag_directoryIDKEY":"../save","skin":99,"traits":"9999 tall","""
            + $$""" "hair_KEY":"HAIR_STYLE_3_X9999","dynamicColors":[null,{{colors}}]}""")!;
        Assert.Equal((EquippedKobura.Nothing, EquippedKobura.Nothing, 1), (got.hat_KEY, got.flag_directoryIDKEY, got.dynamicColors.Count));
        // Values that are only partly wrong are mended: the hair loses its unknown ending, and
        // skin 99 becomes the last one in the list.
        Assert.Equal(("HAIR_STYLE_3", Skins.All[^1]), (Dresser.LookOf(got).Hair, Dresser.LookOf(got).Skin));
        // The shades are read one by one from words parted by spaces. The first is a colour, the
        // other two aren't and become null without spoiling the first.
        var lit = Dresser.LookOf(EquippedKoburaTransfer.Read("""{"shades":"#4F82D8 - nonsense","cubeMap":3}""")!);
        Assert.Equal((Color.FromHex("#4F82D8"), null, null, 3), (lit.ClothShade, lit.SkinShade, lit.HairShade, lit.HairSheen));
        // The padded text is valid JSON but one byte over the limit, so it's the length alone that
        // makes Read return null.
        Assert.Null(EquippedKoburaTransfer.Read("{}".PadRight(LookRecord.MostBytes + 1)));
        Assert.Null(EquippedKoburaTransfer.Read("{ half a"));
    }

    [Fact]
    public async Task Too_many_handmade_things_are_left_out_and_the_rest_of_the_look_shows()
    {
        string things = string.Join(',', Enumerable.Range(0, 60_000).Select(static i => $$"""{"asset_id":"{{i}}"}"""));
        // Fit runs as a task so that the wait of a minute can turn a far too slow shortening into
        // a failure instead of a hanging test run.
        var fitting = Task.Run(() => LookRecord.Fit($$"""{"skin":3,"ASSET_2_0_EQUIPS":[{{things}}]}"""));
        string told = await fitting.WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        // A thing as written above takes at most 21 characters with its comma. A gap of up to 30
        // therefore means that the space is used nearly to the end and not given up wholesale.
        Assert.InRange(told.Length, LookRecord.MostBytes - 30, LookRecord.MostBytes);

        // If a copied look is too long, the clothes with the longest names are left out.
        var copied = new EquippedKoburaTransfer();
        foreach (var slot in OutfitSlot.All.Where(static s => s.Name != "SCARF"))
        {
            // The letter ö takes two bytes in UTF-8, so a limit that counted characters would let
            // too much through. The short scarf key set below must outlast these long ones.
            slot.SetKey(copied, new string('ö', 100));
        }

        copied.scarf_KEY = "SCARF_1";
        Assert.Equal("SCARF_1", EquippedKoburaTransfer.Read(LookRecord.Fit(Records.ToJson(copied)))?.scarf_KEY);
    }
}
