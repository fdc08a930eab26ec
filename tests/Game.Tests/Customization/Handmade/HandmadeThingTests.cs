/*
 * Tests things built by players or the craft club, from their JSON to the WornPiece objects on a
 * body. HandmadeThing.Read decides whether a text is acceptable, HandmadeThings keeps and weighs
 * what was read, and Dress hangs the pieces on bones. Several tests measure memory, since
 * anybody's look can bring in large things. Thing and WearEverywhere build the JSON from a shape
 * and a place, so a test need only vary one of them.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Handmade;
using Kobura.Game.Player;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Handmade;

public sealed class HandmadeThingTests : IDisposable
{
    /// <summary>
    /// A shape and a place that are acceptable together. The theory further down swaps one of the
    /// two for a bad value, so that a refusal can be traced to it.
    /// </summary>
    private const string Star = """{"resourcePath":"shapes/star","scale":{"x":0.1,"y":0.1,"z":0.1}}""", OnHead = """{"node":"Head","pos":{"y":0.5}}""";
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_the_craft_club_made_is_worn_on_its_bone_until_it_is_taken_off()
    {
        var record = new EquippedKoburaTransfer
        {
            ASSET_2_0_EQUIPS = [.. HandmadeThings.CraftClubNames.Select(static name => new Asset20 { asset_id = name }), new Asset20 { asset_id = "../save" }],
        };
        var somebody = _game.World.Create("somebody");
        somebody.Dress(record).Finish();
        var pieces = somebody.AllBelow<WornPiece>().ToList();
        // The record also lists ../save, a path rather than a known name. The equal counts show
        // that it adds no piece and doesn't stop the others.
        Assert.Equal(HandmadeThings.CraftClubNames.Count, pieces.Count);
        Assert.All(pieces, static p => Assert.True(p.Object.Get<MeshRenderer>()!.Mesh!.Indices.Length > 0));

        somebody.Dress(new EquippedKoburaTransfer()).Finish();
        _game.World.Run(0.1f);
        Assert.Empty(somebody.AllBelow<WornPiece>());
    }

    [Fact]
    public void Things_that_nobody_wears_any_more_leave_the_memory()
    {
        var somebody = _game.World.Create("somebody");
        var worn = Wear(somebody);
        Assert.NotEmpty(worn);
        somebody.Dress(new EquippedKoburaTransfer()).Finish();
        // Unused things are let go after some time in the world, not at the moment of undressing,
        // so the world has to run on before the collector can find them free.
        _game.World.Run(40f, 0.5f);
        GC.Collect();
        // Finalizers may hold on to objects during the first collection. The second one takes what
        // they have released.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.DoesNotContain(worn, static w => w.IsAlive);
    }

    [Fact]
    public void A_look_copied_from_somebody_weighs_what_its_things_do_and_not_what_it_claims()
    {
        // Both things claim the highest value of an int, and adding the two would overflow.
        // There's still room for another thing, so the claimed cost has no say in it.
        var worn = EquippedKoburaTransfer.Read("""{"ASSET_2_0_EQUIPS":[{"asset_id":"1","costTotal":2147483647},{"asset_id":"2","costTotal":2147483647}]}""")!.ToWorn();
        Assert.True(_game.World.Get<HandmadeThings>().HasRoom(worn.ASSET_EQUIPS_2_0, new Asset20 { asset_id = HandmadeThings.CraftClubNames.First() }));
    }

    [Theory]
    [InlineData("OK†", 1)]
    [InlineData("FAIL†There is no such handmade", 0)]
    public void Handmade_things_of_players_are_worn_as_long_as_the_server_shows_them(string reply, int shown)
    {
        // The first row only has the start of the reply. The thing itself is added here as Base64
        // of its UTF-8 text, the form in which the server sends it.
        _game.Web.Replies["downloadCreation"] = reply == "OK†" ? reply + Convert.ToBase64String(Encoding.UTF8.GetBytes(Thing(Star, OnHead))) : reply;
        var somebody = _game.World.Create("somebody");
        somebody.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = [new Asset20 { asset_id = "12" }] });
        // The answer comes while the world runs, so the person is dressed first without the thing
        // and gets it afterwards.
        _game.World.Run(0.5f);
        Assert.Equal(shown, somebody.Get<Person>()!.Look.Accessories.Count);
    }

    [Fact]
    public void Large_things_that_others_have_worn_leave_the_memory()
    {
        string large = Thing(string.Join(',', Enumerable.Repeat(Star, HandmadeThing.MostParts)), OnHead);
        var things = _game.World.Get<HandmadeThings>();
        long before = GC.GetTotalMemory(true);
        for (int id = 1; id <= 4500; id++)
        {
            // The 4500 things have the largest number of parts. With 60 million bytes as the
            // limit, some 13,000 remain for one, so the parts of them all can't stay in memory.
            things.Keep($"{id}", Encoding.UTF8.GetBytes(large));
            // A weight above zero shows that the thing really was read. Without this, the test
            // could pass with nothing but unread bytes.
            Assert.True(things.WeightOf(new Asset20 { asset_id = $"{id}" }) > 0);
        }

        // Other tests use memory too, so this waits until enough is free again.
        for (int i = 0; i < 20 && AddedBytes() > 60_000_000; i++)
        {
            Thread.Sleep(1000);
        }

        Assert.InRange(AddedBytes(), long.MinValue, 60_000_000);

        long AddedBytes() => GC.GetTotalMemory(true) - before;
    }

    /// <summary>Parts inside other parts weigh nothing, so the limit on weight allows any number of them.</summary>
    [Fact]
    public void Thousands_of_parts_in_different_colours_take_little_memory()
    {
        // The red value runs from 0.01 to 0.99, so no two desks can share a painted material. They
        // lie inside the one box, where they add nothing to its weight.
        string inside = string.Join(',', Enumerable.Range(1, 99).Select(static i =>
            $$$"""{"resourcePath":"props/teacher-desk","scale":{"x":0.1},"materials":[{"textureMap":"chess","colorUntouched":false,"color":{"x":{{{i / 100f}}}}}]}"""));
        var (pieces, bytes) = WearEverywhere($$"""{"resourcePath":"shapes/box","scale":{"x":0.1,"y":0.1,"z":0.1},"childrenJSONUserGeneratedItem":[{{inside}}]}""");
        // Five ways with five places ask for 25 pieces, of which 20 are shown. The plain star in
        // the next test gets all 25.
        Assert.Equal(20, pieces);
        Assert.InRange(bytes, 0, 50_000_000);
    }

    [Fact]
    public void Paints_for_surfaces_that_no_part_has_take_little_memory()
    {
        // The indexes go up to 5900 * 8419 = 49,672,100. A table with an entry for each index up
        // to the highest would exceed the limit below even at one byte an entry.
        string paints = string.Join(',', Enumerable.Range(1, 5900).Select(static i => $$"""{"materialIndex":{{i * 8419}}}"""));
        var (pieces, bytes) = WearEverywhere($$"""{"resourcePath":"shapes/star","scale":{"x":0.1,"y":0.1,"z":0.1},"materials":[{{paints}}]}""");
        Assert.Equal(25, pieces);
        Assert.InRange(bytes, 0, 15_000_000);
    }

    [Fact]
    public void A_look_with_too_many_things_shows_the_first_ones()
    {
        // The two names have 60 characters of three bytes in UTF-8, so a thing has 360 bytes of
        // names and sixty have 21,600. That is more than a look has room for.
        SaveGame.Instance.getKoburasEquipment().ASSET_EQUIPS_2_0 =
            [.. Enumerable.Range(1, 60).Select(static id => new Asset20 { asset_id = $"{id}", assetName = new('星', 60), combination_name = new('月', 60) })];
        string[] seen = [.. EquippedKoburaTransfer.Read(AvatarStyle.Current.OwnLook())!.ASSET_2_0_EQUIPS.Select(static t => t.asset_id)];
        Assert.InRange(seen.Length, 10, 59);
        // The ids must run from 1 without a gap. Leaving out things from the middle would also
        // give a valid length but fail here.
        Assert.Equal(Enumerable.Range(1, seen.Length).Select(static id => $"{id}"), seen);
    }

    /// <summary>
    /// Beside the good pair, the rows try an unknown shape, a huge scale, a null among the
    /// materials, a refused bone, a place too far from its bone, and lists that hold null or
    /// nothing. An offset of 0.5 is accepted and one of 2 is not.
    /// </summary>
    [Theory]
    [InlineData(Star, OnHead, true)]
    [InlineData("""{"resourcePath":"props/no-such-thing"}""", OnHead, false)]
    [InlineData("""{"resourcePath":"shapes/star","scale":{"x":9,"y":9,"z":9}}""", OnHead, false)]
    [InlineData("""{"resourcePath":"shapes/star","materials":[null]}""", OnHead, false)]
    [InlineData(Star, """{"node":"Hips"}""", false)]
    [InlineData(Star, """{"node":"Head","pos":{"x":2}}""", false)]
    [InlineData(Star, "null", false)]
    [InlineData("null", OnHead, false)]
    [InlineData("", OnHead, false)]
    public void Only_small_things_of_known_shapes_near_their_bone_can_be_worn(string shapes, string places, bool canBeWorn) =>
        Assert.Equal(canBeWorn, HandmadeThing.Read(Thing(shapes, places)) is not null);

    /// <summary>
    /// In a method of its own that isn't inlined, the pieces and materials leave no reference in
    /// the caller's frame. Otherwise a leftover local could keep them alive, and the test would
    /// fail without a leak.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> Wear(SceneObject somebody)
    {
        somebody.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = [.. HandmadeThings.CraftClubNames.Select(static name => new Asset20 { asset_id = name })] }).Finish();
        return [.. somebody.AllBelow<WornPiece>().Select(static p => new WeakReference(p.Object.Get<MeshRenderer>()!.Material))];
    }

    private (int Pieces, long Bytes) WearEverywhere(string shape)
    {
        string places = string.Join(',', Enumerable.Repeat(OnHead, 5));
        // The thing is stored under the id 12 before anybody wears it, so no download is needed.
        // Its five ways a to e have five places each.
        _game.World.Get<HandmadeThings>().Keep("12", Encoding.UTF8.GetBytes($$"""
            {"item":{"jsonUserGeneratedItemList":[{{shape}}]},
            "combinations":[{{string.Join(',', "abcde".Select(way => $$"""{"file":"{{way}}","mappings":[{{places}}]}"""))}}]}
            """));
        var somebody = _game.World.Create("somebody");
        // Dressing with an empty record first creates the person and the body, which would
        // otherwise count towards the bytes measured below.
        somebody.Dress(new EquippedKoburaTransfer()).Finish();
        // This counter belongs to the thread and grows with each allocation, even if the memory is
        // freed again. Tests on other threads don't disturb it, but neither would work done there
        // be noticed.
        long before = GC.GetAllocatedBytesForCurrentThread();
        somebody.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = [.. "abcde".Select(static way => new Asset20 { asset_id = "12", combination_name = $"{way}" })] });
        return (somebody.AllBelow<WornPiece>().Count(), GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Both arguments are put between brackets as they are, so an empty text gives an empty list
    /// and "null" a list with a null in it.
    /// </summary>
    private static string Thing(string shapes, string places) =>
        $$"""{"item":{"rootName":"Star","jsonUserGeneratedItemList":[{{shapes}}]},"jsonUserGeneratedItemMappings":[{{places}}]}""";
}
