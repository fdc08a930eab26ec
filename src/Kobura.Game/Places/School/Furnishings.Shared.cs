/*
 * Holds the furniture of the library, lounge, infirmary and office, along with the drawing helpers
 * that the other rooms and the corridor share. Each room is a static Prop whose lambda places
 * everything in room coordinates. Helpers for things on a wall first build a small model around
 * its own origin, facing +Z, and then Put it at the wall with a yaw; helpers for things on the
 * floor mostly draw straight into the room's model. Static initializers have no fixed order
 * between the parts of a partial class, so only lambdas and methods here read Colors, not the
 * initializers themselves.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static partial class Furnishings
{
    /// <summary>
    /// Three variants of one desk, numbered 0 to 2. Each lambda captures its own number, and Office
    /// shares the three props among six desks.
    /// </summary>
    private static readonly Prop[] WorkDesks = [.. Enumerable.Range(0, 3).Select(static number => new Prop(m => WorkDesk(m, number)))];

    public static readonly Prop Library = new(static m =>
    {
        const float Wide = SchoolPlan.MiddleRoomHalfWidth * 2f;
        for (int i = 0; i < 4; i++)
        {
            float x = 2.1f + (i * 1.62f);
            // Two shelves stand at the same point with opposite yaws, back to back, which makes a
            // free-standing row usable from both sides.
            m.Put(Bookshelf.Prop, new Vector3(x, 0f, 5.2f), 90f);
            m.Put(Bookshelf.Prop, new Vector3(x, 0f, 5.2f), -90f);
        }

        for (int i = 0; i < 4; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 1.2f + (i * 1.6f)), 90f);
            m.Put(Bookshelf.Prop, new Vector3(Wide - 0.09f, 0f, 1.2f + (i * 1.6f)), -90f);
        }

        for (int i = 0; i < 3; i++)
        {
            Table(m, new Vector3(3.2f + (i * 3f), 0f, 1.7f), 1.9f, 0.9f);
        }

        m.Put(Sofa.Prop, new Vector3(10.6f, 0f, 5.8f), 180f);
        m.Put(Sofa.Prop, new Vector3(10.6f, 0f, 4f));
        m.Put(Furniture.Runner(1.3f, 3f, Palette.Rose, Palette.Cream), new Vector3(10.6f, 0f, 4.9f), 90f);
        m.Put(FlowerPot.Fern, new Vector3(12.9f, 0f, 0.6f), 0f, 1.6f);
        // The globe and the books lie at 0.62, the top of what Table draws (0.57 + 0.05). Their x
        // and z must stay over the tables at x = 3.2, 6.2 and 9.2.
        ClassThings.Globe(m, new Vector3(3.2f, 0.62f, 1.7f));
        ClassThings.Books(m, new Vector3(9.4f, 0.62f, 1.6f), 6);
        ClassThings.Books(m, new Vector3(6f, 0.62f, 1.9f), 3);
        SayQuietly(m, new Vector3(6f, 2.62f, Depth - 0.05f));
        CeilingLamps(m, Wide, 4);
    });

    public static readonly Prop Lounge = new(static m =>
    {
        const float Wide = SchoolPlan.MiddleRoomHalfWidth * 2f;
        for (int i = 0; i < 6; i++)
        {
            // i % 3 is the column and i / 3 the row. The growing yaw keeps the tables from looking
            // lined up.
            m.Put(CafeTable.Prop, new Vector3(1.8f + (i % 3 * 2.3f), 0f, 1.9f + (i / 3 * 2.9f)), i * 30f);
        }

        m.Post(Palette.Coral, 10.4f, 0f, 5.4f, 4f, 0.78f, 0.6f, 0.03f);
        m.Post(Palette.WoodLight, 10.4f, 0.78f, 5.4f, 4.2f, 0.06f, 0.75f, 0.02f);
        // The height is the counter plus its top, 0.78 + 0.06 = 0.84, and the width and depth are
        // those of the top, its widest part.
        m.SolidPost(new Vector3(10.4f, 0f, 5.4f), 4.2f, 0.84f, 0.75f);
        m.Put(Crates.Bread, new Vector3(10.4f, 0.5f, 5.4f), 180f, 0.6f);
        MenuBoard(m, new Vector3(Wide - 0.09f, 1.3f, 5.4f));
        m.Put(Sofa.Prop, new Vector3(10f, 0f, 2.6f), 180f);
        Pictures(m, new Vector3(0.09f, 1.25f, 3.6f), 90f, 4);
        m.Put(FlowerPot.Prop, new Vector3(0.5f, 0f, 0.5f), 0f, 1.5f);
        m.Put(FlowerPot.Prop, new Vector3(8.3f, 0f, 0.5f), 0f, 1.4f);
        m.Put(VendingMachine.Prop, new Vector3(13.4f, 0f, 2.4f), -90f);
        m.Put(VendingMachine.Prop, new Vector3(13.4f, 0f, 3.5f), -90f);
        CeilingLamps(m, Wide, 4);
    });

    public static readonly Prop Infirmary = new(static m =>
    {
        for (int i = 0; i < 3; i++)
        {
            var at = new Vector3(1.6f + (i * 2f), 0f, 1.4f);
            m.Post(Palette.WoodLight, at.X, 0f, at.Z, 0.95f, 0.3f, 1.9f, 0.03f);
            m.Post(Palette.White, at.X, 0.3f, at.Z, 0.92f, 0.14f, 1.86f, 0.05f);
            // The blanket is wider than the mattress (0.97 against 0.92) and ends 0.03 above it,
            // so it covers the mattress instead of sharing faces with it. It stops short of the
            // pillow.
            m.Post(Palette.Sky, at.X, 0.32f, at.Z + 0.4f, 0.97f, 0.15f, 1.1f, 0.05f);
            m.Post(Palette.Cream, at.X, 0.44f, at.Z - 0.65f, 0.6f, 0.1f, 0.36f, 0.05f);
            // Beds are 2 apart, so an offset of 1 puts the partition midway between neighbours. It
            // is drawn from 0.4 up to 1.8, but its solid post below starts at the floor.
            m.Post(Palette.Rose, at.X + 1f, 0.4f, at.Z, 0.04f, 1.4f, 1.8f);
            m.SolidPost(at, 0.95f, 0.45f, 1.9f);

            // Keeps the camera from getting behind the partition beside the bed.
            m.SolidPost(at + Vector3.UnitX, 0.04f, 1.8f, 1.8f);
        }

        m.Put(TeacherDesk.Prop, new Vector3(6.6f, 0f, 5f), -90f);
        m.Put(Chair.Prop, new Vector3(7.2f, 0f, 5f), -90f);
        m.Put(Sofa.Prop, new Vector3(0.6f, 0f, 5f), 90f);
        m.Put(FlowerPot.Prop, new Vector3(0.5f, 0f, 6.6f), 0f, 1.4f);
        Poster.Draw(m, new Vector3(0.09f, 1.25f, 5f), 90f, 5, 1.2f);
        EyeChart(m, new Vector3(Width - 0.09f, 1f, 3.3f));
        WallClock(m, new Vector3(Width - 0.09f, 2.3f, 5f), -90f);
        m.Post(Palette.White, 4.2f, 1.3f, 0.1f + Depth - 0.15f, 0.7f, 0.7f, 0.1f, 0.02f);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop Office = new(static m =>
    {
        for (int i = 0; i < 6; i++)
        {
            bool west = i % 2 == 0;
            // Three rows of two desks that face each other. The columns are 0.65 apart and a desk
            // is 0.62 deep, which leaves a gap of 0.03.
            var at = new Vector3(west ? 3.6f : 4.25f, 0f, 1.4f + (i / 2 * 1.65f));
            // Going round the three variants gives the rows 0 and 1, 2 and 0, 1 and 2, so desks
            // facing each other differ.
            m.Put(WorkDesks[i % 3], at, west ? 90f : -90f);
            m.Put(Chair.Prop, at + new Vector3(west ? -0.65f : 0.65f, 0f, 0f), west ? 90f : -90f);
        }

        Chart(m, new Vector3(0.09f, 1.2f, 6.2f), 90f, 7, 5);
        WallClock(m, new Vector3(Width - 0.09f, 2.3f, 3f), -90f);
        m.Put(FlowerPot.Prop, new Vector3(Width - 0.5f, 0f, 0.5f), 0f, 1.5f);
        m.Put(FlowerPot.Prop, new Vector3(0.5f, 0f, 0.5f), 0f, 1.3f);

        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 2f), 90f);
        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 3.7f), 90f);
        m.Put(NoticeBoard.Prop, new Vector3(Width - 0.09f, 0f, 3f), -90f);
        CeilingLamps(m, Width, 2);
    });

    private static void EyeChart(Model m, Vector3 foot)
    {
        var chart = new Model();
        chart.Post(Palette.White, 0f, 0f, 0.01f, 0.75f, 1.15f, 0.02f, 0.005f);
        ReadOnlySpan<string> lines = ["A", "K O", "B U R", "A N I M", "E K O O S"];
        float y = 0.97f;
        for (int i = 0; i < lines.Length; i++)
        {
            // Each line is 0.72 times as high as the one before: 0.2, 0.144, 0.104 and so on.
            float height = 0.2f * MathF.Pow(0.72f, i);
            Lettering.Write(chart, lines[i], new Vector3(0f, y, 0.022f), height, Palette.Navy);
            // The step down depends on the line just written, so the spacing tightens with the
            // letters. The fifth line lands at about 0.14, still on the chart; more lines would
            // need a taller one.
            y -= (height * 1.05f) + 0.07f;
        }

        m.Put(chart, foot, -90f, 1.3f);
    }

    private static void SayQuietly(Model m, Vector3 middle)
    {
        var sign = new Model();
        sign.Post(Palette.Teal, 0f, -0.17f, 0f, 1.5f, 0.34f, 0.03f, 0.01f);
        Lettering.Write(sign, "SHH... THEY READ", new Vector3(0f, 0f, 0.018f), 0.12f, Palette.White);
        m.Put(sign, middle, 180f);
    }

    private static void MenuBoard(Model m, Vector3 foot)
    {
        var board = new Model();
        board.Post(Palette.Wood, 0f, 0f, 0.015f, 1.7f, 1.1f, 0.03f, 0.01f);
        board.Post(Palette.Board, 0f, 0.05f, 0.02f, 1.6f, 1f, 0.03f);
        ReadOnlySpan<(string Text, Color Color)> lines =
        [
            ("TODAY", Palette.Mustard), ("CURRY RICE", Palette.White), ("MELON BREAD", Palette.White), ("SOLD OUT: PUDDING", Palette.Rose),
        ];
        for (int i = 0; i < lines.Length; i++)
        {
            // The writing is 0.002 in front of the board's face at 0.035. Index 3 gets smaller
            // letters because that text is the longest, so this condition has to follow if the
            // lines are reordered.
            Lettering.Write(board, lines[i].Text, new Vector3(0f, 0.88f - (i * 0.23f), 0.037f), i == 3 ? 0.1f : 0.13f, lines[i].Color);
        }

        m.Put(board, foot, -90f);
    }

    /// <summary>The user of the desk looks forward (Z).</summary>
    private static void WorkDesk(Model m, int number)
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 1.3f, 0.6f, 0.5f, 0.02f);
        m.Post(Palette.WoodLight, 0f, 0.6f, 0f, 1.44f, 0.05f, 0.62f, 0.015f);
        // The laptop stands at -0.25, 0 or 0.25, which is what makes the variants differ. The
        // things on the desk start at 0.65, the top of the desk.
        float x = (number - 1) * 0.25f;
        m.Post(Palette.Metal, x, 0.65f, -0.02f, 0.4f, 0.02f, 0.27f, 0.006f);
        m.Paint(Palette.Metal).Plate(new Vector3(x - 0.2f, 0.66f, 0.12f), Vector3.UnitX * 0.4f, new Vector3(0f, 0.27f, 0.06f), Vector3.UnitZ * 0.014f);
        // The display leans like the lid behind it (0.23 to 0.051 is nearly 0.27 to 0.06) and lies
        // on its -Z side, towards the user.
        m.Paint(Palette.Sky).Plate(new Vector3(x - 0.18f, 0.68f, 0.119f), Vector3.UnitX * 0.36f, new Vector3(0f, 0.23f, 0.051f), Vector3.UnitZ * -0.002f);
        for (int i = 0; i < 3; i++)
        {
            // The papers go to the side the laptop has moved away from. With the laptop in the
            // middle they begin at 0.34, just past the mug's edge at 0.33.
            m.Post(i == 1 ? Palette.Cream : Palette.White, x > 0f ? -0.45f : 0.45f, 0.65f + (i * 0.012f), (i - 1) * 0.03f, 0.22f, 0.01f, 0.3f);
        }

        m.Paint(Colors[number]).Lathe(new Vector3(x + 0.29f, 0.65f, -0.12f), [new(0.035f, 0f), new(0.04f, 0.09f), new(0.03f, 0.09f), new(0f, 0.02f)], 8);
        m.SolidPost(Vector3.Zero, 1.44f, 0.65f, 0.62f);
    }

    /// <summary>Draws a timetable or calendar on a wall; <paramref name="at"/> is its lower middle.</summary>
    internal static void Chart(Model m, Vector3 at, float yaw, int columns, int rows)
    {
        const float Field = 0.115f;
        var chart = new Model();
        chart.Post(Palette.White, 0f, 0f, 0.01f, (columns * Field) + 0.06f, (rows * Field * 1.3f) + 0.06f, 0.02f);
        for (int i = 0; i < columns * rows; i++)
        {
            // Centres the columns on 0: seven columns run from -0.345 to 0.345.
            float x = (i % columns - ((columns - 1) / 2f)) * Field;
            // Rows count from the bottom up. The colour index runs 0, 2, 3, 0, 1, 2, 4, 0, 1, 3, 4
            // and then repeats; a cycle of 11 looks irregular and does not line up with 7 or 9
            // columns, yet the chart is the same each time.
            chart.Post(Colors[i * 7 % 11 % 5], x, 0.04f + (i / columns * Field * 1.3f), 0.02f, Field - 0.02f, (Field * 1.3f) - 0.02f, 0.012f);
        }

        m.Put(chart, at, yaw);
    }

    /// <summary>
    /// The profile goes up the outside to the rim and then back down to the axis at 0.2 * size,
    /// which makes the bowl hollow.
    /// </summary>
    internal static void Cup(Model m, Vector3 foot, float size) => m.Paint(Palette.Mustard).Lathe(
        foot,
        [
            new(0.08f * size, 0f), new(0.03f * size, 0.06f), new(0.03f * size, 0.16f), new(0.12f * size, 0.34f * size), new(0.09f * size, 0.34f * size),
            new(0f, 0.2f * size),
        ], 10);

    /// <summary>
    /// Draws a table with four chairs, two on each long side along X, and makes the tabletop's
    /// whole area solid up to 0.62.
    /// </summary>
    private static void Table(Model m, Vector3 at, float width, float depth)
    {
        m.Post(Palette.WoodLight, at.X, 0.57f, at.Z, width, 0.05f, depth, 0.015f);
        for (int i = 0; i < 4; i++)
        {
            // Bit by bit, i gives the four corners: i % 2 picks the side in x, i < 2 the side in
            // z. Legs and chairs share them.
            var (x, z) = (i % 2 == 0 ? -1f : 1f, i < 2 ? -1f : 1f);
            m.Post(Palette.Wood, at.X + (x * (width - 0.12f) / 2f), 0f, at.Z + (z * (depth - 0.12f) / 2f), 0.07f, 0.57f, 0.07f);
            // Chairs at positive z are turned round so that both rows face the table.
            m.Put(Chair.Prop, at + new Vector3(x * width / 4f, 0f, z * ((depth / 2f) + 0.1f)), z > 0f ? 180f : 0f);
        }

        m.Post(Palette.Red, at.X - 0.3f, 0.62f, at.Z, 0.2f, 0.03f, 0.28f);
        m.SolidPost(at, width, 0.62f, depth);
    }

    internal static void Stool(Model m, Vector3 at, float yaw)
    {
        m.Paint(Palette.Wood).Lathe(at, [new(0.16f, 0f), new(0.1f, 0.31f), new(0.17f, 0.31f), new(0.17f, 0.35f), new(0f, 0.35f)], 10);
        // The yaw matters only to the seat, as the stool itself is round. The seat point is 0.01
        // above the top at 0.35.
        m.Seat(at + new Vector3(0f, 0.36f, 0f), yaw);
    }

    internal static void Drum(Model m, Vector3 at, float radius, Color color)
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            // The legs stand 0.015 outside the radius and are 0.014 thick, so they touch the drum
            // without cutting into it.
            var leg = at + (new Vector3(sin, 0f, cos) * (radius + 0.015f));
            m.Rod(Palette.MetalDark, leg, leg + new Vector3(0f, 0.5f, 0f), 0.014f, 5);
        }

        m.Paint(color).Rod(at + new Vector3(0f, 0.2f, 0f), at + new Vector3(0f, 0.62f, 0f), radius, 14);
        m.Paint(Palette.Cream).Rod(at + new Vector3(0f, 0.62f, 0f), at + new Vector3(0f, 0.65f, 0f), radius + 0.02f, 14);
        m.SolidPost(at, radius * 2f, 0.65f, radius * 2f);
    }

    /// <summary>
    /// Hangs a centred row of framed pictures. The first picture's number comes from the count and
    /// the position, so a row looks the same each time it is drawn: four pictures at x = 0.09, z =
    /// 3.6 start at 12 + 7 = 19. Height is not part of it.
    /// </summary>
    internal static void Pictures(Model m, Vector3 middle, float yaw, int count)
    {
        // Otherwise every row would begin with the same picture.
        int first = (count * 3) + (int)MathF.Abs((middle.X + middle.Z) * 2f);
        var picture = new Model();
        for (int i = 0; i < count; i++)
        {
            float x = (i - ((count - 1) / 2f)) * 0.8f;
            picture.Post(Palette.Wood, x, 0f, 0.015f, 0.64f, 0.76f, 0.03f, 0.01f);
            picture.Post(Palette.Cream, x, 0.06f, 0.025f, 0.52f, 0.64f, 0.025f);
            WallPicture.Draw(picture, first + i, new Vector3(x, 0.38f, 0.04f), 0.42f, 0.54f);
        }

        m.Put(picture, middle, yaw);
    }

    internal static void WallClock(Model m, Vector3 at, float yaw)
    {
        var clock = new Model();
        clock.Rod(Palette.Wood, Vector3.Zero, new Vector3(0f, 0f, 0.05f), 0.2f, 16);
        clock.Paint(Palette.White).Disc(new Vector3(0f, 0f, 0.055f), Vector3.UnitZ, 0.17f);
        // The hands sit 0.005 in front of the dial so that they stay visible.
        clock.Thing(ClockHands.Template, new Vector3(0f, 0f, 0.06f), scale: 0.15f);
        m.Put(clock, at, yaw);
    }

    internal static void CeilingLamps(Model m, float width, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Puts each lamp in the middle of its share of the width, so the space to the walls is
            // half that between lamps: a width of 8 with 4 lamps gives 1, 3, 5 and 7.
            float x = width * (i + 0.5f) / count;
            TubeLamp(m, new Vector3(x, SchoolPlan.Storey - 0.2f, 2.4f));
            TubeLamp(m, new Vector3(x, SchoolPlan.Storey - 0.2f, 5.2f));
        }
    }

    /// <param name="at">A point on the ceiling.</param>
    internal static void TubeLamp(Model m, Vector3 at, Finish light = Finish.Bulb)
    {
        m.Paint(Palette.White, Finish.Inner).Post(at - new Vector3(0f, 0.06f, 0f), 1.5f, 0.06f, 0.34f, 0.015f);
        foreach (float z in (ReadOnlySpan<float>)[-0.09f, 0.09f])
        {
            // The tubes reach up to 0.05 below the ceiling while the housing ends at 0.06 below
            // it, so they are sunk in by 0.01 and no gap shows.
            m.Paint(Palette.Lamp, light).Post(at + new Vector3(0f, -0.1f, z), 1.36f, 0.05f, 0.07f);
        }
    }
}
