/*
 * Builds the furniture of a home from boxes, balls, discs and turned shapes, each as a Prop around
 * a static lambda that draws into the model it is given. Post takes the middle of its underside
 * and then width, height and depth, so stacked parts have their heights added up by hand: the
 * mattress on the 0.3 high bed frame starts at y 0.3. A changed size must therefore be carried on
 * to whatever stands on it and to the SolidPost box at the end. The lambdas share no state;
 * WritingDesk and DiningTable place Chair.Prop, and Rug is a method because its size and colours
 * come from the caller.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>Models for a place at a wall have their origin at the back, all other models in the middle.</summary>
internal static class HomeThings
{
    public static readonly Prop Bed = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 1.25f, 0.3f, 2.05f, 0.03f).Post(Palette.WoodLight, 0f, 0f, -1f, 1.25f, 0.85f, 0.07f, 0.03f);
        m.Post(Palette.White, 0f, 0.3f, 0f, 1.18f, 0.16f, 1.95f, 0.06f);
        // The blanket is wider than the mattress (1.25 against 1.18) and starts 0.03 above its
        // underside, so it hangs over the sides. The white fold is 0.01 wider and higher again,
        // which keeps their faces from coinciding where they overlap.
        m.Post(Palette.Rose, 0f, 0.33f, 0.32f, 1.25f, 0.19f, 1.36f, 0.07f).Post(Palette.White, 0f, 0.4f, -0.4f, 1.26f, 0.13f, 0.22f, 0.05f);
        m.Post(Palette.Cream, 0f, 0.45f, -0.72f, 0.72f, 0.14f, 0.4f, 0.07f);
        for (int i = 0; i < 9; i++)
        {
            // Integer division gives the row and the remainder the column: i = 5 is column 2, row
            // 1, so x 0.38 and z 0.4. The height 0.525 lies just above the blanket's top at 0.52.
            m.Paint(Palette.White, Finish.Airy).Disc(new Vector3(((i % 3) - 1) * 0.38f, 0.525f, 0.02f + (i / 3 * 0.38f)), Vector3.UnitY, 0.06f, 8);
        }

        m.SolidPost(Vector3.Zero, 1.3f, 0.5f, 2.1f);
        m.Seat(new Vector3(0.35f, 0.52f, 0.3f), 90f);
    });

    public static readonly Prop Wardrobe = new(static m =>
    {
        m.Post(Palette.White, 0f, 0f, 0.3f, 1.7f, 2.05f, 0.58f, 0.02f);
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 0.55f;
            m.Post(i == 1 ? Palette.Sky : Palette.Blossom, x, 0.08f, 0.6f, 0.52f, 1.9f, 0.03f, 0.01f);
            // The knob sits on the right of the first two doors and on the left of the last, at x
            // -0.35, 0.2 and 0.35.
            m.Paint(Palette.Mustard).Ball(new Vector3(x + (i == 2 ? -0.2f : 0.2f), 1f, 0.63f), 0.025f, 1);
        }

        // The sheet grows from its lower left corner, so x -0.2 and a width of 0.4 centre it on
        // the middle door. Its z of 0.62 clears the door's front at 0.615.
        m.Paint(Palette.Sky, Finish.Pane).Sheet(new Vector3(-0.2f, 0.5f, 0.62f), Vector3.UnitX * 0.4f, Vector3.UnitY * 1.3f);
        m.Post(Palette.Coral, 0.3f, 2.05f, 0.3f, 0.7f, 0.24f, 0.42f, 0.05f);
        m.SolidPost(new Vector3(0f, 0f, 0.3f), 1.72f, 2.05f, 0.6f);
        m.Thing("story/own-wardrobe", new Vector3(0f, 0f, 0.65f));
    });

    public static readonly Prop WritingDesk = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0.62f, 0.3f, 1.4f, 0.05f, 0.62f, 0.015f);
        m.Post(Palette.White, 0.48f, 0f, 0.3f, 0.4f, 0.62f, 0.56f, 0.015f).Post(Palette.White, -0.66f, 0f, 0.3f, 0.06f, 0.62f, 0.56f);
        for (int i = 0; i < 3; i++)
        {
            // A step of 0.19 with drawers 0.16 high leaves gaps of 0.03, and the third ends at
            // 0.59, below the desk top at 0.62.
            m.Post(Palette.Blossom, 0.48f, 0.05f + (i * 0.19f), 0.59f, 0.36f, 0.16f, 0.02f, 0.008f).Post(Palette.Mustard, 0.48f, 0.12f + (i * 0.19f), 0.61f, 0.1f, 0.02f, 0.02f);
        }

        m.Paint(Palette.Teal).Lathe(
            new Vector3(-0.5f, 0.67f, 0.16f),
            [new(0.09f, 0f), new(0.09f, 0.02f), new(0.012f, 0.03f), new(0.012f, 0.36f), new(0.12f, 0.34f), new(0.05f, 0.46f), new(0f, 0.46f)], 14);
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(-0.5f, 1.02f, 0.16f), 0.05f, 1);
        for (int i = 0; i < 5; i++)
        {
            m.Post(i % 2 == 0 ? Palette.Coral : Palette.Navy, 0.3f + (i * 0.045f), 0.67f, 0.1f, 0.04f, 0.2f + (i % 3 * 0.02f), 0.15f);
        }

        m.Post(Palette.White, 0f, 1.2f, 0.012f, 0.5f, 0.62f, 0.02f).Post(Palette.Coral, 0f, 1.66f, 0.018f, 0.5f, 0.16f, 0.02f);
        for (int i = 0; i < 20; i++)
        {
            // Five columns and four rows, counted from the bottom up; i = 7 is column 2, row 1, so
            // the red square lies at x 0, y 1.355.
            m.Post(i == 7 ? Palette.Red : Palette.StoneDark, -0.19f + (i % 5 * 0.095f), 1.26f + (i / 5 * 0.095f), 0.024f, 0.05f, 0.05f, 0.01f);
        }

        m.Put(Chair.Prop, new Vector3(0f, 0f, 0.85f), 180f);
        m.SolidPost(new Vector3(0f, 0f, 0.3f), 1.4f, 0.67f, 0.62f);
    });

    public static readonly Prop Fridge = new(static m =>
    {
        m.Post(Palette.White, 0f, 0f, 0.32f, 0.72f, 1.75f, 0.62f, 0.05f).Post(Palette.StoneDark, 0f, 1.15f, 0.635f, 0.7f, 0.012f, 0.01f);
        m.Post(Palette.Metal, -0.27f, 1.25f, 0.66f, 0.035f, 0.3f, 0.04f, 0.01f).Post(Palette.Metal, -0.27f, 0.75f, 0.66f, 0.035f, 0.32f, 0.04f, 0.01f);
        // The third number is an index into colors. The seam between the doors is at y 1.15, and
        // the notes, 0.12 high, all stay clear of it.
        ReadOnlySpan<(float X, float Y, int Color)> notes = [(0.05f, 1.45f, 0), (0.2f, 1.35f, 1), (0.1f, 0.85f, 2), (0.23f, 0.7f, 3)];
        Span<Color> colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.LeafLight];
        foreach (var (x, y, color) in notes)
        {
            m.Post(colors[color], x, y, 0.636f, 0.12f, 0.12f, 0.008f);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.32f), 0.74f, 1.75f, 0.64f);
    });

    public static readonly Prop DiningTable = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0.58f, 0f, 1.6f, 0.05f, 0.95f, 0.02f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.7f, -0.38f), (0.7f, -0.38f), (-0.7f, 0.38f), (0.7f, 0.38f)])
        {
            m.Post(Palette.Wood, x, 0f, z, 0.08f, 0.58f, 0.08f, 0.01f);
            float turn = z > 0f ? 180f : 0f;
            // The corner is scaled to place the chair: (0.7, 0.38) gives x 0.385 and z 0.646,
            // about 0.17 outside the table's edge at 0.475. Chairs on the far side of the table
            // are turned by 180 degrees, so the two rows face each other.
            m.Put(Chair.Prop, new Vector3(x * 0.55f, 0f, z * 1.7f), turn);
            m.Paint(Palette.White).Lathe(new Vector3(x * 0.55f, 0.63f, z * 0.62f), [new(0.06f, 0f), new(0.14f, 0.015f), new(0.14f, 0.022f), new(0f, 0.012f)], 14);
        }

        m.Post(Palette.Coral, 0f, 0.63f, 0f, 0.36f, 0.006f, 0.94f);
        m.Paint(Palette.Clay).Ball(new Vector3(-0.39f, 0.66f, 0.24f), new Vector3(0.07f, 0.035f, 0.05f), 1);
        m.Paint(Palette.Sky).Lathe(new Vector3(0f, 0.636f, 0f), [new(0.06f, 0f), new(0.08f, 0.1f), new(0.04f, 0.18f), new(0.05f, 0.22f), new(0f, 0.2f)], 12);
        foreach (var (x, z, color) in (ReadOnlySpan<(float, float, Color)>)[(0.05f, 0f, Palette.Rose), (-0.04f, 0.04f, Palette.Mustard), (-0.02f, -0.05f, Palette.White)])
        {
            // The stems start at y 0.8, inside the vase, whose rim is at 0.856, so their lower
            // ends stay hidden.
            m.Rod(Palette.Leaf, new Vector3(0f, 0.8f, 0f), new Vector3(x, 1f, z), 0.006f, 4);
            m.Paint(color).Ball(new Vector3(x, 1.02f, z), 0.035f, 1);
        }

        m.SolidPost(Vector3.Zero, 1.6f, 0.63f, 0.95f);
    });

    public static readonly Prop WashingMachine = new(static m =>
    {
        m.Post(Palette.White, 0f, 0f, 0.3f, 0.64f, 0.88f, 0.58f, 0.03f).Post(Palette.Sky, 0f, 0.74f, 0.59f, 0.6f, 0.1f, 0.02f, 0.005f);
        // Body, ring, pane and knob each lie 0.005 to 0.01 further forward than what is behind
        // them; flat shapes at the same z would flicker through each other.
        m.Paint(Palette.Metal).Disc(new Vector3(0f, 0.4f, 0.6f), Vector3.UnitZ, 0.22f, 22);
        m.Paint(Palette.Sky, Finish.Pane).Disc(new Vector3(0f, 0.4f, 0.61f), Vector3.UnitZ, 0.17f, 22);
        m.Paint(Palette.Coral).Disc(new Vector3(-0.2f, 0.79f, 0.605f), Vector3.UnitZ, 0.035f, 10);
        m.SolidPost(new Vector3(0f, 0f, 0.3f), 0.64f, 0.88f, 0.6f);
    });

    public static readonly Prop Workbench = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0.78f, 0.35f, 2f, 0.08f, 0.7f, 0.015f);
        foreach (float x in (ReadOnlySpan<float>)[-0.85f, 0.85f])
        {
            m.Post(Palette.WoodDark, x, 0f, 0.35f, 0.14f, 0.78f, 0.6f, 0.01f);
        }

        m.Post(Palette.WoodLight, 0f, 1.2f, 0.02f, 1.9f, 0.85f, 0.03f);
        Span<Color> colors = [Palette.Red, Palette.Teal, Palette.Mustard, Palette.Navy];
        for (int i = 0; i < 7; i++)
        {
            float x = -0.78f + (i * 0.26f);
            // Colour, width and length repeat after 4, 2 and 3 tools, so no two of the seven look
            // the same. For example, i = 4 has a red handle and a narrow blade 0.19 long.
            m.Post(colors[i % 4], x, 1.3f, 0.05f, 0.05f, 0.22f, 0.04f, 0.012f)
                .Post(Palette.Metal, x, 1.52f, 0.05f, i % 2 == 0 ? 0.03f : 0.14f, 0.24f - (i % 3 * 0.05f), 0.025f, 0.005f);
        }

        m.Post(Palette.Red, -0.6f, 0.86f, 0.35f, 0.5f, 0.2f, 0.26f, 0.02f).Post(Palette.MetalDark, -0.6f, 1.08f, 0.35f, 0.3f, 0.03f, 0.04f);
        m.Paint(Palette.Sky).Lathe(new Vector3(0.5f, 0.86f, 0.3f), [new(0.09f, 0f), new(0.09f, 0.17f), new(0f, 0.17f)], 12);
        m.SolidPost(new Vector3(0f, 0f, 0.35f), 2f, 0.86f, 0.7f);
    });

    public static readonly Prop Hooks = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0.17f, 1.2f, 0.5f, 0.32f, 0.02f).Post(Palette.WoodDark, 0f, 0.05f, 0.32f, 1.1f, 0.18f, 0.03f)
            .Post(Palette.WoodDark, 0f, 0.28f, 0.32f, 1.1f, 0.16f, 0.03f);
        m.Post(Palette.WoodLight, 0f, 1.45f, 0.02f, 1.2f, 0.1f, 0.03f, 0.01f);
        Span<Color> coats = [Palette.Navy, Palette.Mustard, Palette.Rose];
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 0.38f;
            m.Paint(coats[i]).Lathe(new Vector3(x, 0.72f, 0.13f), [new(0.13f, 0f), new(0.15f, 0.05f), new(0.1f, 0.6f), new(0.03f, 0.74f), new(0f, 0.75f)], 10);
        }

        for (int i = 0; i < 4; i++)
        {
            // Odd pairs are raised by 0.23 to the upper compartment; the fourth pair takes the
            // first coat's colour again.
            m.Post(coats[i % 3], -0.42f + (i * 0.28f), 0.06f + (i % 2 * 0.23f), 0.33f, 0.1f, 0.07f, 0.16f, 0.02f);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.17f), 1.2f, 0.5f, 0.34f);
    });

    /// <summary>
    /// Makes a new model on each call. Kit can call it from a name such as
    /// "HomeThings.Rug(1.2,Rose,Cream)", which fills the parameters in this order.
    /// </summary>
    public static Model Rug(float radius, Color color, Color rim)
    {
        var m = new Model();
        Rugs.Draw(m, 0f, 0f, radius, color, rim);
        return m;
    }

    public static readonly Prop Plushes = new(static m =>
    {
        Span<Color> colors = [Palette.Clay, Palette.Blossom, Palette.Sky];
        for (int i = 0; i < 3; i++)
        {
            var at = new Vector3((i - 1) * 0.24f, 0f, i == 1 ? 0.06f : 0f);
            float size = i == 1 ? 1.2f : 1f;
            var body = m.Paint(colors[i]);
            body.Ball(at + new Vector3(0f, 0.1f * size, 0f), 0.1f * size, 2);
            body.Ball(at + new Vector3(0f, 0.25f * size, 0f), 0.085f * size, 2);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                body.Ball(at + new Vector3(side * 0.065f * size, 0.32f * size, 0f), 0.03f * size, 1);
                // Only the sideways offset grows with size, so the feet of the larger toy touch
                // the floor just as the others do.
                body.Ball(at + new Vector3(side * 0.06f * size, 0.03f, 0.07f), 0.035f, 1);
                // At size 1 the eye is about 0.085 from the middle of the head, which is the
                // head's radius, so it sits on the surface.
                m.Paint(Palette.Navy).Ball(at + new Vector3(side * 0.032f, 0.26f * size, 0.078f * size), 0.011f, 1);
                // Sets the toy's own colour again after the navy eye, because body goes on drawing
                // for the second side.
                m.Paint(colors[i]);
            }
        }
    });
}
