/*
 * Builds the school grounds, from the gate at the origin to the fence at Z = North. Draw fills one
 * model in turn: paths and the round flower bed, the avenue, the old cherry with its ring seat,
 * the sports field, the fence with its trees, and the remaining corners; YardStories gets the
 * model last, with the tree's position. Paths, props and planting often agree only through
 * coordinates repeated in several methods, so check the others before moving anything. Flat ground
 * layers lie millimetres apart in height, and that order decides which one shows.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class SchoolYard
{
    // The southern edge is at Z = 0.
    public const float West = -38f;
    /// <summary>
    /// Measured for the yard; SchoolPlan.East and SchoolPlan.North are the building's own, 28 and
    /// 49.4.
    /// </summary>
    public const float East = 58f;
    public const float North = 68f;
    /// <summary>
    /// X and Z of the trunk. The path from the avenue, the round in AvenueBricks and the grass
    /// filter in Corners repeat 17 or 19 as literals, so moving the tree means changing those too.
    /// </summary>
    internal static readonly Vector2 OldTree = new(-19f, 17f);
    private static readonly Color Brick = Color.Lerp(Palette.Clay, Palette.Paving, 0.55f);

    public static Model Draw()
    {
        var m = new Model();
        Ways(m);
        Avenue(m);
        OldCherry(m);
        SportsField(m);
        Borders(m);
        Corners(m);
        YardStories.Draw(m, OldTree);
        return m;
    }

    private static void Ways(Model m)
    {
        // The 7.5 here and the 5.6 below equal the radii of the rounds drawn at (0, 30) and at
        // OldTree, so a path's end and its round must change together.
        Ground.PathBetween(m, new Vector2(0f, -0.5f), 0f, new Vector2(0f, 30f), 7.5f, 5f);
        m.Paint(Palette.Paving, Finish.Paving).Floor(-2.5f, -0.25f, 2.5f, 23f, 0.03f, 2f);
        AvenueBricks(m);
        Ground.Path(m, new Vector2(-30f, 35.6f), new Vector2(47f, 35.6f), 2.6f);
        Ground.PathBetween(m, new Vector2(-2.6f, 17f), 0f, OldTree, 5.6f, 2.2f);
        Ground.PathBetween(m, OldTree, 5.6f, OldTree + new Vector2(0f, 17.4f), 0f, 2.2f);
        Ground.Round(m, new Vector2(0f, 30f), 7.5f);
        Ground.Path(m, new Vector2(44f, 34.5f), new Vector2(44f, 37f), 3f);

        m.Paint(Palette.Stone).Lathe(new Vector3(0f, 0f, 30f), [new(2.5f, 0f), new(2.5f, 0.38f), new(2.2f, 0.38f), new(2.2f, 0.2f)], 40);
        m.Paint(Palette.Leaf).Disc(new Vector3(0f, 0.3f, 30f), Vector3.UnitY, 2.25f, 40);
        Flowers.Scatter(m, new Vector3(0f, 0.28f, 30f), 2f, 2f, 90, 4);
        for (int i = 0; i < 12; i++)
        {
            // Overlapping boxes make an almost round obstacle, without corners that stop walkers.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 24f);
            // Each box has its corners on a circle of radius 2.52, just outside the stone at 2.5.
            // Angles run from 3.75 to 86.25 degrees, giving boxes from 5.03 × 0.33 m to 0.33 ×
            // 5.03 m; symmetry covers the other quarters.
            m.SolidPost(new Vector3(0f, 0f, 30f), 5.04f * cos, 0.45f, 5.04f * sin);
        }

        m.Put(Bush.Prop, new Vector3(0f, 0.25f, 30f), 0f, 0.8f);
    }

    private static void AvenueBricks(Model m)
    {
        // The paving lies at 0.03. Above it come the lines at 0.034, cross bands at 0.036, the
        // round at 0.04 and 0.044, its petals at 0.048 and their centre at 0.052. A layer level
        // with the one below would flicker.
        const float Y = 0.034f;
        const float Line = 1.35f;
        var brick = m.Paint(Brick, Finish.Airy);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            brick.Tiles((side * Line) - 0.13f, 0f, (side * Line) + 0.13f, 22.6f, Y, 0.5f, 0.07f);
            Ground.Verge(m, new Vector2(side * 2.64f, 2.6f), new Vector2(side * 2.64f, 22.8f), 300 + (int)side);
        }

        for (int i = 0; i < 4; i++)
        {
            float z = 1.7f + (i * 5.6f);
            brick.Tiles(-2.5f, z - 0.22f, 2.5f, z + 0.22f, Y + 0.002f, 0.44f, 0.07f);
        }

        // Z = 17 is where the path to OldTree leaves the avenue. The round lies higher than the
        // side lines and the band at 18.5, so it covers them where they meet.
        var middle = new Vector3(0f, Y + 0.006f, 17f);
        m.Paint(Brick, Finish.Airy).Disc(middle, Vector3.UnitY, 1.7f, 32);
        m.Paint(Palette.Paving, Finish.Airy).Disc(middle + new Vector3(0f, 0.004f, 0f), Vector3.UnitY, 1.5f, 32);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Paint(Palette.Blossom.Vary(i, 0.03f), Finish.Airy).Disc(middle + new Vector3(sin * 0.72f, 0.008f, cos * 0.72f), Vector3.UnitY, 0.5f, 14);
        }

        m.Paint(Palette.Mustard, Finish.Airy).Disc(middle + new Vector3(0f, 0.012f, 0f), Vector3.UnitY, 0.28f, 14);
    }

    private static void Avenue(Model m)
    {
        for (int i = 0; i < 4; i++)
        {
            // The 5.6 m spacing is that of the cross bands in AvenueBricks, so the west lamps at z
            // + 2.8 stand level with the bands at 7.3, 12.9 and 18.5.
            float z = 4.5f + (i * 5.6f);
            m.Thing("props/tree-cherry", new Vector3(-5.4f, 0f, z), i * 70f, 1f + (0.1f * (i % 2)));
            m.Thing("props/tree-cherry", new Vector3(5.4f, 0f, z), 35f + (i * 95f), 1.1f - (0.1f * (i % 2)));
            Flowers.Petals(m, new Vector3(-4f, 0f, z) + new Vector3(0f, 0.058f, 0f), 2.8f, 2.8f, 34, 10 + i);
            Flowers.Petals(m, new Vector3(4f, 0f, z) + new Vector3(0f, 0.058f, 0f), 2.8f, 2.8f, 34, 20 + i);
            m.Put(StreetLamp.Prop, new Vector3(-3f, 0f, z + 2.8f), 90f);
            if (i > 0)
            {
                m.Put(StreetLamp.Prop, new Vector3(3f, 0f, z), -90f);
            }

            m.Put(i % 2 == 0 ? Bench.Prop : FlowerBed.Prop, new Vector3(3.4f, 0f, z + 2.8f), -90f);
        }

        m.Put(FlowerBed.Prop, new Vector3(3.4f, 0f, 5.2f), -90f);

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Put(Bench.Prop, new Vector3(side * 7f, 0f, 31f), side * -90f);
            m.Put(StreetLamp.Prop, new Vector3(side * 7.6f, 0f, 33f), side * -90f);
            m.Thing("props/tree-round", new Vector3(side * 10.5f, 0f, 30f), side * 40f, 1.1f);
        }
    }

    private static void OldCherry(Model m)
    {
        Ground.Round(m, OldTree, 5.6f, Palette.Sand);
        var at = new Vector3(OldTree.X, 0f, OldTree.Y);
        m.Thing("props/tree-cherry", at, 20f, 2.1f, "OldCherryTree");

        for (int i = 0; i < 8; i++)
        {
            var side = new Model();
            // At 1.5 m from the centre a side of an octagon is about 1.24 m long, so eight boards
            // of 1.3 m close the ring.
            side.Post(Palette.WoodLight.Vary(i), 0f, 0.31f, 1.5f, 1.3f, 0.05f, 0.45f, 0.015f);
            // One leg near a single end is enough, since the next side's leg stands by the other
            // end.
            side.Post(Palette.Teal, 0.5f, 0f, 1.5f, 0.07f, 0.31f, 0.35f);
            side.Seat(new Vector3(0f, 0.36f, 1.55f));
            side.SolidPost(new Vector3(0f, 0f, 1.5f), 1.2f, 0.35f, 0.45f);
            m.Put(side, at, i * 45f);
        }

        Flowers.Petals(m, at + new Vector3(0f, 0.058f, 0f), 7.5f, 7.5f, 170, 1);

        Signpost.Draw(m, new Vector3(-3.3f, 0f, 19f), ("OLD CHERRY", -90f), ("GYM", 60f), ("TOWN", 180f));
        m.Put(Bench.Prop, at + new Vector3(-6.5f, 0f, 0f), 90f);
        m.Put(WashBasin.Prop, new Vector3(-33f, 0f, 30f), 90f);
    }

    private static void SportsField(Model m)
    {
        m.Paint(Palette.Clay, Finish.Airy).Floor(13f, 4f, 53f, 31f, 0.02f);
        m.Paint(Palette.Sand, Finish.Airy).Floor(17f, 7.5f, 49f, 27.5f, 0.035f);
        var white = m.Paint(Palette.White, Finish.Airy);
        foreach (var (x, z, w, d) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (18f, 8.5f, 30f, 0.12f), (18f, 26.4f, 30f, 0.12f), (18f, 8.5f, 0.12f, 18f), (48f, 8.5f, 0.12f, 18f), (33f, 8.5f, 0.12f, 18f),
                (13.9f, 4.8f, 38.2f, 0.1f), (13.9f, 30.1f, 38.2f, 0.1f), (13.9f, 4.8f, 0.1f, 25.4f), (52f, 4.8f, 0.1f, 25.4f),
            ])
        {
            // Each entry is a corner, a width and a depth: first the pitch outline and halfway
            // line, then the outer line on the clay.
            white.Floor(x, z, x + w, z + d, 0.05f);
        }

        white.Disc(new Vector3(33.06f, 0.048f, 17.5f), Vector3.UnitY, 2.6f, 28);
        // Covering all but the outer 0.15 m of the white disc leaves a ring. At 0.056 the sand
        // also lies above the lines at 0.05, so it hides the halfway line inside the circle.
        m.Paint(Palette.Sand, Finish.Airy).Disc(new Vector3(33.06f, 0.056f, 17.5f), Vector3.UnitY, 2.45f, 28);
        m.Put(Goal.Prop, new Vector3(18f, 0f, 17.5f), 90f);
        m.Put(Goal.Prop, new Vector3(48f, 0f, 17.5f), -90f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Bench.Prop, new Vector3(24f + (i * 8f), 0f, 32.2f), 180f);
        }
    }

    private static void Borders(Model m)
    {
        SchoolFence.Draw(m, new Vector2(West, 0f), new Vector2(-4.2f, 0f));
        SchoolFence.Draw(m, new Vector2(4.2f, 0f), new Vector2(East, 0f));
        SchoolFence.Draw(m, new Vector2(East, 0f), new Vector2(Street.East + 0.3f, 0f));
        SchoolFence.Draw(m, new Vector2(East, 0f), new Vector2(East, North));
        SchoolFence.Draw(m, new Vector2(East, North), new Vector2(West, North));
        SchoolFence.Draw(m, new Vector2(West, North), new Vector2(West, 0f));
        m.Put(SchoolFence.Gate, Vector3.Zero);
        for (int i = 0; i < 12; i++)
        {
            float x = -34f + (i * 8.2f);
            // Skips the trees at X = -1.2 and 7, which keeps the gateway between -4.2 and 4.2
            // clear.
            if (MathF.Abs(x) > 7f)
            {
                m.Thing(i % 3 == 1 ? "props/tree-tall" : "props/tree-round", new Vector3(x, 0f, x > 10f ? 2f : 3f), i * 50f, 0.95f + (0.07f * (i % 3)));
            }

            m.Thing(i % 2 == 1 ? "props/tree-tall" : "props/tree-round", new Vector3(-35f + (i * 8f), 0f, 63.5f), i * 40f, 1.2f + (0.1f * (i % 3)));
        }
    }

    private static void Corners(Model m)
    {
        for (int i = 0; i < 7; i++)
        {
            m.Put(Bicycle.Of(i * 3), new Vector3(8.2f + (i * 0.62f), 0f, 1.5f), 180f + (9f * (Palette.Chance(i) - 0.5f)));
        }

        m.Paint(Palette.RoofBlue).Plate(new Vector3(7.6f, 2f, 0.5f), Vector3.UnitX * 4.8f, new Vector3(0f, 0.25f, 2f), Vector3.UnitY * 0.06f);
        // A level box from 2 to 2.3 m stands in for the sloping roof.
        m.SolidOverhead(new Vector3(10f, 2.15f, 1.5f), new Vector3(4.8f, 0.3f, 2f));
        m.Post(Palette.White, 7.8f, 0f, 0.7f, 0.08f, 2f, 0.08f);
        m.Post(Palette.White, 12.2f, 0f, 0.7f, 0.08f, 2f, 0.08f);
        for (int i = 0; i < 9; i++)
        {
            m.Put(Bush.Prop, new Vector3(-27f + (i * 2.2f), 0f, 33.4f), i * 60f, 0.9f + (0.15f * (i % 2)));
            m.Put(Bush.Prop, new Vector3(10f + (i * 2f), 0f, 33.4f), i * 80f, 0.9f + (0.15f * (i % 3)));
        }

        for (int i = 0; i < 13; i++)
        {
            float x = -26f + (i * 4f);
            m.Put(Bush.Prop, new Vector3(x, 0f, 50.6f), i * 60f, 0.8f + (0.3f * (i % 2)));
            if (i % 3 != 0)
            {
                // Here i % 3 is 1 or 2, so the beds lie in rows at Z = 56.6 and 58.2.
                m.Put(FlowerBed.Prop, new Vector3(x, 0f, 55f + (i % 3 * 1.6f)), 0f, 1.3f);
            }
        }

        Ground.Path(m, new Vector2(-32.2f, 53f), new Vector2(30f, 53f), 1.8f, Palette.Sand);
        m.Put(Bench.Prop, new Vector3(-14f, 0f, 54.6f), 180f);
        m.Put(Bench.Prop, new Vector3(10f, 0f, 54.6f), 180f);
        m.Put(Shed.Prop, new Vector3(-30.5f, 0f, 56.4f), 180f);
        m.Thing("props/tree-round", new Vector3(-31f, 0f, 10f), 0f, 1.25f);
        m.Thing("props/tree-tall", new Vector3(-33f, 0f, 22f), 0f, 1.2f);
        m.Thing("props/tree-round", new Vector3(-9.5f, 0f, 24.5f), 90f, 1f);
        m.Thing("props/tree-tall", new Vector3(-33.5f, 0f, 46f), 0f, 1.3f);
        m.Thing("props/tree-tall", new Vector3(31f, 0f, 55f), 30f, 1.3f);
        // The filter keeps tufts off the round under the tree, radius 5.6, and off the two paths
        // that meet there, each 2.2 m wide: 1.4 is half of that plus 0.3.
        Ground.Tufts(
            m, new Vector2(-36f, 4f), new Vector2(-8f, 32f), 130, 100,
            static at => Vector2.Distance(at, OldTree) > 6f && MathF.Abs(at.Y - 17f) > 1.4f && MathF.Abs(at.X + 19f) > 1.4f);
        Ground.Tufts(m, new Vector2(6f, 3f), new Vector2(12f, 30f), 30, 900);
        Ground.Tufts(m, new Vector2(-36f, 52f), new Vector2(32f, 66f), 60, 1700);
    }
}
