/*
 * Holds ready-made Props for a home, a shed and a garden wall, each drawn by its own lambda out of
 * simple shapes. Pieces that stand on the floor start near Y = 0 and add a solid for collision,
 * while the wall pieces add none. Shapes that lie on one another are set a few millimetres apart
 * in Z, so the front one stays visible. A shared colour table gives the small parts their variety,
 * and Ring supplies the round shapes of the garden tools.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>The origin of each model is at its back.</summary>
internal static class ParlourThings
{
    /// <summary>
    /// Several loops index this with values up to 5, so it needs at least six entries. It stands
    /// before the Props, so it is filled before any of their lambdas can run.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.LeafLight];

    public static readonly Prop Sideboard = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0.12f, 0.24f, 1.9f, 0.62f, 0.44f, 0.02f).Post(Palette.WoodDark, 0f, 0.74f, 0.24f, 1.98f, 0.05f, 0.48f, 0.015f);
        for (int i = 0; i < 4; i++)
        {
            float x = -0.69f + (i * 0.46f);
            m.Post(Palette.WoodLight, x, 0.17f, 0.465f, 0.42f, 0.52f, 0.02f, 0.008f);
            // Knobs go right, left, right, left, so the doors form two pairs whose knobs meet: the
            // first two are at X = -0.55 and -0.37.
            m.Paint(Palette.Mustard).Ball(new Vector3(x + (i % 2 == 0 ? 0.14f : -0.14f), 0.45f, 0.485f), 0.022f, 1);
            // The door counter also picks the four legs: the first two are left, the others right,
            // and even ones are at the back. They end at 0.14, inside the body that starts at
            // 0.12.
            m.Rod(Palette.WoodDark, new Vector3(i < 2 ? -0.85f : 0.85f, 0f, i % 2 == 0 ? 0.1f : 0.4f), new Vector3(i < 2 ? -0.85f : 0.85f, 0.14f, i % 2 == 0 ? 0.1f : 0.4f), 0.03f);
        }

        // The points are radius and height. The last one returns to radius 0 just below the rim,
        // at 1.05 in the model, which closes the vase and hides the stems that start at 1.04.
        m.Paint(Palette.Teal).Lathe(new Vector3(-0.72f, 0.79f, 0.24f), [new(0.06f, 0f), new(0.1f, 0.12f), new(0.04f, 0.24f), new(0.055f, 0.28f), new(0f, 0.26f)], 12);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.3f);
            var tip = new Vector3(-0.72f + (sin * 0.13f), 1.26f + (i % 2 * 0.07f), 0.24f + (cos * 0.09f));
            m.Rod(Palette.Leaf, new Vector3(-0.72f, 1.04f, 0.24f), tip, 0.007f, 4);
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.White).Ball(tip, 0.045f, 1);
        }

        for (int i = 0; i < 3; i++)
        {
            // The outer photos turn 12 degrees in opposite directions, and the middle one stands
            // straight and is larger.
            m.Put(SchoolThings.Photo(i * 2), new Vector3(-0.25f + (i * 0.3f), 0.9f, 0.2f), (1 - i) * 12f, i == 1 ? 0.62f : 0.5f);
        }

        // Two points at height 0.08 make a rim 0.01 wide; the profile then drops to the middle,
        // which leaves the bowl hollow.
        m.Paint(Palette.Coral).Lathe(new Vector3(0.75f, 0.79f, 0.25f), [new(0.05f, 0f), new(0.14f, 0.08f), new(0.13f, 0.08f), new(0f, 0.02f)], 14);
        m.SolidPost(new Vector3(0f, 0f, 0.24f), 1.98f, 0.8f, 0.48f);
    });

    public static readonly Prop PlateShelf = new(static m =>
    {
        foreach (float y in (ReadOnlySpan<float>)[0f, 0.42f])
        {
            m.Post(Palette.WoodLight, 0f, y, 0.11f, 1.5f, 0.035f, 0.2f, 0.01f);
            for (int i = 0; i < 6; i++)
            {
                float x = -0.6f + (i * 0.24f);
                // The shelf height shifts the colours: 0.42 becomes 4, so the second plate takes
                // Colors[1] on the lower shelf and Colors[5] on the upper one.
                m.Paint(i % 2 == 0 ? Palette.White : Colors[(i + (int)(y * 10f)) % 6])
                    .Disc(new Vector3(x, y + 0.15f, 0.05f), Vector3.Normalize(new Vector3(0f, 0.2f, 1f)), 0.1f, 14);
                m.Paint(i % 2 == 0 ? Colors[i] : Palette.White).Disc(new Vector3(x, y + 0.15f, 0.056f), Vector3.Normalize(new Vector3(0f, 0.2f, 1f)), 0.06f, 12);
            }
        }

        for (int i = 0; i < 5; i++)
        {
            // The cups hang below the lower shelf, down to Y = -0.15, so the shelf's origin needs
            // that much room beneath it.
            m.Paint(Colors[i]).Lathe(new Vector3(-0.56f + (i * 0.28f), -0.15f, 0.12f), [new(0.035f, 0f), new(0.05f, 0.09f), new(0.043f, 0.09f), new(0f, 0.02f)], 10);
            m.Rod(Palette.Metal, new Vector3(-0.56f + (i * 0.28f), -0.06f, 0.12f), new Vector3(-0.56f + (i * 0.28f), 0f, 0.12f), 0.006f, 4);
        }
    });

    public static readonly Prop HeightMarks = new(static m =>
    {
        m.Post(Palette.Cream, 0f, 0.1f, 0.012f, 0.2f, 1.65f, 0.02f, 0.005f).Post(Palette.Coral, 0f, 1.72f, 0.016f, 0.26f, 0.1f, 0.025f, 0.01f);
        for (int i = 0; i < 16; i++)
        {
            // Every fourth mark is longer. Moving it 0.02 to the right keeps all left ends in
            // line: -0.07 - 0.025 and -0.05 - 0.045 are both -0.095.
            m.Post(Palette.Navy, -0.07f + (i % 4 == 0 ? 0.02f : 0f), 0.15f + (i * 0.1f), 0.024f, i % 4 == 0 ? 0.09f : 0.05f, 0.01f, 0.004f);
        }

        for (int i = 0; i < 6; i++)
        {
            m.Post(Colors[i % 2], 0.05f, 0.62f + (i * 0.14f), 0.025f, 0.08f, 0.025f, 0.006f);
        }
    });

    public static readonly Prop Memories = new(static m =>
    {
        m.Post(Palette.Wood, 0f, -0.5f, 0.02f, 1.5f, 1f, 0.035f, 0.01f).Post(Palette.Sand, 0f, -0.45f, 0.03f, 1.4f, 0.9f, 0.03f);
        for (int i = 0; i < 9; i++)
        {
            // The remainder gives the column and whole division the row, so picture 5 is in the
            // third column of the second row. Chance moves it a little sideways, with the same
            // index giving the seed.
            var at = new Vector3(-0.5f + (i % 3 * 0.5f) + ((Palette.Chance(i) - 0.5f) * 0.12f), 0.28f - (i / 3 * 0.29f), 0.05f);
            m.Post(Palette.White, at.X, at.Y - 0.11f, at.Z, 0.27f, 0.23f, 0.008f).Post(Colors[i % 6], at.X, at.Y - 0.06f, at.Z + 0.003f, 0.23f, 0.16f, 0.008f);
            m.Paint(Colors[(i + 2) % 6]).Disc(new Vector3(at.X + 0.03f, at.Y, at.Z + 0.009f), Vector3.UnitZ, 0.04f, 10);
            m.Paint(Palette.Red).Ball(at + new Vector3(0f, 0.1f, 0.01f), 0.014f, 1);
        }

        for (int i = 0; i < 13; i++)
        {
            m.Paint(i % 2 == 0 ? Palette.Lamp : Palette.Mustard, Finish.Glow)
                .Ball(new Vector3(-0.78f + (i * 0.13f), 0.56f - (0.07f * MathF.Abs(MathF.Sin(i * MathF.PI / 4f))), 0.05f), 0.024f, 1);
        }
    });

    public static readonly Prop Mirror = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0.25f, 0.02f, 0.62f, 1.5f, 0.04f, 0.02f);
        m.Paint(Color.FromHex("#CFE6EE")).Post(new Vector3(0f, 0.31f, 0.03f), 0.5f, 1.38f, 0.03f, 0.01f);
        // The glass ends at Z = 0.045, so the streak of light begins just in front of it at 0.047.
        m.Paint(Palette.White).Plate(new Vector3(-0.16f, 0.6f, 0.047f), new Vector3(0.1f, 0.1f, 0f), new Vector3(0.16f, 0.6f, 0f), Vector3.UnitZ * 0.002f);
    });

    public static readonly Prop TallClock = new(static m =>
    {
        // The four blocks are stacked without gaps, at 0, 0.4, 1.35 and 1.95. Each start is the
        // sum of the heights below it, so changing one height means moving the blocks above.
        m.Post(Palette.WoodDark, 0f, 0f, 0.22f, 0.62f, 0.4f, 0.4f, 0.02f).Post(Palette.Wood, 0f, 0.4f, 0.22f, 0.46f, 0.95f, 0.32f, 0.015f);
        m.Post(Palette.WoodDark, 0f, 1.35f, 0.22f, 0.62f, 0.6f, 0.4f, 0.02f).Post(Palette.Wood, 0f, 1.95f, 0.22f, 0.5f, 0.12f, 0.34f, 0.05f);
        m.Post(Palette.Navy, 0f, 0.5f, 0.375f, 0.28f, 0.75f, 0.02f);
        // The pendulum is drawn leaning, with its top at X = 0 and its weight at 0.03.
        m.Rod(Palette.Mustard, new Vector3(0.03f, 0.68f, 0.4f), new Vector3(0f, 1.2f, 0.4f), 0.01f, 5)
            .Rod(Palette.Mustard, new Vector3(0.03f, 0.66f, 0.39f), new Vector3(0.03f, 0.66f, 0.41f), 0.075f, 16);
        m.Rod(Palette.Mustard, new Vector3(0f, 1.65f, 0.4f), new Vector3(0f, 1.65f, 0.43f), 0.24f, 22);
        m.Paint(Palette.White).Disc(new Vector3(0f, 1.65f, 0.435f), Vector3.UnitZ, 0.205f, 22);
        // The hands come from a template instead of being drawn here. They share the dial's centre
        // and lie 0.005 in front of it.
        m.Thing(ClockHands.Template, new Vector3(0f, 1.65f, 0.44f), scale: 0.18f);
        m.SolidPost(new Vector3(0f, 0f, 0.22f), 0.62f, 2.05f, 0.42f);
    });

    public static readonly Prop GardenTools = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 1.6f, 0.02f, 2.4f, 0.1f, 0.04f, 0.01f);
        for (int i = 0; i < 4; i++)
        {
            float x = -1.05f + (i * 0.3f);
            m.Rod(Palette.WoodLight, new Vector3(x, 0.45f, 0.08f), new Vector3(x, 1.72f, 0.07f), 0.018f, 6);
            if (i % 2 == 0)
            {
                m.Post(Palette.Metal, x, 0.16f, 0.08f, 0.2f, 0.3f, 0.03f, 0.02f);
            }
            else
            {
                m.Post(Colors[i], x, 0.4f, 0.08f, 0.3f, 0.05f, 0.04f, 0.01f);
                for (int tooth = 0; tooth < 6; tooth++)
                {
                    // Six teeth run from -0.125 to 0.125 about the handle, within the 0.3 wide
                    // bar, and lean forward towards their tips.
                    m.Rod(Colors[i], new Vector3(x - 0.125f + (tooth * 0.05f), 0.24f, 0.1f), new Vector3(x - 0.125f + (tooth * 0.05f), 0.42f, 0.08f), 0.009f, 4);
                }
            }
        }

        for (int i = 0; i < 4; i++)
        {
            // Radii switch between 0.26 and 0.28 while the rings move forward, so the coil looks
            // loosely wound.
            Ring(m, new Vector3(0.45f, 1.25f, 0.07f + (i * 0.045f)), 0.26f + (i % 2 * 0.02f), 0.022f, Palette.Leaf);
        }

        Ring(m, new Vector3(1f, 1.2f, 0.09f), 0.28f, 0.05f, Palette.MetalDark);
        // The solid reaches from X = -1.2 to 0, which covers the four long tools but not the rings
        // to the right.
        m.SolidPost(new Vector3(-0.6f, 0f, 0.08f), 1.2f, 1.7f, 0.16f);
    });

    public static readonly Prop Tyres = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            // Tyres are 0.19 high and placed 0.2 apart. Every second one is moved by 0.04, which
            // makes the pile uneven.
            var at = new Vector3(i % 2 * 0.04f, 0.02f + (i * 0.2f), 0.36f);
            m.Paint(Palette.MetalDark.Shade(0.8f)).Lathe(at, [new(0.2f, 0f), new(0.32f, 0.02f), new(0.34f, 0.1f), new(0.32f, 0.18f), new(0.2f, 0.19f), new(0.19f, 0.1f)], 20);
            m.Paint(Palette.Metal).Disc(at + new Vector3(0f, 0.15f, 0f), Vector3.UnitY, 0.2f, 16);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.36f), 0.68f, 0.82f, 0.68f);
    });

    public static readonly Prop ToyBasket = new(static m =>
    {
        // The profile goes over the rim and down to a middle at 0.2, a raised floor that lets the
        // toys look half buried in a basket that is really shallow.
        m.Paint(Palette.Sand).Lathe(new Vector3(0f, 0f, 0.3f), [new(0.22f, 0f), new(0.29f, 0.32f), new(0.26f, 0.32f), new(0f, 0.2f)], 14);
        m.Paint(Palette.Coral).Ball(new Vector3(-0.12f, 0.36f, 0.34f), 0.12f, 2);
        m.Paint(Palette.Sky).Plate(new Vector3(0.02f, 0.3f, 0.16f), new Vector3(0.16f, 0.2f, 0f), new Vector3(-0.12f, 0.22f, -0.04f), Vector3.UnitZ * 0.015f);
        m.Put(HomeThings.Plushes, new Vector3(0.1f, 0.2f, 0.36f), 10f, 0.6f);
        m.SolidPost(new Vector3(0f, 0f, 0.3f), 0.55f, 0.4f, 0.55f);
    });

    /// <summary>
    /// Draws an upright circle as 18 straight rods of 20 degrees each. It starts at the top, and
    /// the last step reaches a full turn, so the end meets the start.
    /// </summary>
    private static void Ring(Model m, Vector3 middle, float radius, float thick, Color color)
    {
        const int Parts = 18;
        var last = middle + new Vector3(0f, radius, 0f);
        for (int i = 1; i <= Parts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
            var next = middle + new Vector3(sin * radius, cos * radius, 0f);
            m.Rod(color, last, next, thick, 6);
            last = next;
        }
    }
}
