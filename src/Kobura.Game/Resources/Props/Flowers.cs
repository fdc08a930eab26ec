using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>Small flowers on their stems, strewn over a patch.</summary>
public static class Flowers
{
    private static readonly Color[] Colors = [Palette.Red, Palette.Mustard, Palette.Rose, Palette.White, Palette.Coral, Color.FromHex("#B79AE0")];

    /// <summary>Strews flowers over an ellipse; the same seed gives the same patch.</summary>
    public static void Scatter(Model m, Vector3 center, float reachX, float reachZ, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            int number = (seed * 1000) + (i * 7);
            var (sin, cos) = MathF.SinCos(Palette.Chance(number) * MathF.Tau);
            float far = MathF.Sqrt(Palette.Chance(number + 1));
            float height = 0.1f + (0.12f * Palette.Chance(number + 2));
            var foot = center + new Vector3(cos * far * reachX, 0f, sin * far * reachZ);
            var head = foot + new Vector3(0f, height, 0f);
            var leaves = m.Paint(Palette.Leaf.Vary(number), Finish.Small);
            leaves.Rod(foot, head, 0.035f, 3, 0.008f);

            // Five-sided cups: a flat star would vanish when seen from the side.
            var color = Colors[(seed + (number / 7 % 2)) % Colors.Length];
            m.Paint(color, Finish.Small).Rod(head, head + new Vector3(0f, 0.045f, 0f), 0.025f, 5, 0.07f);
        }
    }
}
