/*
 * Places a ring of simple houses around the origin as a distant city. Draw derives the direction,
 * distance, size and colour of each house from the seed and its index, builds it with House in a
 * model of its own, and puts that into the given model, turned to the centre.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Skyline
{
    private static readonly Color[] Walls = [Color.FromHex("#B7B5D6"), Color.FromHex("#A9BFD9"), Color.FromHex("#D3B7CB"), Color.FromHex("#BFC8E0"), Color.FromHex("#CFC3D8")];

    public static void Draw(Model m, float near, float far, int count, int seed, Func<Vector3, bool>? isFree = null)
    {
        for (int i = 0; i < count; i++)
        {
            // House i keeps its number even if others are skipped, so isFree can leave gaps
            // without changing the rest. The step of 17 keeps the offsets up to 4 used below from
            // meeting those of the next house.
            int number = seed + (i * 17);
            var (sin, cos) = MathF.SinCos((i + (0.6f * Palette.Chance(number))) * MathF.Tau / count);
            var at = new Vector3(sin, 0f, cos) * (near + ((far - near) * Palette.Chance(number + 1)));
            if (isFree?.Invoke(at) == false)
            {
                continue;
            }

            var house = new Model();
            // Two chances of 0.5 give 14 + 30 * 0.25 = 21.5. Multiplying them makes tall houses
            // rarer, and each seventh index gets 16 more.
            float height = 14f + (30f * Palette.Chance(number + 2) * Palette.Chance(number + 3)) + (i % 7 == 0 ? 16f : 0f);
            float width = 10f + (7f * Palette.Chance(number + 4));
            House(house, Walls[i % Walls.Length].Vary(number), width, height, number);
            m.Put(house, at, Angles.FromRotation(Angles.Look(-at)).Y);
        }
    }

    /// <summary>Only the front has windows, because it faces the middle of the ring.</summary>
    private static void House(Model m, Color wall, float width, float height, int number)
    {
        m.Paint(wall, Finish.Airy).Post(new Vector3(0f, -4f, 0f), width, height + 4f, 9f);
        m.Paint(wall.Shade(0.9f), Finish.Airy).Post(new Vector3(width * 0.2f, height, 0f), width * 0.4f, 2.4f, 4f);
        if (number % 3 == 0)
        {
            m.Paint(Palette.Coral, Finish.Airy).Post(new Vector3(-width * 0.2f, height, 0f), 0.4f, 6f, 0.4f);
        }

        int columns = (int)(width / 2.2f);
        // A window is 1.7 high and starts below height - 2, which leaves at least 0.3 of wall
        // above it.
        for (float y = 2f; y < height - 2f; y += 3f)
        {
            for (int k = 0; k < columns; k++)
            {
                int window = number + (k * 31) + (int)(y * 7f);
                float x = (width * (k + 0.5f) / columns) - (width / 2f);
                // The wall's front is at z = 4.5, half its depth of 9. The panes lie 0.04 before
                // it, or the two surfaces would flicker.
                m.Paint(Palette.Sky, Palette.Chance(window) > 0.45f ? Finish.LitPane : Finish.Pane)
                    .Sheet(new Vector3(x - 0.6f, y, 4.54f), Vector3.UnitX * 1.2f, Vector3.UnitY * 1.7f);
            }
        }
    }
}
