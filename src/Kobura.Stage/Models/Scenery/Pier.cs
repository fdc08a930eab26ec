/*
 * Builds a wooden pier with planks, one solid to walk on, and posts joined by sagging ropes. Draw
 * works outwards from the land towards negative z, and height is the level of the walking surface.
 * Rope is called for each pair of neighbouring posts on the same side.
 */
using System.Numerics;

namespace Kobura.Stage.Models;

/// <summary>The pier begins at the origin, where the land ends, and leads south.</summary>
internal static class Pier
{
    public const float HalfWidth = 1.7f;

    public static Model Draw(float length, float height)
    {
        var m = new Model();
        // The cast drops a remainder: a length of 4.7 gives 9 planks, though the solid below still
        // covers the full 4.7.
        int planks = (int)(length / 0.5f);
        for (int i = 0; i < planks; i++)
        {
            m.Paint(Palette.WoodLight.Vary(i, 0.07f), Finish.Airy)
                .Post(new Vector3(0f, height - 0.1f, -0.25f - (i * 0.5f)), (HalfWidth * 2f) + (0.12f * Palette.Chance(i)), 0.1f, 0.46f);
        }

        m.Solid(new Vector3(-HalfWidth, height - 0.4f, -length), new Vector3(HalfWidth, height, 0f));
        for (float z = -1f; z > -length; z -= 3.5f)
        {
            foreach (float x in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
            {
                m.Rod(Palette.Wood, new Vector3(x, -3f, z), new Vector3(x, height + 0.75f, z), 0.13f, 8);
                m.Paint(Palette.White).Lathe(new Vector3(x, height + 0.72f, z), [new(0.15f, 0f), new(0.15f, 0.08f), new(0f, 0.12f)], 8);
                // This repeats the loop's own condition for the next post, so no rope leaves the
                // last one.
                if (z - 3.5f > -length)
                {
                    Rope(m, new Vector3(x, height + 0.65f, z), new Vector3(x, height + 0.65f, z - 3.5f));
                }
            }
        }

        return m;
    }

    private static void Rope(Model m, Vector3 from, Vector3 to)
    {
        var at = from;
        for (int i = 1; i <= 4; i++)
        {
            float t = i / 4f;
            // The sag is zero at both ends and 0.275 in the middle, so the rope meets both posts
            // exactly.
            var next = Vector3.Lerp(from, to, t) - new Vector3(0f, 1.1f * t * (1f - t), 0f);
            m.Rod(Palette.Sand, at, next, 0.028f, 4);
            at = next;
        }
    }
}
