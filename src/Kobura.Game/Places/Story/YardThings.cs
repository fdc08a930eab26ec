/*
 * Builds big yard and landmark pieces, such as a hall, a crane, a lookout and a temple, from
 * primitive shapes and props of other classes. Most are shared static props whose builders fill
 * the Model they receive; the flag pole is a method because it depends on a kind. Repeated parts
 * come from loops that turn an index into a position, often with neighbours sharing an edge, so a
 * loop bound and its spacing belong together. Solids are added as plain boxes beside the visible
 * shapes and are sized separately.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class YardThings
{
    public static readonly Prop Gym = new(static m =>
    {
        // Walls, roof height and solid are derived from these, but the pillar spacing, the roof's
        // 12.7 and 27.2 and the gables at 13 are literals that must be changed along with them.
        const float Wide = 24f, Deep = 26f, High = 6.4f;
        m.Paint(Palette.Plaster).Block(new Vector3(-Wide / 2f, -1f, -Deep / 2f), new Vector3(Wide / 2f, High, Deep / 2f));
        m.Post(Palette.Brick, 0f, -1f, 0f, Wide + 0.2f, 1.9f, Deep + 0.2f, 0.03f);
        for (int i = 0; i < 5; i++)
        {
            // Five pillars run from z -12.6 to 12.6. They leave four gaps, so windows are added
            // for i below 4 and centred half a step further on, at z + 3.15.
            float z = -12.6f + (i * 6.3f);
            foreach (float x in (ReadOnlySpan<float>)[-Wide / 2f, Wide / 2f])
            {
                m.Post(Palette.Coral, x, 0f, z, 0.6f, High, 0.6f, 0.04f);
                if (i < 4)
                {
                    m.Post(Palette.White, x, 4.1f, z + 3.15f, 0.12f, 1.5f, 4.2f);
                    var pane = m.Paint(Palette.Sky, Finish.LitPane);
                    float side = MathF.Sign(x);
                    // The side factor flips both the starting corner and the direction of the
                    // pane's first edge. The pane stays centred in its frame, and its edges' cross
                    // product points outwards on either wall.
                    pane.Sheet(new Vector3(x + (side * 0.07f), 4.2f, z + 3.15f + (side * 1.98f)), Vector3.UnitZ * (side * -3.96f), Vector3.UnitY * 1.3f);
                }
            }
        }

        const int Strips = 10;
        for (int i = 0; i < Strips; i++)
        {
            // Point k of a parabola over the hall: k 0 gives x -12.7 at wall height 6.4, k 5 the
            // ridge at 9.2, and k 10 x 12.7 at 6.4 again. The float 2f keeps k / Strips from being
            // an integer division.
            Vector3 Arch(int k) => new(12.7f * ((2f * k / Strips) - 1f), High + (2.8f * (1f - MathF.Pow((2f * k / Strips) - 1f, 2f))), -13.6f);
            // Each plate ends where the next begins. It runs from z -13.6 to 13.6, so the roof
            // overhangs the end walls by 0.6.
            m.Paint(Palette.RoofBlue.Vary(i, 0.02f)).Plate(Arch(i), Arch(i + 1) - Arch(i), Vector3.UnitZ * 27.2f, Vector3.UnitY * 0.24f);
            foreach (float z in (ReadOnlySpan<float>)[-13f, 13f])
            {
                var (a, b, n) = (Arch(i), Arch(i + 1), Vector3.UnitZ * MathF.Sign(z));
                var gable = m.Paint(Palette.Plaster);
                // One strip of the end wall, from just below the wall top up to the arch. Starting
                // 0.1 lower overlaps the wall and keeps the outer edge from shrinking to nothing
                // where the arch meets wall height.
                gable.Quad(
                    gable.Corner(new Vector3(a.X, High - 0.1f, z), n), gable.Corner(new Vector3(b.X, High - 0.1f, z), n),
                    gable.Corner(new Vector3(b.X, b.Y, z), n), gable.Corner(new Vector3(a.X, a.Y, z), n));
            }
        }

        // The front is modelled facing +z around its own origin, then turned by 180 degrees onto
        // the wall at z -13. The turn also swaps left and right, so the ball at x -5.6 ends up at
        // 5.6.
        var front = new Model();
        front.Post(Palette.Navy, 0f, 4.2f, 0.06f, 8f, 1.1f, 0.1f, 0.04f);
        Lettering.Write(front, "GYM", new Vector3(0f, 4.75f, 0.12f), 0.7f, Palette.White, Finish.Glow);
        front.Paint(Palette.Clay).Ball(new Vector3(-5.6f, 5f, 0.1f), new Vector3(0.62f, 0.62f, 0.16f), 2);
        front.Post(Palette.Coral, 0f, 2.75f, 1.1f, 4.6f, 0.18f, 2.2f, 0.04f);
        m.Put(front, new Vector3(0f, 0f, -13f), 180f);
        m.SolidPost(new Vector3(0f, -1f, 0f), Wide, High + 3f, Deep);
        m.Lamp(new Vector3(0f, 3.4f, -15f), 10f, 1.1f);
    });

    public static readonly Prop Crane = new(static m =>
    {
        m.Post(Palette.StoneDark, 0f, -0.5f, 0f, 2.4f, 1f, 2.4f, 0.05f);
        for (int i = 0; i < 4; i++)
        {
            // The parity of i picks the x side and its half picks the z side, which yields the
            // four corners of the mast.
            var (x, z) = (i % 2 == 0 ? -0.5f : 0.5f, i < 2 ? -0.5f : 0.5f);
            m.Rod(Palette.Mustard, new Vector3(x, 0.5f, z), new Vector3(x, 9f, z), 0.06f);
        }

        // Braces climb 0.9 each at a spacing of 0.95, the last one ending at y 9.1. Opposite faces
        // lean in opposite directions.
        for (int i = 0; i < 9; i++)
        {
            m.Rod(Palette.Mustard, new Vector3(-0.5f, 0.6f + (i * 0.95f), -0.5f), new Vector3(0.5f, 1.5f + (i * 0.95f), -0.5f), 0.03f, 4)
                .Rod(Palette.Mustard, new Vector3(0.5f, 0.6f + (i * 0.95f), 0.5f), new Vector3(-0.5f, 1.5f + (i * 0.95f), 0.5f), 0.03f, 4);
        }

        m.Post(Palette.White, 0f, 8.6f, 0.9f, 1.2f, 1.4f, 1.2f, 0.06f).Post(Palette.Mustard, 0f, 9.9f, 2.4f, 0.5f, 0.5f, 11f, 0.03f)
            .Post(Palette.MetalDark, 0f, 9.2f, -2.6f, 1.2f, 0.9f, 0.9f, 0.04f);
        // The cable hangs from the jib at z 7, inside its reach of 7.9, and hook and box share
        // that z; move them together.
        m.Rod(Palette.MetalDark, new Vector3(0f, 9.9f, 7f), new Vector3(0f, 3.6f, 7f), 0.025f, 4)
            .Rod(Palette.Red, new Vector3(-0.2f, 3.4f, 7f), new Vector3(0.2f, 3.4f, 7f), 0.12f, 10);
        m.Put(ClassThings.Box, new Vector3(0f, 2.5f, 7f), 20f, 1.3f);
        // Blocks the mast alone; the jib and the hanging box add no solid here.
        m.SolidPost(Vector3.Zero, 1.6f, 9f, 1.6f);
    });

    public static Model FlagPole(int kind)
    {
        var m = new Model();
        m.Paint(Palette.Stone).Lathe(Vector3.Zero, [new(0.6f, 0f), new(0.55f, 0.3f), new(0f, 0.3f)], 14);
        m.Rod(Palette.White, new Vector3(0f, 0.3f, 0f), new Vector3(0f, 6.6f, 0f), 0.05f, 8).Paint(Palette.Mustard).Ball(new Vector3(0f, 6.7f, 0f), 0.12f, 1);
        // The same flag is placed twice at one point, the second turned by half a circle, so it
        // extends to both sides of the placement or shows both faces, depending on its own origin.
        foreach (float yaw in (ReadOnlySpan<float>)[0f, 180f])
        {
            m.Put(StoreThings.Flag(kind, 2f), new Vector3(1.08f, 5.1f, 0f), yaw);
        }

        m.SolidPost(Vector3.Zero, 1f, 1f, 1f);
        return m;
    }

    public static readonly Prop Bicycles = new(static m =>
    {
        m.Post(Palette.RoofBlue, 0f, 2.3f, 0f, 6.4f, 0.1f, 2.2f, 0.03f);
        foreach (float x in (ReadOnlySpan<float>)[-3f, 0f, 3f])
        {
            m.Rod(Palette.White, new Vector3(x, 0f, -0.9f), new Vector3(x, 2.3f, -0.9f), 0.05f);
        }

        for (int i = 0; i < 7; i++)
        {
            // Bicycle 3, near the middle, carries the note. The yaw cycles through 0, 4 and 8
            // degrees so that the row looks less regular.
            m.Put(i == 3 ? Bicycle.WithNote(i) : Bicycle.Of(i), new Vector3(-2.6f + (i * 0.85f), 0f, 0f), i % 3 * 4f);
        }
    });

    public static readonly Prop Checkpoint = new(static m =>
    {
        m.Put(Facade.Hut(2.2f, 2.2f, Palette.White, Palette.Coral), Vector3.Zero, 0f, 0.86f);
        var pane = m.Paint(Palette.Sky, Finish.LitPane);
        pane.Sheet(new Vector3(-0.7f, 1f, 0.97f), Vector3.UnitX * 1.4f, Vector3.UnitY * 1f);
        m.Post(Palette.MetalDark, 1.5f, 0f, 0.5f, 0.24f, 1f, 0.24f, 0.03f);
        for (int i = 0; i < 7; i++)
        {
            // Segments are as tall as their spacing, so they stack without gaps from y 1 to 4.15
            // as a raised striped barrier.
            m.Post(i % 2 == 0 ? Palette.Red : Palette.White, 1.5f, 1f + (i * 0.45f), 0.5f, 0.1f, 0.45f, 0.06f);
        }
    });

    public static readonly Prop Tower = new(static m =>
    {
        m.Put(OuterStairs.Tower(3, Palette.Wood), Vector3.Zero);
        foreach (float z in (ReadOnlySpan<float>)[-5f, -1f, 2.3f])
        {
            m.Post(Palette.Wood, -0.1f, 0f, z, 0.24f, 9f, 0.24f, 0.03f).SolidPost(new Vector3(-0.1f, 0f, z), 0.3f, 9f, 0.3f);
        }

        OuterStairs.Rail(m, new Vector3(0f, 6.6f, 0f), new Vector3(0f, 6.6f, 2.3f), Palette.Wood);
        // Four segments turn the lathe profile into a square pyramid. Its base is at y 9, where
        // the posts end.
        m.Paint(Palette.Coral).Lathe(new Vector3(1.4f, 9f, 0.2f), [new(0f, 0f), new(3.2f, 0f), new(3f, 0.2f), new(0f, 1.8f)], 4);
        m.Rod(Palette.Wood, new Vector3(2.8f, 6.6f, 2.3f), new Vector3(2.8f, 9f, 2.3f), 0.1f).Rod(Palette.Wood, new Vector3(2.8f, 6.6f, 0f), new Vector3(2.8f, 9f, 0f), 0.1f);
        m.Put(SchoolThings.Telescope, new Vector3(1.9f, 6.6f, 1.7f), 60f, 0.8f);
    });

    public static readonly Prop Ruins = new(static m =>
    {
        // The wall profile starts at y -0.8, so its rim lies at high - 0.8.
        foreach (var (x, z, high) in (ReadOnlySpan<(float, float, float)>)[(-6f, -5f, 8f), (7f, 4f, 4.6f)])
        {
            m.Paint(Palette.StoneDark).Lathe(
                new Vector3(x, -0.8f, z), [new(2.6f, 0f), new(2.3f, 1.4f), new(2.2f, high), new(1.7f, high), new(1.7f, high - 1.6f), new(0f, high - 1.6f)], 12);
            for (int i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
                // Skips blocks 3 and 7, leaving two opposite gaps in the battlements. The leaves
                // below are outside this test and grow at all eight angles.
                if (i % 4 != 3)
                {
                    m.Post(Palette.Stone.Vary(i), x + (sin * 2f), high - 0.85f, z + (cos * 2f), 0.8f, 0.5f + (0.5f * Palette.Chance(i)), 0.6f, 0.05f);
                }

                m.Paint(Palette.Leaf.Vary(i)).Ball(new Vector3(x + (sin * 2.3f), 0.1f + (i % 3 * 0.9f), z + (cos * 2.3f)), new Vector3(0.6f, 0.4f, 0.6f), 1);
            }

            m.SolidPost(new Vector3(x, 0f, z), 4f, high, 4f);
        }

        for (int i = 0; i < 11; i++)
        {
            float height = 0.7f + (2.2f * Palette.Chance(i + 50));
            var at = Vector3.Lerp(new Vector3(-4f, 0f, -4.4f), new Vector3(6f, 0f, -5.2f), i / 10f);
            // Posts are 1.06 wide but 1 apart, so they overlap. The visible one starts at -0.5 and
            // is 0.5 taller than the solid, which starts at 0, so both end at the same height.
            m.Post(Palette.StoneDark.Vary(i), at.X, -0.5f, at.Z, 1.06f, height + 0.5f, 0.8f, 0.06f).SolidPost(at, 1.06f, height, 0.8f);
        }

        for (int i = 0; i < 14; i++)
        {
            // The different offsets passed to Chance keep x, z and width from using the same value
            // for one stone.
            var at = new Vector3(-5f + (11f * Palette.Chance(i)), -0.1f, -3f + (9f * Palette.Chance(i + 30)));
            m.Post(Palette.Stone.Vary(i, 0.1f), at.X, at.Y, at.Z, 0.4f + (0.5f * Palette.Chance(i + 9)), 0.3f, 0.5f, 0.06f);
        }

        m.Put(Bench.Prop, new Vector3(1f, 0f, 1f), 160f).Put(StoneLantern.Prop, new Vector3(-2f, 0f, 3f));
    });

    public static readonly Prop Temple = new(static m =>
    {
        m.Paint(Palette.Stone).Block(new Vector3(-5f, -0.6f, -8f), new Vector3(5f, 0.5f, -1f), 0.05f);
        m.Solid(new Vector3(-5f, -0.6f, -8f), new Vector3(5f, 0.5f, -1f));
        m.Post(Palette.Stone, 0f, 0f, -0.7f, 3f, 0.25f, 0.7f, 0.02f).SolidPost(new Vector3(0f, 0f, -0.7f), 3f, 0.25f, 0.7f);
        m.Post(Palette.Cream, 0f, 0.5f, -5.2f, 6.6f, 2.8f, 3.8f, 0.02f).SolidPost(new Vector3(0f, 0.5f, -5.2f), 6.6f, 2.8f, 3.8f);
        for (int i = 0; i < 6; i++)
        {
            float x = -4f + (i * 1.6f);
            // Pillars end at y 3.4, inside the roof that begins at 3.2, so no gap shows.
            m.Post(Palette.Red, x, 0.5f, -1.9f, 0.26f, 2.9f, 0.26f, 0.03f).SolidPost(new Vector3(x, 0.5f, -1.9f), 0.28f, 2.9f, 0.28f);
        }

        m.Post(Palette.WoodDark, 0f, 0.5f, -3.28f, 2f, 2.2f, 0.06f).Post(Palette.Mustard, 0f, 2f, -3.2f, 1f, 0.3f, 0.04f, 0.01f);
        m.Paint(Palette.Navy).Saddle(new Vector3(-6f, 3.2f, -9f), new Vector3(6f, 5.6f, -0.4f), 0.3f);
        m.Paint(Palette.Navy.Shade(1.2f)).Saddle(new Vector3(-3.4f, 5f, -7.2f), new Vector3(3.4f, 6.8f, -2.2f), 0.24f);
        m.Paint(Palette.Mustard).Lathe(new Vector3(0f, 2.3f, -1.4f), [new(0.3f, 0f), new(0.26f, 0.1f), new(0.2f, 0.42f), new(0f, 0.5f)], 14);

        m.Paint(Palette.Cream, Finish.Airy).Disc(new Vector3(8.4f, 0.07f, 1f), Vector3.UnitY, 3.4f, 30);
        // Starts at 1 because i 0 would give a negative inner radius. Each ring is a band 0.08
        // wide, the outermost at 2.75, within the sand's 3.4.
        for (int i = 1; i < 6; i++)
        {
            m.Paint(Palette.Sand, Finish.Airy).Lathe(new Vector3(8.4f, 0.075f, 1f), [new(i * 0.55f, 0f), new((i * 0.55f) - 0.08f, 0.002f)], 26);
        }

        foreach (var (x, z, size) in (ReadOnlySpan<(float, float, float)>)[(8f, 0.6f, 0.6f), (9.4f, 2f, 0.35f), (7.4f, 2.4f, 0.28f)])
        {
            m.Paint(Palette.StoneDark).Ball(new Vector3(x, 0.1f, z), new Vector3(size, size * 0.8f, size * 0.8f), 2);
        }

        m.Post(Palette.Wood, -8f, 0f, 0f, 1.2f, 0.7f, 0.8f, 0.03f).Post(Palette.RoofBlue, -8f, 0.7f, 0f, 0.9f, 0.18f, 0.6f, 0.04f)
            .SolidPost(new Vector3(-8f, 0f, 0f), 1.2f, 0.9f, 0.8f);
        // The second branch starts exactly where the first ends; move that shared point in both
        // calls.
        m.Rod(Palette.Bark, new Vector3(-8f, 0.88f, 0f), new Vector3(-7.8f, 1.15f, 0f), 0.06f)
            .Rod(Palette.Bark, new Vector3(-7.8f, 1.15f, 0f), new Vector3(-8.15f, 1.42f, 0f), 0.045f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-7.6f, 1.25f), (-8.2f, 1.5f), (-7.9f, 1.62f)])
        {
            m.Paint(Palette.LeafDeep).Ball(new Vector3(x, y, 0f), new Vector3(0.3f, 0.12f, 0.24f), 2);
        }

        m.Put(StoneLantern.Prop, new Vector3(-3.4f, 0f, 1.4f)).Put(StoneLantern.Prop, new Vector3(3.4f, 0f, 1.4f)).Put(Winter.Gate(5f), new Vector3(0f, 0f, 7f));
        m.Lamp(new Vector3(0f, 2.6f, 0f), 9f, 1f);
    });

    public static readonly Prop CatShed = new(static m =>
    {
        m.Put(Shed.Prop, Vector3.Zero);
        for (int i = 0; i < 4; i++)
        {
            // Four bowls in alternating colours, 0.8 apart and centred on x 0, in front of the
            // shed.
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Sky)
                .Lathe(new Vector3(-1.2f + (i * 0.8f), 0f, 2.4f), [new(0.24f, 0f), new(0.32f, 0.12f), new(0.27f, 0.14f), new(0f, 0.05f)], 14);
        }
    });

    public static readonly Prop Bucket = new(static m =>
    {
        m.Paint(Palette.Sky).Lathe(Vector3.Zero, [new(0.13f, 0f), new(0.17f, 0.28f), new(0.15f, 0.28f), new(0f, 0.06f)], 16);
        // The handle leans but passes the rim height of 0.28 at about x 0.08, well inside the
        // opening of 0.15.
        m.Rod(Palette.WoodLight, new Vector3(0.05f, 0.1f, 0f), new Vector3(0.22f, 1.1f, 0.05f), 0.016f);
    });
}
