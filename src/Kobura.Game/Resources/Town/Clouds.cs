/*
 * Places clouds far out on an arc, each a cluster of five flattened puffs shaded from a bluish
 * underside to white. Position and size come from Palette.Chance with numbers derived from the
 * seed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Town;

/// <summary>Heaps of fair-weather cloud above the horizon.</summary>
internal static class Clouds
{
    private static readonly Color Under = Color.FromHex("#D3E0F4");

    /// <summary>Spreads clouds on an arc around a place; angles are degrees from north to the east.</summary>
    public static void Draw(Model m, Vector3 around, float from, float to, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            // A cloud uses its number and the four after it, so steps of 13 keep the clouds of one
            // call from sharing any.
            int number = seed + (i * 13);
            var (sin, cos) = MathF.SinCos((from + ((to - from) * (i + (0.7f * Palette.Chance(number))) / count)) * MathF.PI / 180f);
            float far = 190f + (50f * Palette.Chance(number + 1));
            var at = around + new Vector3(sin * far, 46f + (42f * Palette.Chance(number + 2)), cos * far);
            float size = 7f + (6f * Palette.Chance(number + 3));
            var puffs = new Shapes.Puff[5];
            for (int k = 0; k < puffs.Length; k++)
            {
                // Puffs line up across the line of sight, and their radius shrinks from the middle
                // to 0.56 of it at both ends, before chance varies it.
                float side = (k - 2) * size * 0.95f;
                float radius = size * (1f - (0.22f * MathF.Abs(k - 2))) * (0.85f + (0.3f * Palette.Chance(number + k)));
                puffs[k] = new Shapes.Puff(at + new Vector3(cos * side, radius * 0.25f, -sin * side), radius, new Vector3(1.25f, 0.62f, 1.25f));
            }

            var (low, high) = (at.Y - (size * 0.4f), at.Y + (size * 0.5f));
            m.Paint(Palette.White, Finish.Cloud).Cluster(at, puffs, 3, (p, _) => Color.Lerp(Under, Color.White, (p.Y - low) / (high - low)));
        }
    }
}
