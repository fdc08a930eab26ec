/*
 * Builds the decorations of the halls, from a bench around a tree to lanterns and pipes under the
 * ceiling. Fixed pieces are static props, while those that depend on a length or a colour are
 * methods that return a new model for the caller to place. Standing things have their origin on
 * the floor, but PaperSky, Lanterns and CeilingPipes have it at the ceiling and hang down into
 * negative Y. Many pieces are scattered by a loop index: the angle is the index times a fixed
 * step, and remainders pick colour and shape. Colors is shared by several of them and is only
 * read.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class HallThings
{
    /// <summary>
    /// Has six entries, so a loop that runs further must take i % 6. Static fields are set in the
    /// order of the text, so from its place above the props it is filled before they are made.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.LeafLight];

    public static Model TreeBench(Color color)
    {
        var m = new Model();
        // The profile is a list of radius and height. It climbs the outside, crosses the rim at
        // 0.62 and goes down inside to 0.5, which leaves room for the earth at 0.54.
        m.Paint(color).Lathe(Vector3.Zero, [new(0.5f, 0f), new(0.56f, 0.62f), new(0.48f, 0.62f), new(0.46f, 0.5f), new(0f, 0.5f)], 20);
        m.Paint(Palette.Bark).Disc(new Vector3(0f, 0.54f, 0f), Vector3.UnitY, 0.47f, 18);
        m.Rod(Palette.Bark, new Vector3(0f, 0.5f, 0f), new Vector3(0.04f, 1.5f, 0f), 0.06f, 8);
        foreach (var (x, y, z, r) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (0f, 1.75f, 0f, 0.46f), (0.34f, 1.55f, 0.14f, 0.3f), (-0.32f, 1.58f, -0.1f, 0.32f), (0f, 1.52f, -0.34f, 0.28f), (-0.04f, 1.5f, 0.34f, 0.28f),
        ])
        {
            // The tint is chosen by position, so each ball of leaves gets its own. The casts cut
            // towards zero: z = -0.34 gives -30.6 and so -30, which means that the number can be
            // negative.
            m.Paint(Palette.Leaf.Vary((int)(x * 50f) + (int)(z * 90f), 0.07f)).Ball(new Vector3(x, y, z), r, 2);
        }

        const int Planks = 16;
        for (int i = 0; i < Planks; i++)
        {
            float turn = i * 360f / Planks;
            var plank = new Model();
            // The planks are centred 0.82 from the middle, where a sixteenth of the circle is
            // 0.322 long. A width of 0.325 therefore just closes the ring there; another number of
            // planks needs another width.
            plank.Post(i % 2 == 0 ? Palette.WoodLight : Palette.WoodLight.Shade(0.95f), 0f, 0.36f, 0.82f, 0.325f, 0.05f, 0.44f, 0.01f);
            // Every fourth plank has a leg and every second one a seat, which makes four legs and
            // eight seats. Leg and seat belong to the plank's own model, so they turn with it.
            if (i % 4 == 0)
            {
                plank.Post(Palette.MetalDark, 0f, 0f, 0.9f, 0.06f, 0.36f, 0.06f);
            }

            if (i % 2 == 0)
            {
                plank.Seat(new Vector3(0f, 0.42f, 0.86f));
            }

            m.Put(plank, Vector3.Zero, turn);
        }

        // Two solids follow the shape in steps: a low one for the bench and a tall, narrow one for
        // the pot and the tree.
        m.SolidPost(Vector3.Zero, 1.5f, 0.42f, 1.5f);
        m.SolidPost(Vector3.Zero, 0.9f, 2f, 0.9f);
        return m;
    }

    public static readonly Prop SchoolModel = new(static m =>
    {
        // The base ends at 0.62, the top at 0.67 and the grass at 0.69. Paths, houses and trees
        // all start from 0.69.
        m.Post(Palette.Wood, 0f, 0f, 0f, 1.9f, 0.62f, 1.2f, 0.03f).Post(Palette.WoodDark, 0f, 0.62f, 0f, 2f, 0.05f, 1.3f, 0.02f)
            .Post(Palette.Grass, 0f, 0.67f, 0f, 1.9f, 0.02f, 1.2f);
        m.Post(Palette.Paving, 0f, 0.69f, 0.1f, 0.16f, 0.005f, 1f).Post(Palette.Paving, 0f, 0.69f, 0.1f, 1.5f, 0.005f, 0.12f);
        foreach (var (x, z, wide, deep, high, roof) in (ReadOnlySpan<(float, float, float, float, float, Color)>)
        [
            (0f, -0.35f, 1.2f, 0.22f, 0.26f, Palette.Coral),
            (-0.7f, 0.16f, 0.2f, 0.6f, 0.32f, Palette.Teal),
            (0.66f, 0.2f, 0.36f, 0.44f, 0.2f, Palette.RoofBlue),
        ])
        {
            m.Post(Palette.Cream, x, 0.69f, z, wide, high, deep, 0.01f).Post(roof, x, 0.69f + high, z, wide + 0.04f, 0.03f, deep + 0.04f, 0.01f);
            // Puts windows at steps of 0.11 and keeps them off the corners: a width of 0.36 gets
            // three columns, at -0.1, 0.01 and 0.12, and the width of 0.2 only one.
            for (float at = (-wide / 2f) + 0.08f; at < (wide / 2f) - 0.04f; at += 0.11f)
            {
                m.Post(Palette.Sky, x + at, 0.75f, z + (deep / 2f), 0.06f, 0.05f, 0.01f).Post(Palette.Sky, x + at, 0.75f + (high * 0.45f), z + (deep / 2f), 0.06f, 0.05f, 0.01f);
            }
        }

        for (int i = 0; i < 12; i++)
        {
            // Six trees to a row. As i % 6 sets the column and i % 3 the colour, the blossoms
            // stand in columns 0 and 3 of both rows.
            var at = new Vector3(-0.42f + (i % 6 * 0.17f), 0.69f, i < 6 ? 0.42f : -0.08f);
            m.Rod(Palette.Bark, at, at + new Vector3(0f, 0.06f, 0f), 0.008f, 4).Paint(i % 3 == 0 ? Palette.Blossom : Palette.Leaf).Ball(at + new Vector3(0f, 0.09f, 0f), 0.045f, 1);
        }

        m.SolidPost(Vector3.Zero, 2f, 0.7f, 1.3f);
    });

    public static readonly Prop Treasure = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 1f, 0.42f, 0.6f, 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-0.4f, 0.4f])
        {
            m.Post(Palette.Mustard, x, 0f, 0f, 0.09f, 0.43f, 0.62f, 0.01f);
        }

        // The second edge rises 0.5 and leans back 0.22 from the rear edge of the chest, so the
        // lid stands open.
        m.Paint(Palette.WoodDark).Plate(new Vector3(-0.5f, 0.42f, -0.3f), Vector3.UnitX, new Vector3(0f, 0.5f, -0.22f), new Vector3(0f, 0.03f, 0.07f));
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 0.4f, 0f), new Vector3(0.44f, 0.13f, 0.24f), 2);
        for (int i = 0; i < 14; i++)
        {
            // The square root spreads the pieces evenly over the area instead of crowding them in
            // the middle. They also sink by up to 0.07 towards the edge, to follow the curve of
            // the heap.
            float turn = i * 2.4f, part = MathF.Sqrt(i / 14f);
            var at = new Vector3(MathF.Sin(turn) * part * 0.36f, 0.53f - (part * 0.07f), MathF.Cos(turn) * part * 0.2f);
            // Every third piece is a larger gem. There i % 6 can only be 2 or 5, so the gems are
            // mustard or light green.
            m.Paint(i % 3 == 0 ? Palette.White : i % 3 == 1 ? Palette.Mustard.Shade(1.1f) : Colors[i % 6]).Ball(at, i % 3 == 2 ? 0.05f : 0.035f, 1);
        }

        // The profile does not end on the axis, so the crown stays open above and below.
        m.Paint(Palette.Mustard.Shade(1.1f)).Lathe(new Vector3(0.2f, 0.5f, 0.04f), [new(0.11f, 0f), new(0.13f, 0.12f), new(0.12f, 0.12f), new(0.1f, 0f)], 14);
        m.SolidPost(Vector3.Zero, 1f, 0.5f, 0.6f);
    });

    public static readonly Prop MakeUpTable = new(static m =>
    {
        m.Post(Palette.Rose, 0f, 0.62f, 0.3f, 1.3f, 0.05f, 0.52f, 0.02f).Post(Palette.White, -0.5f, 0f, 0.3f, 0.26f, 0.62f, 0.48f, 0.01f)
            .Post(Palette.White, 0.5f, 0f, 0.3f, 0.26f, 0.62f, 0.48f, 0.01f);
        m.Post(Palette.Rose, 0f, 0.85f, 0.03f, 1.1f, 0.95f, 0.05f, 0.04f);
        m.Paint(Color.FromHex("#CFE6EE")).Post(new Vector3(0f, 0.95f, 0.045f), 0.86f, 0.75f, 0.04f, 0.02f);
        for (int i = 0; i < 14; i++)
        {
            float side = i % 2 == 0 ? -1f : 1f;
            // The first eight bulbs go up both sides in four pairs, and the other six along the
            // top in three. Even numbers are left and odd ones right: i = 11 gives (11 - 8) / 2 =
            // 1 and so x = 0.22.
            var at = i < 8 ? new Vector3(side * 0.49f, 0.98f + (i / 2 * 0.22f), 0.08f) : new Vector3(side * (0.07f + ((i - 8) / 2 * 0.15f)), 1.75f, 0.08f);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(at, 0.035f, 1);
        }

        for (int i = 0; i < 5; i++)
        {
            m.Rod(Colors[i], new Vector3(-0.45f + (i * 0.1f), 0.67f, 0.2f), new Vector3(-0.45f + (i * 0.1f), 0.76f + (i % 2 * 0.04f), 0.2f), 0.026f, 8);
        }

        m.Paint(Palette.White).Lathe(new Vector3(0.42f, 0.67f, 0.26f), [new(0.08f, 0f), new(0.04f, 0.05f), new(0.09f, 0.16f), new(0.1f, 0.26f), new(0f, 0.36f)], 12);
        m.Paint(Palette.Clay).Ball(new Vector3(0.42f, 0.94f, 0.24f), new Vector3(0.14f, 0.12f, 0.14f), 2);
        // Turned by 180 degrees, the chair looks back at the mirror, which stands near z = 0.
        m.Put(Chair.Prop, new Vector3(0f, 0f, 0.85f), 180f);
        m.SolidPost(new Vector3(0f, 0f, 0.3f), 1.3f, 0.67f, 0.52f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.3f, 0.8f), Palette.NightLight, 3.2f, 1.8f, IsNightOnly: true));
    });

    public static readonly Prop HatTree = new(static m =>
    {
        m.Paint(Palette.WoodDark).Lathe(Vector3.Zero, [new(0.34f, 0f), new(0.3f, 0.05f), new(0.05f, 0.09f), new(0.035f, 1.9f), new(0f, 1.95f)], 12);
        for (int i = 0; i < 9; i++)
        {
            // A step of 2.1 radians is about a third of a turn, so every third arm points the same
            // way, 0.39 higher. As i % 3 also picks the hat, each kind gets its own side, and the
            // tallest, at 0.33, still fits below the next.
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            float y = 0.7f + (i * 0.13f);
            var at = new Vector3(sin * 0.34f, y, cos * 0.34f);
            m.Rod(Palette.Wood, new Vector3(0f, y - 0.08f, 0f), at, 0.016f, 5);
            var hat = m.Paint(Colors[i % 6]);
            switch (i % 3)
            {
                case 0:
                    hat.Lathe(at, [new(0.17f, 0f), new(0.17f, 0.015f), new(0.1f, 0.02f), new(0.1f, 0.17f), new(0f, 0.17f)], 14);
                    break;
                case 1:
                    hat.Lathe(at, [new(0.19f, 0f), new(0.12f, 0.04f), new(0.02f, 0.32f), new(0f, 0.33f)], 14);
                    break;
                default:
                    hat.Ball(at + new Vector3(0f, 0.04f, 0f), new Vector3(0.13f, 0.09f, 0.13f), 2);
                    m.Paint(Palette.White).Ball(at + new Vector3(0f, 0.14f, 0f), 0.035f, 1);
                    break;
            }
        }

        m.SolidPost(Vector3.Zero, 0.6f, 1.9f, 0.6f);
    });

    public static readonly Prop PaperSky = new(static m =>
    {
        for (int i = 0; i < 11; i++)
        {
            // The reach grows with each piece from 0.25 to 1.35, so the pieces wind outwards in a
            // spiral. Only the length of the thread depends on Chance.
            float turn = i * 2.4f, reach = 0.25f + (0.11f * i), hang = 0.35f + (0.4f * Palette.Chance(i + 3));
            var at = new Vector3(MathF.Sin(turn) * reach, -hang, MathF.Cos(turn) * reach);
            m.Rod(Palette.White, at, new Vector3(at.X, 0f, at.Z), 0.004f, 3);
            // Zero must be tested first, because 0 % 3 is 0 as well and the golden piece in the
            // middle would become a cloud.
            if (i == 0)
            {
                m.Paint(Palette.Mustard).Ball(at, new Vector3(0.24f, 0.24f, 0.05f), 2);
            }
            else if (i % 3 == 0)
            {
                m.Paint(Palette.White).Ball(at, new Vector3(0.2f, 0.1f, 0.06f), 1);
                m.Paint(Palette.White).Ball(at + new Vector3(0.13f, -0.03f, 0f), new Vector3(0.14f, 0.07f, 0.05f), 1);
            }
            else
            {
                Star(m, at, 0.1f + (0.05f * Palette.Chance(i)), i % 2 == 0 ? Palette.Lamp : Palette.Rose);
            }
        }
    });

    /// <summary>
    /// Hangs a cord in bows of about 3 metres, with eight straight pieces to each bow and a lantern
    /// at every odd joint. The cord runs along X and is centred on the origin.
    /// </summary>
    public static Model Lanterns(float length, Color one, Color other)
    {
        var m = new Model();
        // A length of 10 gives 3 bows of 3.33. Short cords would round to 0 and lead to a division
        // by zero, so there is at least one bow.
        int bows = Math.Max(1, (int)MathF.Round(length / 3f));
        float wide = length / bows;
        for (int i = 0; i < bows * 8; i++)
        {
            Vector3 from = Cord(i), to = Cord(i + 1);
            m.Rod(Palette.Navy, from, to, 0.008f, 4);
            if (i % 2 == 1)
            {
                // The lanterns of a bow hang at joints 1, 3, 5 and 7, so the two colours take
                // turns.
                var color = i % 4 == 1 ? one : other;
                float size = 0.1f + (0.04f * Palette.Chance(i + 5));
                // Lowered by its own size and 3 cm more, so a lantern of any size hangs under the
                // cord and does not cut through it.
                var middle = from - new Vector3(0f, size + 0.03f, 0f);
                m.Paint(Color.Lerp(color, Palette.Lamp, 0.3f), Finish.Glow).Ball(middle, new Vector3(size, size * (i % 3 == 0 ? 1.15f : 0.85f), size), 2);
                m.Rod(color.Shade(0.7f), middle + new Vector3(0f, size * 0.8f, 0f), from, size * 0.35f, 10)
                    .Rod(color.Shade(0.7f), middle, middle - new Vector3(0f, size * 1.2f, 0f), 0.012f, 5);
            }
        }

        return m;

        Vector3 Cord(int i)
        {
            // The part starts again at 0 with each bow. The sag is a parabola that is 0 at both
            // ends, so the last joint of one bow is the first of the next; it is deepest at i % 8
            // = 4, with 0.9 * 0.25 = 0.225.
            float part = i % 8 / 8f;
            return new((i * wide / 8f) - (length / 2f), -0.04f - (0.9f * part * (1f - part)), 0f);
        }
    }

    public static Model CeilingPipes(float length)
    {
        var m = new Model();
        ReadOnlySpan<(float Z, float Thick, Color Color)> pipes = [(-0.2f, 0.07f, Palette.Teal), (0f, 0.05f, Palette.Coral), (0.15f, 0.035f, Palette.Mustard)];
        foreach (var (z, thick, color) in pipes)
        {
            m.Rod(color, new Vector3(-length / 2f, -0.14f, z), new Vector3(length / 2f, -0.14f, z), thick, 10);
            // The sleeves are 0.015 thicker than the pipe. On the thickest pipe they reach down to
            // -0.14 - 0.085 = -0.225, just the top of the hangers below, so a thicker pipe needs
            // lower hangers.
            for (float x = (-length / 2f) + 0.8f; x < length / 2f; x += 2.2f)
            {
                m.Rod(color.Shade(0.85f), new Vector3(x - 0.05f, -0.14f, z), new Vector3(x + 0.05f, -0.14f, z), thick + 0.015f, 10);
            }
        }

        // Each hanger is a bar under the pipes with a strap on both sides up to the ceiling at 0.
        // A length of 4 gets them at -1.7, -0.1 and 1.5.
        for (float x = (-length / 2f) + 0.3f; x < length / 2f; x += 1.6f)
        {
            m.Post(Palette.MetalDark, x, -0.24f, 0f, 0.04f, 0.015f, 0.62f).Post(Palette.MetalDark, x, -0.24f, -0.3f, 0.04f, 0.24f, 0.015f)
                .Post(Palette.MetalDark, x, -0.24f, 0.3f, 0.04f, 0.24f, 0.015f);
        }

        return m;
    }

    /// <summary>A cellar window.</summary>
    public static readonly Prop LightWell = new(static m =>
    {
        m.Post(Palette.White, 0f, 0f, 0.03f, 1.3f, 0.56f, 0.06f, 0.01f).Post(Palette.Stone, 0f, -0.05f, 0.09f, 1.4f, 0.05f, 0.18f, 0.01f);
        m.Paint(Palette.Sky.Shade(1.12f), Finish.Inner).Post(new Vector3(0f, 0.05f, 0.045f), 1.2f, 0.46f, 0.04f);
        for (int i = 0; i < 22; i++)
        {
            // The 22 blades run from -0.57 to 0.56 and so stay within the pane, which is 1.2 wide.
            float x = -0.57f + (i * 0.054f), high = 0.12f + (0.16f * Palette.Chance(i));
            // The layers lie close together: the pane ends at z = 0.065, the grass starts at 0.067
            // and the flowers are at 0.073. Keep this order, or one will hide the other.
            m.Paint(i % 3 == 0 ? Palette.LeafDeep : Palette.Leaf, Finish.Inner).Plate(
                new Vector3(x - 0.02f, 0.05f, 0.067f), Vector3.UnitX * 0.04f,
                new Vector3((Palette.Chance(i + 9) - 0.5f) * 0.07f, high, 0f), Vector3.UnitZ * 0.003f);
        }

        foreach (var (x, y, color) in (ReadOnlySpan<(float, float, Color)>)[(-0.3f, 0.33f, Palette.Rose), (0.38f, 0.29f, Palette.Mustard)])
        {
            m.Paint(color, Finish.Inner).Disc(new Vector3(x, y, 0.073f), Vector3.UnitZ, 0.045f, 10);
        }

        m.Post(Palette.White, 0f, 0.03f, 0.07f, 0.04f, 0.5f, 0.04f);
        // The light is set 0.9 below the window and 1.3 before it, in the room, so the wall does
        // not have to let it through.
        m.Lamps.Add(new LampSpot(new Vector3(0f, -0.9f, 1.3f), Palette.Moonlight, 4.6f, 0.9f, IsNightOnly: true));
    });

    public static readonly Prop SwordBarrel = new(static m =>
    {
        m.Paint(Palette.Wood).Lathe(Vector3.Zero, [new(0.26f, 0f), new(0.32f, 0.3f), new(0.27f, 0.62f), new(0.24f, 0.62f), new(0f, 0.4f)], 14);
        // The hoops are full cylinders. They show only because they are slightly thicker than the
        // barrel at their height, about 0.29.
        m.Rod(Palette.MetalDark, new Vector3(0f, 0.12f, 0f), new Vector3(0f, 0.16f, 0f), 0.3f, 14)
            .Rod(Palette.MetalDark, new Vector3(0f, 0.46f, 0f), new Vector3(0f, 0.5f, 0f), 0.31f, 14);
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.2f);
            // The blades start together inside the barrel and lean outwards, as the hilt is 0.22
            // from the middle and the tip 0.1. The grip goes on in the same direction for 0.28 of
            // that length.
            Vector3 low = new(sin * 0.1f, 0.4f, cos * 0.1f), hilt = new(sin * 0.22f, 1f + (0.1f * (i % 3)), cos * 0.22f);
            m.Rod(Palette.Metal, low, hilt, 0.02f, 4).Rod(Colors[i % 6], hilt, hilt + ((hilt - low) * 0.28f), 0.024f, 6);
            // The direction (cos, -sin) is at a right angle to the lean (sin, cos), so the guard
            // lies across the sword whichever way it points.
            m.Rod(Palette.Mustard, hilt + new Vector3(cos * 0.1f, 0f, -sin * 0.1f), hilt - new Vector3(cos * 0.1f, 0f, -sin * 0.1f), 0.018f, 5);
        }

        m.SolidPost(Vector3.Zero, 0.6f, 0.9f, 0.6f);
    });

    public static readonly Prop MusicStands = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            // A place is built behind the origin with the chair looking towards it. Turning the
            // whole model about the origin then sets the four in an arc, at -66, -22, 22 and 66
            // degrees, all facing the middle.
            var place = new Model();
            place.Put(Chair.Prop, new Vector3(0f, 0f, -1.75f));
            for (int leg = 0; leg < 3; leg++)
            {
                var (sin, cos) = MathF.SinCos(leg * MathF.Tau / 3f);
                place.Rod(Palette.MetalDark, new Vector3(sin * 0.17f, 0f, -1.1f + (cos * 0.17f)), new Vector3(0f, 0.25f, -1.1f), 0.012f, 4);
            }

            place.Rod(Palette.MetalDark, new Vector3(0f, 0.2f, -1.1f), new Vector3(0f, 0.85f, -1.1f), 0.014f, 5);
            place.Paint(Colors[i]).Plate(new Vector3(-0.22f, 0.8f, -1.14f), Vector3.UnitX * 0.44f, new Vector3(0f, 0.28f, 0.12f), Vector3.UnitZ * 0.012f);
            // The sheet music leans nearly like the board and lies 6 mm nearer to the chair, so
            // the player sees it.
            place.Paint(Palette.White).Plate(new Vector3(-0.17f, 0.83f, -1.146f), Vector3.UnitX * 0.34f, new Vector3(0f, 0.23f, 0.1f), Vector3.UnitZ * 0.004f);
            m.Put(place, Vector3.Zero, -66f + (i * 44f));
        }

        m.Paint(Palette.MetalDark).Lathe(Vector3.Zero, [new(0.16f, 0f), new(0.02f, 0.03f), new(0.012f, 1.15f), new(0f, 1.15f)], 12);
        m.Paint(Palette.Navy).Ball(new Vector3(0f, 1.2f, -0.02f), new Vector3(0.045f, 0.06f, 0.045f), 1);
    });

    /// <summary>
    /// Draws a five-pointed star as two fans of ten triangles. The middle is raised by 0.02 on each
    /// side while the rim stays at z = 0, so both halves meet there and the star is slightly domed.
    /// </summary>
    private static void Star(Model m, Vector3 at, float size, Color color)
    {
        foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var draft = m.Paint(color);
            for (int i = 0; i < 10; i++)
            {
                var (a, b) = (Point(i), Point(i + 1));
                int middle = draft.Corner(at + new Vector3(0f, 0f, face * 0.02f), Vector3.UnitZ * face);
                int from = draft.Corner(at + a, Vector3.UnitZ * face), to = draft.Corner(at + b, Vector3.UnitZ * face);
                // The back swaps the two rim corners, so that its triangles turn the same way as
                // those of the front when each is seen from its own side.
                draft.Triangle(middle, face > 0f ? from : to, face > 0f ? to : from);
            }
        }

        Vector3 Point(int i)
        {
            // Point 0 is the tip at the top, and odd points are the notches at 0.45 of the size.
            // Point 10 is a full turn and falls on point 0, which closes the star.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10f);
            return new Vector3(sin, cos, 0f) * (i % 2 == 0 ? size : size * 0.45f);
        }
    }
}
