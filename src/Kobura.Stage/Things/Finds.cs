/*
 * Registers things to be found: piles of bars, a gem, a box of darts, toy boxes with weapons, and
 * chests. AddTo pairs each catalogue key with a drawing method and its colours, so variants differ
 * only in their arguments. The toy boxes don't draw their weapons themselves but name other
 * catalogue entries, which Model.Thing places. Most of the rest is built from blocks and rods
 * whose small overlaps and offsets keep faces apart.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Finds
{
    private static readonly Color Gold = Color.FromHex("#FFC83D");

    [CatalogueFamily("finds")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("loot/BlackGoldParent", static m => DrawBars(m, Color.FromHex("#4B4660"), Gold));
        catalogue.AddThing("loot/GoldbarParent", static m => DrawBars(m, Gold, Palette.White));
        catalogue.AddThing("loot/PlatinParent", static m => DrawBars(m, Color.FromHex("#D7E4EE"), Palette.Sky));
        // The profile starts and ends at radius 0, which closes the gem at its point and its flat
        // top. Only 8 sides give it facets.
        catalogue.AddThing("loot/RubyParent", static m => m.Paint(Palette.Red).Lathe(
            Vector3.Zero, [new(0f, 0f), new(0.13f, 0.14f), new(0.13f, 0.155f), new(0.085f, 0.21f), new(0f, 0.21f)], 8));
        catalogue.AddThing("loot/AmmoParent", DrawDarts);
        // The toys are keys that Blasters registers, so renaming a weapon there means changing it
        // here too.
        catalogue.AddThing(
            "players/___WEAPONS___",
            static m => DrawToyBox(m, Palette.WoodLight, Palette.Teal, "weaponsInHand/SHOT_GUN_1", "weaponsInHand/PISTOL_2", "weaponsInHand/MACHINE_GUN_3"));
        catalogue.AddThing("players/___WEAPONS_DEATHMATCH___", static m => DrawToyBox(
            m, Palette.Coral, Palette.White, "weaponsInHand/SNIPER_RIFLE_2", "weaponsInHand/SPECIAL_ROCKET_LAUNCHER", "weaponsInHand/MACHINE_GUN_1"));
        catalogue.AddThing("Loot/LOOT_BOX", static m => DrawChest(m, Palette.Wood, Gold));
        catalogue.AddThing("VW_LOOT/LOOT_ANY", static m => DrawChest(m, Palette.Teal, Palette.White));
    }

    private static void DrawBars(Model m, Color color, Color sign)
    {
        var bar = new Model();
        bar.Paint(color).Block(new(-0.11f, 0f, -0.045f), new(0.11f, 0.055f, 0.045f), 0.014f);
        Emblem.Draw(bar.Paint(sign), Emblem.Star, new(0f, 0.028f, 0.045f), 0.019f, 0.005f);
        // The same bar is placed three times. The lower two are 0.09 deep and stand 0.11 apart,
        // which leaves a gap of 0.02; the third rests at 0.055, exactly a bar's height, and is
        // turned a little.
        m.Put(bar, new(0f, 0f, -0.055f)).Put(bar, new(0f, 0f, 0.055f)).Put(bar, new(0f, 0.055f, 0f), 12f);
    }

    private static void DrawDarts(Model m)
    {
        m.Paint(Palette.Teal).Block(new(-0.13f, 0f, -0.08f), new(0.13f, 0.1f, 0.08f), 0.015f);
        m.Paint(Palette.White).Block(new(-0.134f, 0.035f, -0.084f), new(0.134f, 0.065f, 0.084f), 0.008f);
        for (int i = 0; i < 10; i++)
        {
            // Lays out two rows of five: i = 7 is column 2 of the second row, at X = 0 and Z =
            // 0.035. The foot is at 0.08, below the block's top of 0.1, so the darts seem to stand
            // in it.
            var foot = new Vector3(((i % 5) - 2f) * 0.047f, 0.08f, ((i / 5) - 0.5f) * 0.07f);
            // Varies the height by index, so the darts don't end in one flat line.
            float top = 0.05f + (Palette.Chance(i) * 0.02f);
            m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Sky).Rod(foot, foot + new Vector3(0f, top, 0f), 0.015f, 12);
            m.Paint(Palette.Navy).Rod(foot + new Vector3(0f, top, 0f), foot + new Vector3(0f, top + 0.014f, 0f), 0.008f, 14, 0.022f);
        }
    }

    private static void DrawToyBox(Model m, Color wood, Color trim, params ReadOnlySpan<string> toys)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(wood).Block(new(-0.42f, 0f, (side * 0.24f) - 0.02f), new(0.42f, 0.36f, (side * 0.24f) + 0.02f), 0.012f);
            m.Paint(wood).Block(new((side * 0.4f) - 0.02f, 0f, -0.24f), new((side * 0.4f) + 0.02f, 0.36f, 0.24f), 0.012f);
            m.Paint(trim).Block(new(-0.44f, 0.3f, (side * 0.25f) - 0.02f), new(0.44f, 0.38f, (side * 0.25f) + 0.02f), 0.012f);
        }

        m.Paint(wood.Shade(0.8f)).Block(new(-0.4f, 0f, -0.24f), new(0.4f, 0.03f, 0.24f));
        Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.16f, 0.27f), 0.1f, 0.025f);
        for (int i = 0; i < toys.Length; i++)
        {
            // Subtracting 1 centres exactly three toys, so another count would sit off centre.
            // They land at X = -0.24, 0 and 0.24, with the middle one 0.1 further forward, turned
            // by 70, 95 and 120.
            m.Thing(toys[i], new((i - 1) * 0.24f, 0.36f, (i % 2 * 0.1f) - 0.12f), 70f + (i * 25f));
        }

        // These are the outer measures of the trim: twice 0.44 wide, 0.38 high and twice 0.27
        // deep. They have to follow if the box is resized.
        m.SolidPost(Vector3.Zero, 0.88f, 0.38f, 0.54f);
    }

    private static void DrawChest(Model m, Color wood, Color trim)
    {
        m.Paint(wood).Block(new(-0.3f, 0f, -0.2f), new(0.3f, 0.24f, 0.2f), 0.02f);
        // A whole cylinder serves as the rounded lid. Its axis lies on the box's top edge and its
        // radius equals the box's half depth, so the lower half disappears inside.
        m.Paint(wood.Shade(1.1f)).Rod(new(-0.3f, 0.24f, 0f), new(0.3f, 0.24f, 0f), 0.2f, 24);
        foreach (float x in (ReadOnlySpan<float>)[-0.24f, 0f, 0.24f])
        {
            // Hoop and strap stand 0.01 out from the wood, over the lid and down the box, and meet
            // at Y = 0.24.
            m.Paint(trim).Rod(new(x - 0.025f, 0.24f, 0f), new(x + 0.025f, 0.24f, 0f), 0.21f, 24);
            m.Paint(trim).Block(new(x - 0.025f, 0f, -0.21f), new(x + 0.025f, 0.24f, 0.21f), 0.006f);
        }

        // The dark seam is a little wider than wood and straps, 0.302 and 0.212, so it shows all
        // the way round over both.
        m.Paint(wood.Shade(0.8f)).Block(new(-0.302f, 0.225f, -0.212f), new(0.302f, 0.245f, 0.212f), 0.004f);
        Emblem.Draw(m.Paint(Palette.Coral), Emblem.Heart, new(0f, 0.235f, 0.215f), 0.055f, 0.02f);
    }
}
