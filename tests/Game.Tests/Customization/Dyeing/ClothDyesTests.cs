/*
 * Tests dyes that a player gives to parts of an outfit. The first test goes the whole way: it
 * picks a colour in the ClothTree screen, keeps it, sends the look as JSON and reads the shoe
 * colour from the outfit that Dresser.LookOf yields. The second measures whether dyed outfits pile
 * up in memory.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dyeing;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Dyeing;

public sealed class ClothDyesTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Dyes_are_kept_and_seen_by_others_and_belong_to_one_outfit()
    {
        var screens = _game.World.Interface;
        screens.Open<ClothTree>();
        screens.Click("area HAIR");
        screens.Click("area shoes");
        screens.Find<ColorPicker>("cloth-color")!.Value = Color.FromHex("#3B9A9C");
        screens.Click("keep-dyes");

        var seen = EquippedKoburaTransfer.Read(Records.ToJson(EquippedKoburaTransfer.Mine()))!;
        Assert.Equal(Color.FromHex("#3B9A9C"), Shoes(seen));
        string dyes = seen.dyes;
        // The dye is altered in the record itself, past the colour picker, because a look from
        // somebody else needn't come from that screen. The skin tone has to lose its saturation
        // when it is read.
        seen.dyes = dyes.Replace("3B9A9C", "FFDFC8", StringComparison.Ordinal);
        Assert.True(Shoes(seen).ToHsv().Saturation < 0.08f, "Nobody goes barefoot");
        var skin = Color.FromHex("#FFDFC8").ToVector();
        (seen.mermaid_KEY, seen.dynamicColors) = ("MERMAID_TAIL", [new() { APPLIED_KEY = "MERMAID", _R = skin.X, _G = skin.Y, _B = skin.Z }]);
        Assert.True(Dresser.LookOf(seen).Accessories.Single(static a => a.Place == "MERMAID").Color!.Value.ToHsv().Saturation < 0.08f, "Nor does a tail look like bare legs");
        (seen.uniformTexture_KEY, seen.dyes) = ("BLAZER_WINTER_DEFAULT", dyes);
        // The same dyes with another uniform must not colour its shoes, since the text names the
        // outfit it was made for.
        Assert.NotEqual(Color.FromHex("#3B9A9C"), Shoes(seen));

        // The largest permitted number of dyed parts has to survive sending, so the limits on the
        // record must leave room for it.
        var many = Enumerable.Range(0, ClothDyes.MostDyedParts).ToDictionary(static i => $"top.trimming{i}", static _ => Color.FromHex("#3B9A9C"));
        var sent = new EquippedKoburaTransfer { dyes = ClothDyes.Write("JACKET", many) };
        Assert.Equal(many, ClothDyes.Read("JACKET", EquippedKoburaTransfer.Read(Records.ToJson(sent))!.dyes));

        static Color Shoes(EquippedKoburaTransfer look) => ClothDyes.AreasOf(Dresser.LookOf(look).Outfit).First(static a => a.Id == "shoes").Color;
    }

    [Fact]
    public void Dyeing_clothes_again_and_again_does_not_fill_the_memory()
    {
        // Other tests may use memory meanwhile, so the lowest of three measurements counts.
        Assert.InRange(Enumerable.Range(0, 3).Min(BytesKept), long.MinValue, 2_000_000);

        static long BytesKept(int round)
        {
            long before = GC.GetTotalMemory(true);
            for (int i = 0; i < 10_000; i++)
            {
                // The low byte of i goes into red and the next into green, so i = 258 gives red 2
                // and green 1. With the round in blue, the 30,000 colours differ and no outfit can
                // be reused from an earlier turn.
                var shoes = new Dictionary<string, Color> { ["shoes"] = new((byte)i, (byte)(i >> 8), (byte)(99 + round)) };
                Assert.NotEqual("CASUAL_WEAR", ClothDyes.DyedOutfit("CASUAL_WEAR", "JACKET", ClothDyes.Write("JACKET", shoes)));
            }

            // Two million bytes for 10,000 outfits is about 200 bytes for one, far too few if they
            // were kept with their colours.
            return GC.GetTotalMemory(true) - before;
        }
    }
}
