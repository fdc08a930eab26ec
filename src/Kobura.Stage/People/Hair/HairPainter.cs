using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HairPainter
{
    private const float PlainBrightness = 0.86f;

    /// <summary>A white picture for the hair's material. Its opacity moves the ring of shine round the head up or down on each strand.</summary>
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

    /// <summary>Plain strands of a colour, for painting on.</summary>
    public static Picture Ground(Color hair, int width, int height)
    {
        var (strands, picture) = (Paint(), new Picture(width, height));
        for (int i = 0; i < width * height; i++)
        {
            picture[i % width, i / width] = hair.Shade(0.88f + (0.16f * strands[i % width * strands.Width / width, 0].A / 255f));
        }

        return picture;
    }

    /// <summary>A painting over plain strands of that hair colour, for a material without a colour of its own.</summary>
    public static Picture Paint(Picture painting, Color hair)
    {
        var (strands, picture) = (Paint(), new Picture(painting.Width, painting.Height));
        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
            {
                var over = painting[x, y];
                picture[x, y] = Tint(Color.Lerp(hair, over with { A = 255 }, over.A / 255f)) with { A = strands[x * strands.Width / picture.Width, 0].A };
            }
        }

        return picture;
    }

    /// <summary>The tint that makes hair look like this colour.</summary>
    public static Color Tint(Color hair)
    {
        float brightest = Math.Max(hair.R, Math.Max(hair.G, hair.B)) / 255f;
        return hair.Shade(MathF.Min(1f / PlainBrightness, 1f / MathF.Max(brightest, 0.01f)));
    }

    /// <summary>The tone of a lock from root (0) to tip (1). Shaded hair turns warmer, not greyer.</summary>
    public static Color Tone(float light, float along)
    {
        float value = light * (PlainBrightness - 0.04f + (0.17f * along * along));
        float shade = 1f - value;
        return Color.FromParts(value + (shade * 0.30f), value, value - (shade * 0.15f));
    }
}
