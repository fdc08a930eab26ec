/*
 * Builds furniture and stage props out of boxes, rods, turned profiles and flat sheets. Fixed
 * pieces are Prop fields whose function fills the model it is given, while the methods that take a
 * number, a colour or a size return a new Model on each call. Pieces have their lower edge at Y
 * zero and their front towards positive Z. What is seen and what blocks the way are added
 * separately: SolidPost puts a plain box around the details, and Cooler, Flag and KeyBoard add
 * none.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class StoreThings
{
    /// <summary>
    /// Static fields initialise in the order of the text, so this array exists before any Prop
    /// below is constructed. Pipes indexes it directly up to 3, and Panel, Costumes and KeyBoard
    /// use a remainder of 6, so removing an entry would make them run past its end.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.LeafLight];

    /// <summary>
    /// The contents follow from the number alone, so the same number gives the same shelf again. It
    /// must not be negative, because the remainder that picks a colour would then be negative too
    /// and fall outside the array.
    /// </summary>
    public static Model Shelf(int number)
    {
        var m = new Model();
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.95f, 0.05f), (0.95f, 0.05f), (-0.95f, 0.5f), (0.95f, 0.5f)])
        {
            m.Post(Palette.MetalDark, x, 0f, z, 0.05f, 2f, 0.05f);
        }

        for (int row = 0; row < 4; row++)
        {
            float y = 0.12f + (row * 0.6f);
            m.Post(Palette.Metal, 0f, y, 0.28f, 1.94f, 0.03f, 0.5f);
            float x = -0.85f;
            // The loop ends by position and not by count: i only varies the dice, while x grows by
            // the width of each item plus a gap of 0.03.
            for (int i = 0; x < 0.7f; i++)
            {
                // Number 1, row 2 and item 1 give 37 + 22 + 1 = 60, which divides by 4 and becomes
                // a round tin. Item 3 gives 62 and becomes a box, whose colour, if not wood, is
                // entry 62 % 6 = 2. The offsets 5 and 2 below draw further values for the same
                // item.
                int dice = (number * 37) + (row * 11) + i;
                float width = 0.2f + (0.22f * Palette.Chance(dice));
                var color = Palette.Chance(dice + 5) > 0.5f ? Palette.WoodLight.Vary(dice, 0.08f) : Colors[dice % Colors.Length];
                if (dice % 4 == 0)
                {
                    m.Rod(color, new Vector3(x + (width / 2f), y + 0.03f, 0.28f), new Vector3(x + (width / 2f), y + 0.34f, 0.28f), width * 0.42f, 12);
                }
                else
                {
                    m.Post(color, x + (width / 2f), y + 0.03f, 0.28f, width - 0.03f, 0.2f + (0.22f * Palette.Chance(dice + 2)), 0.4f, 0.012f);
                }

                x += width + 0.03f;
            }
        }

        // One box covers the posts, the boards and the goods together, so the gaps between the
        // boards block as well.
        m.SolidPost(new Vector3(0f, 0f, 0.28f), 2f, 2f, 0.52f);
        return m;
    }

    public static readonly Prop Boiler = new(static m =>
    {
        // Each pair is a radius and a height. The body keeps radius 1 from 0.1 to 1.9, then
        // narrows to a chimney of radius 0.25 that ends at 3.2.
        m.Paint(Palette.Teal).Lathe(Vector3.Zero, [new(0.95f, 0f), new(1f, 0.1f), new(1f, 1.9f), new(0.7f, 2.3f), new(0.25f, 2.4f), new(0.25f, 3.2f)], 26);
        // The hoops have radius 1.03, so they stand out 0.03 from the body; at radius 1 the
        // surfaces would coincide.
        m.Rod(Palette.Mustard, new Vector3(0f, 0.45f, 0f), new Vector3(0f, 0.53f, 0f), 1.03f, 26)
            .Rod(Palette.Mustard, new Vector3(0f, 1.75f, 0f), new Vector3(0f, 1.83f, 0f), 1.03f, 26);
        foreach (float x in (ReadOnlySpan<float>)[-0.28f, 0.28f])
        {
            // At X 0.28 the round body's surface lies at about Z 0.96, so a gauge that starts at
            // 0.85 is rooted inside it and leaves no gap behind.
            m.Rod(Palette.Navy, new Vector3(x, 1.4f, 0.85f), new Vector3(x, 1.4f, 1.06f), 0.2f, 18);
            m.Paint(Palette.White, Finish.Airy).Disc(new Vector3(x, 1.4f, 1.07f), Vector3.UnitZ, 0.17f, 18);
            m.Post(Palette.Red, x, 1.4f, 1.075f, 0.02f, 0.13f, 0.01f);
        }

        m.Post(Palette.Navy, 0f, 0.62f, 0.95f, 0.7f, 0.42f, 0.16f, 0.03f);
        // The firebox below ends at Z 0.95 + 0.08 = 1.03, and the glowing sheet lies 0.005 in
        // front of it to stay visible.
        m.Paint(Palette.Mustard, Finish.Glow).Sheet(new Vector3(-0.27f, 0.7f, 1.035f), Vector3.UnitX * 0.54f, Vector3.UnitY * 0.24f);
        m.SolidPost(Vector3.Zero, 1.9f, 2.4f, 1.9f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 0.9f, 1.7f), Palette.NightLight, 4.6f, 2.2f, IsNightOnly: true));
    });

    public static readonly Prop Pipes = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            // Each pipe has a horizontal run and a riser in one colour, which meet at X and Y.
            // Pipe 2 runs at height 0.9 + 0.84 = 1.74, and its riser stands at X 0.2.
            var color = Colors[i];
            float y = 0.9f + (i * 0.42f);
            m.Rod(color, new Vector3(-1.5f, y, 0.14f), new Vector3(1.5f, y, 0.14f), 0.07f, 10);
            float x = -1f + (i * 0.6f);
            m.Rod(color, new Vector3(x, 0f, 0.14f), new Vector3(x, y, 0.14f), 0.07f, 10);
            m.Rod(Palette.Red, new Vector3(x + 0.35f, y, 0.3f), new Vector3(x + 0.35f, y, 0.33f), 0.14f, 14)
                .Rod(Palette.MetalDark, new Vector3(x + 0.35f, y, 0.14f), new Vector3(x + 0.35f, y, 0.34f), 0.025f);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.14f), 3f, 2.3f, 0.3f);
    });

    public static readonly Prop Panel = new(static m =>
    {
        m.Post(Palette.RoofBlue, 0f, 0f, 0.35f, 2f, 0.85f, 0.6f, 0.03f).Post(Palette.Navy, 0f, 0.85f, 0.14f, 2f, 1.05f, 0.2f, 0.03f);
        m.Paint(Palette.Navy.Shade(1.2f)).Plate(new Vector3(-0.95f, 0.86f, 0.64f), Vector3.UnitX * 1.9f, new Vector3(0f, 0.14f, -0.4f), Vector3.UnitY * -0.04f);
        m.Paint(Palette.LeafDeep, Finish.Glow).Sheet(new Vector3(-0.8f, 1.15f, 0.245f), Vector3.UnitX * 0.8f, Vector3.UnitY * 0.55f);
        // One index drives three independent rows: bars on the screen, buttons beside it and
        // levers on the desk. Integer division puts the buttons in rows of four, so button 5 is in
        // column 1 of row 1, at X 0.38 and Y 1.5, and the second row has three.
        for (int i = 0; i < 7; i++)
        {
            m.Paint(Palette.LeafLight, Finish.Glow).Post(new Vector3(-0.72f + (i * 0.11f), 1.3f + (0.1f * MathF.Sin(i * 1.9f)), 0.25f), 0.1f, 0.03f, 0.01f);
            m.Paint(Colors[i % 6], Finish.Glow).Post(new Vector3(0.2f + (i % 4 * 0.18f), 1.25f + (i / 4 * 0.25f), 0.25f), 0.1f, 0.1f, 0.03f, 0.02f);
            // Levers 0, 3 and 6 lean to the front and the others to the back. The ball repeats the
            // same condition, so both have to change together or the knobs come off their levers.
            m.Rod(Palette.Metal, new Vector3(-0.7f + (i * 0.23f), 0.92f, 0.5f), new Vector3(-0.7f + (i * 0.23f), 1.08f, i % 3 == 0 ? 0.58f : 0.44f), 0.016f)
                .Paint(Palette.Red).Ball(new Vector3(-0.7f + (i * 0.23f), 1.1f, i % 3 == 0 ? 0.59f : 0.43f), 0.035f, 1);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.33f), 2f, 1f, 0.66f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.2f, 1f), Palette.LeafLight, 2.8f, 0.8f, IsNightOnly: true));
    });

    public static readonly Prop Costumes = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(Palette.Metal, new Vector3(x, 0f, 0.3f), new Vector3(x, 1.75f, 0.3f), 0.03f).Post(Palette.MetalDark, x, 0f, 0.3f, 0.08f, 0.05f, 0.6f, 0.01f);
        }

        m.Rod(Palette.Metal, new Vector3(-1f, 1.75f, 0.3f), new Vector3(1f, 1.75f, 0.3f), 0.025f);
        for (int i = 0; i < 9; i++)
        {
            float x = -0.86f + (i * 0.21f);
            float length = 0.9f + (0.4f * Palette.Chance(i));
            // The base is 1.66 minus the length, so all costumes hang with their tops at 1.66,
            // just under the rail, and differ at the hem. The profile's heights are fractions of
            // the length and stretch with it.
            m.Paint(Colors[i * 5 % 6]).Lathe(
                new Vector3(x, 1.66f - length, 0.3f),
                [new(0.16f, 0f), new(0.13f, length * 0.4f), new(0.11f, length * 0.75f), new(0.13f, length * 0.9f), new(0.02f, length)], 8);
            if (i % 3 == 0)
            {
                m.Paint(Palette.Mustard).Ball(new Vector3(x, 1.25f, 0.44f), 0.035f, 1);
            }
        }

        m.SolidPost(new Vector3(0f, 0f, 0.3f), 2.1f, 1.75f, 0.5f);
    });

    /// <summary>The number selects a castle, a forest or a sea.</summary>
    public static Model Scenery(int number)
    {
        var m = new Model();
        m.Post(Palette.Wood, 0f, 0f, 0f, 2.4f, 0.06f, 0.5f, 0.01f);
        // A negative number leaves a remainder of 0, -1 or -2, and the last two fall into the
        // default case, so every number gives a picture.
        switch (number % 3)
        {
            case 0:
                for (int i = 0; i < 3; i++)
                {
                    // The middle part is lower than the two outer ones. Parts are 0.8 wide and 0.8
                    // apart, so they join into one front without gaps.
                    float high = i == 1 ? 1.5f : 2.1f;
                    m.Post(Palette.Stone, (i - 1) * 0.8f, 0.06f, 0f, 0.8f, high, 0.05f).Post(Palette.Coral, (i - 1) * 0.8f, high + 0.06f, 0f, 0.9f, 0.18f, 0.07f);
                    m.Post(Palette.Navy, (i - 1) * 0.8f, high * 0.55f, 0.02f, 0.2f, 0.36f, 0.04f, 0.02f);
                }

                break;
            case 1:
                for (int i = 0; i < 4; i++)
                {
                    m.Post(Palette.WoodDark, -0.9f + (i * 0.6f), 0.06f, 0f, 0.14f, 1f, 0.05f);
                    m.Rod(
                        i % 2 == 0 ? Palette.Leaf : Palette.LeafLight, new Vector3(-0.9f + (i * 0.6f), 1.35f + (i % 2 * 0.25f), -0.02f),
                        new Vector3(-0.9f + (i * 0.6f), 1.35f + (i % 2 * 0.25f), 0.03f), 0.46f, 12);
                }

                break;
            default:
                for (int i = 0; i < 7; i++)
                {
                    // Discs of radius 0.33 stand 0.35 apart and overlap. The odd ones reach 0.03
                    // further forward, which keeps overlapping faces out of one plane.
                    m.Rod(
                        i % 2 == 0 ? Palette.Sky : Palette.RoofBlue, new Vector3(-1.05f + (i * 0.35f), 0.4f, -0.02f),
                        new Vector3(-1.05f + (i * 0.35f), 0.4f, 0.02f + (i % 2 * 0.03f)), 0.33f, 14);
                }

                m.Rod(Palette.Mustard, new Vector3(0.5f, 1.6f, 0f), new Vector3(0.5f, 1.6f, 0.04f), 0.4f, 20);
                m.Rod(Palette.Wood, new Vector3(0.5f, 0f, -0.02f), new Vector3(0.5f, 1.5f, -0.02f), 0.03f);
                break;
        }

        m.SolidPost(Vector3.Zero, 2.4f, 2f, 0.4f);
        return m;
    }

    public static readonly Prop Barrier = new(static m =>
    {
        m.Post(Palette.MetalDark, -0.8f, 0f, 0f, 0.3f, 1f, 0.3f, 0.03f);
        for (int i = 0; i < 6; i++)
        {
            // Segments are as long as their spacing, 0.28, so the arm is unbroken from -0.64, just
            // at the post, to 1.04.
            m.Post(i % 2 == 0 ? Palette.Red : Palette.White, -0.5f + (i * 0.28f), 0.82f, 0f, 0.28f, 0.14f, 0.06f, 0.005f);
        }

        m.Rod(Palette.Red, new Vector3(0.2f, 1.35f, -0.02f), new Vector3(0.2f, 1.35f, 0.02f), 0.28f, 8);
        Lettering.Write(m, "STOP", new Vector3(0.2f, 1.35f, 0.025f), 0.15f, Palette.White);
        m.Rod(Palette.Metal, new Vector3(0.2f, 0.9f, 0f), new Vector3(0.2f, 1.1f, 0f), 0.025f);
        m.SolidPost(new Vector3(0.15f, 0f, 0f), 2f, 1f, 0.3f);
    });

    public static readonly Prop BeepGate = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.65f, 0.65f])
        {
            m.Post(Palette.White, x, 0f, 0f, 0.16f, 2.2f, 0.55f, 0.03f);
            // The factor 0.86 brings the strip to X 0.559 on either side, right at the post's
            // inner face at 0.57, and the sign of x mirrors it.
            m.Paint(Palette.LeafLight, Finish.Glow).Post(new Vector3(x * 0.86f, 0.4f, 0f), 0.02f, 1.5f, 0.05f);
            // Each post gets its own solid, which leaves a passage of about 1.12 between them. A
            // single box around the gate would close it.
            m.SolidPost(new Vector3(x, 0f, 0f), 0.18f, 2.2f, 0.56f);
        }

        m.Post(Palette.White, 0f, 2.2f, 0f, 1.46f, 0.22f, 0.55f, 0.03f).Post(Palette.Mustard, 0f, 2.25f, 0.28f, 0.5f, 0.12f, 0.02f, 0.01f);
    });

    public static readonly Prop Cooler = new(static m =>
    {
        m.Post(Palette.White, 0f, 0f, 0.2f, 1.3f, 0.42f, 0.4f, 0.05f);
        for (int i = 0; i < 4; i++)
        {
            m.Post(Palette.Metal, 0f, 0.06f + (i * 0.06f), 0.4f, 1.1f, 0.02f, 0.02f);
        }

        m.Paint(Palette.LeafLight, Finish.Glow).Post(new Vector3(0.5f, 0.32f, 0.405f), 0.04f, 0.03f, 0.01f);
    });

    /// <summary>
    /// All measurements except the cloth's thickness and small depths follow from the width, and
    /// the height is 0.64 of it. Kinds 0 and 1 have their own patterns; 2 gives teal and any other
    /// value navy, both with the same flower.
    /// </summary>
    public static Model Flag(int kind, float width)
    {
        var m = new Model();
        float height = width * 0.64f;
        m.Rod(Palette.Wood, new Vector3((-width / 2f) - 0.08f, height, 0.04f), new Vector3((width / 2f) + 0.08f, height, 0.04f), 0.025f);
        switch (kind)
        {
            case 0:
                m.Post(Palette.White, 0f, 0f, 0.03f, width, height, 0.02f);
                m.Paint(Palette.Red, Finish.Airy).Disc(new Vector3(0f, height / 2f, 0.045f), Vector3.UnitZ, height * 0.3f, 26);
                break;
            case 1:
                for (int i = 0; i < 7; i++)
                {
                    m.Post(i % 2 == 0 ? Palette.Red : Palette.White, 0f, i * height / 7f, 0.03f, width, height / 7f, 0.02f);
                }

                // Seven stripes alternate from red at the bottom to red at the top. The navy field
                // starts at 3/7 of the height and covers the upper four, and its centre at -0.28
                // with width 0.44 sets its left side flush with the cloth's edge at -0.5.
                m.Post(Palette.Navy, -width * 0.28f, height * 3f / 7f, 0.035f, width * 0.44f, height * 4f / 7f, 0.02f);
                for (int i = 0; i < 12; i++)
                {
                    m.Paint(Palette.White, Finish.Airy)
                        .Disc(new Vector3(width * (-0.44f + (i % 4 * 0.105f)), height * (0.52f + (i / 4 * 0.16f)), 0.05f), Vector3.UnitZ, width * 0.02f, 5);
                }

                break;
            default:
                m.Post(kind == 2 ? Palette.Teal : Palette.Navy, 0f, 0f, 0.03f, width, height, 0.02f).Post(Palette.Cream, 0f, 0f, 0.033f, width, height * 0.18f, 0.02f);
                for (int i = 0; i < 5; i++)
                {
                    // Five petals stand at equal angles around a centre at 0.58 of the height.
                    // Petal 0 has sine 0 and cosine 1, so it points straight up.
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
                    m.Paint(Palette.Blossom, Finish.Airy)
                        .Disc(new Vector3(sin * height * 0.17f, (height * 0.58f) + (cos * height * 0.17f), 0.046f), Vector3.UnitZ, height * 0.14f, 14);
                }

                m.Paint(Palette.Mustard, Finish.Airy).Disc(new Vector3(0f, height * 0.58f, 0.05f), Vector3.UnitZ, height * 0.09f, 12);
                break;
        }

        return m;
    }

    public static Model Desk(Color color, float width)
    {
        var m = new Model();
        m.Put(Furniture.Counter(color, width), Vector3.Zero);
        // The bell keeps its relative place on a counter of any width. Its height is fixed at 0.84
        // and does not follow the counter, and the last radius of 0 closes the dome.
        m.Paint(Palette.Mustard).Lathe(new Vector3(width * 0.3f, 0.84f, 0.1f), [new(0.07f, 0f), new(0.06f, 0.05f), new(0f, 0.07f)], 14);
        return m;
    }

    public static readonly Prop KeyBoard = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0.02f, 1.3f, 0.85f, 0.04f, 0.01f).Post(Palette.Cream, 0f, 0.05f, 0.03f, 1.2f, 0.75f, 0.03f);
        for (int i = 0; i < 18; i++)
        {
            var at = new Vector3(-0.5f + (i % 6 * 0.2f), 0.62f - (i / 6 * 0.24f), 0.05f);
            m.Rod(Palette.MetalDark, at, at + new Vector3(0f, 0f, 0.05f), 0.01f, 5);
            // Hooks 3, 8 and 13 stay empty, so 15 of the 18 carry a tag and a key. Hook 7 is in
            // column 1 of row 1, at X -0.3 and Y 0.38.
            if (i % 5 != 3)
            {
                m.Post(Colors[i % 6], at.X, at.Y - 0.09f, at.Z + 0.03f, 0.05f, 0.07f, 0.012f, 0.004f).Post(Palette.Mustard, at.X, at.Y - 0.17f, at.Z + 0.03f, 0.015f, 0.08f, 0.01f);
            }
        }
    });

    public static Model FilmCamera(float size)
    {
        var m = new Model();
        for (int i = 0; i < 3; i++)
        {
            // Three legs, 120 degrees apart, run from a circle of radius 0.45 to one point under
            // the camera at height 1.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            m.Rod(Palette.MetalDark, new Vector3(sin * 0.45f, 0.05f, cos * 0.45f), new Vector3(0f, 1f, 0f), 0.03f, 6);
        }

        m.Post(Palette.Navy, 0f, 1f, 0f, 0.3f, 0.32f, 0.55f, 0.03f).Rod(Palette.MetalDark, new Vector3(0f, 1.16f, 0.27f), new Vector3(0f, 1.16f, 0.5f), 0.11f, 14);
        m.Paint(Palette.Sky, Finish.Pane).Disc(new Vector3(0f, 1.16f, 0.505f), Vector3.UnitZ, 0.1f, 14);
        m.Paint(Palette.Red, Finish.Glow).Post(new Vector3(0.1f, 1.33f, 0.2f), 0.04f, 0.03f, 0.04f);
        m.SolidPost(Vector3.Zero, 0.6f, 1.3f, 0.6f);
        // The camera is modelled with fixed measurements and then put into a second model at the
        // given scale, so no number above has to take the size into account.
        return new Model().Put(m, Vector3.Zero, 0f, size);
    }
}
