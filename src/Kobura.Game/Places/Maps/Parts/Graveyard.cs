using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds a round graveyard with a path, eighteen headstones, lanterns and a fence with a roofed
/// gate. Part passes Draw for the scenery and adds moving lights through Fireflies.AddTo. Draw
/// calls Fence once and Stone for each grave; Stone and Fence vary or place things by number only,
/// with no stored state. The gate is at +z, and the path, the lantern pairs and the gap in the
/// fence all line up with it.
/// </summary>
internal static class Graveyard
{
    private static readonly Prop Lantern = new(static m =>
    {
        m.Post(Palette.StoneDark, 0f, 0f, 0f, 0.5f, 0.16f, 0.5f, 0.04f);
        m.Post(Palette.Stone, 0f, 0.16f, 0f, 0.22f, 0.7f, 0.22f, 0.03f);
        m.Post(Palette.Stone, 0f, 0.86f, 0f, 0.48f, 0.08f, 0.48f, 0.03f);
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, 0.94f, 0f), 0.26f, 0.28f, 0.26f, 0.03f);
        // Four segments turn this round profile into a square, pointed roof. It starts at 1.2,
        // slightly below the top of the glowing box at 1.22, so no gap shows.
        m.Paint(Palette.StoneDark).Lathe(new Vector3(0f, 1.2f, 0f), [new(0.42f, 0f), new(0.36f, 0.07f), new(0.08f, 0.26f), new(0.05f, 0.4f), new(0f, 0.42f)], 4);
        m.Lamp(new Vector3(0f, 1.1f, 0f), 5f, 0.9f);
        m.SolidPost(Vector3.Zero, 0.5f, 1.3f, 0.5f);
    });

    [Listed(Order = 2)]
    public static readonly MapPart Part = new("Graveyard", 13f, [new("Graveyard", Draw)], new Vector3(0.4f, 1.9f, 11f), new Vector3(-0.4f, 2.2f, 0f))
    {
        TemplateName = "MAP_PART_2_GRAVEYARD",
        Kind = "GRAVEYARD",
        MeetingPoint = new(0f, 0f, -2.6f),
        AddObjects = static it => Fireflies.AddTo(it, new Vector3(0f, 0f, -1f), 16f),
    };

    private static void Draw(Model m)
    {
        for (int i = 0; i < 14; i++)
        {
            // Slabs 0.8 deep at a spacing of 0.95 leave 0.15 between them. The path runs from z =
            // 11 at the gate to -1.35, and the sine shifts it by up to 0.18.
            m.Paint(Palette.Stone.Vary(i, 0.06f), Finish.Airy).Post(new Vector3(0.18f * MathF.Sin(i * 2.3f), 0f, 11f - (i * 0.95f)), 1.3f, 0.05f, 0.8f, 0.03f);
        }

        Fence(m);
        for (int i = 0; i < 18; i++)
        {
            // Three columns on each side of the path and three rows. For i = 10, 10 % 6 = 4 picks
            // the right side, 10 % 3 = 1 gives x = 3.4 + 2.4 = 5.8, and row 1 gives z = 3.
            var at = new Vector3((i % 6 < 3 ? -8.2f : 3.4f) + (i % 3 * 2.4f), 0f, 6.6f - (i / 6 * 3.6f));
            m.Put(Stone(i), at + new Vector3(0.2f * MathF.Sin(i), 0f, 0f), (Palette.Chance(i) - 0.5f) * 14f);
            // This picks the middle column on both sides, so six graves get flowers.
            if (i % 3 == 1)
            {
                Flowers.Scatter(m, at + new Vector3(0f, 0f, 0.7f), 0.4f, 0.2f, 8, i);
            }
        }

        m.Thing("props/tree-round", new Vector3(0f, 0f, -6f), 20f, 2f);
        m.Put(Bench.Prop, new Vector3(-2.6f, 0f, -4.2f), 25f).Put(Bench.Prop, new Vector3(2.6f, 0f, -4.2f), -25f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1.5f, 8.4f), (1.5f, 8.4f), (-1.5f, 2.6f), (1.5f, 2.6f), (-1.8f, -2f), (1.8f, -2f)])
        {
            m.Put(Lantern, new Vector3(x, 0f, z));
        }
    }

    private static Model Stone(int number)
    {
        var m = new Model();
        var color = Palette.StoneDark.Vary(number, 0.1f);
        float height = 0.7f + (0.4f * Palette.Chance(number + 3));
        m.Post(color.Shade(0.9f), 0f, -0.05f, 0f, 1f, 0.17f, 0.5f, 0.05f);
        m.Post(color, 0f, 0.1f, 0f, 0.72f, height, 0.2f, 0.05f);
        // Even numbers get a round top: a rod whose radius of 0.36 is half the slab's width,
        // centred on its upper edge. Odd numbers get a flat cap that overlaps the slab by 0.04.
        if (number % 2 == 0)
        {
            m.Rod(color, new Vector3(0f, height + 0.1f, -0.1f), new Vector3(0f, height + 0.1f, 0.1f), 0.36f, 18);
        }
        else
        {
            m.Post(color, 0f, height + 0.06f, 0f, 0.86f, 0.14f, 0.3f, 0.05f);
        }

        m.Post(color.Shade(0.8f), 0f, 0.45f, 0.1f, 0.4f, 0.05f, 0.02f);
        m.Post(color.Shade(0.8f), 0f, 0.58f, 0.1f, 0.3f, 0.05f, 0.02f);
        // Multiples of four are even, so this tuft of leaves only appears on stones with a round
        // top.
        if (number % 4 == 0)
        {
            m.Paint(Palette.Leaf).Ball(new Vector3(-0.3f, height, 0f), new Vector3(0.16f, 0.2f, 0.14f), 1);
        }

        // Collision has one fixed size, whatever height the stone was given.
        m.SolidPost(Vector3.Zero, 0.95f, 1.2f, 0.45f);
        return m;
    }

    private static void Fence(Model m)
    {
        const int Posts = 32;
        for (int i = 0; i < Posts; i++)
        {
            var (a, b) = (At(i), At(i + 1));
            // Sections 31 and 0 meet at +z. Leaving them out, with their solids, opens the fence
            // from x = -2.3 to 2.3 for the gate.
            if (i is 31 or 0)
            {
                continue;
            }

            m.Post(Palette.Stone, a.X, 0f, a.Z, 0.4f, 1f, 0.4f, 0.05f);
            var turn = Angles.Look(b - a);
            // The solid is 2 high although the bars end at 1.15. It is as long as the straight
            // line between two posts, about 2.31, and is turned along it.
            m.Solids.Add(new Solid(((a + b) / 2f) + new Vector3(0f, 1f, 0f), new Vector3(0.3f, 2f, Vector3.Distance(a, b)), turn, IsSeeThrough: true));
            m.Paint(Palette.StoneDark).Plate(a + new Vector3(0f, 0.1f, 0f), b - a, Vector3.UnitY * 0.45f, Vector3.Normalize(new Vector3(a.X, 0f, a.Z)) * 0.14f);
            // Bars stand at a quarter, half and three quarters of the section; k = 0 is left out
            // because the stone post is there.
            for (int k = 1; k < 4; k++)
            {
                m.Rod(Palette.Navy, Vector3.Lerp(a, b, k / 4f) + new Vector3(0f, 0.5f, 0f), Vector3.Lerp(a, b, k / 4f) + new Vector3(0f, 1.15f, 0f), 0.025f, 4);
            }
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.7f, 1.7f])
        {
            m.Post(Palette.WoodDark, x, 0f, 12f, 0.26f, 2.6f, 0.26f, 0.03f);
        }

        // The roof starts at 2.5 and the gate posts are 2.6 high, so the posts reach into it.
        m.Paint(Palette.RoofBlue).Saddle(new Vector3(-2.5f, 2.5f, 11.2f), new Vector3(2.5f, 3.3f, 12.8f), 0.12f);

        // Angle 0 is at +z, so At(8) is at x = 11.8, z = 0. At(32) comes back to At(0), up to
        // rounding, so i + 1 needs no wrap.
        static Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Posts);
            return new Vector3(sin * 11.8f, 0f, cos * 11.8f);
        }
    }
}
