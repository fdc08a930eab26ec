/*
 * Tints green ground in patches and strews daisies over the darker ones. Tone and Daisies both
 * read Drift at the same unshifted position, so the flowers match the dark patches without any
 * stored map. Drift depends on nothing but the position, and its two waves have weights of 0.6 and
 * 0.4, which keep it within -1 and 1.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>Patches of lighter and darker green in the grass. The darker patches are clover, where daisies grow.</summary>
internal static class Lawn
{
    private const float DaisyCellMetres = 5f;

    /// <summary>
    /// Shared by Tone and Daisies. Where the first daisies appear, at 0.34, the dark tint already
    /// has (0.34 - 0.14) / 0.25 = 80% of its strength.
    /// </summary>
    private const float LeastCloverNoise = 0.34f;

    private static readonly Color Fresh = Color.FromHex("#C6DC74"), Cool = Color.FromHex("#68AC72"), Trodden = Color.FromHex("#CDCB8C");

    /// <summary>Sand, rock and snow keep their colour.</summary>
    public static Color Tone(Color ground, float x, float z)
    {
        // The lead of green over the stronger of red and blue decides how much tint applies: none
        // up to 12, all of it from 36.
        float green = Math.Clamp((ground.G - Math.Max(ground.R, ground.B) - 12f) / 24f, 0f, 1f);
        // The shifted position keeps the light patches from coinciding with the dark ones. Where
        // they do overlap, the dark tint is laid over the light one.
        float sunny = Math.Clamp((Drift(x + 37f, z - 11f) - 0.08f) / 0.28f, 0f, 1f);
        float cool = Math.Clamp((Drift(x, z) - LeastCloverNoise + 0.2f) / 0.25f, 0f, 1f);
        return Color.Lerp(ground, Color.Lerp(Color.Lerp(ground, Fresh, sunny * 0.7f), Cool, cool * 0.7f), green);
    }

    public static Color Track(Color ground) => Color.Lerp(ground, Trodden, 0.6f);

    public static void Daisies(Model m, Vector2 min, Vector2 max, Func<Vector2, Vector3?> ground)
    {
        for (float z = min.Y; z < max.Y; z += DaisyCellMetres)
        {
            for (float x = min.X; x < max.X; x += DaisyCellMetres)
            {
                // The noise sets the number per cell: none up to 0.34, 13 at 0.55 and 26 from
                // 0.74. It is an upper limit, since spots where ground returns null are skipped.
                int count = (int)(26f * Math.Clamp((Drift(x, z) - LeastCloverNoise) / 0.4f, 0f, 1f));
                for (int i = 0; i < count; i++)
                {
                    // Each daisy uses three numbers in a row, for x, z and size, hence the step of
                    // 3.
                    int number = (int)((x * 131f) + (z * 17f)) + (i * 3);
                    if (ground(new Vector2(x, z) + (DaisyCellMetres * new Vector2(Palette.Chance(number), Palette.Chance(number + 1)))) is { } at)
                    {
                        Daisy(m.Paint(Palette.White, Finish.Small), at, 0.035f + (0.02f * Palette.Chance(number + 2)));
                    }
                }
            }
        }
    }

    private static void Daisy(Shapes.Draft draft, Vector3 at, float size)
    {
        Leaf(at + new Vector3(0f, 0.035f, 0f), size, Palette.White);
        // The yellow middle lies 7 mm above the white petals, so that the two don't flicker.
        Leaf(at + new Vector3(0f, 0.042f, 0f), size * 0.4f, Palette.Mustard);

        void Leaf(Vector3 middle, float half, Color color) => draft.Quad(
            draft.Corner(middle + new Vector3(-half, 0f, 0f), Vector3.UnitY, color), draft.Corner(middle + new Vector3(0f, 0f, -half), Vector3.UnitY, color),
            draft.Corner(middle + new Vector3(half, 0f, 0f), Vector3.UnitY, color), draft.Corner(middle + new Vector3(0f, 0f, half), Vector3.UnitY, color));
    }

    /// <summary>A smooth random value from -1 to 1 without a visible pattern.</summary>
    public static float Drift(float x, float z) =>
        (0.6f * MathF.Sin((x * 0.17f) + (1.9f * MathF.Sin(z * 0.09f))) * MathF.Cos((z * 0.15f) + (1.3f * MathF.Sin(x * 0.07f))))
        + (0.4f * MathF.Sin((x * 0.31f) - (z * 0.23f) + (1.4f * MathF.Sin((x + z) * 0.12f))));
}
