/*
 * Draws the eight photo sets, each a small stage with a floor, a back wall, two slanted sides and
 * a lamp rail. Draw builds this shell from the wall and floor colours in the list and then calls
 * the entry's fill method, which adds the scenery to the same model. The fill methods therefore
 * work in the shell's coordinates: the floor's surface is at 0.16, the face of the back wall at
 * about z = -2.32, and the open front lies towards positive Z. Numbers passed to Palette.Chance
 * are spaced out by offsets, so that place, height and size do not follow one another.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>Painted little worlds to be photographed in. Each opens to the front (Z).</summary>
internal static class StudioSets
{
    /// <summary>
    /// Must stay above All, which reads it while the static fields are being set.
    /// </summary>
    private static readonly Color Night = Color.FromHex("#2B2F66");
    private static readonly Color Lilac = Color.FromHex("#B79AE0");

    /// <summary>
    /// The position in this list is the set's number, which decides where it stands in the studio.
    /// The names become part of the place names there, so renaming or reordering entries reaches
    /// beyond this class.
    /// </summary>
    public static readonly (string Name, Color Wall, Color Floor, Action<Model> Fill)[] All =
    [
        ("FlowerWall", Palette.LeafLight, Palette.GrassDeep, Flowers),
        ("Space", Night, Color.FromHex("#8F93BE"), Space),
        ("UnderTheSea", Color.FromHex("#4FA9CF"), Palette.Sand, Sea),
        ("Sweets", Palette.Blossom, Palette.White, Sweets),
        ("CityAtNight", Color.FromHex("#56478C"), Palette.Asphalt, City),
        ("Stage", Palette.Red, Palette.WoodLight, Stage),
        ("Rainbow", Palette.Sky, Palette.White, Rainbow),
        ("Autumn", Color.FromHex("#F2C98A"), Color.FromHex("#C99C5E"), Autumn),
    ];

    public static Model Draw(int number)
    {
        var (_, wall, floor, fill) = All[number];
        var m = new Model();
        // The floor layer runs from 0.1 to 0.16, and the solid block ends at that same height, so
        // feet and furniture rest on the visible floor.
        m.Post(Palette.White, 0f, 0f, 0f, 7f, 0.14f, 5f, 0.04f).Post(floor, 0f, 0.1f, 0f, 6.8f, 0.06f, 4.8f, 0.02f);
        m.SolidPost(Vector3.Zero, 7f, 0.16f, 5f);
        m.Post(wall, 0f, 0.1f, -2.4f, 6.9f, 4f, 0.16f, 0.03f);
        m.SolidPost(new Vector3(0f, 0f, -2.4f), 6.9f, 4f, 0.2f);
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var side = new Model();
            side.Post(wall.Shade(0.94f), 0f, 0.1f, 0f, 2.6f, 4f, 0.14f, 0.03f);
            side.SolidPost(Vector3.Zero, 2.6f, 4f, 0.2f);
            // At 78 degrees instead of 90 the sides lean apart towards the front. Multiplying both
            // place and angle by x mirrors the right side to make the left one.
            m.Put(side, new Vector3(x * 3.5f, 0f, -1.25f), x * -78f);
            m.Post(Palette.Navy, x * 3.6f, 0f, 2.3f, 0.12f, 4.3f, 0.12f, 0.02f);
            m.SolidPost(new Vector3(x * 3.6f, 0f, 2.3f), 0.16f, 4f, 0.16f);
        }

        m.Post(Palette.Navy, 0f, 4.2f, 2.3f, 7.4f, 0.12f, 0.12f, 0.02f);
        for (int i = 0; i < 4; i++)
        {
            var lamp = new Vector3(-2.7f + (i * 1.8f), 4.1f, 2.2f);
            m.Rod(Palette.MetalDark, lamp, lamp + new Vector3(0f, -0.3f, -0.28f), 0.17f, 12);
            // The glowing ball is narrower than the lamp's housing and sits 1 cm past its end, so
            // it shows as a bulb in the opening.
            m.Paint(Palette.Lamp, Finish.Glow).Ball(lamp + new Vector3(0f, -0.31f, -0.29f), 0.14f, 2);
        }

        // The four lamps on the rail are drawn shapes. This one entry in the middle is the light
        // for the whole set.
        m.Lamps.Add(new LampSpot(new Vector3(0f, 3f, 1.4f), Palette.Lamp, 8f, 1.1f, false));
        fill(m);
        return m;
    }

    private static void Flowers(Model m)
    {
        Color[] colors = [Palette.Rose, Palette.White, Palette.Coral, Palette.Blossom, Palette.Mustard, Lilac];
        for (int i = 0; i < 130; i++)
        {
            // The offsets 200 and 400 are larger than the 130 flowers, so no two uses share a
            // number. The depth of -2.28 lets the flattened balls stick out of the wall.
            var at = new Vector3((Palette.Chance(i) - 0.5f) * 6.4f, 0.4f + (3.5f * Palette.Chance(i + 200)), -2.28f);
            m.Paint(colors[i % 6]).Ball(at, new Vector3(1f, 1f, 0.6f) * (0.14f + (0.12f * Palette.Chance(i + 400))), 1);
        }

        m.Put(Bench.Prop, new Vector3(0f, 0.16f, -0.9f)).Put(FlowerPot.Prop, new Vector3(-2.6f, 0.16f, -1f), 0f, 1.5f).Put(FlowerPot.Prop, new Vector3(2.6f, 0.16f, -1f), 0f, 1.5f);
    }

    private static void Space(Model m)
    {
        for (int i = 0; i < 60; i++)
        {
            m.Paint(Palette.White, Finish.Glow).Ball(
                new Vector3((Palette.Chance(i) - 0.5f) * 6.4f, 0.6f + (3.3f * Palette.Chance(i + 90)), -2.3f), 0.02f + (0.035f * Palette.Chance(i + 150)), 0);
        }

        m.Paint(Palette.Mustard).Ball(new Vector3(-1.9f, 2.9f, -1.9f), 0.55f, 3);
        m.Paint(Palette.Coral).Lathe(new Vector3(-1.9f, 2.86f, -1.9f), [new(0.7f, 0f), new(1.05f, 0.02f), new(1.05f, 0.05f), new(0.7f, 0.07f)], 28);
        m.Paint(Palette.Teal).Ball(new Vector3(2.2f, 3.2f, -2f), 0.34f, 2);
        var rocket = new Model();
        rocket.Paint(Palette.White).Lathe(Vector3.Zero, [new(0.3f, 0f), new(0.46f, 0.7f), new(0.4f, 1.5f), new(0f, 2.3f)], 18);
        // The coral nose is 1 cm wider than the hull where it begins, so it covers the white tip
        // completely.
        rocket.Paint(Palette.Coral).Lathe(new Vector3(0f, 1.5f, 0f), [new(0.41f, 0f), new(0.01f, 0.82f)], 18);
        rocket.Paint(Palette.Sky, Finish.Glow).Ball(new Vector3(0f, 1.05f, 0.4f), new Vector3(0.17f, 0.17f, 0.07f), 2);
        for (int i = 0; i < 3; i++)
        {
            var fin = new Model();
            Cutout.Draw(fin, Palette.Coral, [new(0.3f, -0.2f), new(0.75f, -0.25f), new(0.4f, 0.7f)], new Vector3(0f, 0f, -0.04f), 0.08f);
            rocket.Put(fin, Vector3.Zero, i * 120f);
        }

        rocket.SolidPost(Vector3.Zero, 0.8f, 2f, 0.8f);
        // The fins reach 0.25 below the rocket's origin, so at a height of 0.4 it stands on them,
        // with the tips just in the floor.
        m.Put(rocket, new Vector3(2f, 0.4f, -0.9f));
        for (int i = 0; i < 6; i++)
        {
            m.Paint(Color.FromHex("#777CA8"), Finish.Airy).Disc(new Vector3(-2.6f + (i * 1f), 0.17f, (i % 3 * 1.1f) - 0.6f), Vector3.UnitY, 0.25f + (0.1f * (i % 3)), 14);
        }
    }

    private static void Sea(Model m)
    {
        Color[] colors = [Palette.Coral, Palette.Mustard, Lilac, Palette.White];
        for (int i = 0; i < 11; i++)
        {
            var fish = new Model();
            fish.Paint(colors[i % 4]).Ball(Vector3.Zero, new Vector3(0.26f, 0.17f, 0.08f), 2);
            Cutout.Draw(fish, colors[i % 4], [new(-0.2f, 0f), new(-0.44f, 0.16f), new(-0.44f, -0.16f)], new Vector3(0f, 0f, -0.02f), 0.04f);
            fish.Paint(Palette.Navy).Ball(new Vector3(0.14f, 0.04f, 0.07f), 0.025f);
            // Fish are laid out in columns by i % 6 and rows by i / 6, then shifted a little in
            // height. Fish 8 is in column 2 of row 1, at x = -0.6 and at least 2.5 high if Chance
            // is not negative.
            m.Put(
                fish, new Vector3(-2.8f + (i % 6 * 1.1f), 1.3f + (i / 6 * 1.2f) + (0.4f * Palette.Chance(i)), -1.9f + (0.3f * (i % 3))),
                i % 2 == 0 ? 0f : 180f, 0.8f + (0.5f * Palette.Chance(i + 8)));
        }

        for (int i = 0; i < 9; i++)
        {
            float x = -3f + (i * 0.75f);
            for (int k = 0; k < 4; k++)
            {
                // Four stems share one foot and fan out by -0.33, -0.11, 0.11 and 0.33 at the top.
                m.Paint(i % 2 == 0 ? Palette.Coral : Palette.Leaf)
                    .Rod(new Vector3(x, 0.15f, -2f), new Vector3(x + ((k - 1.5f) * 0.22f), 0.7f + (0.5f * Palette.Chance(i + k)), -1.9f), 0.06f, 6, 0.03f);
            }
        }

        m.Paint(Lilac).Ball(new Vector3(1.6f, 0.3f, -0.6f), new Vector3(0.6f, 0.35f, 0.5f), 2);
        // The seat is at 0.6, just below the top of the rounded stone at 0.65.
        m.Seat(new Vector3(1.6f, 0.6f, -0.6f));
        for (int i = 0; i < 14; i++)
        {
            m.Paint(Palette.White, Finish.Glow)
                .Ball(new Vector3((Palette.Chance(i) - 0.5f) * 6f, 0.8f + (3f * Palette.Chance(i + 30)), -2.2f), 0.04f + (0.06f * Palette.Chance(i + 60)), 1);
        }
    }

    private static void Sweets(Model m)
    {
        Color[] colors = [Palette.Rose, Palette.Teal, Palette.Mustard, Palette.Coral, Lilac];
        for (int i = 0; i < 5; i++)
        {
            var at = new Vector3(-2.7f + (i * 1.35f), 0.1f, -1.9f);
            float high = 1.9f + (0.9f * (i % 2));
            m.Rod(Palette.White, at, at + new Vector3(0f, high, 0f), 0.05f, 8);
            for (int ring = 0; ring < 4; ring++)
            {
                // Each smaller disc comes 12 mm further forward than the one around it. With equal
                // fronts the inner colours would lie in the same plane as the outer ones.
                m.Rod(
                    ring % 2 == 0 ? colors[i] : Palette.White, at + new Vector3(0f, high, -0.07f),
                    at + new Vector3(0f, high, 0.07f + (ring * 0.012f)), 0.52f - (ring * 0.13f), 24);
            }
        }

        // The outline ends at the point where it began, so turning it gives a closed ring with a
        // hole of radius 0.2.
        m.Paint(Palette.Clay).Lathe(
            new Vector3(1.5f, 0.16f, -0.3f),
            [new(0.2f, 0.1f), new(0.36f, 0f), new(0.66f, 0.08f), new(0.68f, 0.3f), new(0.5f, 0.42f), new(0.24f, 0.36f), new(0.2f, 0.1f)], 24);
        m.Paint(Palette.Rose).Lathe(new Vector3(1.5f, 0.3f, -0.3f), [new(0.69f, 0.1f), new(0.62f, 0.26f), new(0.42f, 0.32f), new(0.22f, 0.26f)], 24);
        // The height is the top of the icing, 0.3 + 0.32.
        m.Seat(new Vector3(1.5f, 0.62f, -0.3f));
        m.SolidPost(new Vector3(1.5f, 0f, -0.3f), 1.2f, 0.55f, 1.2f);
    }

    private static void City(Model m)
    {
        Color[] houses = [Night, Color.FromHex("#3A3A78"), Color.FromHex("#453E84")];
        for (int i = 0; i < 11; i++)
        {
            float x = -3.1f + (i * 0.62f);
            float height = 1.1f + (1.9f * Palette.Chance(i + 2));
            m.Post(houses[i % 3], x, 0.1f, -2.2f + (i % 2 * 0.08f), 0.6f, height, 0.08f);
            // There are two windows for each full 0.32 of height, with k % 2 as the column and k /
            // 2 as the floor. A house 2 m high gets 6 floors and so 12 places for windows, of
            // which those above 0.4 are lit.
            for (int k = 0; k < (int)(height / 0.32f) * 2; k++)
            {
                if (Palette.Chance(k + (i * 17)) > 0.4f)
                {
                    // The depth repeats the house's shift of 0.08 for odd numbers, since the
                    // windows of those houses would otherwise be buried in the front.
                    m.Paint(Palette.Mustard, Finish.Glow).Post(new Vector3(x - 0.14f + (k % 2 * 0.28f), 0.3f + (k / 2 * 0.32f), -2.13f + (i % 2 * 0.08f)), 0.12f, 0.16f, 0.02f);
                }
            }
        }

        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(2.2f, 3.4f, -2.28f), new Vector3(0.42f, 0.42f, 0.05f), 3);
        m.Put(StreetLamp.Prop, new Vector3(-2.4f, 0.16f, -0.8f), 60f).Put(Bench.Prop, new Vector3(0.6f, 0.16f, -0.8f));
    }

    private static void Stage(Model m)
    {
        for (int i = 0; i < 12; i++)
        {
            // The folds are 0.6 thick but only 0.565 apart, so they overlap and the curtain has no
            // gaps.
            m.Rod(i % 2 == 0 ? Palette.Red : Palette.Red.Shade(0.85f), new Vector3(-3.1f + (i * 0.565f), 0.1f, -2.2f), new Vector3(-3.1f + (i * 0.565f), 4f, -2.2f), 0.3f, 8);
        }

        m.Put(Furniture.DrumKit, new Vector3(0f, 0.16f, -1.3f)).Put(Furniture.Speaker, new Vector3(-2.6f, 0.16f, -1.1f), 16f)
            .Put(Furniture.Speaker, new Vector3(2.6f, 0.16f, -1.1f), -16f);
        m.Rod(Palette.Metal, new Vector3(0.9f, 0.16f, 0.6f), new Vector3(0.9f, 1.25f, 0.6f), 0.02f, 5);
        m.Paint(Palette.Navy).Ball(new Vector3(0.9f, 1.3f, 0.62f), 0.06f);
    }

    private static void Rainbow(Model m)
    {
        // The hues run from 0 to 250 degrees, from the outer band inwards. Bands are 0.24 apart
        // and 0.25 thick, so they touch. If one of these numbers changes, check the other.
        for (int band = 0; band < 6; band++)
        {
            var color = Color.FromHsv(band * 50f, 0.55f, 1f);
            for (int i = 0; i < 16; i++)
            {
                // Gives point k on a half circle, from the right foot at 0 over the top at 8 to
                // the left foot at 16.
                Vector3 At(int k)
                {
                    var (sin, cos) = MathF.SinCos(k * MathF.PI / 16f);
                    return new Vector3(cos, sin, 0f) * (2.9f - (band * 0.24f)) + new Vector3(0f, 0.5f, -2.1f);
                }

                m.Rod(color, At(i), At(i + 1), 0.125f, 6);
            }
        }

        // The feet of the bands lie between 1.7 and 2.9 from the middle, so clouds centred on 2.3
        // cover them.
        foreach (float x in (ReadOnlySpan<float>)[-2.3f, 2.3f])
        {
            m.Paint(Palette.White).Cluster(
                new Vector3(x, 0.5f, -1.7f),
                [
                    new(new Vector3(x, 0.6f, -1.7f), 0.6f, Vector3.One),
                    new(new Vector3(x - 0.55f, 0.42f, -1.6f), 0.42f, Vector3.One),
                    new(new Vector3(x + 0.55f, 0.42f, -1.6f), 0.42f, Vector3.One),
                ],
                3);
        }

        m.Paint(Palette.White).Cluster(
            new Vector3(0f, 0.35f, -0.6f),
            [
                new(new Vector3(0f, 0.3f, -0.6f), 0.42f, new Vector3(1.5f, 1f, 1f)),
                new(new Vector3(-0.6f, 0.25f, -0.6f), 0.34f, Vector3.One),
                new(new Vector3(0.6f, 0.25f, -0.6f), 0.34f, Vector3.One),
            ],
            3);
        // Both seats are sunk slightly into the cloud, whose top is at 0.72.
        m.Seat(new Vector3(-0.35f, 0.66f, -0.5f));
        m.Seat(new Vector3(0.35f, 0.66f, -0.5f));
    }

    private static void Autumn(Model m)
    {
        Color[] leaves = [Palette.Coral, Palette.Mustard, Color.FromHex("#EE8A35"), Palette.Brick];
        m.Thing("props/tree-maple", new Vector3(-2.2f, 0.1f, -1.5f), 30f, 0.62f);
        for (int i = 0; i < 90; i++)
        {
            // Each leaf lies 0.8 mm higher than the one before, so overlapping leaves do not share
            // a plane. Even the last one is less than 9 cm above the floor.
            m.Paint(leaves[i % 4], Finish.Airy).Disc(
                new Vector3((Palette.Chance(i) - 0.5f) * 6.2f, 0.175f + (0.0008f * i), -2f + (4f * Palette.Chance(i + 100))),
                Vector3.Normalize(new Vector3(0.2f * MathF.Sin(i), 1f, 0.2f * MathF.Cos(i))), 0.1f, 5);
        }

        m.Put(Bench.Prop, new Vector3(0.8f, 0.16f, -1f), -8f).Put(Harvest.Pumpkin(0.7f, true, 2), new Vector3(2.5f, 0.16f, -0.6f), -20f);
    }
}
