namespace Kobura.Engine;

/// <summary>Soft clouds that join at the edges of the picture; red tells how dense they are.</summary>
internal static class CloudPicture
{
    private const int Side = 256;

    public static Picture Paint()
    {
        var picture = new Picture(Side, Side);
        var random = new Random(5);
        var sum = new float[Side * Side];
        float weight = 0.5f;

        // Wide and flat, as wind draws them.
        for (var (across, along) = (4, 8); across <= 64; (across, along, weight) = (across * 2, along * 2, weight / 2f))
        {
            AddLayer(sum, random, across, Math.Min(along, Side / 2), weight);
        }

        for (int i = 0; i < sum.Length; i++)
        {
            // The sum of many chances keeps to the middle: spread it over the whole range.
            byte value = (byte)Math.Clamp((((sum[i] - 0.48f) * 2.4f) + 0.5f) * 255f, 0f, 255f);
            picture[i % Side, i / Side] = new Color(value, value, value);
        }

        return picture;
    }

    private static void AddLayer(float[] sum, Random random, int columns, int rows, float weight)
    {
        var values = new float[columns * rows];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = random.NextSingle() * weight;
        }

        for (int y = 0; y < Side; y++)
        {
            var (top, v) = Split(y, rows);
            int bottom = (top + 1) % rows;
            for (int x = 0; x < Side; x++)
            {
                var (left, u) = Split(x, columns);
                int right = (left + 1) % columns;
                float above = float.Lerp(values[(top * columns) + left], values[(top * columns) + right], u);
                float below = float.Lerp(values[(bottom * columns) + left], values[(bottom * columns) + right], u);
                sum[(y * Side) + x] += float.Lerp(above, below, v);
            }
        }
    }

    private static (int Cell, float Part) Split(int pixel, int cells)
    {
        float at = (float)pixel * cells / Side;
        float part = at - (int)at;
        return ((int)at, part * part * (3f - (2f * part)));
    }
}
