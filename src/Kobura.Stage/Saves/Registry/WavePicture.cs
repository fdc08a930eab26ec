/*
 * Draws a sound as a column chart mirrored about the middle, each pixel column showing the peak of
 * its own slice of samples.
 */
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Saves;

internal static class WavePicture
{
    private const int Width = 256;
    private const int Height = 96;

    public static Picture Of(Sound sound)
    {
        var picture = new Picture(Width, Height);
        for (int x = 0; x < Width; x++)
        {
            int from = (int)((long)sound.Left.Length * x / Width);
            // A sound shorter than 256 samples still gives each column a slice of one sample.
            int to = Math.Max(from + 1, (int)((long)sound.Left.Length * (x + 1) / Width));
            float peak = sound.Peak(from, to);

            // Between 1 and 47 rows each way: a peak of 0.25 has the root 0.5 and gives 1 + 23 =
            // 24, so quiet parts stay visible.
            int half = 1 + (int)(MathF.Sqrt(MathF.Min(1f, peak)) * ((Height / 2) - 2));
            var color = Color.Lerp(Palette.Teal, Palette.Navy, MathF.Min(1f, peak * 2f));
            for (int y = (Height / 2) - half; y < (Height / 2) + half; y++)
            {
                picture[x, y] = color;
            }
        }

        return picture;
    }
}
