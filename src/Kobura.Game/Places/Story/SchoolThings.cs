/*
 * Models furniture and building parts for the story's school and its surroundings. Most are shared
 * Prop fields whose callback draws into a Model; Roof and Photo depend on arguments and return a
 * new Model for each call. What is seen and what blocks the way are added by separate calls, so
 * whoever moves or resizes a shape must adjust its solid too. Post takes the bottom of a box as
 * its Y, whereas X and Z are its middle.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class SchoolThings
{
    public static readonly Prop Porch = new(static m =>
    {
        // The roof's underside at 3 m is the height of the pillars below, so both change together.
        m.Post(Palette.Coral, 0f, 3f, 2f, 9f, 0.3f, 4f, 0.06f).Post(Palette.White, 0f, 2.92f, 2f, 9.2f, 0.12f, 4.2f, 0.03f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-4f, 3.4f), (4f, 3.4f), (-4f, 0.6f), (4f, 0.6f)])
        {
            m.Post(Palette.White, x, 0f, z, 0.34f, 3f, 0.34f, 0.04f).Post(Palette.StoneDark, x, 0f, z, 0.5f, 0.3f, 0.5f, 0.03f);
            m.SolidPost(new Vector3(x, 0f, z), 0.4f, 3f, 0.4f);
        }

        // The board's front is at Z 3.9 + 0.05 = 3.95, and the letters are written 1 cm before it
        // so that they don't sink into the board.
        m.Post(Palette.Navy, 0f, 3.35f, 3.9f, 6.6f, 0.74f, 0.1f, 0.03f);
        Lettering.Write(m, "TOKAZE HIGH", new Vector3(0f, 3.73f, 3.96f), 0.42f, Palette.White, Finish.Glow);
        // The clock is layered outwards: the rim ends at Z 0.1, the face lies at 0.12 and the
        // hands at 0.15. With less distance the hands could vanish in the face.
        m.Paint(Palette.White).Disc(new Vector3(0f, 8.6f, 0.12f), Vector3.UnitZ, 1.15f, 28);
        m.Rod(Palette.Coral, new Vector3(0f, 8.6f, 0f), new Vector3(0f, 8.6f, 0.1f), 1.3f, 28);
        m.Thing(ClockHands.Template, new Vector3(0f, 8.6f, 0.15f), scale: 0.95f);
        // The paving's top is at -0.5 + 0.56 = 0.06, which is why the pots and the bench stand at
        // Y 0.06.
        m.Post(Palette.Paving, 0f, -0.5f, 2f, 9.4f, 0.56f, 4.4f, 0.03f);
        m.Lamp(new Vector3(0f, 2.6f, 2f), 9f, 1.2f);
        m.Put(FlowerPot.Orange, new Vector3(-3f, 0.06f, 0.7f), 0f, 1.7f)
            .Put(FlowerPot.Orange, new Vector3(3f, 0.06f, 0.7f), 0f, 1.7f).Put(Bench.Prop, new Vector3(-2.9f, 0.06f, 2.4f), 90f);
    });

    public static Model Roof(float width, float depth, Color rail)
    {
        var m = new Model();
        // Only the rails follow width and depth, 0.2 m inside the edge; all else has a fixed
        // place. The telescope at X 19.6 needs a width of at least 39.6 m to stay within them.
        var (x, z) = ((width / 2f) - 0.2f, (depth / 2f) - 0.2f);
        OuterStairs.Rail(m, new Vector3(-x, 0f, -z), new Vector3(x, 0f, -z), rail);
        OuterStairs.Rail(m, new Vector3(x, 0f, -z), new Vector3(x, 0f, z), rail);
        OuterStairs.Rail(m, new Vector3(x, 0f, z), new Vector3(-x, 0f, z), rail);
        OuterStairs.Rail(m, new Vector3(-x, 0f, z), new Vector3(-x, 0f, -z), rail);
        m.Put(Facade.Hut(4.4f, 5f, Palette.Cream, rail), new Vector3(-17.1f, 0f, 0f));
        m.Paint(Palette.LeafLight, Finish.Airy).Floor(-6f, -4.6f, 6f, 4.6f, 0.09f, 3f);
        // Both rows run from X -5 to 5 in steps of 2.5, within the green floor that ends at 6.
        // They stand at 0.08, a centimetre below its surface, so no gap shows beneath them.
        for (int i = 0; i < 5; i++)
        {
            m.Put(FlowerPot.Of(i), new Vector3(-5f + (i * 2.5f), 0.08f, 4f), 0f, 1.5f);
            m.Put(FlowerBed.Prop, new Vector3(-5f + (i * 2.5f), 0.08f, -4.2f));
        }

        m.Put(Parasol.Prop, new Vector3(-2.5f, 0.08f, 0f)).Put(CafeTable.Prop, new Vector3(-2.5f, 0.08f, 0f)).Put(CafeTable.Prop, new Vector3(2.5f, 0.08f, 0.6f), 40f);
        m.Put(Bench.Prop, new Vector3(12f, 0.06f, -4.8f)).Put(Bench.Prop, new Vector3(15f, 0.06f, -4.8f)).Put(Bench.Prop, new Vector3(-10f, 0.06f, 4.6f), 180f);
        Laundry.Draw(m, new Vector3(9f, 1.9f, 3f), new Vector3(15f, 1.9f, 3f), 5);
        // The posts stand at the two ends of the washing line, X 9 and 15, and reach 0.1 m above
        // it.
        foreach (float side in (ReadOnlySpan<float>)[9f, 15f])
        {
            m.Rod(Palette.White, new Vector3(side, 0f, 3f), new Vector3(side, 2f, 3f), 0.04f);
        }

        m.Put(Telescope, new Vector3(19.6f, 0f, -3f), 120f);
        return m;
    }

    /// <summary>
    /// Telescope places this template by the same name; a change to one string needs the other.
    /// </summary>
    [Template("story/set-telescope")]
    public static void SetTelescope(SceneObject it) => it.Add(new Remark { Text = "The star club has set it just right. Better not touch it" });

    public static readonly Prop Telescope = new(static m =>
    {
        m.Thing("story/set-telescope", Vector3.UnitY);
        for (int i = 0; i < 3; i++)
        {
            // Spreads the legs evenly at 0, 120 and 240 degrees, with feet 0.4 m from the middle
            // and a common top at 1.05 m.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            m.Rod(Palette.Wood, new Vector3(sin * 0.4f, 0f, cos * 0.4f), new Vector3(0f, 1.05f, 0f), 0.03f, 5);
        }

        m.Paint(Palette.Navy).Rod(new Vector3(0f, 1f, -0.4f), new Vector3(0f, 1.35f, 0.55f), 0.07f, 12, 0.1f);
        m.Rod(Palette.Mustard, new Vector3(0f, 1.33f, 0.5f), new Vector3(0f, 1.36f, 0.58f), 0.115f, 14);
        m.SolidPost(Vector3.Zero, 0.5f, 1.2f, 0.5f);
    });

    /// <summary>Furniture for a class room that is 14 m wide. The origin is the room's south-western corner.</summary>
    public static readonly Prop LittleStage = new(static m =>
    {
        // The platform's top at 0.35 m is the Y of the curtains and scenery on it, and the step
        // before it is about half as high.
        m.Paint(Palette.Wood).Block(new Vector3(0.1f, 0f, 0.3f), new Vector3(4.2f, 0.35f, 7.3f), 0.02f);
        m.Solid(new Vector3(0.1f, 0f, 0.3f), new Vector3(4.2f, 0.35f, 7.3f));
        m.Post(Palette.WoodLight, 4.4f, 0f, 1.4f, 0.4f, 0.18f, 1.2f, 0.01f).SolidPost(new Vector3(4.4f, 0f, 1.4f), 0.4f, 0.18f, 1.2f);
        foreach (float z in (ReadOnlySpan<float>)[0.6f, 7f])
        {
            for (int i = 0; i < 5; i++)
            {
                // The folds run from each side towards the middle, 0.6 to 1.4 on one side and 7 to
                // 6.2 on the other, leaving the stage open between them.
                float fold = z < 3f ? z + (i * 0.2f) : z - (i * 0.2f);
                m.Paint(i % 2 == 0 ? Palette.Red : Palette.Red.Shade(0.9f)).Rod(new Vector3(4f, 0.35f, fold), new Vector3(4f, 2.8f, fold), 0.13f, 8);
            }
        }

        m.Post(Palette.Red, 4f, 2.55f, 3.8f, 0.26f, 0.42f, 6.8f, 0.05f).Post(Palette.Mustard, 4f, 2.52f, 3.8f, 0.3f, 0.06f, 6.8f, 0.01f);
        m.Put(StoreThings.Scenery(0), new Vector3(0.6f, 0.35f, 2.3f), 90f)
            .Put(StoreThings.Scenery(1), new Vector3(0.6f, 0.35f, 5.2f), 90f).Put(Piano.Prop, new Vector3(12.8f, 0f, 6.2f), -120f);
        for (int i = 0; i < 12; i++)
        {
            // Three rows of four chairs: i / 4 picks the row along X, i % 4 the seat along Z.
            // Chair 6 is in row 1, seat 2, at X 8.4 and Z 4.
            m.Put(Chair.Prop, new Vector3(7f + (i / 4 * 1.4f), 0f, 1.8f + (i % 4 * 1.1f)), -90f);
        }

        // With nightOnly off, the stage is lit by day as well.
        m.Lamp(new Vector3(3f, 2.5f, 3.8f), 5f, 1f, nightOnly: false);
        Furnishings.CeilingLamps(m, 14f, 4);
    });

    public static readonly Prop Monster = new(static m =>
    {
        var body = m.Paint(Color.FromHex("#9C87C9"));
        body.Ball(new Vector3(0f, 0.85f, 0f), new Vector3(0.85f, 0.85f, 0.7f), 3);
        body.Ball(new Vector3(0f, 1.75f, 0.1f), new Vector3(0.6f, 0.5f, 0.52f), 3);
        // Draws horns, eyes, arms and feet once for each side by mirroring X. The pupils sit 2 cm
        // nearer the middle than the whites and reach Z 0.695, beyond the 0.66 of the whites, or
        // they would be hidden.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Cream).Lathe(new Vector3(side * 0.38f, 2.08f, 0f), [new(0.12f, 0f), new(0.08f, 0.2f), new(0f, 0.4f)], 10);
            m.Paint(Palette.White).Ball(new Vector3(side * 0.22f, 1.86f, 0.53f), 0.13f, 2);
            m.Paint(Palette.Navy).Ball(new Vector3(side * 0.2f, 1.85f, 0.64f), 0.055f, 1);
            m.Paint(Color.FromHex("#8C77B9")).Ball(new Vector3(side * 0.9f, 1f, 0.2f), new Vector3(0.22f, 0.42f, 0.22f), 2);
            m.Paint(Color.FromHex("#8C77B9")).Ball(new Vector3(side * 0.4f, 0.12f, 0.35f), new Vector3(0.26f, 0.14f, 0.36f), 2);
        }

        m.Paint(Palette.Rose).Ball(new Vector3(0f, 1.58f, 0.56f), new Vector3(0.24f, 0.07f, 0.06f), 1);
        for (int i = 0; i < 3; i++)
        {
            m.Rod(Palette.Mustard, new Vector3(0f, 0.6f + (i * 0.28f), 0.66f), new Vector3(0f, 0.6f + (i * 0.28f), 0.71f), 0.06f, 12);
        }

        m.SolidPost(Vector3.Zero, 1.5f, 2.2f, 1.2f);
    });

    public static readonly Prop Steps = new(static m =>
    {
        for (int i = 0; i < 3; i++)
        {
            // Each step starts at the ground and is 0.16 m higher than the one before it, at 0.16,
            // 0.32 and 0.48 m. Steps are 0.3 m deep but only 0.25 m apart, so they overlap without
            // a gap; the fern stands on the last.
            m.Post(Palette.Stone.Vary(i), 0f, 0f, 0.6f - (i * 0.25f), 2f, 0.16f * (i + 1), 0.3f, 0.01f);
        }

        m.Put(FlowerPot.Fern, new Vector3(0f, 0.48f, 0.1f), 0f, 1.1f);
        // One block covers all three steps, from Z -0.05 to 0.75.
        m.SolidPost(new Vector3(0f, 0f, 0.35f), 2f, 0.5f, 0.8f);
    });

    public static readonly Prop TowerStairs = new(static m =>
    {
        m.Paint(Palette.White).Rod(Vector3.Zero, new Vector3(0f, 7f, 0f), 0.3f, 18);
        for (int i = 0; i < 34; i++)
        {
            // Each step turns by 19 degrees and rises 0.2 m, so a full turn takes about 19 steps
            // and leaves some 3.8 m between one winding and the next. The last of the 34 steps
            // lies at 0.15 + 33 * 0.2 = 6.75 m, just below the top of the 7 m column.
            float angle = 40f + (i * 19f);
            var step = new Model();
            step.Post(i % 2 == 0 ? Palette.WoodLight : Palette.Wood, 0f, 0f, 1.05f, 0.62f, 0.07f, 1.6f, 0.01f)
                .Rod(Palette.Coral, new Vector3(0f, 0.07f, 1.8f), new Vector3(0f, 0.95f, 1.8f), 0.018f, 5);
            // The handrail climbs from 0.85 to 1.05 m across the step, exactly one step's rise, so
            // that the pieces meet. Its higher end is at negative X, the side on which the next
            // step follows; a change of the turning direction would have to swap the ends.
            step.Rod(Palette.Coral, new Vector3(0.32f, 0.85f, 1.8f), new Vector3(-0.32f, 1.05f, 1.8f), 0.03f, 6);
            m.Put(step, new Vector3(0f, 0.15f + (i * 0.2f), 0f), -angle);
            var at = Vector3.Transform(new Vector3(0f, 0f, 1.05f), Angles.ToRotation(0f, -angle, 0f));
            // The solid needs the same turn as the step drawn above. It is centred on the step's Y
            // and 0.14 m high, so its top is 0.07 m above that Y, level with the tread. Being 0.75
            // m wide against the tread's 0.62, it also overlaps its neighbours.
            m.Solids.Add(new Solid(at + new Vector3(0f, 0.15f + (i * 0.2f), 0f), new Vector3(0.75f, 0.14f, 1.6f), Angles.ToRotation(0f, -angle, 0f)));
        }

        m.SolidPost(Vector3.Zero, 0.5f, 7f, 0.5f);
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, 6.6f, 0f), 0.5f, 2);
        m.Lamp(new Vector3(1.4f, 4f, 1.4f), 9f, 1f, nightOnly: false);
    });

    public static readonly Prop Millstones = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 2.2f, 0.6f, 2.2f, 0.03f);
        m.Rod(Palette.StoneDark, new Vector3(0f, 0.6f, 0f), new Vector3(0f, 0.82f, 0f), 0.95f, 26)
            .Rod(Palette.Stone, new Vector3(0f, 0.84f, 0f), new Vector3(0f, 1.1f, 0f), 0.92f, 26);
        // Four segments make the funnel square. The profile goes up the outside to 0.6 m and back
        // down the inside to 0.2 m, which gives it a hollow.
        m.Paint(Palette.WoodLight).Lathe(new Vector3(0f, 1.2f, 0f), [new(0.12f, 0f), new(0.6f, 0.6f), new(0.56f, 0.6f), new(0f, 0.2f)], 4);
        m.Rod(Palette.WoodDark, new Vector3(0f, 1.8f, 0f), new Vector3(0f, 5f, 0f), 0.12f, 10).Rod(Palette.Wood, new Vector3(0f, 3.4f, 0f), new Vector3(0f, 3.55f, 0f), 0.9f, 16);
        for (int i = 0; i < 12; i++)
        {
            // Twelve cogs, 30 degrees apart, sit at the rim of the wheel of radius 0.9. They reach
            // from 3.36 to 3.6 m and so stand out above and below the wheel, which lies between
            // 3.4 and 3.55.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12f);
            m.Post(Palette.WoodDark, sin * 0.92f, 3.36f, cos * 0.92f, 0.12f, 0.24f, 0.12f);
        }

        // At 0.012 m the patch lies just above the floor that PlanRoom draws at 0.005, so the two
        // don't flicker.
        m.Paint(Palette.White, Finish.Airy).Disc(new Vector3(1.3f, 0.012f, 0.9f), Vector3.UnitY, 0.6f, 12);
        m.SolidPost(Vector3.Zero, 2.2f, 1.4f, 2.2f);
    });

    public static readonly Prop Sacks = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            var at = new Vector3((i % 2 * 0.55f) - 0.28f, i == 3 ? 0.55f : 0f, (i / 2 * 0.5f) - 0.2f);
            // The profile narrows to 0.09 at the tied neck, widens to 0.15 at the mouth and ends a
            // little lower in the middle, so the sack looks open at the top.
            m.Paint(Palette.Sand.Vary(i, 0.05f)).Lathe(at, [new(0.24f, 0f), new(0.3f, 0.25f), new(0.24f, 0.55f), new(0.09f, 0.66f), new(0.15f, 0.78f), new(0f, 0.7f)], 12);
        }

        m.SolidPost(Vector3.Zero, 1.1f, 0.7f, 1f);
    });

    /// <summary>For a wall at Z = 0.</summary>
    public static readonly Prop Balcony = new(static m =>
    {
        // The height of the walking surface. Slabs, rails, posts and the flight of stairs are
        // measured from it, so changing it moves them together.
        const float High = 3.1f;
        m.Paint(Palette.Cream).Block(new Vector3(1.6f, High - 0.2f, 0f), new Vector3(6.4f, High, 2.2f), 0.01f);
        m.Solid(new Vector3(1.6f, High - 0.2f, 0f), new Vector3(6.4f, High, 2.2f));
        // Rails guard the front and the side at X 1.6 only. The side at X 6.4 stays open, because
        // the landing joins there.
        OuterStairs.Rail(m, new Vector3(1.6f, High, 2.16f), new Vector3(6.4f, High, 2.16f), Palette.Coral);
        OuterStairs.Rail(m, new Vector3(1.6f, High, 0f), new Vector3(1.6f, High, 2.16f), Palette.Coral);
        foreach (float x in (ReadOnlySpan<float>)[1.8f, 6.2f])
        {
            m.Post(Palette.Wood, x, 0f, 2f, 0.2f, High - 0.2f, 0.2f, 0.02f).SolidPost(new Vector3(x, 0f, 2f), 0.22f, High - 0.2f, 0.22f);
        }

        var flight = new Model();
        Staircase.Flight(flight, -0.75f, 0.75f, 6.4f, 1.2f, 0f, High);
        // The flight is built around X 0 and then moved to 7.2, where it spans 6.45 to 7.95 and
        // fits the landing from 6.4 to 8. It ends at Z 1.2, the landing's front edge.
        m.Put(flight, new Vector3(7.2f, 0f, 0f));
        m.Paint(Palette.Cream).Block(new Vector3(6.4f, High - 0.2f, 0f), new Vector3(8f, High, 1.2f), 0.01f);
        m.Solid(new Vector3(6.4f, High - 0.2f, 0f), new Vector3(8f, High, 1.2f));
    });

    public static readonly Prop WorkPlace = new(static m =>
    {
        // The desk top ends at 0.6 + 0.05 = 0.65 m, the Y from which the screen's foot, keyboard
        // and lamp start.
        m.Post(Palette.WoodLight, 0f, 0.6f, 0f, 1.7f, 0.05f, 0.8f, 0.015f).Post(Palette.Teal, 0f, 0.05f, 0.34f, 1.6f, 0.55f, 0.04f, 0.01f);
        foreach (float x in (ReadOnlySpan<float>)[-0.78f, 0.78f])
        {
            m.Post(Palette.Wood, x, 0f, 0f, 0.06f, 0.6f, 0.7f);
        }

        m.Post(Palette.Navy, -0.35f, 0.72f, 0.2f, 0.6f, 0.38f, 0.04f, 0.015f).Post(Palette.Metal, -0.35f, 0.65f, 0.2f, 0.2f, 0.08f, 0.12f);
        // The picture lies 2 mm before the screen's front at Z 0.18. Its first edge runs towards
        // negative X, so that the cross product of the edges points to the chair at Z -0.8.
        m.Paint(Palette.Sky, Finish.Glow).Sheet(new Vector3(-0.08f, 0.75f, 0.178f), Vector3.UnitX * -0.54f, Vector3.UnitY * 0.31f);
        m.Post(Palette.Cream, -0.35f, 0.65f, -0.12f, 0.42f, 0.02f, 0.14f, 0.005f);
        m.Paint(Palette.Coral).Lathe(
            new Vector3(0.7f, 0.65f, 0.2f), [new(0.07f, 0f), new(0.012f, 0.02f), new(0.012f, 0.3f), new(0.1f, 0.28f), new(0.04f, 0.38f), new(0f, 0.38f)], 12);
        m.SolidPost(Vector3.Zero, 1.7f, 0.65f, 0.8f);

        // These obstacles keep cameras from showing a talk through the screen and the lamp.
        m.SolidPost(new Vector3(-0.35f, 0.65f, 0.2f), 0.6f, 0.45f, 0.06f);
        m.SolidPost(new Vector3(0.7f, 0.65f, 0.2f), 0.18f, 0.38f, 0.18f);
        m.Put(Chair.Prop, new Vector3(-0.1f, 0f, -0.8f));
        // A blue light before the screen, at night only.
        m.Lamps.Add(new LampSpot(new Vector3(-0.35f, 1f, -0.4f), Palette.Sky, 2.6f, 1.2f, IsNightOnly: true));
    });

    public static readonly Prop FacultyPorch = new(static m =>
    {
        // The pillars below are 2.9 m high to meet this roof's underside.
        m.Post(Palette.Teal, 0f, 2.9f, 1.7f, 15f, 0.24f, 3.4f, 0.05f).Post(Palette.Paving, 0f, -0.5f, 1.7f, 15.4f, 0.56f, 3.8f, 0.03f);
        foreach (float x in (ReadOnlySpan<float>)[-7f, 0f, 7f])
        {
            m.Post(Palette.White, x, 0f, 3f, 0.3f, 2.9f, 0.3f, 0.03f).SolidPost(new Vector3(x, 0f, 3f), 0.32f, 2.9f, 0.32f);
        }

        m.Post(Palette.Navy, 0f, 3.2f, 3.2f, 6f, 0.7f, 0.1f, 0.03f);
        // The board's front is at Z 3.25; the letters are 1 cm before it and centred on its
        // height, 3.2 + 0.35 = 3.55.
        Lettering.Write(m, "BUILDING G", new Vector3(0f, 3.55f, 3.26f), 0.4f, Palette.White, Finish.Glow);
        m.Lamp(new Vector3(0f, 2.5f, 1.8f), 9f, 1.1f);
    });

    /// <summary>
    /// The origin is the middle of the picture, for hanging on a wall at Z = 0. The frame shows 3
    /// cm around the photo of 0.4 by 0.3 m, which lies 2 mm before the frame's front at 0.035.
    /// </summary>
    public static Model Photo(int number)
    {
        var m = new Model();
        m.Post(Palette.WoodDark, 0f, -0.18f, 0.02f, 0.46f, 0.36f, 0.03f, 0.008f);
        WallPicture.Draw(m, number, new Vector3(0f, 0f, 0.037f), 0.4f, 0.3f);
        return m;
    }

    public static readonly Prop Bags = new(static m =>
    {
        Color[] colors = [Palette.Navy, Palette.Coral, Palette.Teal, Palette.Wood, Palette.Rose];
        for (int i = 0; i < colors.Length; i++)
        {
            // Three bags form the back row at X -0.19, 0 and 0.19. The other two stand 0.2 m
            // before them and 0.1 m aside, at -0.09 and 0.1, in the gaps.
            float x = (i % 3 * 0.19f) - 0.19f + (i > 2 ? 0.1f : 0f), z = i > 2 ? 0.2f : 0f;
            m.Post(colors[i], x, 0f, z, 0.17f, 0.36f - (i % 2 * 0.06f), 0.18f, 0.04f);
            // The pocket reaches 1 cm beyond the bag's front, otherwise it would be buried in it.
            m.Post(Palette.Cream, x, 0.08f, z + 0.085f, 0.11f, 0.1f, 0.03f, 0.012f);
        }
    });

    public static readonly Prop Sheet = new(static m =>
    {
        m.Post(Palette.White, 0f, -0.2f, 0.01f, 0.28f, 0.4f, 0.008f);
        for (int i = 0; i < 8; i++)
        {
            // Every third line is shorter, like the end of a paragraph. Moving it by -0.03 keeps
            // the edge aligned: -0.03 - 0.075 and 0 - 0.105 are both -0.105.
            m.Post(Palette.Navy, i % 3 == 2 ? -0.03f : 0f, 0.1f - (i * 0.034f), 0.014f, i % 3 == 2 ? 0.15f : 0.21f, 0.01f, 0.006f);
        }

        m.Paint(Palette.Red).Ball(new Vector3(0f, 0.17f, 0.02f), 0.014f, 1);
    });
}
