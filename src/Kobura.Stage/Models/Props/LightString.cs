/*
 * Hangs a sagging wire of straight sections between two points, with glowing balls at the joints.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class LightString
{
    /// <summary>
    /// Every second entry is the plain lamp colour. The even length keeps this pattern when the
    /// index wraps round.
    /// </summary>
    private static readonly Color[] Colors =
    [
        Palette.Lamp, Palette.Rose, Palette.Lamp, Palette.Mustard, Palette.Lamp, Palette.Teal, Palette.Lamp, Palette.Coral, Palette.Lamp, Palette.Sky,
    ];

    public static void Draw(Model m, Vector3 from, Vector3 to, float sag, int number = 0, float apart = 1.3f)
    {
        // Counts sections, not balls: a distance of 7 gives 5 sections and 4 balls, as the ends
        // stay free.
        int lamps = Math.Max(4, (int)(Vector3.Distance(from, to) / apart));
        var last = from;
        for (int k = 1; k <= lamps; k++)
        {
            float t = (float)k / lamps;
            // The term 4t(1 - t) is 0 at both ends and 1 in the middle, so the wire hangs lowest
            // there, by exactly sag.
            var next = Vector3.Lerp(from, to, t) - new Vector3(0f, sag * 4f * t * (1f - t), 0f);
            m.Paint(Palette.Navy, Finish.Airy).Rod(last, next, 0.012f, 3);
            if (k < lamps)
            {
                m.Paint(Colors[(number + k) % Colors.Length], Finish.Glow).Ball(next - new Vector3(0f, 0.1f, 0f), 0.1f);
            }

            last = next;
        }
    }
}
