/*
 * Hangs a row of cloths on a line between two points, with sizes and colours that follow from the
 * number.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Laundry
{
    private static readonly Color[] Colors = [Palette.White, Palette.Sky, Palette.Rose, Palette.Mustard, Palette.Cream, Palette.Teal];

    public static void Draw(Model m, Vector3 from, Vector3 to, int number)
    {
        var way = to - from;
        float length = way.Length();
        // The line must have a length and must not be vertical, as the cross product would
        // otherwise be zero and have no direction.
        var (along, across) = (way / length, Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY)) * 0.03f);
        m.Paint(Palette.MetalDark).Rod(from, to, 0.012f, 4);
        float at = 0.25f;
        // Stops where less than 0.8 is left, enough for a cloth of 0.78. A line of 1.05 or shorter
        // stays empty.
        for (int i = 0; at < length - 0.8f; i++)
        {
            int piece = number + (i * 3);
            float wide = 0.38f + (0.4f * Palette.Chance(piece));
            float high = 0.45f + (0.45f * Palette.Chance(piece + 1));
            var corner = from + (along * at) - (Vector3.UnitY * high);
            m.Paint(Colors[(number + i) % Colors.Length]).Plate(corner, along * wide, Vector3.UnitY * high, across);
            // The step of 3 is odd, so every second cloth gets a wider strip near the top, like
            // the sleeves of a shirt.
            if (piece % 2 == 0)
            {
                m.Paint(Colors[(number + i) % Colors.Length])
                    .Plate(corner + (Vector3.UnitY * (high - 0.2f)) - (along * 0.12f), along * (wide + 0.24f), Vector3.UnitY * 0.18f, across * 0.8f);
            }

            at += wide + 0.3f;
        }
    }
}
