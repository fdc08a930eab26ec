using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The light and dark of all hair, without its colour.</summary>
internal static class HairPainter
{
    /// <summary>How bright the plain hair is; the material's colour makes up for it.</summary>
    public const float Base = 0.86f;

    /// <summary>Strands: how far each lets the ring of light reach, in the picture's opacity, and a breath of shade.</summary>
    public static Picture Paint()
    {
        const int Width = 64;
        const int Height = 16;
        var picture = new Picture(Width, Height);
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                float a = x * MathF.Tau / Width;
                float strand = (0.5f * MathF.Sin((a * 3f) + 1f)) + (0.3f * MathF.Sin((a * 7f) + 4f)) + (0.2f * MathF.Sin((a * 13f) + 2f));
                picture[x, y] = Color.FromParts(1f, 1f, 1f, 0.5f + (0.5f * strand));
            }
        }

        return picture;
    }

    /// <summary>From the root (0) to the tip (1) of a lock; shaded hair turns warmer, not greyer.</summary>
    public static Color Tone(float light, float along)
    {
        float value = light * (Base - 0.04f + (0.17f * along * along));
        float shade = 1f - value;
        return Color.FromParts(value + (shade * 0.30f), value, value - (shade * 0.15f));
    }
}
