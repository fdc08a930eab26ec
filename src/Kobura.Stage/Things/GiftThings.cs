/*
 * Registers the models of gifts and of two throwable shoes under fixed template names. AddTo ties
 * each name to a drawing method or lambda, which adds coloured solids to the Model it receives.
 * The shoe methods are shared between the gift pairs and the thrown single shoes, so a change to
 * DrawShoe shows in all four. The other gifts have one method or lambda each and share nothing but
 * the palette.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class GiftThings
{
    [CatalogueFamily("gifts")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("give_gifts/GIFT_HEART", static m =>
        {
            Emblem.Draw(m.Paint(Palette.Coral), Emblem.Heart, new(0f, 0.13f, 0f), 0.12f, 0.045f);
            Emblem.Draw(m.Paint(Palette.White), Emblem.Flower, new(0.03f, 0.15f, 0.045f), 0.03f, 0.01f);
        });
        catalogue.AddThing("give_gifts/GIFT_HEELS", static m => DrawShoes(m, Palette.Coral));
        catalogue.AddThing("give_gifts/GIFT_HEELS_2", static m => DrawShoes(m, Palette.Teal));
        // A thrown shoe has the colour of the matching gift pair, coral for the first and teal for
        // the second, so change them together.
        catalogue.AddThing("Throw Items/SHOE_1_HEELS", static m => DrawShoe(m, 0f, Palette.Coral));
        catalogue.AddThing("Throw Items/SHOE_2_HEELS", static m => DrawShoe(m, 0f, Palette.Teal));
        catalogue.AddThing("give_gifts/GIFT_ROSE", DrawRose);
        catalogue.AddThing("give_gifts/GIFT_TEDDY_BEAR", DrawBear);
        catalogue.AddThing("give_gifts/GIFT_CHOCOLATE", DrawChocolate);
    }

    private static void DrawShoes(Model m, Color color)
    {
        // The soles are 0.08 wide and their centres 0.11 apart, which leaves a gap of 0.03 between
        // the shoes.
        DrawShoe(m, -0.055f, color);
        DrawShoe(m, 0.055f, color);
    }

    /// <summary>
    /// Draws a flat shoe with laces, whatever the template names say about heels. The toe points to
    /// +z, and x moves the whole shoe sideways.
    /// </summary>
    private static void DrawShoe(Model m, float x, Color color)
    {
        m.Paint(Palette.White).Block(new(x - 0.04f, 0f, -0.11f), new(x + 0.04f, 0.03f, 0.12f), 0.014f);
        m.Paint(color).Ball(new(x, 0.045f, 0.045f), new Vector3(0.038f, 0.035f, 0.07f), 2);
        // The outline climbs the outside to 0.08, steps inwards and goes down again to 0.04, which
        // leaves the ankle open and hollow instead of capped.
        m.Paint(color).Lathe(new(x, 0.025f, -0.055f), [new(0.038f, 0f), new(0.04f, 0.04f), new(0.034f, 0.08f), new(0.026f, 0.08f), new(0.024f, 0.04f)], 16);
        m.Paint(Palette.White).Ball(new(x, 0.035f, 0.09f), new Vector3(0.033f, 0.026f, 0.028f), 2);
        for (int i = 0; i < 3; i++)
        {
            // Each lace lies 0.02 further forward and 0.005 lower than the one before, to follow
            // the slope towards the toe.
            m.Paint(Palette.White).Rod(new(x - 0.02f, 0.083f - (i * 0.005f), 0.01f + (i * 0.02f)), new(x + 0.02f, 0.083f - (i * 0.005f), 0.01f + (i * 0.02f)), 0.005f);
        }
    }

    private static void DrawRose(Model m)
    {
        m.Paint(Palette.Leaf).Rod(Vector3.Zero, new(0f, 0.3f, 0f), 0.007f, 8);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.LeafLight).Ball(new(side * 0.035f, 0.13f + (side * 0.025f), 0f), new Vector3(0.035f, 0.01f, 0.018f), 2);
        }

        // The last point has radius 0, which closes the cup under the petals.
        m.Paint(Palette.Leaf).Lathe(new(0f, 0.28f, 0f), [new(0.006f, 0f), new(0.03f, 0.02f), new(0f, 0.025f)], 12);
        for (int i = 0; i < 8; i++)
        {
            // Petals 0 to 4 form the outer ring; 5 to 7 sit closer in, higher and in a lighter
            // red.
            bool inner = i > 4;
            // A step of 2.4 radians is about 137.5 degrees, the golden angle, so petals spread
            // around the stem without lining up.
            float turn = i * 2.4f;
            float reach = inner ? 0.012f : 0.028f;
            m.Paint(Palette.Red.Shade(inner ? 1.12f : 0.95f + (i * 0.02f))).Ball(
                new(MathF.Cos(turn) * reach, 0.33f + (inner ? 0.014f : 0f), MathF.Sin(turn) * reach), new Vector3(0.026f, 0.032f, 0.026f), 2);
        }
    }

    private static void DrawBear(Model m)
    {
        var (fur, light) = (Palette.WoodLight, Palette.Cream);
        m.Paint(fur).Ball(new(0f, 0.1f, 0f), new Vector3(0.08f, 0.09f, 0.07f), 3);
        // The pale belly is smaller than the body but pushed forward: it reaches z = 0.077 against
        // the body's 0.07, so it shows in front and stays hidden behind.
        m.Paint(light).Ball(new(0f, 0.1f, 0.032f), new Vector3(0.052f, 0.06f, 0.045f), 2);
        m.Paint(fur).Ball(new(0f, 0.235f, 0.005f), new Vector3(0.085f, 0.075f, 0.072f), 3);
        m.Paint(light).Ball(new(0f, 0.218f, 0.062f), new Vector3(0.034f, 0.027f, 0.024f), 2);
        m.Paint(Palette.WoodDark).Ball(new(0f, 0.23f, 0.085f), new Vector3(0.013f, 0.009f, 0.008f), 2);
        // Paired parts are drawn once per side with x mirrored: ears, eyes, arms, feet and the two
        // halves of the bow.
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(fur).Ball(new(side * 0.062f, 0.3f, 0f), new Vector3(0.03f, 0.03f, 0.018f), 2);
            m.Paint(light).Ball(new(side * 0.062f, 0.299f, 0.012f), new Vector3(0.018f, 0.018f, 0.01f), 2);
            m.Paint(Palette.WoodDark).Ball(new(side * 0.033f, 0.25f, 0.068f), new Vector3(0.009f, 0.011f, 0.007f), 2);
            m.Paint(fur).Ball(new(side * 0.088f, 0.13f, 0.025f), new Vector3(0.028f, 0.048f, 0.03f), 2);
            m.Paint(fur).Ball(new(side * 0.055f, 0.035f, 0.065f), new Vector3(0.034f, 0.034f, 0.05f), 2);
            m.Paint(light).Ball(new(side * 0.055f, 0.036f, 0.105f), new Vector3(0.02f, 0.02f, 0.012f), 2);
            m.Paint(Palette.Coral).Ball(new(side * 0.024f, 0.165f, 0.07f), new Vector3(0.026f, 0.018f, 0.01f), 2);
        }

        // The knot covers the middle, where the two halves of the bow meet.
        m.Paint(Palette.Red).Ball(new(0f, 0.165f, 0.075f), 0.011f, 2);
    }

    private static void DrawChocolate(Model m)
    {
        m.Paint(Palette.Coral).Block(new(-0.12f, 0f, -0.09f), new(0.12f, 0.035f, 0.09f), 0.012f);
        m.Paint(Palette.Cream).Block(new(-0.108f, 0.03f, -0.078f), new(0.108f, 0.038f, 0.078f), 0.002f);
        for (int i = 0; i < 12; i++)
        {
            // Four columns and three rows, centred on the box. Piece 5 is in column 1 of row 1, so
            // it lies at x = -0.026 and z = 0.
            var at = new Vector3(((i % 4) - 1.5f) * 0.052f, 0.045f, ((i / 4) - 1f) * 0.05f);
            // Rows hold four pieces but the colours repeat after three, so each row starts one
            // colour later and the colours run diagonally.
            var color = (i % 3) switch { 0 => Palette.WoodDark, 1 => Palette.Wood, _ => Palette.Cream };
            m.Paint(color).Ball(at, new Vector3(0.021f, 0.017f, 0.021f), 2);
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Mustard).Ball(at + new Vector3(0f, 0.015f, 0f), new Vector3(0.008f, 0.005f, 0.008f), 1);
        }
    }
}
