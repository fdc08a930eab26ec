/*
 * Builds a background house from a number alone: Draw picks measures and colours with
 * Palette.Chance and with remainders of the number, then adds the walls, the roof, the front with
 * its door, and the windows. The front faces positive Z and the middle of the floor lies at the
 * origin, so that a caller can place and turn the finished model. Parts pass the number on with
 * different offsets, so that their choices differ. It must not be negative, since Front uses its
 * remainder as an index.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

/// <summary>A simple house without an inside, for the background of the town.</summary>
internal static class House
{
    private const float Depth = 6.5f;
    private const float Storey = 2.6f;

    private static readonly Color[] Walls = [Palette.Cream, Palette.Peach, Palette.Plaster, Palette.Sand, Palette.White, Palette.Blossom, Palette.Sky, Palette.Cream];
    private static readonly Color[] Roofs = [Palette.Roof, Palette.RoofBlue, Palette.Brick, Palette.Teal, Palette.WoodDark];
    private static readonly Color[] Woods = [Palette.Teal, Palette.Navy, Palette.Red, Palette.Wood, Palette.Mustard, Palette.Leaf];

    /// <summary>Distances of the door and the windows from the middle of the front, as shares of its width.</summary>
    private static readonly float[][] FrontLayouts = [[-0.3f, 0f, 0.3f], [-0.28f, 0.24f], [-0.33f, -0.12f, 0.3f], [-0.34f, -0.11f, 0.11f, 0.34f], [-0.3f, 0.12f, 0.32f]];

    public static Model Draw(int number)
    {
        var m = new Model();
        float width = 6.5f + (3f * Palette.Chance(number));
        float height = Palette.Chance(number + 1) > 0.4f ? 5.4f : 3f;
        var wall = Walls[Pick(number, Walls.Length)].Vary(number, 0.04f);
        var wood = Woods[Pick(number + 11, Woods.Length)];
        m.Post(wall, 0f, -0.2f, 0f, width, height + 0.2f, Depth);
        m.Post(wall.Shade(0.85f), 0f, -0.2f, 0f, width + 0.12f, 0.7f, Depth + 0.12f);
        m.SolidPost(new Vector3(0f, -0.2f, 0f), width, height + 1f, Depth);
        Roof(m, number, width, height, wall);
        Front(m, number, width, height, wood);
        // The limit gives one row at 0.9 for a height of 3, and rows at 0.9 and 3.5 for 5.4.
        for (float y = 0.9f; y < height - 1.5f; y += Storey)
        {
            Window(m, new Vector3(-width * 0.22f, y, -Depth / 2f), 180f, number + 3, wood, 1.2f);
            Window(m, new Vector3(width * 0.25f, y, -Depth / 2f), 180f, number + 4, wood, 1.2f);
            Window(m, new Vector3(width / 2f, y, 0.8f), 90f, number + 7, wood, 1.1f);
            Window(m, new Vector3(-width / 2f, y, -0.6f), -90f, number + 8, wood, 1.1f);
        }

        return m;
    }

    /// <summary>
    /// The factor keeps a chance of 1 from reaching count: with 5 colours it gives 4.9995, cut to
    /// 4, the last index.
    /// </summary>
    private static int Pick(int number, int count) => (int)(Palette.Chance((number * 7) + 5) * count * 0.9999f);

    private static void Front(Model m, int number, float width, float height, Color wood)
    {
        float[] rhythm = FrontLayouts[Pick(number + 23, FrontLayouts.Length)];
        // With three openings, number 101 puts the door at index 2.
        int door = number % rhythm.Length;
        bool hasBalcony = height > 5f && number % 3 == 0;
        for (int i = 0; i < rhythm.Length; i++)
        {
            float x = rhythm[i] * width;
            if (i == door)
            {
                m.Post(wood, x, 0f, Depth / 2f, 1f, 2f, 0.12f, 0.02f);
                m.Post(Palette.White, x, 0f, (Depth / 2f) + 0.25f, 1.3f, 0.14f, 0.6f);
                m.Post(wood.Shade(0.85f), x, 2.2f, (Depth / 2f) + 0.35f, 1.6f, 0.1f, 0.8f, 0.02f);
            }
            else
            {
                // Four openings are as little as 0.22 of the width apart, 1.43 m on a house of 6.5
                // m, so their windows are narrower.
                Window(m, new Vector3(x, 0.9f, Depth / 2f), 0f, number + i, wood, rhythm.Length > 3 ? 1f : 1.3f);
            }

            if (height > 5f)
            {
                Window(m, new Vector3(x, 0.9f + Storey, Depth / 2f), 0f, number + i + 30, wood, rhythm.Length > 3 ? 1f : 1.3f);
            }
        }

        if (hasBalcony)
        {
            Balcony(m, number, width, wood);
        }
    }

    /// <summary>
    /// The heights are fixed to suit the upper floor of a house of 5.4 m, so call it only for two
    /// storeys.
    /// </summary>
    private static void Balcony(Model m, int number, float width, Color wood)
    {
        float half = width * 0.42f;
        float z = Depth / 2f;
        m.Post(Palette.White, 0f, 2.9f, z + 0.5f, half * 2f, 0.12f, 1f);
        m.Post(wood, 0f, 3.75f, z + 0.95f, half * 2f, 0.07f, 0.07f);
        // Steps of a sixth of half the width give 13 bars; the added 0.01 saves the last one from
        // rounding errors in x.
        for (float x = -half; x <= half + 0.01f; x += half / 6f)
        {
            m.Post(wood, x, 3f, z + 0.95f, 0.05f, 0.8f, 0.05f);
        }

        Laundry.Draw(m, new Vector3(-half, 4.75f, z + 0.8f), new Vector3(half, 4.75f, z + 0.8f), number);
    }

    private static void Roof(Model m, int number, float width, float height, Color wall)
    {
        float rise = 1.8f + (0.8f * Palette.Chance(number + 2));
        var color = Roofs[Pick(number + 5, Roofs.Length)];
        m.SaddleRoof(color, new Vector3((-width / 2f) - 0.4f, height - 0.25f, (-Depth / 2f) - 0.5f), new Vector3((width / 2f) + 0.4f, height + rise, (Depth / 2f) + 0.5f), 0.2f);
        // The ridge runs along X, so a triangle in the wall's colour fills each end between the
        // wall and the roof.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var n = Vector3.UnitX * side;
            float x = side * width / 2f;
            var gable = m.Paint(wall);
            gable.Triangle(
                gable.Corner(new Vector3(x, height, -Depth / 2f), n), gable.Corner(new Vector3(x, height, Depth / 2f), n), gable.Corner(new Vector3(x, height + rise, 0f), n));
        }

        float chimney = width * (number % 2 == 0 ? 0.28f : -0.3f);
        m.Post(Palette.Brick, chimney, height + 0.3f, -1f, 0.6f, rise + 0.4f, 0.6f);
        if (number % 4 == 1)
        {
            // Only odd numbers come here, whose chimney is at -0.3 of the width, so the dormer
            // lands on the other side: at a width of 8, the two are at -2.4 and 1.2.
            float x = -chimney * 0.5f;
            m.Post(wall, x, height + 0.1f, 1.7f, 1.5f, 1.15f, 1.5f);
            m.Post(color.Shade(0.92f), x, height + 1.25f, 1.75f, 1.9f, 0.16f, 1.9f, 0.04f);
            Window(m, new Vector3(x, height + 0.25f, 2.45f), 0f, number + 50, Palette.White, 0.9f);
        }
    }

    /// <summary>
    /// Builds the window around its own bottom middle, facing positive Z, and then turns it into
    /// place as a whole. The number decides the height, whether the pane is lit and whether there
    /// are shutters.
    /// </summary>
    internal static void Window(Model m, Vector3 at, float yaw, int number, Color wood, float width)
    {
        var window = new Model();
        float high = number % 3 == 0 ? 1.45f : 1.25f;
        window.Post(Palette.White, 0f, 0f, 0f, width, high, 0.12f);
        var pane = Palette.Chance(number) > 0.4f ? Finish.LitPane : Finish.Pane;
        window.Paint(Palette.Sky.Vary(number, 0.08f), pane).Sheet(new Vector3((-width / 2f) + 0.09f, 0.1f, 0.07f), Vector3.UnitX * (width - 0.18f), Vector3.UnitY * (high - 0.2f));
        window.Post(Palette.White, 0f, 0f, 0.05f, 0.06f, high, 0.06f);
        if (number % 2 == 0)
        {
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                window.Post(wood, side * ((width / 2f) + 0.2f), -0.02f, 0.03f, 0.36f, high + 0.04f, 0.06f);
            }
        }

        m.Put(window, at, yaw);
    }
}
