/*
 * Builds the outside of one wing, its roof, porch and bell tower, along with smaller pieces such
 * as a railway platform, a water barrel, a pig house, worn flooring, ivy and numbered hatches. The
 * fixed pieces are Prop fields whose static lambdas fill the model they are handed, while the
 * pieces that vary are methods that return a new Model for the caller to place. Roof is laid out
 * in the wing's own coordinates from the wall constants; the others are built around a local
 * origin, so whoever places them decides where they stand. Scatter comes from Palette.Chance with
 * an index made from loop counters and seeds, so no random state is kept here and the order of
 * building does not matter to it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>Models that only the Willow Wing has, such as its roof and bell tower.</summary>
internal static class WillowWing
{
    /// <summary>
    /// Roof cuts its opening from these numbers, but Tower does not read them, so the place where
    /// Tower is put has to agree with them. The tower's walls stand 2.2 from its centre; a half
    /// width of 2.19 lets the roof run 0.01 into them and leaves no gap.
    /// </summary>
    private const float TowerX = 13f, TowerZ = 15.4f, TowerHalfWidth = 2.19f;

    // The southern wall, which is the front, stands at Z = 0.
    private const float West = -20.5f, East = 20.5f, North = 19.4f, EavesHeight = 3.1f;

    public static readonly Prop Roof = new(static m =>
    {
        // With these values the roof runs from Y 3.05 at the eaves to 7.5 at the ridge, and from Z
        // -0.7 to 20.1, which puts the ridge at Z 9.7, the same as North / 2 where the gables
        // peak.
        const float RoofOverhang = 0.7f, Rise = 4.4f;
        Vector3 low = new(West - RoofOverhang, EavesHeight - 0.05f, -RoofOverhang), high = new(East + RoofOverhang, EavesHeight + Rise, North + RoofOverhang);
        var whole = new Model().SaddleRoof(Palette.RoofBlue, low, high, 0.24f);
        // Only the solids of the unbroken roof are kept. What is drawn comes from the separate
        // pieces below, so the opening is seen but does not exist in the solids, and a change to
        // low or high reaches both.
        m.Solids.AddRange(whole.Solids);
        m.Paint(Palette.RoofBlue).Saddle(low, high with { X = TowerX - TowerHalfWidth }, 0.24f);
        m.Paint(Palette.RoofBlue).Saddle(low with { X = TowerX + TowerHalfWidth }, high, 0.24f);

        // The roof has a hole inside the tower, so that the bell is visible from below.
        float ridge = (low.Z + high.Z) / 2f;
        // The two saddles stop at the tower's sides, X 10.81 and 15.19, and these strips fill the
        // space between them in front of and behind the tower. They run over Z -0.7 to 9.7, 9.7 to
        // 13.21 and 17.59 to 20.1. The split at the ridge is needed because a flat plate cannot
        // follow both slopes.
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(low.Z, ridge), (ridge, TowerZ - TowerHalfWidth), (TowerZ + TowerHalfWidth, high.Z)])
        {
            var (a, b) = (On(from), On(to));
            m.Paint(Palette.RoofBlue).Plate(a, Vector3.UnitX * (TowerHalfWidth * 2f), b - a, Vector3.UnitY * 0.24f);
        }

        // Gives the point on the roof line at the tower's west side, falling evenly from the ridge
        // on both slopes. At Z 13.21 the height is 7.5 - 4.45 * 3.51 / 10.4, about 6.0.
        Vector3 On(float z) => new(TowerX - TowerHalfWidth, high.Y - ((high.Y - low.Y) * MathF.Abs(z - ridge) / (ridge - low.Z)), z);

        for (int i = 0; i < 90; i++)
        {
            // Patches are kept to the front slope, which the tower does not reach since its near
            // side is behind the ridge. Y follows the slope and adds 0.25, just more than the 0.24
            // thickness, so that they lie on top. A chance of 0.5 gives Z 4.35 and Y about 5.46.
            float z = low.Z + 0.3f + ((ridge - low.Z - 0.9f) * Palette.Chance(i + 300)), slope = (high.Y - low.Y) / (ridge - low.Z);
            var at = new Vector3(low.X + 0.4f + ((high.X - low.X - 2f) * Palette.Chance(i + 500)), low.Y + ((z - low.Z) * slope) + 0.25f, z);
            m.Paint(i % 3 == 0 ? Palette.LeafDeep.Shade(1.1f) : Palette.RoofBlue.Shade(i % 2 == 0 ? 0.86f : 1.13f)).Sheet(
                at, new Vector3(0f, slope, 1f) * 0.4f, Vector3.UnitX * (0.5f + (0.5f * (i % 3))));
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var (n, x) = (Vector3.UnitX * side, side > 0f ? East : West);
            var gable = m.Paint(Palette.Plaster);
            // One corner order serves both ends, though the two triangles face opposite ways, so
            // the normal is passed as well to say from which side each is seen.
            gable.TriangleSeenFrom(
                gable.Corner(new Vector3(x, EavesHeight, 0f), n), gable.Corner(new Vector3(x, EavesHeight, North), n),
                gable.Corner(new Vector3(x, EavesHeight + Rise - 0.3f, North / 2f), n), n);
            // The white disc ends 0.08 outside the wall and the pane lies at 0.09, so the pane is
            // not hidden. Their radii of 0.8 and 0.66 leave a white rim of 0.14.
            m.Rod(Palette.White, new Vector3(x, EavesHeight + 1.9f, North / 2f), new Vector3(x + (side * 0.08f), EavesHeight + 1.9f, North / 2f), 0.8f, 20);
            m.Paint(Palette.Sky, Finish.Pane).Disc(new Vector3(x + (side * 0.09f), EavesHeight + 1.9f, North / 2f), n, 0.66f, 20);
        }

        foreach (var (x, z, width, depth) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (-10.9f, -0.11f, 19.4f, 0.08f), (10.9f, -0.11f, 19.4f, 0.08f), (0f, North + 0.11f, 41.2f, 0.08f), (West - 0.11f, North / 2f, 0.08f, 19.6f),
                (East + 0.11f, North / 2f, 0.08f, 19.6f),
            ])
        {
            // The front is made of two lengths, each 19.4 wide and centred 10.9 from the middle,
            // which leaves X -1.2 to 1.2 open. The white band is 0.04 deeper than the brick one.
            m.Post(Palette.Brick, x, -0.2f, z, width, 0.8f, depth, 0.01f).Post(Palette.White, x, EavesHeight - 0.3f, z, width, 0.24f, depth + 0.04f, 0.01f);
        }

        foreach (var (x, y, columns) in (ReadOnlySpan<(float, float, int)>)
            [(-17.8f, 1.7f, 1), (-14f, 2.45f, 3), (-9.6f, 0.8f, 2), (6.7f, 1.1f, 1), (11.9f, 2.3f, 2), (17.4f, 0.75f, 3)])
        {
            Bricks(m, new Vector3(x, y, -0.08f), columns, (int)x);
        }

        for (int i = 0; i < 4; i++)
        {
            float at = -15f + (i * 10f);
            m.Post(Palette.Plaster, at, EavesHeight + 0.2f, 2.2f, 1.8f, 1.7f, 2.4f).Post(Palette.White, at, EavesHeight + 0.7f, 0.99f, 1.2f, 0.9f, 0.06f);
            // The sheet starts at the right and runs towards -X because the first edge crossed
            // with the second gives the side it faces, here -Z, out of the front. The tower walls
            // run towards +X to face +Z, and floor sheets go Z then X to face up. Swapping the
            // edges turns a sheet over.
            m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(at + 0.52f, EavesHeight + 0.78f, 0.95f), Vector3.UnitX * -1.04f, Vector3.UnitY * 0.74f);
            m.Paint(Palette.RoofBlue.Shade(0.92f)).Saddle(new Vector3(at - 1.2f, EavesHeight + 1.8f, 0.7f), new Vector3(at + 1.2f, EavesHeight + 2.3f, 4f), 0.1f);
        }
    });

    public static readonly Prop Porch = new(static m =>
    {
        // The porch reaches out from the front wall, so its parts have negative Z. The roof covers
        // Z -3.2 to -0.12 and its underside at 2.75 sits a little below the post tops at 2.8,
        // which hides the joint.
        m.Post(Palette.RoofBlue, 0f, 2.75f, -1.66f, 5.6f, 0.18f, 3.08f, 0.05f);
        foreach (float x in (ReadOnlySpan<float>)[-2.4f, 2.4f])
        {
            m.Post(Palette.White, x, -0.1f, -2.8f, 0.26f, 2.9f, 0.26f, 0.03f).SolidPost(new Vector3(x, 0f, -2.8f), 0.3f, 2.8f, 0.3f);
        }

        var faded = Color.Lerp(Palette.Navy, Palette.Stone, 0.42f);
        m.Post(Palette.Stone, 0f, 2.91f, -3.1f, 4.32f, 0.68f, 0.08f, 0.02f).Post(faded, 0f, 2.95f, -3.1f, 4.2f, 0.6f, 0.1f, 0.02f);
        // The sign's details are made facing +Z and then turned half round to face away from the
        // house. The board's front is 0.05 from its centre, so flecks at 0.051 and letters at 0.06
        // end up just outside it.
        var sign = new Model();
        for (int i = 0; i < 16; i++)
        {
            // Flecks go along the top or bottom edge of the board only, which leaves the middle,
            // at 3.25, clear for the letters.
            float x = -1.95f + (3.9f * Palette.Chance(i + 70)), y = Palette.Chance(i + 90) > 0.5f ? 3.5f : 2.97f;
            sign.Post(i % 3 == 0 ? Palette.WoodLight : faded.Shade(1.16f), x, y, 0.051f, 0.08f + (0.2f * Palette.Chance(i + 110)), 0.045f, 0.004f);
        }

        Lettering.Write(sign, "WILLOW WING", new Vector3(0f, 3.25f, 0.06f), 0.34f, Palette.Cream);
        m.Put(sign, new Vector3(0f, 0f, -3.1f), 180f);
        m.Lamp(new Vector3(0f, 2.4f, -1.6f), 8f, 1.1f);
    });

    /// <summary>
    /// Lengthens the walls and lifts what stands on them by the same amount, so the two stay
    /// joined. The walls end at 3 + 7.6 + 1.7 = 12.3, and the ledge, built at 10.5, begins at 12.2
    /// and covers their upper edge.
    /// </summary>
    private const float TowerRise = 1.7f;

    /// <summary>The bell has no rope, and players must be able to see that.</summary>
    public static readonly Prop Tower = new(static m =>
    {
        // Collects the ledges, belfry, roof, bell and clocks at their heights before the lift.
        // Parts that should not move with TowerRise go straight into m.
        var top = new Model();
        for (int side = 0; side < 4; side++)
        {
            var wall = new Model();
            // Each wall is built facing +Z and turned into place with its wear already on it, so
            // Weather needs to know only one direction.
            wall.Paint(Palette.Plaster).Sheet(new Vector3(-2.2f, 3f, 2.2f), Vector3.UnitX * 4.4f, Vector3.UnitY * (7.6f + TowerRise));
            Weather(wall, side);
            m.Put(wall, Vector3.Zero, side * 90f);
            var ledge = new Model().Post(Palette.White, 0f, 10.5f, 2.15f, 4.9f, 0.24f, 0.6f, 0.05f);
            top.Put(ledge, Vector3.Zero, side * 90f);
        }

        top.Post(Palette.White, 0f, 13.1f, 0f, 4.9f, 0.2f, 4.9f, 0.05f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-2f, -2f), (2f, -2f), (-2f, 2f), (2f, 2f)])
        {
            top.Post(Palette.White, x, 10.7f, z, 0.36f, 2.5f, 0.36f, 0.03f);
        }

        // The profile gives radius and height, and four sides make it a pyramid.
        top.Paint(Palette.RoofBlue).Lathe(new Vector3(0f, 13.3f, 0f), [new(0f, 0f), new(3.7f, 0f), new(3.5f, 0.16f), new(0f, 4.2f)], 4);
        top.Rod(Palette.Mustard, new Vector3(0f, 17.3f, 0f), new Vector3(0f, 18.4f, 0f), 0.04f);
        // The profile climbs down the inside of the bell, crosses the lip between 0.72 and 0.78,
        // and goes up the outside. That gives the bell a thickness and an inner face, which can be
        // seen from below.
        top.Paint(Palette.Mustard.Shade(0.85f)).Lathe(new Vector3(0f, 11.2f, 0f),
            [new(0f, 1.1f), new(0.16f, 1.08f), new(0.45f, 0.86f), new(0.59f, 0.2f), new(0.72f, 0f), new(0.78f, 0f), new(0.64f, 0.2f), new(0.5f, 0.9f), new(0.2f, 1.2f),
                new(0f, 1.25f)], 20);
        top.Rod(Palette.MetalDark, new Vector3(0f, 12.3f, 0f), new Vector3(0f, 11.3f, 0f), 0.03f, 6).Paint(Palette.MetalDark).Ball(new Vector3(0f, 11.22f, 0f), 0.13f, 2);
        top.Rod(Palette.WoodDark, new Vector3(-2f, 12.6f, 0f), new Vector3(2f, 12.6f, 0f), 0.09f);
        for (int side = 0; side < 4; side++)
        {
            var clock = new Model();
            clock.Rod(Palette.Navy, new Vector3(0f, 8.4f, 2.2f), new Vector3(0f, 8.4f, 2.3f), 1.3f, 28);
            clock.Paint(Palette.White).Disc(new Vector3(0f, 8.4f, 2.36f), Vector3.UnitZ, 1.14f, 28);
            for (int hour = 0; hour < 12; hour++)
            {
                // Sine is used for X and cosine for Y so that hour 0 is at the top and the hours
                // go clockwise when seen from +Z. Hour 3 lands at X 0.95, level with the centre.
                var (sin, cos) = MathF.SinCos(hour * MathF.Tau / 12f);
                clock.Paint(Palette.Navy).Ball(new Vector3(sin * 0.95f, 8.4f + (cos * 0.95f), 2.37f), 0.06f, 1);
            }

            // The clock has stopped at thirteen minutes past six.
            clock.Rod(Palette.Red, new Vector3(0f, 8.4f, 2.42f), new Vector3(0.07f, 7.8f, 2.42f), 0.045f)
                .Rod(Palette.Navy, new Vector3(0f, 8.4f, 2.46f), new Vector3(-0.9f, 8.55f, 2.46f), 0.035f);
            top.Put(clock, Vector3.Zero, side * 90f);
        }

        m.Put(top, new Vector3(0f, TowerRise, 0f));

        m.Rod(Palette.Metal, new Vector3(2.4f, 5.3f, -1f), new Vector3(2.4f, 10.4f, -1f), 0.09f, 10)
            .Rod(Palette.Metal, new Vector3(2.4f, 6.2f, -1f), new Vector3(2.22f, 6.1f, -1f), 0.09f, 10);
    });

    /// <summary>
    /// Puts three patches of bare brick and six streaks on a wall that still faces +Z. Patch
    /// heights start from 6.2, 8.1 and 10.0, which spreads them up the wall. The depths of 2.205
    /// and 2.202 lie just beyond the plaster at 2.2; a smaller depth could bury them.
    /// </summary>
    private static void Weather(Model wall, int number)
    {
        for (int spot = 0; spot < 3; spot++)
        {
            var at = new Vector3(-1.3f + (2.6f * Palette.Chance((number * 7) + spot)), 6.2f + (spot * 1.9f) + (0.6f * Palette.Chance((number * 5) + spot + 20)), 2.205f);
            Bricks(wall, at, 3, number * 9);
        }

        for (int i = 0; i < 6; i++)
        {
            wall.Post(Palette.Plaster.Shade(0.88f), -0.95f + (i * 0.38f), 7.5f - (0.9f * Palette.Chance(i + number)), 2.202f, 0.07f, 1.2f, 0.008f);
        }
    }

    /// <summary>
    /// Lays four rows of the given number of columns, with odd rows moved 0.13 sideways for a
    /// running bond. The steps of 0.27 and 0.13 around bricks of 0.25 by 0.11 leave joints of 0.02.
    /// With three columns, brick 7 is in row 2, column 1. Zero columns lay nothing. The seed
    /// changes only the colours and can be negative, as it is for patches left of the centre.
    /// </summary>
    private static void Bricks(Model m, Vector3 at, int columns, int seed)
    {
        for (int i = 0; i < columns * 4; i++)
        {
            int row = i / columns;
            m.Post(Palette.Clay.Vary(i + seed, 0.08f), at.X + ((i % columns) * 0.27f) + (row % 2 * 0.13f), at.Y + (row * 0.13f), at.Z, 0.25f, 0.11f, 0.02f);
        }
    }

    /// <summary>Wear on an old floor: a worn middle, scratches, and some replaced tiles.</summary>
    public static Model Worn(float width, float depth, Color floor, string finish)
    {
        const float Tile = 0.5f;
        var m = new Model();
        // The finish has to match the name of a Finish member, including its case; an unknown name
        // makes Enum.Parse throw.
        var draft = m.Paint(floor, Enum.Parse<Finish>(finish));
        var rubbed = Color.Lerp(floor, Color.FromHex("#9C8266"), 0.5f);
        var (half, far) = (width / 2f, depth / 2f);
        Rub();
        // The number of marks grows with the area, and every third one is a tile. A floor of 6 by
        // 4 gets 8 marks, three tiles and five scratches, while one with an area below 3 gets
        // none. They lie at 0.019, above the worn patch at 0.014, so that the two do not share a
        // plane.
        for (int i = 0; i < (int)(width * depth / 3f); i++)
        {
            var at = new Vector3((Palette.Chance(i + 700) - 0.5f) * (width - 0.9f), 0.019f, (Palette.Chance(i + 800) - 0.5f) * (depth - 0.9f));
            if (i % 3 == 0)
            {
                (at.X, at.Z) = (MathF.Round(at.X / Tile) * Tile, MathF.Round(at.Z / Tile) * Tile);
                draft.Color = i % 2 == 0 ? floor.Shade(0.86f) : Color.Lerp(floor, Palette.Clay, 0.3f);
                draft.Sheet(at, Vector3.UnitZ * Tile, Vector3.UnitX * Tile);
            }
            else
            {
                draft.Color = rubbed.Shade(0.9f);
                draft.Sheet(at, new Vector3(0.3f * (Palette.Chance(i) - 0.5f), 0f, 0.3f + (0.5f * Palette.Chance(i + 9))), Vector3.UnitX * 0.014f);
            }
        }

        return m;

        void Rub()
        {
            const int Sides = 20;
            const float HeightAboveFloor = 0.014f;
            // The index sums below rely on corners being numbered in the order they are added, so
            // nothing else may add a corner to draft until the loop ends.
            int heart = draft.Corner(new Vector3(0f, HeightAboveFloor, 0f), Vector3.UnitY, rubbed), first = heart + 1;
            // Runs one step past the last side, repeating the first pair of corners to close the
            // ring. Each step adds an inner corner at first + 2i and an outer one after it, and
            // faces begin at the second pair, when there is a previous one to join. The inner
            // ellipse, at 0.6 of the size, is fully worn, and the colour fades to the plain floor
            // at the outer one.
            for (int i = 0; i <= Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
                draft.Corner(new Vector3(cos * half * 0.6f, HeightAboveFloor, sin * far * 0.6f), Vector3.UnitY, rubbed);
                draft.Corner(new Vector3(cos * half, HeightAboveFloor, sin * far), Vector3.UnitY, floor);
                if (i > 0)
                {
                    int c = first + (i * 2);
                    draft.Triangle(heart, c, c - 2);
                    draft.Quad(c - 2, c, c + 1, c - 1);
                }
            }
        }
    }

    /// <summary>
    /// Grows five stems from the origin up a wall that lies behind them at lower Z. A height of
    /// zero or less gives an empty model.
    /// </summary>
    public static Model Ivy(float high, int seed)
    {
        var m = new Model();
        for (int stem = 0; stem < 5; stem++)
        {
            var at = new Vector3((stem - 2f) * 0.08f, 0f, 0.03f);
            float top = high * (0.5f + (0.5f * Palette.Chance(seed + stem)));
            // A stem ends with the first step that reaches its top, so it can rise slightly above
            // it. The loop depends on each step adding height.
            for (int i = 0; at.Y < top; i++)
            {
                int number = (seed * 31) + (stem * 17) + (i * 3);
                // Stems lean away from the middle one: the outermost drift 0.14 sideways at each
                // step before the random part, and stem 2 has no lean.
                var next = at + new Vector3(((stem - 2f) * 0.07f) + (0.3f * (Palette.Chance(number) - 0.5f)), 0.13f + (0.1f * Palette.Chance(number + 1)), 0f);
                m.Rod(Palette.Bark, at, next, 0.012f, 4);
                // Leaves shrink from a factor of 1.2 at the foot towards 0.7 at the top. The
                // division is sound because the loop runs only while top is above zero.
                float size = (0.07f + (0.08f * Palette.Chance(number + 2))) * (1.2f - (at.Y / top * 0.5f));
                m.Paint((i % 3 == 0 ? Palette.LeafDeep : Palette.Leaf).Vary(number, 0.1f)).Ball(
                    next + new Vector3(0.2f * (Palette.Chance(number + 5) - 0.5f), 0f, 0.02f), new Vector3(size * 1.2f, size, 0.05f), 1);
                at = next;
            }
        }

        return m;
    }

    public static readonly Prop Platform = new(static m =>
    {
        // The slab's top is at -0.3 + 0.95 = 0.65. Posts and bench legs start at 0.6 and 0.62,
        // slightly sunk into it, so no gap shows under them.
        m.Post(Palette.Stone, 0f, -0.3f, 0f, 15f, 0.95f, 2.6f, 0.04f).Post(Palette.White, 0f, 0.62f, -1.18f, 15f, 0.05f, 0.16f);
        foreach (float x in (ReadOnlySpan<float>)[-3.4f, 3.4f])
        {
            m.Post(Palette.Teal, x, 0.6f, 0.7f, 0.16f, 2.6f, 0.16f, 0.02f);
        }

        m.Post(Palette.RoofBlue, 0f, 3.15f, 0.3f, 8.4f, 0.14f, 2.2f, 0.04f).Post(Palette.Wood, 0f, 1.05f, 0.6f, 2.2f, 0.08f, 0.5f, 0.02f)
            .Post(Palette.WoodDark, -0.9f, 0.62f, 0.6f, 0.1f, 0.44f, 0.4f).Post(Palette.WoodDark, 0.9f, 0.62f, 0.6f, 0.1f, 0.44f, 0.4f);
        foreach (float z in (ReadOnlySpan<float>)[-2.2f, -3.6f])
        {
            m.Post(Palette.MetalDark, 0f, 0f, z, 110f, 0.12f, 0.09f);
        }

        // Matches the slab's top, so that whoever walks on it stands at the height that is drawn.
        // The rails, canopy and bench are given no solid here.
        m.SolidPost(Vector3.Zero, 15f, 0.65f, 2.6f);
    });

    public static readonly Prop WaterButt = new(static m =>
    {
        // After the rim the profile turns inwards and down to a floor at 0.9, so the barrel is
        // only hollow near the top. The water at 0.93 lies just above that floor and fills the
        // inner radius of 0.38.
        m.Paint(Palette.Wood).Lathe(Vector3.Zero, [new(0.42f, 0f), new(0.52f, 0.5f), new(0.44f, 1f), new(0.38f, 1f), new(0.38f, 0.9f), new(0f, 0.9f)], 18);
        m.Rod(Palette.MetalDark, new Vector3(0f, 0.2f, 0f), new Vector3(0f, 0.25f, 0f), 0.485f, 18)
            .Rod(Palette.MetalDark, new Vector3(0f, 0.74f, 0f), new Vector3(0f, 0.79f, 0f), 0.5f, 18);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.93f, 0f), Vector3.UnitY, 0.38f, 18);
        m.Rod(Palette.Metal, new Vector3(0f, 1.1f, -0.5f), new Vector3(0f, 3f, -0.5f), 0.07f, 10)
            .Rod(Palette.Metal, new Vector3(0f, 1.15f, -0.5f), new Vector3(0f, 1.02f, -0.1f), 0.07f, 10);
        m.SolidPost(Vector3.Zero, 0.95f, 1f, 0.95f);
    });

    public static readonly Prop PigHouse = new(static m =>
    {
        m.Paint(Palette.Coral).Block(new Vector3(-0.9f, 0f, -0.7f), new Vector3(0.9f, 0.85f, 0.7f), 0.02f);
        m.Paint(Palette.Cream).Saddle(new Vector3(-1.1f, 0.8f, -0.95f), new Vector3(1.1f, 1.5f, 0.95f), 0.08f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var (n, x) = (Vector3.UnitX * side, side * 0.88f);
            var gable = m.Paint(Palette.Coral);
            // Closes the end under the sloping roof. The base at 0.84 overlaps the block's top at
            // 0.85, which avoids a slit between them.
            gable.Triangle(gable.Corner(new Vector3(x, 0.84f, -0.7f), n), gable.Corner(new Vector3(x, 0.84f, 0.7f), n), gable.Corner(new Vector3(x, 1.44f, 0f), n));
        }

        m.Post(Palette.WoodDark, 0f, 0f, 0.7f, 0.7f, 0.62f, 0.03f, 0.01f).Post(Palette.White, 0f, 0.66f, 0.72f, 1.1f, 0.2f, 0.04f, 0.01f);
        Lettering.Write(m, "TRUFFLE", new Vector3(0f, 0.76f, 0.75f), 0.13f, Palette.Coral);
        m.Paint(Palette.Mustard, Finish.Airy).Disc(new Vector3(0f, 0.015f, 1.5f), Vector3.UnitY, 0.9f, 18);
        // Covers the body of the house but not the overhanging roof or the disc on the ground in
        // front.
        m.SolidPost(Vector3.Zero, 1.8f, 1.4f, 1.4f);
    });

    /// <summary>
    /// Built with its foot at the origin and its front towards +Z. Frame, door, plate and number
    /// each lie slightly farther out, at 0.04, 0.055, 0.058 and 0.062, so none hides the next. The
    /// number's size is fixed, so longer numbers are not shrunk to fit the plate.
    /// </summary>
    public static Model Hatch(int number)
    {
        var m = new Model();
        m.Post(Palette.WoodDark, 0f, 0f, 0.02f, 0.62f, 0.56f, 0.04f, 0.01f).Post(Palette.Wood, 0f, 0.04f, 0.045f, 0.52f, 0.48f, 0.02f, 0.008f);
        m.Paint(Palette.Mustard).Ball(new Vector3(-0.2f, 0.27f, 0.075f), 0.022f, 2);
        m.Paint(Palette.Cream).Disc(new Vector3(0.02f, 0.28f, 0.058f), Vector3.UnitZ, 0.1f, 18);
        m.Post(Palette.WoodLight, 0f, -0.035f, 0.09f, 0.72f, 0.035f, 0.18f, 0.006f);
        foreach (float x in (ReadOnlySpan<float>)[-0.26f, 0.26f])
        {
            m.Post(Palette.WoodDark, x, -0.12f, 0.05f, 0.03f, 0.085f, 0.09f, 0.006f);
        }

        Lettering.Write(m, $"{number}", new Vector3(0.02f, 0.28f, 0.062f), 0.11f, Palette.Navy);
        return m;
    }
}
