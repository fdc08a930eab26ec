using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds a round greenhouse around a raised planter that holds a snapping flower. Part passes Draw
/// for the fixed scenery and adds the flower itself as an object through SnappingFlower.AddTo. Draw
/// lays the floor, calls House for the frame and glass, then places the planter, a ring of plants
/// and two signs made by Sign. Angles start at +z, where the door is, and the gap in the plant ring
/// has to stay in front of it.
/// </summary>
internal static class DangerousPlant
{
    /// <summary>
    /// Floor and ribs follow this radius, while the plant ring at 6.4 and the roof cap are fixed
    /// numbers.
    /// </summary>
    private const float GreenhouseRadius = 8f;

    [Listed(Order = 10)]
    public static readonly MapPart Part = new("DangerousPlant", 11f, [new("DangerousPlant", Draw)], new Vector3(1.6f, 1.6f, 6.4f), new Vector3(0f, 2.3f, -1f))
    {
        TemplateName = "MAP_PART_10_DANGEROUS_PLANT",
        Kind = "PLANT_FOOD",
        MeetingPoint = new(-0.6f, 0f, 4.6f),
        AddObjects = static it => SnappingFlower.AddTo(it, new Vector3(0f, 0.5f, -1.2f)),
    };

    private static void Draw(Model m)
    {
        m.Paint(Palette.Stone, Finish.Airy)
            .Lathe(Vector3.Zero, [new(GreenhouseRadius + 0.3f, 0f), new(GreenhouseRadius + 0.3f, 0.04f), new(GreenhouseRadius * 0.6f, 0.04f), new(GreenhouseRadius * 0.3f, 0.04f), new(0f, 0.04f)], 32);
        House(m);

        m.Paint(Palette.Brick).Lathe(new Vector3(0f, 0f, -1.2f), [new(2.4f, 0f), new(2.4f, 0.55f), new(2.1f, 0.55f), new(2.1f, 0.45f)], 24);
        // The soil's radius of 2.12 is a little more than the planter's inner 2.1, so no gap
        // shows. The flower is added at y = 0.5 on this same centre, so both have to move
        // together.
        m.Paint(Palette.WoodDark).Disc(new Vector3(0f, 0.48f, -1.2f), Vector3.UnitY, 2.12f, 24);
        // Collision is a square for a round planter: its sides lie 0.6 inside the rim, and its
        // corners reach about 2.55, just past the 2.4 edge.
        m.SolidPost(new Vector3(0f, 0f, -1.2f), 3.6f, 0.55f, 3.6f);
        for (int i = 0; i < 9; i++)
        {
            // Nine plants from 40 to 320 degrees leave 80 degrees free around the door at 0.
            float yaw = 40f + (i * 35f);
            var at = Vector3.Transform(new Vector3(0f, 0f, 6.4f), Angles.ToRotation(0f, yaw, 0f));
            m.Put(i % 3 == 0 ? Fern(i) : i % 3 == 1 ? FlowerBed.Prop : Bush.Prop, at, yaw);
        }

        m.Put(Palm.Prop, new Vector3(-4.9f, 0f, -3.4f), 40f, 0.9f).Put(Palm.Prop, new Vector3(4.9f, 0f, -3.4f), 200f, 0.8f);
        m.Put(Bench.Prop, new Vector3(-3.6f, 0f, 3.2f), 130f).Put(Sign("DO NOT", "TICKLE"), new Vector3(2.6f, 0f, 2.6f), 15f);
        m.Put(Sign("PLANT", "FOOD"), new Vector3(2.7f, 0f, 5.9f), 40f, 0.6f);
        m.Lamp(new Vector3(0f, 4f, 2f), 11f, 1.2f);
    }

    private static void House(Model m)
    {
        const int Bays = 16;
        const int Rows = 4;
        for (int i = 0; i < Bays; i++)
        {
            // Bays 0 and 15 meet at angle 0, so together they form a doorway of 45 degrees.
            bool isDoor = i is 0 or Bays - 1;
            for (int k = 0; k < Rows; k++)
            {
                Vector3 a = Rib(i, k), b = Rib(i, k + 1), c = Rib(i + 1, k), d = Rib(i + 1, k + 1);
                m.Rod(Palette.White, a, b, 0.06f, 5);
                // The check comes after the upright rod, so in the lowest row a door bay loses
                // only its sill and its glass. The rows above are built as usual.
                if (isDoor && k == 0)
                {
                    continue;
                }

                m.Rod(Palette.White, a, c, k == 0 ? 0.08f : 0.04f, 5);
                var glass = m.Paint(Palette.White, Finish.Glass);
                var n = Vector3.Normalize(Vector3.Cross(b - a, c - a));
                // The corners go round the pane as a, b, d, c; in the order a, b, c, d the edges
                // would cross. One normal for all four shades the pane flat.
                glass.Quad(glass.Corner(a, n), glass.Corner(b, n), glass.Corner(d, n), glass.Corner(c, n));
            }

            if (!isDoor)
            {
                var (left, right) = (Rib(i, 0), Rib(i + 1, 0));
                m.Paint(Palette.Teal).Plate(left, right - left, Vector3.UnitY * 0.6f, Vector3.Normalize(left) * 0.12f);
                // The box is centred at 1.5 and 3 high, so it starts at the ground. Its long side
                // is the straight distance between two ribs, about 3.12, turned along the bay.
                // Door bays get none and stay open.
                m.Solids.Add(new Solid(((left + right) / 2f) + (Vector3.UnitY * 1.5f), new Vector3(0.2f, 3f, Vector3.Distance(left, right)), Angles.Look(right - left)));
            }
        }

        m.Paint(Palette.White).Lathe(new Vector3(0f, 6.4f, 0f), [new(1.6f, 0f), new(1.5f, 0.2f), new(0.4f, 0.5f), new(0.08f, 1.3f), new(0f, 1.3f)], 16);

        // Gives the point on rib i at level k. Level 0 is on the ground at full radius; levels 1
        // to 4 curve inwards, from radius 7.37 at y = 2.2 to radius 2.6 at y = 6.59. Rib 16 falls
        // back on rib 0, so the last bay closes the ring.
        static Vector3 Rib(int i, int k)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Bays);
            float t = k / (float)Rows;
            float radius = k == 0 ? GreenhouseRadius : GreenhouseRadius * MathF.Cos((t * 1.12f) + 0.12f);
            float y = k == 0 ? 0f : 2.2f + (4.4f * MathF.Sin((t - 0.25f) * 2f));
            return new Vector3(sin * radius, y, cos * radius);
        }
    }

    private static Model Fern(int number)
    {
        var m = new Model();
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 0.7f) + number);
            var tip = new Vector3(sin * 0.9f, 0.5f + (0.3f * Palette.Chance(i)), cos * 0.9f);
            // Each frond has a knee halfway out at 1.3 times the tip's height, so it rises and
            // then droops to a thin end. The number only turns the fern, as heights and colours
            // depend on i alone.
            m.Rod(Palette.Leaf.Vary(i, 0.1f), Vector3.Zero, tip * new Vector3(0.5f, 1.3f, 0.5f), 0.1f, 4);
            m.Paint(Palette.LeafLight.Vary(i, 0.1f)).Rod(tip * new Vector3(0.5f, 1.3f, 0.5f), tip, 0.1f, 4, 0.01f);
        }

        return m;
    }

    private static Model Sign(string first, string second)
    {
        var m = new Model();
        m.Post(Palette.Wood, 0f, 0f, 0f, 0.1f, 1.1f, 0.08f);
        m.Post(Palette.Mustard, 0f, 0.85f, 0.05f, 1.7f, 0.62f, 0.05f, 0.03f);
        // The board's front face is at z = 0.075, so letters at 0.08 lie just in front of it.
        Lettering.Write(m, first, new Vector3(0f, 1.3f, 0.08f), 0.17f, Palette.Navy);
        Lettering.Write(m, second, new Vector3(0f, 1.02f, 0.08f), 0.17f, Palette.Navy);
        m.SolidPost(Vector3.Zero, 0.3f, 1.4f, 0.2f);
        return m;
    }
}
