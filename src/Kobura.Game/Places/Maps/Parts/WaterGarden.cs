/*
 * Describes the water garden map part: a round pond with a stone bank, crossed by an arched bridge
 * and by stepping stones that lead to a pavilion. Draw makes the pond and its bank, calls a helper
 * for each feature, and sets bamboo around the outside. The helpers share no state but rely on the
 * same fixed numbers, such as the water at 0.34 and the bridge along x = -2.2, so a change to one
 * of these has to be carried through.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class WaterGarden
{
    [Listed(Order = 12)]
    public static readonly MapPart Part = new("WaterGarden", 14f, [new("WaterGarden", Draw)], new Vector3(-7.5f, 3f, 10.6f), new Vector3(0.8f, 0.8f, 0f))
    {
        TemplateName = "MAP_PART_12_WATER_GARDEN",
        Kind = "LONELY",
        MeetingPoint = new(-2.2f, 1.9f, 0f),
    };

    /// <summary>The pond lies inside a low bank, since the ground of a map can't have holes.</summary>
    private static void Draw(Model m)
    {
        const int Sides = 40;
        m.Paint(Color.FromHex("#6FB9C4"), Finish.Airy).Disc(new Vector3(0f, 0.05f, 0f), Vector3.UnitY, 9.2f, Sides);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.34f, 0f), Vector3.UnitY, 9.3f, Sides);
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            float size = 0.75f + (0.35f * Palette.Chance(i));
            m.Paint(Palette.Stone.Vary(i, 0.12f)).Ball(new Vector3(sin * 9.4f, 0.15f, cos * 9.4f), new Vector3(size, 0.42f + (0.2f * Palette.Chance(i + 50)), size), 1);
            // These are the even stones 4 to 16 on one side and 24 to 36 on the other. Neighbours
            // among them are about 2.9 apart and the boxes are 3.2 wide, so each barrier has no
            // gaps.
            if (MathF.Abs(sin) > 0.55f && i % 2 == 0)
            {
                // Only the sides are solid. The bridge and the stepping stones begin at the front and the back.
                m.Solids.Add(new Solid(new Vector3(sin * 9.4f, 0.5f, cos * 9.4f), new Vector3(3.2f, 1.6f, 0.7f), Angles.ToRotation(0f, i * 360f / Sides, 0f)));
            }
        }

        Bridge(m);
        Stones(m);
        Lilies(m);
        Pavilion(m, new Vector3(4.6f, 0f, -3.4f));
        for (int i = 0; i < 14; i++)
        {
            // Clumps 0 to 6 stand at 35 to 86 degrees and clumps 7 to 13 at 269.5 to 320.5, so the
            // front and the back stay free for the two paths.
            float yaw = 35f + (i * 8.5f) + (i > 6 ? 175f : 0f);
            m.Put(Bamboo(i), Vector3.Transform(new Vector3(0f, 0f, 11.3f + (i % 2)), Angles.ToRotation(0f, yaw, 0f)));
        }
    }

    private static void Bridge(Model m)
    {
        const int Pieces = 14;
        // Gives a point on the arch for i from 0 to Pieces: its height is 0.05 at both ends and
        // 1.95 in the middle, close to the part's meeting point.
        static Vector3 Deck(int i)
        {
            float t = (float)i / Pieces;
            return new Vector3(-2.2f, 0.05f + (1.9f * MathF.Sin(t * MathF.PI)), -11f + (22f * t));
        }

        for (int i = 0; i < Pieces; i++)
        {
            var (a, b) = (Deck(i), Deck(i + 1));
            var aside = Vector3.UnitX * 1.1f;
            for (int k = 0; k < 4; k++)
            {
                // Four planks share a piece. Each takes 0.235 of its length at steps of 0.25,
                // which leaves thin gaps.
                m.Paint(Palette.WoodLight.Vary((i * 4) + k, 0.07f), Finish.Airy).Plate(a + ((b - a) * (k / 4f)) - aside, (b - a) * 0.235f, aside * 2f, Vector3.UnitY * -0.14f);
            }

            var turn = Angles.Look(b - a);
            // The box is moved down by half its thickness along its own up direction, so that its
            // top lies on the deck line. The extra 0.04 of length makes neighbours overlap, which
            // closes the cracks at the bends.
            m.Solids.Add(new Solid(((a + b) / 2f) - (Vector3.Transform(Vector3.UnitY, turn) * 0.15f), new Vector3(2.2f, 0.3f, Vector3.Distance(a, b) + 0.04f), turn));
            foreach (float x in (ReadOnlySpan<float>)[-1.1f, 1.1f])
            {
                var edge = Vector3.UnitX * x;
                m.Rod(Palette.Red, a + edge - new Vector3(0f, 0.2f, 0f), a + edge + new Vector3(0f, 0.9f, 0f), 0.07f, 6);
                m.Rod(Palette.Red, a + edge + new Vector3(0f, 0.85f, 0f), b + edge + new Vector3(0f, 0.85f, 0f), 0.06f, 6);
                m.Rod(Palette.Red, a + edge + new Vector3(0f, 0.45f, 0f), b + edge + new Vector3(0f, 0.45f, 0f), 0.035f, 5);
                // These boxes reach about 2 above the deck, well over the drawn rail at 0.85, to
                // keep players on the bridge.
                m.Solids.Add(new Solid(((a + b) / 2f) + edge + Vector3.UnitY, new Vector3(0.16f, 2f, Vector3.Distance(a, b)), turn));
            }
        }
    }

    private static void Stones(Model m)
    {
        for (int i = 0; i < 15; i++)
        {
            float t = i / 14f;
            // The path bends from x = 2.2, z = 9.6 to about x = 4.5, z = -1, next to the pavilion.
            // Each step moves less than 0.95 in x and in z, so the solids overlap into one
            // unbroken path.
            var at = new Vector3(2.2f + (3.4f * MathF.Sin(t * 2.4f)), 0f, 9.6f - (10.6f * t));
            m.Paint(Palette.Stone.Vary(i, 0.08f)).Lathe(at, [new(0.56f, 0f), new(0.52f, 0.36f), new(0.42f, 0.42f), new(0f, 0.43f)], 9);
            m.SolidPost(at, 0.95f, 0.42f, 0.95f);
        }
    }

    private static void Lilies(Model m)
    {
        for (int i = 0; i < 34; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, keep the leaves from lining up in rows.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float far = 1.5f + (6.6f * Palette.Chance(i));
            var at = new Vector3(sin * far, 0.36f, cos * far);
            // Leaves out the strip under the bridge, which reaches 1.1 to each side of x = -2.2.
            if (MathF.Abs(at.X + 2.2f) < 1.5f)
            {
                continue;
            }

            float size = 0.25f + (0.3f * Palette.Chance(i + 40));
            // Three slightly different heights keep overlapping leaves from lying in the same
            // plane.
            m.Paint(Palette.Leaf.Vary(i, 0.1f), Finish.Airy).Disc(at + new Vector3(0f, 0.012f * (i % 3), 0f), Vector3.UnitY, size, 11);
            if (i % 4 == 0)
            {
                m.Paint(i % 8 == 0 ? Palette.Rose : Palette.White).Lathe(at, [new(0.05f, 0f), new(0.2f, 0.13f), new(0.08f, 0.1f), new(0.12f, 0.2f), new(0f, 0.14f)], 8);
                m.Paint(Palette.Mustard).Ball(at + new Vector3(0f, 0.15f, 0f), 0.045f, 0);
            }
            else if (i % 4 == 2)
            {
                var fish = new Model();
                fish.Paint(i % 8 == 2 ? Palette.Coral : Palette.White, Finish.Airy).Ball(Vector3.Zero, new Vector3(0.09f, 0.05f, 0.26f), 1);
                fish.Paint(Palette.Coral, Finish.Airy).Ball(new Vector3(0f, 0.005f, -0.28f), new Vector3(0.1f, 0.03f, 0.08f), 0);
                m.Put(fish, at + new Vector3(size + 0.2f, -0.02f, 0.3f), i * 57f);
            }
        }
    }

    private static void Pavilion(Model m, Vector3 foot)
    {
        // Built straight around its own origin, solids included, so that a single Put can turn it
        // all by 45 degrees.
        var house = new Model();
        house.Post(Palette.WoodDark, 0f, 0f, 0f, 4.2f, 0.44f, 4.2f, 0.04f);
        house.Post(Palette.WoodLight, 0f, 0.42f, 0f, 4.4f, 0.08f, 4.4f, 0.02f);
        house.SolidPost(Vector3.Zero, 4.4f, 0.5f, 4.4f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1.9f, -1.9f), (1.9f, -1.9f), (-1.9f, 1.9f), (1.9f, 1.9f)])
        {
            house.Post(Palette.Red, x, 0.5f, z, 0.2f, 2.5f, 0.2f, 0.03f);
            house.SolidPost(new Vector3(x, 0f, z), 0.24f, 3f, 0.24f);
        }

        house.Paint(Palette.RoofBlue).Lathe(new Vector3(0f, 2.9f, 0f), [new(0f, 0f), new(3.9f, 0f), new(4f, 0.12f), new(2.4f, 0.7f), new(1.2f, 1.5f), new(0f, 2.2f)], 4);
        house.Paint(Palette.Mustard).Ball(new Vector3(0f, 5.15f, 0f), 0.16f, 2);
        house.Put(Furniture.LowTable, new Vector3(0f, 0.5f, 0f));
        house.Lamp(new Vector3(0f, 2.6f, 0f), 7f, 1.1f);
        m.Put(house, foot, 45f);
    }

    private static Model Bamboo(int number)
    {
        var m = new Model();
        for (int i = 0; i < 5; i++)
        {
            var foot = new Vector3((Palette.Chance(i + (number * 7)) - 0.5f) * 1.1f, 0f, (Palette.Chance(i + (number * 11)) - 0.5f) * 1.1f);
            float height = 3f + (1.6f * Palette.Chance(i + number));
            var lean = new Vector3(0.12f * MathF.Sin(i + number), 1f, 0.12f * MathF.Cos(i * 2f));
            for (int k = 0; k < 4; k++)
            {
                // Each quarter of a stem is drawn to 0.97 of its length, so a small gap marks the
                // joint.
                m.Rod(Palette.LeafLight.Vary(k + i, 0.05f).Shade(0.9f), foot + (lean * height * (k / 4f)), foot + (lean * height * ((k + 0.97f) / 4f)), 0.055f, 6);
            }

            for (int k = 0; k < 7; k++)
            {
                var (sin, cos) = MathF.SinCos((k * 1.8f) + i);
                var at = foot + (lean * height * (0.5f + (k * 0.075f)));
                m.Paint(Palette.Leaf.Vary(k, 0.1f)).Rod(at, at + new Vector3(sin * 0.5f, -0.12f, cos * 0.5f), 0.07f, 3, 0.005f);
            }
        }

        // One box serves for the whole clump, however its stems lean.
        m.SolidPost(Vector3.Zero, 1f, 3f, 1f);
        return m;
    }
}
