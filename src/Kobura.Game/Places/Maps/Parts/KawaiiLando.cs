/*
 * Describes a round fairground as a map part with a single area. The main draw method lays the
 * ground and its ring of dots, places three ready-made rides, and lets helpers add the gate, four
 * stalls and the light strings. Stalls, benches and masts are placed by angle around the origin,
 * with yaw 0 towards +Z, where the gate stands. The gap between the first and last mast must stay
 * in line with that gate.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class KawaiiLando
{
    /// <summary>
    /// The modulo 5 in the methods below relies on this count, and stall numbers index the array
    /// directly, so they must stay from 0 to 4.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Rose, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.Sky];

    [Listed(Order = 7)]
    public static readonly MapPart Part = new("KawaiiLando", 24f, [new("KawaiiLando", Draw)], new Vector3(4f, 2.2f, 16.5f), new Vector3(-2.6f, 5.2f, -2f))
    {
        TemplateName = "MAP_PART_7_KAWAII_LANDO",
        Kind = "BORED",
        MeetingPoint = new(0f, 0f, 10f),
    };

    private static void Draw(Model m)
    {
        var ground = new Model();
        Town.Ground.Round(ground, Vector2.Zero, 19f, Palette.Blossom);
        m.Put(ground, Vector3.Zero);
        for (int i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 20f);
            m.Paint(Colors[i % 5], Finish.Airy).Disc(new Vector3(sin * 16.8f, 0.055f, cos * 16.8f), Vector3.UnitY, 0.8f, 16);
        }

        m.Thing("props/big-wheel", new Vector3(0f, 0f, -10f)).Thing("props/carousel", new Vector3(-10f, 0f, 1.5f)).Thing("props/tea-cups", new Vector3(5f, 0f, 2.9f));
        Gate(m);
        for (int i = 0; i < 4; i++)
        {
            float yaw = 62f + (i * 24f);
            var at = Vector3.Transform(new Vector3(0f, 0f, 14.5f), Angles.ToRotation(0f, yaw, 0f));
            // The stall's front is its local +Z, so the added 180 degrees turn it towards the
            // middle of the ground.
            m.Put(Stall(i), at, yaw + 180f);
        }

        Lights(m);
        for (int i = 0; i < 6; i++)
        {
            float yaw = 200f + (i * 20f);
            var at = Vector3.Transform(new Vector3(0f, 0f, 16.5f), Angles.ToRotation(0f, yaw, 0f));
            m.Put(i % 2 == 0 ? Bench.Prop : FlowerBed.Prop, at, yaw + 180f);
        }
    }

    private static void Gate(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-3.4f, 3.4f])
        {
            m.Paint(Palette.White).Lathe(new Vector3(x, 0f, 18.5f), [new(1f, 0f), new(0.9f, 3.6f), new(1.15f, 3.8f), new(1.15f, 4.4f), new(0f, 4.4f)], 20);
            m.Paint(Palette.Rose).Lathe(new Vector3(x, 4.4f, 18.5f), [new(1.3f, 0f), new(0.7f, 1.2f), new(0f, 2.4f)], 20);
            m.Paint(Palette.Mustard).Ball(new Vector3(x, 6.9f, 18.5f), 0.2f, 2);
            for (int i = 0; i < 3; i++)
            {
                // A rod with five sides serves as a flat badge. It ends at z 19.5, just in front
                // of the tower, whose radius shrinks from 1 to 0.9 as it rises.
                m.Paint(Colors[i]).Rod(new Vector3(x, 0.9f + (i * 1.1f), 19.4f), new Vector3(x, 0.9f + (i * 1.1f), 19.5f), 0.28f, 5);
            }

            // The towers are solid but the beam is not, and 5 units stay free between x -2.5 and
            // 2.5 for walking through.
            m.SolidPost(new Vector3(x, 0f, 18.5f), 1.8f, 4f, 1.8f);
        }

        m.Paint(Palette.Coral).Block(new Vector3(-3f, 3.5f, 18.3f), new Vector3(3f, 4.5f, 18.7f), 0.12f);
        Lettering.Write(m, "LANDO", new Vector3(0f, 4f, 18.72f), 0.62f, Palette.White);
        for (int i = 0; i < 11; i++)
        {
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(-2.8f + (i * 0.56f), 4.6f, 18.6f), 0.09f);
        }
    }

    private static Model Stall(int number)
    {
        var m = new Model();
        var color = Colors[number];
        m.Post(color, 0f, 0f, 0.5f, 2.8f, 0.8f, 0.5f, 0.05f);
        m.Post(Palette.White, 0f, 0.8f, 0.55f, 3f, 0.07f, 0.75f, 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-1.35f, 1.35f])
        {
            m.Rod(Palette.White, new Vector3(x, 0f, 0.7f), new Vector3(x, 2.3f, 0.7f), 0.05f).Rod(Palette.White, new Vector3(x, 0f, -0.9f), new Vector3(x, 2.5f, -0.9f), 0.05f);
        }

        for (int i = 0; i < 8; i++)
        {
            // Each strip falls 0.42 over a depth of 2.3, from 2.62 at the back to 2.2 at the front
            // edge. The discs hang at that height, centred on the strips: the first strip runs
            // from -1.6 to -1.2 and its disc is at -1.4.
            m.Paint(i % 2 == 0 ? color : Palette.White)
                .Plate(new Vector3(-1.6f + (i * 0.4f), 2.62f, -1.1f), Vector3.UnitX * 0.4f, new Vector3(0f, -0.42f, 2.3f), Vector3.UnitY * 0.06f);
            m.Paint(i % 2 == 0 ? color : Palette.White).Rod(new Vector3(-1.4f + (i * 0.4f), 2.2f, 1.18f), new Vector3(-1.4f + (i * 0.4f), 2.2f, 1.22f), 0.2f, 10);
        }

        Sweets(m, number);
        m.Put(ClosedSign.Prop, new Vector3(0f, 0.64f, 0.75f));
        m.Lamp(new Vector3(0f, 2f, 1f), 5f);
        m.SolidPost(new Vector3(0f, 0f, 0.1f), 2.9f, 1.2f, 1.6f);
        return m;
    }

    /// <summary>
    /// Lays five goods on the counter, whose top is at 0.8 + 0.07 = 0.87. The stall number picks
    /// their form and shifts their colours; a number without a case of its own, such as 3, gets the
    /// default form.
    /// </summary>
    private static void Sweets(Model m, int number)
    {
        for (int i = 0; i < 5; i++)
        {
            var at = new Vector3(-1.1f + (i * 0.55f), 0.87f, 0.6f);
            var color = Colors[(i + number) % 5];
            switch (number)
            {
                case 0:
                    m.Rod(Palette.White, at, at + new Vector3(0f, 0.35f, 0f), 0.015f, 4);
                    m.Paint(color.Shade(1.1f)).Ball(at + new Vector3(0f, 0.46f, 0f), new Vector3(0.17f, 0.2f, 0.17f), 1);
                    break;
                case 1:
                    m.Paint(Palette.Clay).Lathe(at, [new(0.02f, 0f), new(0.09f, 0.22f), new(0f, 0.22f)], 10);
                    m.Paint(color).Ball(at + new Vector3(0f, 0.28f, 0f), 0.11f, 1);
                    break;
                case 2:
                    m.Rod(color, at + new Vector3(0f, 0.17f, 0f), at + new Vector3(0f, 0.17f, 0.06f), 0.17f, 16);
                    m.Rod(Palette.White, at + new Vector3(0f, 0.17f, 0.05f), at + new Vector3(0f, 0.17f, 0.075f), 0.07f, 12);
                    break;
                default:
                    m.Paint(Palette.Wood.Vary(i, 0.15f)).Ball(at + new Vector3(0f, 0.13f, 0f), 0.13f, 1);
                    m.Paint(Palette.Wood.Vary(i, 0.15f)).Ball(at + new Vector3(0f, 0.32f, 0f), 0.1f, 1);
                    m.Post(color, at.X, at.Y + 0.2f, at.Z, 0.14f, 0.04f, 0.14f);
                    break;
            }
        }
    }

    private static void Lights(Model m)
    {
        const int Masts = 9;
        for (int i = 0; i < Masts; i++)
        {
            // At(9) falls on 380 degrees, the place of mast 0. The last mast gets its pole and
            // solid but no string, which leaves the arc from 340 to 20 degrees open for the gate.
            var (a, b) = (At(i), At(i + 1));
            m.Rod(Palette.White, a with { Y = 0f }, a, 0.07f, 6);
            m.SolidPost(a with { Y = 0f }, 0.2f, 3f, 0.2f);
            if (i == Masts - 1)
            {
                continue;
            }

            LightString.Draw(m, a, b, 0.8f, i);
            // Strings 0, 2, 4 and 6 get a lamp below their middle, so four lights serve eight
            // strings.
            if (i % 2 == 0)
            {
                m.Lamp(((a + b) / 2f) - new Vector3(0f, 1.5f, 0f), 9f, 0.9f);
            }
        }

        static Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos((20f + (i * 40f)) * MathF.PI / 180f);
            return new Vector3(sin * 18f, 5f, cos * 18f);
        }
    }
}
