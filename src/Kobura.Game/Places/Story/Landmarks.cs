/*
 * Builds the large showpieces of the story places, most of them as Props whose lambdas draw into
 * the model they are given. Positions are worked out by hand in metres: a Post starts at its
 * underside, a Lathe turns points of radius and height around its own position, and a Rod runs
 * between two points with an optional second radius at its end. Many shapes overlap slightly to
 * hide their ends, or lie a few millimetres apart to keep flat faces from coinciding, so small
 * offsets matter. The lambdas share only the Colors array, and SingleGloves returns a new model
 * for the length asked for.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class Landmarks
{
    /// <summary>
    /// Stands before the props because static fields are set in textual order. The index i * 5 % 6
    /// used below walks backwards through all six colours (0, 5, 4, 3, 2, 1), so neighbours differ;
    /// a change in the number of colours must be carried on to that formula.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.LeafLight];

    public static readonly Prop OldLens = new(static m =>
    {
        m.Paint(Palette.WoodDark).Lathe(Vector3.Zero,
            [new(0.72f, 0f), new(0.72f, 0.1f), new(0.5f, 0.16f), new(0.44f, 0.42f), new(0.66f, 0.5f), new(0.66f, 0.58f), new(0f, 0.58f)], 20);
        for (int i = 0; i < 9; i++)
        {
            // part runs from -1 to 1, so the rings swell towards the middle: the radius is 0.6 at
            // i = 4 and about 0.41 at both ends. The factor 0.86 keeps the root above zero there,
            // as the radius would otherwise fall to 0.3.
            float part = (i - 4) / 4f, radius = 0.3f + (0.3f * MathF.Sqrt(1f - (part * part * 0.86f)));
            // Rings are 0.125 high and 0.145 apart, which leaves gaps of 0.02. The colour moves
            // from the lamp's tone in the middle to three quarters sky at the ends.
            m.Paint(i == 4 ? Palette.Lamp : Color.Lerp(Palette.Lamp, Palette.Sky, MathF.Abs(part) * 0.75f), Finish.Glow).Lathe(
                new Vector3(0f, 0.66f + (i * 0.145f), 0f), [new(radius - 0.06f, 0f), new(radius, 0.05f), new(radius - 0.06f, 0.125f)], 20);
        }

        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            // Six bars, 60 degrees apart. Their inner edge at 0.606 just clears the widest ring at
            // 0.6, and their ends sink 0.02 into the base and the cap.
            m.Rod(Palette.Mustard, new Vector3(sin * 0.63f, 0.56f, cos * 0.63f), new Vector3(sin * 0.63f, 2.02f, cos * 0.63f), 0.024f, 6);
        }

        m.Paint(Palette.Mustard).Lathe(new Vector3(0f, 2f, 0f), [new(0.67f, 0f), new(0.67f, 0.06f), new(0.3f, 0.24f), new(0.06f, 0.3f), new(0f, 0.4f)], 20);
        m.SolidPost(Vector3.Zero, 1.3f, 2.3f, 1.3f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.4f, 0f), Palette.NightLight, 5f, 2.2f, IsNightOnly: true));
    });

    public static readonly Prop WrappedGiraffe = new(static m =>
    {
        var paper = Color.FromHex("#D9A873");
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.42f, -0.16f), (0.38f, -0.16f), (-0.42f, 0.16f), (0.38f, 0.16f)])
        {
            // The legs widen from 0.075 at the floor to 0.12 at the top and lean inwards, so that
            // they end inside the body.
            m.Rod(paper.Shade(0.94f), new Vector3(x, 0f, z), new Vector3(x * 0.92f, 1f, z), 0.075f, 8, 0.12f);
            m.Rod(Palette.Red, new Vector3(x, 0.3f, z), new Vector3(x, 0.33f, z), 0.1f, 8);
        }

        m.Paint(paper).Ball(new Vector3(0f, 1.15f, 0f), new Vector3(0.64f, 0.34f, 0.32f), 2);
        m.Rod(paper, new Vector3(0.4f, 1.2f, 0f), new Vector3(0.86f, 2.5f, 0f), 0.23f, 10, 0.13f);
        m.Paint(paper.Shade(1.04f)).Ball(new Vector3(0.98f, 2.56f, 0f), new Vector3(0.3f, 0.15f, 0.15f), 2);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(paper, new Vector3(0.84f, 2.64f, side * 0.07f), new Vector3(0.8f, 2.86f, side * 0.09f), 0.03f, 6).Paint(paper.Shade(0.9f))
                .Ball(new Vector3(0.8f, 2.88f, side * 0.09f), 0.05f, 1);
            m.Paint(paper.Shade(0.94f)).Ball(new Vector3(0.76f, 2.62f, side * 0.19f), new Vector3(0.05f, 0.04f, 0.1f), 1);
        }

        for (int i = 0; i < 5; i++)
        {
            // The bands sit at 30 to 90 percent of the neck and repeat its end points, and the
            // direction in the next line is their difference. If the neck moves, all three places
            // must change together.
            var at = Vector3.Lerp(new Vector3(0.4f, 1.2f, 0f), new Vector3(0.86f, 2.5f, 0f), 0.3f + (i * 0.15f));
            var along = Vector3.Normalize(new Vector3(0.46f, 1.3f, 0f)) * 0.014f;
            // The radius shrinks along with the neck: at 30 percent the neck measures 0.2 and the
            // band 0.215, at 90 percent 0.14 and 0.159, so every band stays visible.
            m.Rod(Palette.Red, at - along, at + along, 0.215f - (i * 0.014f), 12);
        }

        m.Rod(Palette.Red, new Vector3(-0.14f, 1.15f, 0f), new Vector3(-0.11f, 1.15f, 0f), 0.345f, 18);
        m.Rod(paper, new Vector3(-0.6f, 1.2f, 0f), new Vector3(-0.78f, 0.78f, 0f), 0.04f, 6);
        m.Post(Palette.White, 0.14f, 1f, 0.33f, 0.62f, 0.24f, 0.03f, 0.01f);
        // The label's front is at z 0.345, so both lines of text lie 0.002 before it.
        Lettering.Write(m, "FRAGILE", new Vector3(0.14f, 1.16f, 0.347f), 0.09f, Palette.Red);
        Lettering.Write(m, "NOT A GIRAFFE", new Vector3(0.14f, 1.05f, 0.347f), 0.05f, Palette.Navy);
        m.SolidPost(Vector3.Zero, 1.2f, 1.5f, 0.65f);
    });

    public static readonly Prop CoffeeMachine = new(static m =>
    {
        var copper = Palette.Brick.Shade(1.08f);
        m.Post(Palette.WoodDark, 0f, 0f, 0.4f, 2.2f, 0.74f, 0.74f, 0.03f).Post(Palette.Stone, 0f, 0.74f, 0.4f, 2.3f, 0.06f, 0.8f, 0.015f);
        for (int i = 0; i < 4; i++)
        {
            m.Post(Palette.Wood, -0.81f + (i * 0.54f), 0.08f, 0.775f, 0.48f, 0.58f, 0.025f, 0.01f);
        }

        m.Paint(copper).Lathe(
            new Vector3(-0.3f, 0.8f, 0.4f),
            [new(0.34f, 0f), new(0.36f, 0.05f), new(0.3f, 0.12f), new(0.34f, 0.3f), new(0.34f, 0.85f), new(0.22f, 1.08f), new(0.06f, 1.14f),
                new(0.08f, 1.22f), new(0f, 1.32f)], 24);
        foreach (float y in (ReadOnlySpan<float>)[1.12f, 1.62f])
        {
            // Both rings lie where the boiler's radius is 0.34, so they stand out by 0.02.
            m.Rod(Palette.Mustard, new Vector3(-0.3f, y, 0.4f), new Vector3(-0.3f, y + 0.04f, 0.4f), 0.36f, 24);
        }

        // The gauge starts inside the boiler, whose front is at z 0.74; dial and needle then
        // follow in small steps forward.
        m.Rod(Palette.Mustard, new Vector3(-0.3f, 1.42f, 0.7f), new Vector3(-0.3f, 1.42f, 0.78f), 0.11f, 16);
        m.Paint(Palette.White, Finish.Airy).Disc(new Vector3(-0.3f, 1.42f, 0.785f), Vector3.UnitZ, 0.09f, 16);
        m.Post(Palette.Red, -0.28f, 1.42f, 0.79f, 0.012f, 0.07f, 0.006f);
        foreach (float x in (ReadOnlySpan<float>)[-0.5f, -0.1f])
        {
            m.Rod(Palette.Mustard, new Vector3(x, 1.02f, 0.6f), new Vector3(x, 1.02f, 0.76f), 0.025f, 8)
                .Rod(Palette.Mustard, new Vector3(x, 1.03f, 0.75f), new Vector3(x, 0.96f, 0.75f), 0.02f, 8)
                    .Rod(Palette.WoodDark, new Vector3(x, 1.03f, 0.7f), new Vector3(x, 1.14f, 0.7f), 0.018f, 6);
        }

        for (int i = 0; i < 13; i++)
        {
            // The first eight cups form one stack and the other five a second. A cup is 0.1 high
            // but the step is 0.085, so each sits 0.015 deep in the one below.
            var at = i < 8 ? new Vector3(0.48f, 0.8f + (i * 0.085f), 0.36f) : new Vector3(0.82f, 0.8f + ((i - 8) * 0.085f), 0.42f);
            // A small shift that depends on i alone, so the stacks look untidy yet come out the
            // same every time.
            at += new Vector3(0.02f * MathF.Sin(i * 2f), 0f, 0.02f * MathF.Cos(i * 3f));
            // The profile returns to the axis at height 0.03, well below the rim at 0.1, which
            // makes the cup hollow.
            m.Paint(Colors[i * 5 % 6]).Lathe(at, [new(0.05f, 0f), new(0.075f, 0.1f), new(0.065f, 0.1f), new(0f, 0.03f)], 12);
        }

        // The pipe starts just below the boiler's tip at y 2.12 and ends at z 0, the wall.
        m.Rod(copper, new Vector3(-0.3f, 2.1f, 0.4f), new Vector3(-0.3f, 2.5f, 0.1f), 0.05f, 10)
            .Rod(copper, new Vector3(-0.3f, 2.5f, 0.1f), new Vector3(-0.3f, 2.5f, 0f), 0.05f, 10);
        m.SolidPost(new Vector3(0f, 0f, 0.4f), 2.3f, 0.8f, 0.8f);
        m.SolidPost(new Vector3(-0.3f, 0.8f, 0.4f), 0.7f, 1.2f, 0.7f);
    });

    public static readonly Prop WatchBoard = new(static m =>
    {
        m.Post(Palette.Navy, 0f, 0f, 0.04f, 3.4f, 1.7f, 0.08f, 0.03f).Post(Palette.Navy.Shade(0.7f), 0f, 0.08f, 0.05f, 3.24f, 1.3f, 0.08f);
        foreach (var (x, y, wide, high) in (ReadOnlySpan<(float, float, float, float)>)
            [(-1.05f, 0.85f, 0.8f, 0.3f), (-1.3f, 0.25f, 0.3f, 0.45f), (0f, 0.9f, 0.9f, 0.24f), (0.95f, 0.3f, 0.7f, 0.62f), (-0.2f, 0.22f, 0.7f, 0.36f),
                (1.2f, 1.05f, 0.42f, 0.2f)])
        {
            m.Paint(Palette.RoofBlue, Finish.Glow).Post(new Vector3(x, y, 0.095f), wide, high, 0.012f);
            // The navy box is 0.05 smaller both ways and reaches further forward than the glowing
            // one, so only a frame 0.025 wide stays lit. The first window, 0.8 by 0.3, is covered
            // by 0.75 by 0.25.
            m.Post(Palette.Navy, x, y + 0.025f, 0.1f, wide - 0.05f, high - 0.05f, 0.012f);
        }

        for (int i = 0; i < 14; i++)
        {
            // Seven lights to a row, with i % 3 lifting them out of line. The red one, i = 9, is
            // column 2 in the upper row: x -0.5, y 0.98.
            var at = new Vector3(-1.4f + (i % 7 * 0.45f), 0.36f + (i / 7 * 0.62f) + (i % 3 * 0.07f), 0.115f);
            m.Paint(i == 9 ? Palette.Red : i % 4 == 0 ? Palette.Mustard : Palette.LeafLight, Finish.Glow).Ball(at, 0.035f, 1);
        }

        Lettering.Write(m, "ALL QUIET", new Vector3(0f, 1.54f, 0.085f), 0.15f, Palette.Mustard, Finish.Glow);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 0.8f, 0.7f), Palette.Sky, 3.4f, 1f, IsNightOnly: true));
    });

    public static readonly Prop ModelShip = new(static m =>
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 2.5f, 0.5f, 0.7f, 0.03f).Post(Palette.Mustard, 0f, 0.3f, 0.355f, 0.8f, 0.12f, 0.01f, 0.004f);
        Lettering.Write(m, "HOMEWORK", new Vector3(0f, 0.36f, 0.363f), 0.075f, Palette.Navy);
        foreach (float x in (ReadOnlySpan<float>)[-0.6f, 0.6f])
        {
            m.Post(Palette.Wood, x, 0.5f, 0f, 0.08f, 0.16f, 0.4f, 0.02f);
        }

        m.Paint(Palette.Wood).Ball(new Vector3(0f, 0.82f, 0f), new Vector3(1.05f, 0.24f, 0.26f), 3);
        m.Post(Palette.WoodLight, 0f, 0.84f, 0f, 1.74f, 0.12f, 0.46f, 0.06f).Post(Palette.Wood, -0.76f, 0.9f, 0f, 0.42f, 0.2f, 0.42f, 0.04f)
            .Post(Palette.Coral, 0f, 0.9f, 0f, 1.76f, 0.025f, 0.475f, 0.01f);
        m.Rod(Palette.WoodDark, new Vector3(0.84f, 0.92f, 0f), new Vector3(1.3f, 1.1f, 0f), 0.022f, 6);
        for (int mast = 0; mast < 3; mast++)
        {
            float x = -0.58f + (mast * 0.58f), high = mast == 1 ? 1.45f : 1.2f;
            m.Rod(Palette.WoodDark, new Vector3(x, 0.9f, 0f), new Vector3(x, 0.95f + high, 0f), 0.022f, 6);
            for (int sail = 0; sail < 3; sail++)
            {
                // Heights follow the mast and widths do not: a sail takes 25 percent of high and
                // the step is 29 percent, so the gaps grow with the mast. On the middle mast the
                // sails start at about 1.08, 1.5 and 1.92.
                float y = 1.08f + (sail * high * 0.29f), wide = 0.72f - (sail * 0.14f), tall = high * 0.25f;
                m.Rod(Palette.WoodDark, new Vector3(x, y + tall, -wide / 2f), new Vector3(x, y + tall, wide / 2f), 0.012f, 5);
                m.Paint(Palette.Cream).Ball(new Vector3(x + 0.05f, y + (tall / 2f), 0f), new Vector3(0.06f, tall * 0.52f, wide * 0.47f), 2);
            }

            // The flag's upper edge at the mast is 0.95 + high, exactly the mast's top, and it
            // streams away from the bow, which points to +x.
            m.Paint(Colors[mast]).Plate(new Vector3(x, 0.86f + high, 0f), new Vector3(-0.2f, 0.02f, 0f), new Vector3(0f, 0.09f, 0f), Vector3.UnitZ * 0.008f);
            // Each line runs down to just before the foot of the next mast; the last one has no
            // such mast and ends near the tip of the bowsprit at (1.3, 1.1).
            m.Rod(Palette.Cream, new Vector3(x, 0.9f + high, 0f), new Vector3(mast == 2 ? 1.28f : x + 0.55f, mast == 2 ? 1.09f : 0.96f, 0f), 0.006f, 3);
        }

        m.SolidPost(Vector3.Zero, 2.5f, 1f, 0.7f);
    });

    public static readonly Prop QuestionMark = new(static m =>
    {
        m.Paint(Palette.Navy).Lathe(Vector3.Zero, [new(0.5f, 0f), new(0.5f, 0.12f), new(0.42f, 0.18f), new(0f, 0.18f)], 20);
        m.Paint(Palette.Mustard, Finish.Glow).Ball(new Vector3(0f, 0.36f, 0f), 0.19f, 3);
        // Start of the stem. The first point of the arc is (0, 1.14, 0), so the first rod is the
        // straight piece and all others follow the curve.
        var last = new Vector3(0f, 0.72f, 0f);
        for (int i = 0; i <= 15; i++)
        {
            // Sixteen points in steps of 0.305 cover about 262 degrees of a circle with radius
            // 0.48 around y 1.62, which leaves it open.
            var (sin, cos) = MathF.SinCos(MathF.PI - (i * 0.305f));
            var next = new Vector3(-sin * 0.48f, 1.62f + (cos * 0.48f), 0f);
            m.Paint(Palette.Mustard, Finish.Glow).Rod(last, next, 0.13f, 14);
            // A ball of the rod's own radius fills the wedge that opens between two rods at an
            // angle.
            m.Paint(Palette.Mustard, Finish.Glow).Ball(next, 0.13f, 2);
            last = next;
        }

        m.SolidPost(Vector3.Zero, 0.9f, 2.1f, 0.9f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.3f, 0.3f), Palette.Mustard, 4.2f, 1.5f, IsNightOnly: true));
    });

    public static readonly Prop LostHeap = new(static m =>
    {
        for (int i = 0; i < 64; i++)
        {
            // A spiral: 2.4 radians is close to the golden angle, so items that follow each other
            // lie far apart and no rows show. The distance shrinks from 1.15 to almost nothing
            // while the height climbs from 0.1 to about 1.23. For i = 32 the item is 0.575 out and
            // 0.675 high.
            float part = i / 64f, turn = i * 2.4f, far = 1.15f * (1f - part);
            var at = new Vector3(MathF.Sin(turn) * far, 0.1f + (part * 1.15f), MathF.Cos(turn) * far * 0.75f);
            // Shape repeats after 5 items and base colour after 6, so the same pair comes back
            // only after 30; Vary also gets i.
            var color = Colors[i * 5 % 6].Vary(i, 0.1f);
            switch (i % 5)
            {
                case 0:
                    m.Paint(color).Ball(at, 0.19f, 2);
                    // The band's radius is 0.003 more than the ball's, enough to show around its
                    // middle.
                    m.Rod(Palette.White, at - new Vector3(0f, 0.014f, 0f), at + new Vector3(0f, 0.014f, 0f), 0.193f, 16);
                    break;
                case 1:
                    m.Paint(color).Ball(at, new Vector3(0.3f, 0.13f, 0.24f), 2);
                    break;
                case 2:
                    // Max keeps low bags on the floor: i = 2 has its middle at about 0.136, and
                    // 0.2 less would be below zero.
                    m.Post(color, at.X, MathF.Max(0f, at.Y - 0.2f), at.Z, 0.32f, 0.38f, 0.26f, 0.07f)
                        .Post(Palette.Cream, at.X, at.Y - 0.06f, at.Z + 0.12f, 0.2f, 0.13f, 0.04f, 0.015f);
                    break;
                case 3:
                    m.Paint(color).Lathe(at, [new(0.22f, 0f), new(0.22f, 0.02f), new(0.13f, 0.03f), new(0.12f, 0.14f), new(0f, 0.16f)], 14);
                    break;
                default:
                    m.Paint(color.Shade(0.92f)).Ball(at, new Vector3(0.2f, 0.17f, 0.28f), 2);
                    break;
            }
        }

        for (int i = 0; i < 5; i++)
        {
            // 1.26 is about a fifth of a full turn, so the five rods spread evenly. They start
            // inside the heap, lean outwards and taper, and the dark piece goes on by a fifth of
            // their length.
            var (sin, cos) = MathF.SinCos((i * 1.26f) + 0.5f);
            Vector3 low = new(sin * 0.5f, 0.55f, cos * 0.4f), high = new(sin * 1.05f, 1.25f, cos * 0.8f);
            m.Rod(Colors[i], low, high, 0.065f, 8, 0.025f).Rod(Palette.WoodDark, high, high + ((high - low) * 0.2f), 0.018f, 6);
        }

        var fur = Palette.Clay;
        // The body's underside is at y 1.2, a little below the peak of the heap, so the figure
        // looks settled in.
        m.Paint(fur).Ball(new Vector3(0f, 1.5f, 0f), new Vector3(0.27f, 0.3f, 0.24f), 3);
        m.Paint(fur).Ball(new Vector3(0f, 1.94f, 0.02f), 0.23f, 3);
        m.Paint(Palette.Cream).Ball(new Vector3(0f, 1.88f, 0.2f), new Vector3(0.1f, 0.08f, 0.07f), 2);
        m.Paint(Palette.Navy).Ball(new Vector3(0f, 1.91f, 0.27f), new Vector3(0.032f, 0.024f, 0.02f), 1);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Navy).Ball(new Vector3(side * 0.09f, 1.99f, 0.22f), 0.025f, 1);
            m.Paint(fur).Ball(new Vector3(side * 0.18f, 2.12f, 0f), 0.085f, 2);
            m.Paint(fur).Ball(new Vector3(side * 0.28f, 1.55f, 0.08f), new Vector3(0.09f, 0.17f, 0.1f), 2);
            m.Paint(fur).Ball(new Vector3(side * 0.17f, 1.29f, 0.25f), new Vector3(0.1f, 0.1f, 0.17f), 2);
        }

        m.SolidPost(Vector3.Zero, 2.3f, 1.2f, 1.8f);
        // This box starts at 1.2, where the one for the heap ends, and covers the figure alone.
        m.SolidPost(new Vector3(0f, 1.2f, 0.02f), 0.62f, 1f, 0.5f);
    });

    /// <summary>
    /// Hangs a row of clothes on a line along x, centred on the origin. Half a part further than
    /// each knot hangs one piece, at its lowest 2.28 above the floor in the middle of the line.
    /// </summary>
    public static Model SingleGloves(float length)
    {
        var m = new Model();
        // Rounds down, so pieces are never closer than 0.42: a length of 3 gives 7, about 0.43
        // apart. Below 0.42 the count is 0, the loop does not run and the model stays empty.
        int count = (int)(length / 0.42f);
        // A parabola for part 0 to 1: both ends hang at 2.95 and the middle at 2.7.
        Vector3 On(float part) => new((part - 0.5f) * length, 2.95f - (0.25f * (1f - MathF.Pow((part * 2f) - 1f, 2f))), 0f);
        for (int i = 0; i < count; i++)
        {
            // The cast and the 1f matter, because i / count in whole numbers would be 0 for every
            // piece.
            m.Rod(Palette.Cream, On((float)i / count), On((i + 1f) / count), 0.009f, 4);
            var at = On((i + 0.5f) / count);
            var color = Colors[i * 5 % 6].Vary(i, 0.1f);
            m.Post(Palette.WoodLight, at.X, at.Y - 0.05f, 0f, 0.022f, 0.09f, 0.03f);
            // Even pieces share one shape and the odd ones alternate between the other two.
            // Everything is measured down from at.Y, so it follows the sag of the line.
            switch (i % 4)
            {
                case 0 or 2:
                    m.Post(Palette.White, at.X, at.Y - 0.11f, 0f, 0.15f, 0.08f, 0.06f, 0.025f).Post(color, at.X, at.Y - 0.3f, 0f, 0.14f, 0.2f, 0.045f, 0.02f)
                        .Post(Palette.Cream, at.X, at.Y - 0.18f, 0f, 0.144f, 0.025f, 0.05f).Post(Palette.Cream, at.X, at.Y - 0.24f, 0f, 0.144f, 0.025f, 0.05f)
                        .Rod(color, new Vector3(at.X + 0.05f, at.Y - 0.17f, 0f), new Vector3(at.X + 0.1f, at.Y - 0.22f, 0f), 0.024f, 7);
                    break;
                case 1:
                    m.Rod(color, new Vector3(at.X, at.Y - 0.04f, 0f), new Vector3(at.X, at.Y - 0.3f, 0f), 0.045f, 9)
                        .Rod(color, new Vector3(at.X, at.Y - 0.3f, 0f), new Vector3(at.X + 0.13f, at.Y - 0.34f, 0f), 0.045f, 9)
                        .Rod(Palette.White, new Vector3(at.X, at.Y - 0.04f, 0f), new Vector3(at.X, at.Y - 0.08f, 0f), 0.05f, 9)
                        .Rod(Palette.White, new Vector3(at.X, at.Y - 0.13f, 0f), new Vector3(at.X, at.Y - 0.17f, 0f), 0.048f, 9)
                        .Rod(Palette.White, new Vector3(at.X, at.Y - 0.22f, 0f), new Vector3(at.X, at.Y - 0.26f, 0f), 0.048f, 9)
                        .Rod(Palette.White, new Vector3(at.X + 0.1f, at.Y - 0.333f, 0f), new Vector3(at.X + 0.14f, at.Y - 0.343f, 0f), 0.048f, 9);
                    break;
                default:
                    m.Rod(color, new Vector3(at.X, at.Y - 0.05f, 0f), new Vector3(at.X, at.Y - 0.32f, 0f), 0.065f, 10, 0.055f)
                        .Post(color, at.X + 0.04f, at.Y - 0.42f, 0f, 0.2f, 0.12f, 0.11f, 0.04f);
                    break;
            }
        }

        return m;
    }

    public static readonly Prop WayLines = new(static m =>
    {
        const float Wide = 0.11f;
        for (int i = 0; i < 5; i++)
        {
            var color = Colors[i];
            float x = (i - 2f) * 0.2f, bend = 0.4f + (i * 0.24f), side = i < 2 ? -1f : 1f, far = i == 2 ? 0f : 1.7f + (0.35f * MathF.Abs(i - 2f));
            var draft = m.Paint(color, Finish.Airy);
            draft.Floor(x - (Wide / 2f), -2.4f + (i == 2 ? 0f : bend), x + (Wide / 2f), 0f, 0.012f);
            if (i != 2)
            {
                draft.Floor(MathF.Min(x - (Wide / 2f), x + (side * far)), -2.4f + bend - (Wide / 2f),
                    MathF.Max(x + (Wide / 2f), x + (side * far)), -2.4f + bend + (Wide / 2f), 0.013f + (i * 0.001f));
            }

            draft.Disc(new Vector3(x + (side * far), 0.014f, i == 2 ? -2.4f : -2.4f + bend), Vector3.UnitY, 0.17f, 18);
            draft.Disc(new Vector3(x, 0.014f, 0f), Vector3.UnitY, 0.09f, 14);
        }
    });

    public static readonly Prop GreatGlobe = new(static m =>
    {
        var middle = new Vector3(0f, 1.3f, 0f);
        m.Paint(Palette.WoodDark).Lathe(Vector3.Zero, [new(0.62f, 0f), new(0.6f, 0.08f), new(0.12f, 0.16f), new(0.1f, 0.5f), new(0f, 0.5f)], 20);
        m.Paint(Palette.Sky.Shade(0.95f)).Ball(middle, 0.82f, 3);
        var land = m.Paint(Palette.Leaf);
        foreach (var (turn, height, away) in (ReadOnlySpan<(float, float, float)>)
            [(0.2f, 0.75f, 0.22f), (0.75f, 0.5f, 0.3f), (0.5f, -0.1f, 0.3f), (0.65f, -0.5f, 0.4f), (1.9f, 0.6f, 0.26f), (2.4f, 0.1f, 0.26f),
                (3.1f, 0.7f, 0.2f), (3.7f, 0.45f, 0.26f), (4.3f, -0.45f, 0.36f), (5.2f, 0.55f, 0.36f), (5.6f, -0.3f, 0.2f), (0f, -1f, 0.3f)])
        {
            var (sin, cos) = MathF.SinCos(turn);
            // height is the sine of the latitude, so flat completes a direction of length 1. It
            // must stay within -1 and 1, or the root is not a number; the last entry, -1, is the
            // pole at the bottom.
            float flat = MathF.Sqrt(1f - (height * height));
            // The ball is moved out by away and made smaller by as much, so its outermost point is
            // always 0.838 from the middle, 0.018 above the sea. A larger away gives a smaller
            // patch: 0.2 covers about 21 degrees around its centre, 0.4 about 12.
            land.Ball(middle + (new Vector3(sin * flat, height, cos * flat) * away), 0.838f - away, 3);
        }

        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            // The last step reaches a full turn, which closes the ring.
            var (sinNext, cosNext) = MathF.SinCos((i + 1) * MathF.Tau / 24f);
            m.Rod(Palette.Mustard, middle + new Vector3(sin * 0.92f, cos * 0.92f, 0f), middle + new Vector3(sinNext * 0.92f, cosNext * 0.92f, 0f), 0.03f, 6);
        }

        m.SolidPost(Vector3.Zero, 1.7f, 2.2f, 1.7f);
    });

    public static readonly Prop TubePost = new(static m =>
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0.22f, 2.4f, 0.8f, 0.44f, 0.02f).Post(Palette.Wood, 0f, 0.8f, 0.24f, 2.5f, 0.05f, 0.5f, 0.015f);
        for (int i = 0; i < 6; i++)
        {
            // The joint sits at 2.1, 2.32 or 2.54, repeating after three tubes. Both halves lie on
            // one straight line, so the height shows only in the collar around it.
            float x = -1f + (i * 0.4f), bend = 2.1f + (i % 3 * 0.22f);
            var brass = i % 2 == 0 ? Palette.Mustard : Palette.Brick;
            m.Rod(brass, new Vector3(x, 1.05f, 0.2f), new Vector3(x, bend, 0.2f), 0.085f, 12)
                .Rod(brass, new Vector3(x, bend, 0.2f), new Vector3(x, 2.98f, 0.2f), 0.085f, 12)
                .Rod(brass.Shade(0.85f), new Vector3(x, bend, 0.2f), new Vector3(x, bend + 0.07f, 0.2f), 0.11f, 12)
                .Rod(brass.Shade(0.85f), new Vector3(x, 1.02f, 0.2f), new Vector3(x, 1.12f, 0.2f), 0.12f, 12);
            m.Post(Palette.Cream, x, 1.4f, 0.285f, 0.15f, 0.13f, 0.02f, 0.006f);
            // The plate's front is at z 0.295 and the number at 0.298; numbers count from 1 to 6.
            Lettering.Write(m, $"{i + 1}", new Vector3(x, 1.465f, 0.298f), 0.075f, Palette.Navy);
            m.Post(Palette.WoodLight, x, 0.12f, 0.445f, 0.36f, 0.56f, 0.02f, 0.008f);
        }

        for (int i = 0; i < 3; i++)
        {
            float x = -0.95f + (i * 0.75f);
            // The capsules lie on the counter, whose top is at y 0.85, and all end before the
            // paper roll at x 0.8.
            m.Rod(Colors[i], new Vector3(x, 0.91f, 0.32f), new Vector3(x + 0.24f, 0.91f, 0.36f), 0.055f, 12)
                .Rod(Palette.Navy, new Vector3(x, 0.91f, 0.32f), new Vector3(x + 0.03f, 0.91f, 0.325f), 0.062f, 12);
        }

        m.Rod(Palette.White, new Vector3(0.8f, 0.88f, 0.36f), new Vector3(1.04f, 0.88f, 0.34f), 0.028f, 8);
        m.SolidPost(new Vector3(0f, 0f, 0.22f), 2.5f, 2.4f, 0.46f);
    });

    public static readonly Prop WeatherDial = new(static m =>
    {
        m.Rod(Palette.WoodDark, Vector3.Zero, new Vector3(0f, 0f, 0.1f), 0.88f, 36)
            .Rod(Palette.Mustard, new Vector3(0f, 0f, 0.1f), new Vector3(0f, 0f, 0.12f), 0.8f, 36);
        m.Paint(Palette.Cream).Disc(new Vector3(0f, 0f, 0.125f), Vector3.UnitZ, 0.75f, 36);
        ReadOnlySpan<string> words = ["RAIN", "DRIZZLE", "SUN", "WIND", "FROGS"];
        for (int i = 0; i < words.Length; i++)
        {
            // Angles are measured from the top, so the middle word stands upright above the pivot
            // and the others lie 63 degrees apart on both sides, with a wider gap at the bottom.
            // Each word takes the Colors entry of its index, so there may be no more words than
            // colours.
            var (sin, cos) = MathF.SinCos((i - 2) * 1.1f);
            m.Paint(Colors[i]).Disc(new Vector3(sin * 0.56f, cos * 0.56f, 0.13f), Vector3.UnitZ, 0.11f, 16);
            Lettering.Write(m, words[i], new Vector3(sin * 0.5f, (cos * 0.5f) - 0.17f, 0.132f), 0.06f, Palette.Navy);
        }

        // The hand does not move: it passes through the pivot at about 57 degrees to the left of
        // the top, nearest to DRIZZLE at 63. Its z of 0.15 keeps it clear of the words at 0.132.
        m.Rod(Palette.Red, new Vector3(0.12f, -0.08f, 0.15f), new Vector3(-0.42f, 0.27f, 0.15f), 0.022f, 6, 0.006f)
            .Rod(Palette.Navy, new Vector3(0f, 0f, 0.12f), new Vector3(0f, 0f, 0.17f), 0.06f, 16);
    });

    /// <summary>For a ceiling 3.2 m above the floor.</summary>
    public static readonly Prop NestSeat = new(static m =>
    {
        const float Wide = 0.78f;
        var middle = new Vector3(0f, 1.12f, 0f);
        m.Rod(Palette.Metal, new(0f, 1.95f, -0.1f), new(0f, 3.2f, -0.1f), 0.014f, 6).Rod(Palette.MetalDark, new(0f, 3.16f, -0.1f), new(0f, 3.2f, -0.1f), 0.09f, 14);
        for (int i = 0; i <= 16; i++)
        {
            // The front stays open.
            float turn = (52f + (i * 16f)) * MathF.PI / 180f;
            // Nine rods join the ten levels 0 to 9 of one rib. Seventeen ribs run from 52 to 308
            // degrees, where 0 is +z, so the gap is 104 degrees wide.
            for (int k = 0; k < 9; k++)
            {
                m.Rod(Palette.WoodLight.Vary(i, 0.08f), On(turn, k), On(turn, k + 1), 0.014f, 5);
            }
        }

        for (int k = 1; k < 9; k++)
        {
            for (int i = 0; i < 16; i++)
            {
                // Each piece joins a rib to the next, which is why the second angle starts at 68,
                // 16 more than 52. With seventeen ribs there are sixteen pieces, and none crosses
                // the opening.
                m.Rod(Palette.Wood.Vary(k, 0.08f), On((52f + (i * 16f)) * MathF.PI / 180f, k), On((68f + (i * 16f)) * MathF.PI / 180f, k), k is 1 or 8 ? 0.022f : 0.012f, 5);
            }
        }

        m.Paint(Palette.Rose).Ball(new(0f, 0.45f, 0f), new Vector3(0.52f, 0.11f, 0.5f), 3);
        m.Paint(Palette.Mustard).Ball(new(-0.26f, 0.72f, -0.36f), new Vector3(0.2f, 0.2f, 0.1f), 2);
        m.Paint(Palette.Cream).Ball(new(0.24f, 0.7f, -0.38f), new Vector3(0.22f, 0.18f, 0.1f), 2);
        m.Seat(new Vector3(0f, 0.52f, 0.16f));
        m.SolidPost(new Vector3(0f, 0f, -0.1f), 1.2f, 0.5f, 1f);

        Vector3 On(float turn, int level)
        {
            var (sin, cos) = MathF.SinCos(turn);
            // The levels go from top to bottom but stop at 8 percent before either pole, so the
            // ribs end in a small circle of radius 0.19 instead of one point. Level 0 is at y
            // 1.95, where the hanging rod begins.
            var (round, up) = MathF.SinCos(MathF.PI * (0.08f + (0.84f * level / 9f)));
            return middle + new Vector3(sin * round * Wide, up * 0.86f, cos * round * Wide);
        }
    });

    public static readonly Prop CatRug = new(static m =>
    {
        // The second layer is 8 percent smaller and 0.006 higher, so the cream one shows as a rim.
        foreach (var (tone, size, y) in (ReadOnlySpan<(Color, float, float)>)[(Palette.Cream, 1f, 0.03f), (Palette.Rose.Shade(1.06f), 0.92f, 0.036f)])
        {
            var draft = m.Paint(tone, Finish.Airy);
            int heart = draft.Corner(new(0f, y, 0f), Vector3.UnitY), last = 0;
            for (int i = 0; i <= 36; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 36f);
                int next = draft.Corner(new(sin * 1.35f * size, y, cos * 1.02f * size), Vector3.UnitY);
                if (i > 0)
                {
                    // A fan around the middle. The first corner has no predecessor and only sets
                    // last; the 37th repeats the place of the first and closes the oval. The order
                    // heart, last, next makes the triangles face up.
                    draft.Triangle(heart, last, next);
                }

                last = next;
            }

            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                draft.Triangle(
                    draft.Corner(new(side * 0.42f * size, y, 0.8f), Vector3.UnitY), draft.Corner(new(side * 1.22f * size, y, 0.3f), Vector3.UnitY),
                    draft.Corner(new(side * 1.2f * size, y, 1.38f * size), Vector3.UnitY));
            }
        }

        const float Top = 0.042f;
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            for (int i = 0; i < 7; i++)
            {
                float x = (i - 3f) * 0.075f;
                // The seven discs overlap along a parabola: z is 0.05 in the middle and about 0.13
                // at both ends.
                m.Paint(Palette.Navy, Finish.Airy).Disc(new((side * 0.55f) + x, Top, 0.05f + (x * x * 1.6f)), Vector3.UnitY, 0.035f, 8);
            }

            for (int i = -1; i <= 1; i++)
            {
                // Both edges change sign with side, so their cross product points up on either
                // side of the face. The term with i makes the three whiskers spread apart towards
                // their ends.
                m.Paint(Palette.Cream, Finish.Airy).Sheet(new(side * 0.72f, Top, -0.25f - (i * 0.12f)), new(side * 0.42f, 0f, -i * 0.07f), new(0f, 0f, side * -0.025f));
            }

            m.Paint(Palette.Blossom, Finish.Airy).Disc(new(side * 0.85f, Top, -0.08f), Vector3.UnitY, 0.13f, 14);
        }

        m.Paint(Palette.Navy, Finish.Airy).Disc(new(0f, Top, -0.2f), Vector3.UnitY, 0.07f, 10);
    });
}
