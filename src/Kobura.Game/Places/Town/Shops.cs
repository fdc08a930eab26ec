/*
 * Defines the town's seven shops and draws their furnishing and hanging signs. All joins the
 * names, colours and drawing methods into ShopKinds; the methods run when a Prop made from them is
 * drawn. The interiors start with Counter, which gives the shared part, and then add their own
 * goods; three of them also use Shelves. Interiors use ShopHouse's space, with the front at Z = 0
 * and the back near -7.2, while signs are drawn around the origin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Shops
{
    /// <summary>
    /// The colours are wall, accent and roof, in this order. The accent is repeated by hand as the
    /// counter's colour in the shop's method, so change both to keep front and counter alike.
    /// </summary>
    public static readonly ShopKind[] All =
    [
        new("FlowerShop", "FLOWERS", Palette.Cream, Palette.Rose, Palette.RoofBlue, new(Flower), new(FlowerSign)),
        new("Bakery", "BAKERY", Palette.Peach, Palette.Brick, Palette.Roof, new(Bakery), new(BreadSign)),
        new("BookShop", "BOOKS", Palette.Plaster, Palette.Navy, Palette.RoofBlue, new(Books), new(BookSign)),
        new("Cafe", "CAFE", Palette.Cream, Palette.Teal, Palette.Roof, new(Cafe), new(CupSign)),
        new("Grocery", "FRUIT", Palette.Sand, Palette.Leaf, Palette.Roof, new(Grocery), new(AppleSign)),
        new("MusicShop", "MUSIC", Palette.Blossom, Palette.Coral, Palette.RoofBlue, new(Music), new(NoteSign)),
        new("ToyShop", "TOYS", Palette.Sky, Palette.Mustard, Palette.Roof, new(Toys), new(StarSign)),
    ];

    /// <summary>
    /// Draws the board of goods, rug, counter, till and wall shelves. The board has room for three
    /// lines, at 2.93, 2.75 and 2.57; a fourth at 2.39 would fall below its lower edge at 2.45. The
    /// first line is the heading, in another colour.
    /// </summary>
    private static void Counter(Model m, Color color, string[] goods, float x = 1.6f)
    {
        m.Post(Palette.Wood, x, 2.42f, -7.06f, 2.3f, 0.66f, 0.04f, 0.01f);
        m.Post(Palette.Board, x, 2.45f, -7.045f, 2.2f, 0.6f, 0.04f);
        for (int i = 0; i < goods.Length; i++)
        {
            float high = MathF.Min(0.13f, 0.13f * 2f / Lettering.Width(goods[i], 0.13f));
            Lettering.Write(m, goods[i], new Vector3(x, 2.93f - (i * 0.18f), -7.022f), high, i == 0 ? Palette.Mustard : Palette.White);
        }

        // The rug's two discs lie at 0.036 and 0.04, a little above the floor at 0.03 and above
        // each other, so that the surfaces don't flicker through one another.
        m.Paint(color.Shade(1.1f), Finish.Airy).Disc(new Vector3(0f, 0.036f, -1.5f), Vector3.UnitY, 0.95f, 20);
        m.Paint(Palette.Cream, Finish.Airy).Disc(new Vector3(0f, 0.04f, -1.5f), Vector3.UnitY, 0.78f, 20);
        m.Post(color, x, 0f, -4.6f, 2.4f, 0.76f, 0.6f, 0.03f);
        m.Post(Palette.WoodLight, x, 0.76f, -4.6f, 2.6f, 0.06f, 0.74f, 0.02f);
        m.Post(Palette.MetalDark, x + 0.8f, 0.82f, -4.6f, 0.34f, 0.22f, 0.3f, 0.04f);
        // One box covers base and top. It takes the top's 2.6 by 0.74 m, as the top juts out
        // beyond the base, and ends a little above it.
        m.SolidPost(new Vector3(x, 0f, -4.6f), 2.6f, 0.85f, 0.74f);
        m.Put(WallShelf.Prop, new Vector3(x, 0f, -7.08f));
        // The second shelf hangs on the side wall at X 4 and is turned by -90 degrees to face the
        // room.
        m.Put(WallShelf.Prop, new Vector3(3.88f, 0f, -5.7f), -90f);
    }

    /// <summary>
    /// Sets three bookshelves along the back wall at X -2.4, -0.8 and 0.8.
    /// </summary>
    private static void Shelves(Model m)
    {
        for (int i = 0; i < 3; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(-2.4f + (i * 1.6f), 0f, -6.7f));
        }
    }

    private static void Bakery(Model m)
    {
        Counter(m, Palette.Brick, ["FRESH TODAY", "MELON BREAD", "CURRY BUN"]);
        m.Put(Crates.Bread, new Vector3(-2.4f, 0f, -1.1f));
        m.Put(Crates.Bread, new Vector3(2.5f, 0f, -1.1f));
        m.Put(Crates.Bread, new Vector3(-1.6f, 0f, -5.6f));
        // The height 0.82 is the top of the counter from Counter: 0.76 for the base plus 0.06 for
        // the board. A change there must be repeated here, or the pot floats or sinks.
        m.Put(FlowerPot.Orange, new Vector3(0.75f, 0.82f, -4.6f), 0f, 0.45f);
        m.Put(CafeTable.Prop, new Vector3(-2.4f, 0f, -3.4f), 60f);
        m.Put(FlowerPot.Fern, new Vector3(-3.5f, 0f, -6.6f), 0f, 1.4f);
    }

    private static void Books(Model m)
    {
        // The counter moves from 1.6 to 2 here, which gives more room beside the free-standing
        // shelves.
        Counter(m, Palette.Navy, ["NEW: PART 12", "COMICS", "MAPS"], 2f);
        Shelves(m);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(-3.7f, 0f, -1.5f - (i * 1.6f)), 90f);
        }

        // Two shelves share one place with opposite turns, so they stand back to back and show
        // books on both sides.
        m.Put(Bookshelf.Prop, new Vector3(-1.4f, 0f, -3.2f), 90f);
        m.Put(Bookshelf.Prop, new Vector3(-1.4f, 0f, -3.2f), -90f);
        m.Put(Sofa.Prop, new Vector3(2.6f, 0f, -1.3f), 180f);
    }

    private static void Cafe(Model m)
    {
        Counter(m, Palette.Teal, ["CAKE OF THE DAY", "COCOA", "LEMONADE"]);
        m.Put(CafeTable.Prop, new Vector3(-2.4f, 0f, -1.5f), 90f);
        m.Put(CafeTable.Prop, new Vector3(2.5f, 0f, -1.5f), 90f);
        m.Put(CafeTable.Prop, new Vector3(-2.5f, 0f, -3.8f), 70f);
        m.Put(Sofa.Prop, new Vector3(-2.4f, 0f, -6f));
        m.Put(FlowerPot.Orange, new Vector3(3.55f, 0f, -0.5f), 0f, 1.1f);
        // The posters hang just inside the wall at X -4 and are turned by 90 degrees to face the
        // room.
        Poster.Draw(m, new Vector3(-3.88f, 1.25f, -5.4f), 90f, 6);
        Poster.Draw(m, new Vector3(-3.88f, 1.25f, -6.1f), 90f, 2);
    }

    private static void Grocery(Model m)
    {
        Counter(m, Palette.Leaf, ["SWEETEST MELONS", "APPLES", "PEACHES"]);
        m.Put(Crates.Fruit, new Vector3(-2.4f, 0f, -1.1f));
        m.Put(Crates.Fruit, new Vector3(2.4f, 0f, -1.1f));
        m.Put(Crates.Fruit, new Vector3(-2.4f, 0f, -3.4f), 90f);
        m.Put(Crates.Fruit, new Vector3(-2.4f, 0f, -6.3f));
        m.Put(WallShelf.Prop, new Vector3(-2.4f, 0f, -7.08f));
        m.Put(FlowerPot.Orange, new Vector3(-0.4f, 0f, -6.5f), 0f, 1.2f);
    }

    private static void Flower(Model m)
    {
        Counter(m, Palette.Rose, ["SAY IT NICELY", "ROSES", "DAISIES"]);
        for (int i = 0; i < 6; i++)
        {
            // Whole-number division turns i into three rows of two: flower beds at X -2.9, pots at
            // -1.6. For i = 5 the row is 2, so the pot FlowerPot.Of(2) stands at (-1.6, 0, -4.4).
            m.Put(i % 2 == 0 ? FlowerBed.Prop : FlowerPot.Of(i / 2), new Vector3(-2.9f + (i % 2 * 1.3f), 0f, -1f - (i / 2 * 1.7f)), 0f, 1.1f);
        }

        m.Put(FlowerBed.Prop, new Vector3(2.5f, 0f, -1f));
        m.Put(FlowerPot.Prop, new Vector3(3.3f, 0f, -2.4f), 0f, 1.6f);
    }

    private static void Music(Model m)
    {
        Counter(m, Palette.Coral, ["TRY ME, SOFTLY", "STRINGS", "DRUMS"]);
        m.Put(Piano.Prop, new Vector3(-2.3f, 0f, -1.8f), 200f);
        Shelves(m);
        // The drum stands near the front on the right, across from the piano, which leaves the
        // middle free behind the door.
        Furnishings.Drum(m, new Vector3(2.6f, 0f, -1.2f), 0.34f, Palette.Red);
    }

    private static void Toys(Model m)
    {
        Counter(m, Palette.Mustard, ["WE REPAIR BEARS", "KITES", "YO-YOS"]);
        Shelves(m);
        // The loop below takes one colour for each bear, so the list must have at least four.
        Span<Color> colors = [Palette.Red, Palette.Teal, Palette.Rose, Palette.Leaf];
        for (int i = 0; i < 4; i++)
        {
            // The Y of 0.45 is the top of the stand, and the bear's parts are placed from there.
            // The stands come at X -3, -1, 1 and 3, with none in the middle.
            var at = new Vector3(-3f + (i * 2f), 0.45f, -0.9f);
            m.Post(Palette.WoodLight, at.X, 0f, at.Z, 1f, 0.45f, 0.7f, 0.03f);
            m.Paint(Palette.Wood.Vary(i, 0.2f)).Ball(at + new Vector3(0f, 0.2f, 0f), new Vector3(0.2f, 0.22f, 0.18f));
            // Head and body use the same i for Vary, so a bear has one shade while the four
            // differ.
            m.Paint(Palette.Wood.Vary(i, 0.2f)).Ball(at + new Vector3(0f, 0.52f, 0f), 0.17f);
            m.Paint(Palette.WoodDark).Ball(at + new Vector3(-0.13f, 0.67f, 0f), 0.065f, 0);
            m.Paint(Palette.WoodDark).Ball(at + new Vector3(0.13f, 0.67f, 0f), 0.065f, 0);
            m.Post(colors[i], at.X, at.Y + 0.34f, at.Z, 0.22f, 0.05f, 0.22f);
        }

        // Two boxes cover a pair of stands each and leave 1.8 m free between them, so the way in
        // from the door stays open.
        m.Solid(new Vector3(-3.6f, 0f, -1.3f), new Vector3(-0.9f, 0.9f, -0.5f));
        m.Solid(new Vector3(0.9f, 0f, -1.3f), new Vector3(3.6f, 0.9f, -0.5f));
    }

    private static void BreadSign(Model m)
    {
        m.Paint(Palette.Clay).Ball(Vector3.Zero, new Vector3(0.42f, 0.2f, 0.1f), 2);
        for (int i = -1; i <= 1; i++)
        {
            // The three slanted cuts start at Z 0.06, partly sunk in the loaf, and stand out at
            // its front.
            m.Paint(Palette.Cream).Plate(new Vector3((i * 0.2f) - 0.06f, -0.1f, 0.06f), new Vector3(0.1f, 0.22f, 0f), new Vector3(0.05f, 0f, 0f), Vector3.UnitZ * 0.05f);
        }
    }

    private static void BookSign(Model m)
    {
        // Side mirrors the open book around its spine. The red cover is larger than the page and
        // starts 0.02 m farther back, so it shows as a rim.
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.Cream).Plate(new Vector3(0f, -0.24f, 0.02f), new Vector3(side * 0.38f, 0.07f, 0.04f), Vector3.UnitY * 0.46f, Vector3.UnitZ * 0.05f);
            m.Paint(Palette.Red).Plate(new Vector3(0f, -0.29f, 0f), new Vector3(side * 0.42f, 0.07f, 0.04f), Vector3.UnitY * 0.56f, Vector3.UnitZ * 0.03f);
        }
    }

    private static void CupSign(Model m)
    {
        // The outline climbs the outer side, turns in at the rim and drops to 0.3 in the middle,
        // so the cup looks filled to just below its edge.
        m.Paint(Palette.White).Lathe(new Vector3(0f, -0.2f, 0f), [new(0.14f, 0f), new(0.28f, 0.36f), new(0.25f, 0.36f), new(0f, 0.3f)], 14);
        m.Paint(Palette.White).Lathe(new Vector3(0f, -0.26f, 0f), [new(0.36f, 0.04f), new(0.14f, 0f)], 14);
        m.Rod(Palette.White, new Vector3(0.24f, 0.1f, 0f), new Vector3(0.4f, 0.05f, 0f), 0.035f);
        m.Rod(Palette.White, new Vector3(0.4f, 0.05f, 0f), new Vector3(0.22f, -0.1f, 0f), 0.035f);
    }

    private static void AppleSign(Model m)
    {
        // Two flat balls overlap, which gives the apple its broad shape with a dip at the top.
        m.Paint(Palette.Red).Ball(new Vector3(-0.09f, -0.05f, 0f), new Vector3(0.22f, 0.26f, 0.1f), 2);
        m.Paint(Palette.Red).Ball(new Vector3(0.09f, -0.05f, 0f), new Vector3(0.22f, 0.26f, 0.1f), 2);
        m.Rod(Palette.WoodDark, new Vector3(0f, 0.15f, 0f), new Vector3(0.05f, 0.34f, 0f), 0.03f);
        m.Paint(Palette.LeafLight).Ball(new Vector3(0.15f, 0.29f, 0f), new Vector3(0.13f, 0.06f, 0.04f));
    }

    private static void FlowerSign(Model m)
    {
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            m.Paint(Palette.White).Ball(new Vector3(sin * 0.22f, cos * 0.22f, 0f), new Vector3(0.14f, 0.14f, 0.06f));
        }

        // The middle lies 0.04 m farther forward than the petals and is thicker, so it isn't
        // covered where they meet.
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 0f, 0.04f), new Vector3(0.13f, 0.13f, 0.08f));
    }

    private static void NoteSign(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.2f, 0.18f])
        {
            m.Paint(Palette.Cream).Ball(new Vector3(x, -0.2f, 0f), new Vector3(0.12f, 0.09f, 0.06f));
            m.Post(Palette.Cream, x - 0.1f, -0.2f, 0f, 0.045f, 0.5f, 0.05f);
        }

        // The beam's ends match the outer edges of the two stems, -0.3225 and 0.1025, and it
        // overlaps their tops at 0.3, so the notes look joined.
        m.Post(Palette.Cream, -0.11f, 0.24f, 0f, 0.425f, 0.1f, 0.05f);
    }

    private static void StarSign(Model m)
    {
        for (int i = 0; i < 5; i++)
        {
            // Measuring from the Y axis makes ray 0 point straight up; the others follow 72
            // degrees apart, and each narrows from 0.13 to 0.015.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Paint(Palette.White).Rod(Vector3.Zero, new Vector3(sin * 0.38f, cos * 0.38f, 0f), 0.13f, 6, 0.015f);
        }
    }
}
