/*
 * Builds the river between park and promenade, with its banks, bridge, water steps, boats and the
 * planted walk on the east side. Draw makes both banks in one loop, mirrored by a sign called
 * inwards, then adds what exists once. Heights count from the ground at 0, with the water's
 * surface below it. The constants also shape Water and SwimmingEntrance, which other code can
 * read, so moving the river moves these along.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class River
{
    public const float West = -60f;
    public const float East = -49f;

    private const float BedSouth = -70f;
    private const float BedNorth = 120f;

    /// <summary>
    /// The water and banks are drawn much farther than the bed and its obstacles reach, so the
    /// river's ends lie far beyond the part one can walk to.
    /// </summary>
    private const float VisibleSouth = -230f, VisibleNorth = 260f;

    private const float ReachableNorth = 67f;
    private const float WaterLevel = -1.1f;

    private const float BridgeZ = -6.5f;
    private const float HalfBridgeWidth = 2.6f;

    private const float StepsWidth = 2.4f, SwimmingPlaceZ = 24f;
    /// <summary>
    /// The values are the southern edges of the steps, -2.8 and 24. They must rise from south to
    /// north, because Draw uses them to cut the railing into stretches.
    /// </summary>
    private static readonly float[] StepsZ = [BridgeZ + HalfBridgeWidth + 1.1f, SwimmingPlaceZ];

    /// <summary>
    /// The box reaches down to -3, below the top of the solid bed at -2, so there is no dry layer
    /// between water and bed.
    /// </summary>
    public static (Vector3 Min, Vector3 Max) Water => (new Vector3(West, -3f, BedSouth), new Vector3(East, WaterLevel, BedNorth));

    /// <summary>
    /// A point on the east bank at the middle of the northern steps: (-47.2, 0, 25.2).
    /// </summary>
    public static Vector3 SwimmingEntrance => new(East + 1.8f, 0f, SwimmingPlaceZ + (StepsWidth / 2f));

    public static Model Draw()
    {
        var m = new Model();
        m.Paint(Palette.Sky, Finish.Water).Floor(West, VisibleSouth, East, VisibleNorth, WaterLevel);
        m.Solid(new Vector3(West - 1f, -3f, BedSouth), new Vector3(East + 1f, -2f, BedNorth));
        foreach (float x in (ReadOnlySpan<float>)[West, East])
        {
            // Points from the bank to the water: +1 in the west, -1 in the east. The exact
            // comparison works because x is taken straight from the same constants.
            float inwards = x == West ? 1f : -1f;
            m.Paint(Palette.StoneDark).Plate(
                new Vector3(x, 0f, VisibleSouth), new Vector3(inwards * 0.5f, WaterLevel - 0.3f, 0f),
                Vector3.UnitZ * (VisibleNorth - VisibleSouth), new Vector3(-inwards * 0.2f, 0f, 0f));
            m.Paint(Palette.Stone).Block(new Vector3(x - 0.35f, -0.1f, VisibleSouth), new Vector3(x + 0.35f, 0.12f, VisibleNorth), 0.03f);
            Railing(m, x - (inwards * 0.1f), -26f, BridgeZ - HalfBridgeWidth);
            float from = BridgeZ + HalfBridgeWidth;
            // Walks north and leaves a gap in the railing for each flight of steps. The stretches
            // run from -3.9 to -2.8, -0.4 to 24 and, after the loop, 26.4 to 67; the bridge fills
            // the gap south of them.
            foreach (float z in StepsZ)
            {
                Railing(m, x - (inwards * 0.1f), from, z);
                WaterSteps(m, x, inwards, z);
                from = z + StepsWidth;
            }

            Railing(m, x - (inwards * 0.1f), from, ReachableNorth);
            // Min and Max keep the corners in order on both banks. The wall ends at 0.38 m and
            // -0.35, just inside the first step's 0.4 m and -0.28, so it doesn't stick out of the
            // steps.
            m.Solid(new Vector3(MathF.Min(x, x + (inwards * 0.38f)), -3f, BedSouth), new Vector3(MathF.Max(x, x + (inwards * 0.38f)), -0.35f, BedNorth));
        }

        Bridge(m);
        Promenade(m);
        // The two lines of floats lie where the railings end, and their obstacles close the river
        // to swimmers there.
        Floats(m, -26f);
        Floats(m, ReachableNorth);
        foreach (var (x, z, yaw) in (ReadOnlySpan<(float, float, float)>)[(-52f, 7f, 8f), (-57.4f, 21f, 172f), (-51.8f, -17f, -12f)])
        {
            m.Put(Boat.Prop, new Vector3(x, WaterLevel - 0.12f, z), yaw)
                .Thing(MooredBoat.Name, new Vector3(x < (West + East) / 2f ? West - 0.3f : East + 0.3f, 0.6f, z));
        }

        return m;
    }

    private static void WaterSteps(Model m, float x, float inwards, float z)
    {
        Ground.Path(m, new Vector2(x - (inwards * 1.1f), z + (StepsWidth / 2f)), new Vector2(x - (inwards * 0.35f), z + (StepsWidth / 2f)), StepsWidth);
        for (int i = 0; i < 6; i++)
        {
            // Each step goes 0.4 m farther out and 0.28 m deeper: number 0 ends at -0.28, number 5
            // at -1.68. The blocks reach down to -2.1, slightly into the bed at -2, so no gap
            // shows beneath them.
            var (from, to, top) = (x + (inwards * 0.4f * i), x + (inwards * 0.4f * (i + 1)), -0.28f * (i + 1));
            var (min, max) = (new Vector3(MathF.Min(from, to), -2.1f, z), new Vector3(MathF.Max(from, to), top, z + StepsWidth));
            m.Paint(Palette.Stone.Vary(i, 0.05f)).Block(min, max, 0.02f);
            m.Solid(min, max);
        }

        foreach (float side in (ReadOnlySpan<float>)[z, z + StepsWidth])
        {
            var (top, end) = (new Vector3(x - (inwards * 0.1f), 1f, side), new Vector3(x + (inwards * 2f), -0.4f, side));
            m.Post(Palette.Red, top.X, 0f, side, 0.18f, 1.1f, 0.18f, 0.02f);
            m.Rod(Palette.Red, top, end, 0.045f, 8);
            m.Rod(Palette.Red, end, end with { Y = -2f }, 0.045f, 8);
        }
    }

    private static void Floats(Model m, float z)
    {
        for (int i = 0; i < 15; i++)
        {
            float x = West + 0.6f + (i * 0.7f);
            m.Paint(i % 2 == 0 ? Palette.Red : Palette.White).Ball(new Vector3(x, WaterLevel + 0.03f, z + (0.25f * MathF.Sin(i * 0.45f))), 0.15f);
        }

        // The obstacle overlaps both banks by half a metre and rises to 4 m, well above the
        // floats, so there is no way round or over them.
        m.Solid(new Vector3(West - 0.5f, -3f, z - 0.3f), new Vector3(East + 0.5f, 4f, z + 0.3f), isOpen: true);
    }

    private static void Railing(Model m, float x, float from, float to)
    {
        int posts = (int)((to - from) / 2f);
        for (int i = 0; i <= posts; i++)
        {
            m.Post(Palette.White, x, 0f, from + ((to - from) * i / posts), 0.12f, 0.85f, 0.12f, 0.02f);
        }

        m.Paint(Palette.White).Block(new Vector3(x - 0.05f, 0.78f, from), new Vector3(x + 0.05f, 0.86f, to));
        m.Paint(Palette.White).Block(new Vector3(x - 0.03f, 0.4f, from), new Vector3(x + 0.03f, 0.46f, to));
        // The obstacle is 2.5 m high although the top bar ends at 0.86, which keeps people from
        // jumping over into the river.
        m.Solid(new Vector3(x - 0.1f, 0f, from), new Vector3(x + 0.1f, 2.5f, to), isOpen: true);
    }

    private static void Bridge(Model m)
    {
        const int Pieces = 10;
        var (from, to) = (West - 1.5f, East + 1.5f);
        // The squared sine makes the deck start and end level: 0.04 at both ends, 1.14 in the
        // middle. The ends lie 1.5 m beyond the banks.
        Vector3 Deck(int i)
        {
            float t = (float)i / Pieces;
            return new Vector3(from + ((to - from) * t), 0.04f + (1.1f * MathF.Sin(t * MathF.PI) * MathF.Sin(t * MathF.PI)), BridgeZ);
        }

        for (int i = 0; i < Pieces; i++)
        {
            var (a, b) = (Deck(i), Deck(i + 1));
            var way = b - a;
            var side = Vector3.UnitZ * HalfBridgeWidth;
            for (int plank = 0; plank < 4; plank++)
            {
                // Planks start a quarter of a piece apart but are only 0.235 of it long, which
                // leaves a gap of about 2 cm.
                m.Paint(Palette.WoodLight.Vary((i * 4) + plank, 0.07f), Finish.Airy).Plate(a + (way * (plank / 4f)) - side, way * 0.235f, side * 2f, Vector3.UnitY * -0.2f);
            }

            var turn = Angles.Look(way);
            // The box is sunk by half its thickness along its own upward direction, so its top
            // lies on the line from a to b. The extra 0.02 m makes neighbours overlap, so feet
            // don't catch at the joints.
            m.Solids.Add(new Solid(((a + b) / 2f) - (Vector3.Transform(Vector3.UnitY, turn) * 0.15f), new Vector3(HalfBridgeWidth * 2f, 0.3f, way.Length() + 0.02f), turn));
            foreach (float z in (ReadOnlySpan<float>)[-HalfBridgeWidth, HalfBridgeWidth])
            {
                var edge = Vector3.UnitZ * z;
                m.Paint(Palette.Red).Plate(a + edge - new Vector3(0f, 0.3f, 0.08f), way, Vector3.UnitY * 0.42f, Vector3.UnitZ * 0.16f);
                m.Paint(Palette.Red).Plate(a + edge + new Vector3(0f, 0.85f, -0.05f), way, Vector3.UnitY * 0.1f, Vector3.UnitZ * 0.1f);
                m.Paint(Palette.Red).Plate(a + edge + new Vector3(0f, 0.45f, -0.03f), way, Vector3.UnitY * 0.06f, Vector3.UnitZ * 0.06f);
                // A post is set only at the start of a piece; the thicker posts after the loop
                // stand at both ends of the bridge.
                m.Post(Palette.Red, a.X, a.Y, BridgeZ + z, 0.16f, 1.02f, 0.16f, 0.02f);
                // Centred 1 m above the deck and 2 m high, this side obstacle starts at the deck
                // and ends well above the handrail.
                m.Solids.Add(new Solid(((a + b) / 2f) + edge + Vector3.UnitY, new Vector3(0.2f, 2f, way.Length()), turn));
            }
        }

        foreach (float x in (ReadOnlySpan<float>)[from, to])
        {
            foreach (float z in (ReadOnlySpan<float>)[-HalfBridgeWidth, HalfBridgeWidth])
            {
                m.Post(Palette.Red, x, 0f, BridgeZ + z, 0.3f, 1.35f, 0.3f, 0.03f);
                m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, 1.5f, BridgeZ + z), 0.17f, 2);
                // The light sits at 0.7 of the post's distance from the middle, over the deck and
                // clear of the glowing ball.
                m.Lamp(new Vector3(x, 1.6f, BridgeZ + (z * 0.7f)), 7f, 0.8f);
            }
        }
    }

    private static void Promenade(Model m)
    {
        Ground.Path(m, new Vector2(-46.6f, -3.6f), new Vector2(-46.6f, 66f), 2.6f, Palette.Sand);
        for (int i = 0; i < 9; i++)
        {
            float z = 3f + (i * 7f);
            m.Thing("props/tree-cherry", new Vector3(-42.5f, 0f, z), i * 55f, 1.05f + (0.08f * (i % 3)));
            m.Put(i % 2 == 0 ? Bench.Prop : StreetLamp.Prop, new Vector3(-44.9f, 0f, z + 3.4f), -90f);
        }

        // The hedge closes the promenade between the river and the school yard at the height where
        // the railings end; as its obstacle is 4 m high, it can't be jumped.
        m.Paint(Palette.LeafDeep).Block(new Vector3(East, 0f, ReachableNorth), new Vector3(School.SchoolYard.West, 1.3f, ReachableNorth + 0.9f), 0.25f);
        m.Solid(new Vector3(East, 0f, ReachableNorth), new Vector3(School.SchoolYard.West, 4f, ReachableNorth + 0.9f));
        foreach (float z in StepsZ)
        {
            Signpost.Draw(m, new Vector3(East + 0.6f, 0f, z + StepsWidth + 0.6f), ("SWIMMING", 225f));
        }

        Ground.Tufts(m, new Vector2(-45f, 0f), new Vector2(-39f, 66f), 50, 2600);
    }
}
