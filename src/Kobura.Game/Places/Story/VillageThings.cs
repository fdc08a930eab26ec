/*
 * Builds the larger outdoor pieces of a village, from a house with an annex down to a food bowl,
 * as shared static props. Each builder receives an empty-handed Model, adds painted shapes and
 * ready-made props to it, and in several cases adds simplified solids and a lamp. The solids are
 * separate boxes that do not follow the visible shapes, so a change of size has to be made in
 * both.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class VillageThings
{
    public static readonly Prop Home = new(static m =>
    {
        m.Put(Facade.Cottage(11f, 7f, 5.4f, Color.FromHex("#FFF0DA"), Palette.Coral, Palette.Teal), Vector3.Zero);

        m.Put(Facade.Hut(4.6f, 6f, Palette.Peach, Palette.Roof), new Vector3(-7.6f, 0f, -0.3f));
        // Front windows sit at z 3.5, half the cottage's depth of 7, and back ones at -3.5 turned
        // by 180 degrees. The lower row leaves out x 0, where the canopy and doorstep stand.
        foreach (var (x, y, number) in (ReadOnlySpan<(float, float, int)>)[(-3.6f, 0.9f, 2), (3.4f, 0.9f, 4), (-3.6f, 3.5f, 6), (0f, 3.5f, 8), (3.4f, 3.5f, 10)])
        {
            m.Put(Facade.Window(number, Palette.Teal, 1.4f), new Vector3(x, y, 3.5f));
            m.Put(Facade.Window(number + 2, Palette.Teal, 1.3f), new Vector3(x, y, -3.5f), 180f);
            // Picks the upper row at y 3.5, so the flower beds hang under the three upstairs front
            // windows and not under the back ones.
            if (y > 1f)
            {
                m.Put(FlowerBed.Prop, new Vector3(x, y - 0.35f, 3.72f), 0f, 0.55f);
            }
        }

        m.Post(Palette.Coral, 0f, 2.5f, 4.1f, 2.2f, 0.14f, 1.3f, 0.04f)
            .Rod(Palette.White, new Vector3(-0.95f, 0f, 4.6f), new Vector3(-0.95f, 2.5f, 4.6f), 0.06f)
            .Rod(Palette.White, new Vector3(0.95f, 0f, 4.6f), new Vector3(0.95f, 2.5f, 4.6f), 0.06f);
        m.Post(Palette.Stone, 0f, -0.6f, 4.2f, 2.4f, 0.62f, 1.5f, 0.02f);
        m.Post(Palette.Wood, 1.25f, 1.35f, 3.53f, 0.5f, 0.22f, 0.04f, 0.01f);
        // The sign board's front face is at z 3.55 and its middle at y 1.46, so the letters sit
        // centred and 0.01 in front of it.
        Lettering.Write(m, "KOBURA", new Vector3(1.25f, 1.46f, 3.56f), 0.1f, Palette.White);
        m.Lamp(new Vector3(0f, 2.2f, 4.4f), 7f, 1f);
        m.Put(FlowerPot.Prop, new Vector3(-1.6f, 0f, 4f), 0f, 1.4f).Put(FlowerPot.Orange, new Vector3(1.9f, 0f, 4f), 0f, 1.3f);
    });

    public static readonly Prop Well = new(static m =>
    {
        m.Paint(Palette.StoneDark).Lathe(Vector3.Zero, [new(0.95f, 0f), new(0.9f, 0.75f), new(1f, 0.76f), new(1f, 0.9f), new(0.72f, 0.9f), new(0.72f, 0.2f)], 18);
        // The radius is slightly larger than the well's inner radius of 0.72, which buries the
        // edge of the water in the wall.
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.4f, 0f), Vector3.UnitY, 0.74f, 18);
        foreach (float x in (ReadOnlySpan<float>)[-0.85f, 0.85f])
        {
            m.Post(Palette.Wood, x, 0.85f, 0f, 0.14f, 1.35f, 0.14f, 0.02f);
        }

        m.Paint(Palette.Coral).Saddle(new Vector3(-1.25f, 2.05f, -0.85f), new Vector3(1.25f, 2.75f, 0.85f), 0.1f);
        m.Rod(Palette.WoodDark, new Vector3(-0.9f, 1.7f, 0f), new Vector3(0.9f, 1.7f, 0f), 0.07f, 8)
            .Rod(Palette.Sand, new Vector3(0.1f, 1.7f, 0f), new Vector3(0.1f, 1.15f, 0f), 0.015f, 4);
        m.Paint(Palette.WoodLight).Lathe(new Vector3(0.1f, 0.92f, 0f), [new(0.13f, 0f), new(0.17f, 0.24f), new(0.14f, 0.24f), new(0f, 0.05f)], 12);
        // Covers the stone ring up to its rim at 0.9; the posts, roof and bucket above it add no
        // solid.
        m.SolidPost(Vector3.Zero, 1.8f, 0.9f, 1.8f);
    });

    public static readonly Prop SweetStall = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 2.6f, 0.85f, 1f, 0.02f).Post(Palette.White, 0f, 0.85f, 0f, 2.7f, 0.06f, 1.1f, 0.01f);
        // Stripe width and spacing are both 0.35, so neighbours touch. The hanging flap uses the
        // same parity test and sits at z 0.95, the front edge of the awning, so its colours
        // continue the stripes.
        for (int i = 0; i < 8; i++)
        {
            m.Post(i % 2 == 0 ? Palette.Rose : Palette.White, -1.23f + (i * 0.35f), 2.2f, 0.1f, 0.35f, 0.08f, 1.7f, 0.02f);
            m.Post(i % 2 == 0 ? Palette.Rose : Palette.White, -1.23f + (i * 0.35f), 2f, 0.95f, 0.35f, 0.22f, 0.04f, 0.02f);
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 1.3f])
        {
            m.Rod(Palette.White, new Vector3(x, 0f, 0.45f), new Vector3(x, 2.2f, 0.45f), 0.04f).Rod(Palette.White, new Vector3(x, 0f, -0.45f), new Vector3(x, 2.2f, -0.45f), 0.04f);
        }

        Span<Color> colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.LeafLight, Palette.Rose];
        for (int i = 0; i < 5; i++)
        {
            float x = -1f + (i * 0.5f);
            // The jars stand at 0.91, the top of the counter: 0.85 plus its 0.06 slab. The loop
            // count must not exceed the five colours.
            m.Paint(colors[i]).Lathe(new Vector3(x, 0.91f, 0.1f), [new(0.13f, 0f), new(0.15f, 0.24f), new(0.1f, 0.3f), new(0f, 0.3f)], 12);
            m.Paint(Palette.White).Lathe(new Vector3(x, 1.2f, 0.1f), [new(0.11f, 0f), new(0.11f, 0.05f), new(0f, 0.06f)], 12);
        }

        m.Put(ClosedSign.Prop, new Vector3(0f, 0.6f, 0.5f));
        m.SolidPost(Vector3.Zero, 2.7f, 0.95f, 1.1f);
        m.Lamp(new Vector3(0f, 1.9f, 0.3f), 5f, 0.9f);
    });

    public static readonly Prop Pond = new(static m =>
    {
        m.Paint(Palette.Sand, Finish.Airy).Lathe(new Vector3(0f, 0.03f, 0f), [new(4.6f, 0f), new(4f, 0.03f), new(0f, 0.03f)], 28);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.09f, 0f), Vector3.UnitY, 4f, 28);
        for (int i = 0; i < 14; i++)
        {
            // Dividing a full turn by the same 14 as the loop bound spaces the stones evenly and
            // closes the ring.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14f);
            m.Paint(Palette.StoneDark.Vary(i, 0.1f)).Ball(new Vector3(sin * 4.2f, 0.08f, cos * 4.2f), new Vector3(0.4f, 0.2f, 0.34f), 1);
            // Picks stones 0, 3, 6, 9 and 12, so five lily pads float at 0.11, just above the
            // water at 0.09.
            if (i % 3 == 0)
            {
                m.Paint(Palette.Leaf, Finish.Airy).Disc(new Vector3(sin * 2.4f, 0.11f, cos * 2f), Vector3.UnitY, 0.34f, 9);
                m.Paint(Palette.Rose).Ball(new Vector3(sin * 2.4f, 0.17f, cos * 2f), 0.1f, 1);
            }
        }

        // The four boxes form an octagon.
        for (int i = 0; i < 4; i++)
        {
            // A regular octagon 7.8 across its flats has sides of 7.8 × tan 22.5° = 3.23, the
            // depth used here. A box looks the same after half a turn, so four turns of 45 degrees
            // cover all eight sides. The position is the box's centre, hence y 0.25 for a height
            // of 0.5.
            m.Solids.Add(new Solid(new Vector3(0f, 0.25f, 0f), new Vector3(7.8f, 0.5f, 3.23f), Angles.ToRotation(0f, i * 45f, 0f), HasFootShade: true));
        }
    });

    public static readonly Prop Car = new(static m =>
    {
        m.Post(Palette.Sky, 0f, 0.3f, 0f, 1.5f, 0.55f, 3.1f, 0.18f).Post(Palette.White, 0f, 0.8f, -0.25f, 1.34f, 0.56f, 1.7f, 0.16f);
        // One painter serves all three panes. Their first edges run in different directions so
        // that first edge cross second edge points out of the car each time, and they sit about
        // 0.005 outside the cabin to stay visible.
        var pane = m.Paint(Palette.RoofBlue, Finish.Pane);
        pane.Sheet(new Vector3(-0.52f, 0.92f, 0.605f), Vector3.UnitX * 1.04f, Vector3.UnitY * 0.34f);
        pane.Sheet(new Vector3(0.676f, 0.92f, 0.4f), Vector3.UnitZ * -1.3f, Vector3.UnitY * 0.32f);
        pane.Sheet(new Vector3(-0.676f, 0.92f, -0.9f), Vector3.UnitZ * 1.3f, Vector3.UnitY * 0.32f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.72f, -0.95f), (0.72f, -0.95f), (-0.72f, 0.95f), (0.72f, 0.95f)])
        {
            // The axle height equals the wheel radius, so the tyre touches y 0. The white hub is
            // 0.01 longer at both ends and therefore shows.
            m.Rod(Palette.Navy, new Vector3(x - 0.1f, 0.3f, z), new Vector3(x + 0.1f, 0.3f, z), 0.3f, 16)
                .Rod(Palette.White, new Vector3(x - 0.11f, 0.3f, z), new Vector3(x + 0.11f, 0.3f, z), 0.15f, 12);
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, 0.62f, 1.52f), 0.12f, 1);
        }

        m.SolidPost(Vector3.Zero, 1.6f, 1.3f, 3.1f);
    });

    public static readonly Prop FoodBowl = new(static m =>
    {
        m.Paint(Palette.Coral).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.24f, 0.1f), new(0.19f, 0.11f), new(0f, 0.04f)], 16);
        // The flattened ball tops out at 0.11, level with the bowl's rim, and hides the hollow
        // inside.
        m.Paint(Palette.Clay).Ball(new Vector3(0f, 0.06f, 0f), new Vector3(0.15f, 0.05f, 0.15f), 1);
        m.Put(SleepingCat.OnGround, new Vector3(0.6f, 0f, 0.2f), 40f);
    });
}
