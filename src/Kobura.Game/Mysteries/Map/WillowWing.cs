using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>What only the Willow Wing has: its roof and bell tower, the clock that runs on rain, and the railway for books.</summary>
internal static class WillowWing
{
    private const float West = -20.5f, East = 20.5f, North = 19.4f, Eaves = 3.1f;

    /// <summary>From the front wall to the back, with the ridge along the wing.</summary>
    public static readonly Prop Roof = new(static m =>
    {
        const float Out = 0.7f, Rise = 4.4f;
        m.Roof(Palette.RoofBlue, new Vector3(West - Out, Eaves - 0.05f, -Out), new Vector3(East + Out, Eaves + Rise, North + Out), 0.24f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var (n, x) = (Vector3.UnitX * side, side > 0f ? East : West);
            var gable = m.Paint(Palette.Plaster);
            gable.Seen(
                gable.Corner(new Vector3(x, Eaves, 0f), n), gable.Corner(new Vector3(x, Eaves, North), n),
                gable.Corner(new Vector3(x, Eaves + Rise - 0.3f, North / 2f), n), n);
            m.Rod(Palette.White, new Vector3(x, Eaves + 1.9f, North / 2f), new Vector3(x + (side * 0.08f), Eaves + 1.9f, North / 2f), 0.8f, 20);
            m.Paint(Palette.Sky, Finish.Pane).Disc(new Vector3(x + (side * 0.09f), Eaves + 1.9f, North / 2f), n, 0.66f, 20);
        }

        foreach (var (x, z, width, depth) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (-10.9f, -0.11f, 19.4f, 0.08f), (10.9f, -0.11f, 19.4f, 0.08f), (0f, North + 0.11f, 41.2f, 0.08f), (West - 0.11f, North / 2f, 0.08f, 19.6f),
                (East + 0.11f, North / 2f, 0.08f, 19.6f),
            ])
        {
            m.Post(Palette.Brick, x, -0.2f, z, width, 0.8f, depth, 0.01f).Post(Palette.White, x, Eaves - 0.3f, z, width, 0.24f, depth + 0.04f, 0.01f);
        }

        for (int i = 0; i < 4; i++)
        {
            // Little dormers with shutters in the colours of the rooms below.
            float at = -15f + (i * 10f);
            m.Post(Palette.Plaster, at, Eaves + 0.2f, 2.2f, 1.8f, 1.7f, 2.4f).Post(Palette.White, at, Eaves + 0.7f, 0.99f, 1.2f, 0.9f, 0.06f);
            m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(at + 0.52f, Eaves + 0.78f, 0.95f), Vector3.UnitX * -1.04f, Vector3.UnitY * 0.74f);
            m.Paint(Palette.RoofBlue.Shade(0.92f)).Saddle(new Vector3(at - 1.2f, Eaves + 1.8f, 0.7f), new Vector3(at + 1.2f, Eaves + 2.3f, 4f), 0.1f);
        }
    });

    /// <summary>A porch with the wing's name, and a willow leaf beside it.</summary>
    public static readonly Prop Porch = new(static m =>
    {
        m.Post(Palette.RoofBlue, 0f, 2.75f, -1.66f, 5.6f, 0.18f, 3.08f, 0.05f);
        foreach (float x in (ReadOnlySpan<float>)[-2.4f, 2.4f])
        {
            m.Post(Palette.White, x, -0.1f, -2.8f, 0.26f, 2.9f, 0.26f, 0.03f).SolidPost(new Vector3(x, 0f, -2.8f), 0.3f, 2.8f, 0.3f);
        }

        m.Post(Palette.Navy, 0f, 2.95f, -3.1f, 4.2f, 0.6f, 0.1f, 0.03f);
        var sign = new Model();
        Lettering.Write(sign, "WILLOW WING", new Vector3(0f, 3.25f, 0.06f), 0.34f, Palette.White, Finish.Glow);
        m.Put(sign, new Vector3(0f, 0f, -3.1f), 180f);
        m.Lamp(new Vector3(0f, 2.4f, -1.6f), 8f, 1.1f);
    });

    // So much higher, the whole clock can be seen from the yard.
    private const float AboveRoof = 1.7f;

    /// <summary>The bell tower: no rope hangs from the bell, as everybody can see.</summary>
    public static readonly Prop Tower = new(static m =>
    {
        m.Paint(Palette.Plaster).Block(new Vector3(-2.2f, 3f, -2.2f), new Vector3(2.2f, 10.6f + AboveRoof, 2.2f));
        var top = new Model();
        top.Post(Palette.White, 0f, 10.5f, 0f, 4.9f, 0.24f, 4.9f, 0.05f).Post(Palette.White, 0f, 13.1f, 0f, 4.9f, 0.2f, 4.9f, 0.05f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-2f, -2f), (2f, -2f), (-2f, 2f), (2f, 2f)])
        {
            top.Post(Palette.White, x, 10.7f, z, 0.36f, 2.5f, 0.36f, 0.03f);
        }

        top.Paint(Palette.RoofBlue).Lathe(new Vector3(0f, 13.3f, 0f), [new(0f, 0f), new(3.7f, 0f), new(3.5f, 0.16f), new(0f, 4.2f)], 4);
        top.Rod(Palette.Mustard, new Vector3(0f, 17.3f, 0f), new Vector3(0f, 18.4f, 0f), 0.04f);
        top.Paint(Palette.Mustard.Shade(0.85f)).Lathe(new Vector3(0f, 11.2f, 0f), [new(0.78f, 0f), new(0.64f, 0.2f), new(0.5f, 0.9f), new(0.2f, 1.2f), new(0f, 1.25f)], 20);
        top.Rod(Palette.WoodDark, new Vector3(-2f, 12.6f, 0f), new Vector3(2f, 12.6f, 0f), 0.09f);
        for (int side = 0; side < 4; side++)
        {
            var clock = new Model();
            clock.Rod(Palette.Navy, new Vector3(0f, 8.4f, 2.15f), new Vector3(0f, 8.4f, 2.3f), 1.3f, 28);
            clock.Paint(Palette.White).Disc(new Vector3(0f, 8.4f, 2.36f), Vector3.UnitZ, 1.14f, 28);
            for (int hour = 0; hour < 12; hour++)
            {
                var (sin, cos) = MathF.SinCos(hour * MathF.Tau / 12f);
                clock.Paint(Palette.Navy).Ball(new Vector3(sin * 0.95f, 8.4f + (cos * 0.95f), 2.37f), 0.06f, 1);
            }

            // Thirteen minutes past six, for twenty years.
            clock.Rod(Palette.Red, new Vector3(0f, 8.4f, 2.42f), new Vector3(0.07f, 7.8f, 2.42f), 0.045f)
                .Rod(Palette.Navy, new Vector3(0f, 8.4f, 2.46f), new Vector3(-0.9f, 8.55f, 2.46f), 0.035f);
            top.Put(clock, Vector3.Zero, side * 90f);
        }

        m.Put(top, new Vector3(0f, AboveRoof, 0f));

        // A gutter leads the rain from the roof into the tower.
        m.Rod(Palette.Metal, new Vector3(2.4f, 3f, -1f), new Vector3(2.4f, 10.4f, -1f), 0.09f, 10)
            .Rod(Palette.Metal, new Vector3(2.4f, 5.2f, -1f), new Vector3(1.6f, 4.9f, -1f), 0.09f, 10);
    });

    /// <summary>A small platform beside one track; trains stop behind it.</summary>
    public static readonly Prop Platform = new(static m =>
    {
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

        m.SolidPost(Vector3.Zero, 15f, 0.65f, 2.6f);
    });

    public static readonly Prop WaterButt = new(static m =>
    {
        m.Paint(Palette.Wood).Lathe(Vector3.Zero, [new(0.42f, 0f), new(0.52f, 0.5f), new(0.44f, 1f), new(0.38f, 1f), new(0.38f, 0.9f), new(0f, 0.9f)], 18);
        m.Rod(Palette.MetalDark, new Vector3(0f, 0.2f, 0f), new Vector3(0f, 0.25f, 0f), 0.485f, 18)
            .Rod(Palette.MetalDark, new Vector3(0f, 0.74f, 0f), new Vector3(0f, 0.79f, 0f), 0.5f, 18);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.93f, 0f), Vector3.UnitY, 0.38f, 18);
        m.Rod(Palette.Metal, new Vector3(0f, 1.1f, -0.5f), new Vector3(0f, 3f, -0.5f), 0.07f, 10)
            .Rod(Palette.Metal, new Vector3(0f, 1.15f, -0.5f), new Vector3(0f, 1.02f, -0.1f), 0.07f, 10);
        m.SolidPost(Vector3.Zero, 0.95f, 1f, 0.95f);
    });

    /// <summary>Where the school's pig sleeps, with her name over the door.</summary>
    public static readonly Prop PigHouse = new(static m =>
    {
        m.Paint(Palette.Coral).Block(new Vector3(-0.9f, 0f, -0.7f), new Vector3(0.9f, 0.85f, 0.7f), 0.02f);
        m.Paint(Palette.Cream).Saddle(new Vector3(-1.1f, 0.8f, -0.95f), new Vector3(1.1f, 1.5f, 0.95f), 0.08f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var (n, x) = (Vector3.UnitX * side, side * 0.88f);
            var gable = m.Paint(Palette.Coral);
            gable.Triangle(gable.Corner(new Vector3(x, 0.84f, -0.7f), n), gable.Corner(new Vector3(x, 0.84f, 0.7f), n), gable.Corner(new Vector3(x, 1.44f, 0f), n));
        }

        m.Post(Palette.WoodDark, 0f, 0f, 0.7f, 0.7f, 0.62f, 0.03f, 0.01f).Post(Palette.White, 0f, 0.66f, 0.72f, 1.1f, 0.2f, 0.04f, 0.01f);
        Lettering.Write(m, "TRUFFLE", new Vector3(0f, 0.76f, 0.75f), 0.13f, Palette.Coral);
        m.Paint(Palette.Mustard, Finish.Airy).Disc(new Vector3(0f, 0.015f, 1.5f), Vector3.UnitY, 0.9f, 18);
        m.SolidPost(Vector3.Zero, 1.8f, 1.4f, 1.4f);
    });

    /// <summary>A small door in the panelling, with the number of its station.</summary>
    public static Model Hatch(int number)
    {
        var m = new Model();
        m.Post(Palette.WoodDark, 0f, 0f, 0.02f, 0.62f, 0.56f, 0.04f, 0.01f).Post(Palette.Wood, 0f, 0.04f, 0.045f, 0.52f, 0.48f, 0.02f, 0.008f);
        m.Paint(Palette.Mustard).Ball(new Vector3(-0.2f, 0.27f, 0.075f), 0.022f, 2);
        m.Paint(Palette.Cream).Disc(new Vector3(0.02f, 0.28f, 0.058f), Vector3.UnitZ, 0.1f, 18);
        Lettering.Write(m, $"{number}", new Vector3(0.02f, 0.28f, 0.062f), 0.11f, Palette.Navy);
        return m;
    }

    /// <summary>Rain fills a bucket on a beam. Once it is full it tips: the beam pulls a cord to the bell, and a wheel moves the book railway one station on.</summary>
    public static readonly Prop WaterClock = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-1.5f, 1.5f])
        {
            m.Post(Palette.Wood, x, 0f, 0.2f, 0.16f, 2.7f, 0.16f, 0.02f);
        }

        m.Post(Palette.Wood, 0f, 2.6f, 0.2f, 3.3f, 0.16f, 0.2f, 0.02f).Post(Palette.WoodLight, 1.1f, 1.9f, 0.35f, 1.1f, 0.07f, 0.6f, 0.02f);
        m.Paint(Palette.Teal).Lathe(new Vector3(1.1f, 1.97f, 0.35f), [new(0.2f, 0f), new(0.26f, 0.4f), new(0.22f, 0.4f), new(0.2f, 0.32f), new(0f, 0.32f)], 16);
        m.Rod(Palette.Metal, new Vector3(1.1f, 3f, 0.35f), new Vector3(1.1f, 2.5f, 0.35f), 0.05f, 10);
        m.Rod(Palette.WoodDark, new Vector3(-1.2f, 1.75f, 0.5f), new Vector3(0.9f, 1.35f, 0.5f), 0.05f, 8)
            .Rod(Palette.MetalDark, new Vector3(0f, 1.52f, 0.2f), new Vector3(0f, 1.52f, 0.62f), 0.06f, 12);
        m.Paint(Palette.Metal).Lathe(new Vector3(0.85f, 0.85f, 0.5f), [new(0.15f, 0f), new(0.23f, 0.4f), new(0.2f, 0.4f), new(0.14f, 0.05f), new(0f, 0.05f)], 16);
        m.Rod(Palette.Cream, new Vector3(-1.2f, 1.75f, 0.5f), new Vector3(-1.2f, 3.05f, 0.5f), 0.014f, 5);
        m.Rod(Palette.Mustard, new Vector3(-0.7f, 0.75f, 0.34f), new Vector3(-0.7f, 0.75f, 0.42f), 0.5f, 24)
            .Rod(Palette.WoodDark, new Vector3(-0.7f, 0.75f, 0.3f), new Vector3(-0.7f, 0.75f, 0.46f), 0.1f, 14);
        for (int i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16f);
            m.Paint(Palette.Mustard).Ball(new Vector3(-0.7f + (sin * 0.53f), 0.75f + (cos * 0.53f), 0.38f), 0.05f, 1);
        }

        // The rails go on into the wall on both sides.
        foreach (float z in (ReadOnlySpan<float>)[0.62f, 0.82f])
        {
            m.Rod(Palette.MetalDark, new Vector3(-2.9f, 0.12f, z), new Vector3(2.9f, 0.12f, z), 0.02f, 6);
        }

        Waggon(m, new Vector3(0.4f, 0.14f, 0.72f));
        m.SolidPost(new Vector3(0f, 0f, 0.4f), 3.2f, 2.4f, 0.7f);
    });

    /// <summary>The smallest train of the town, with its passengers: a feather, a biscuit and a sock.</summary>
    private static void Waggon(Model m, Vector3 at)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.Coral, at.X, at.Y + 0.06f, at.Z + (side * 0.12f), 0.46f, 0.14f, 0.02f, 0.006f)
                .Post(Palette.Coral, at.X + (side * 0.22f), at.Y + 0.06f, at.Z, 0.02f, 0.14f, 0.23f, 0.006f);
            foreach (float axle in (ReadOnlySpan<float>)[-0.14f, 0.14f])
            {
                m.Rod(Palette.MetalDark, at + new Vector3(axle, 0.045f, side * 0.09f), at + new Vector3(axle, 0.045f, side * 0.145f), 0.045f, 14);
            }
        }

        m.Post(Palette.Wood, at.X, at.Y + 0.05f, at.Z, 0.45f, 0.03f, 0.23f);
        m.Paint(Palette.White).Rod(at + new Vector3(-0.13f, 0.08f, 0.04f), at + new Vector3(-0.16f, 0.31f, 0f), 0.024f, 7, 0.002f);
        m.Rod(Palette.Mustard, at + new Vector3(-0.01f, 0.19f, 0f), at + new Vector3(0.01f, 0.195f, 0.016f), 0.07f, 16);
        m.Rod(Palette.Leaf, at + new Vector3(0.14f, 0.08f, 0f), at + new Vector3(0.14f, 0.25f, 0f), 0.034f, 10)
            .Rod(Palette.White, at + new Vector3(0.14f, 0.25f, 0f), at + new Vector3(0.14f, 0.28f, 0f), 0.037f, 10);
    }
}
