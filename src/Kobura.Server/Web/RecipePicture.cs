/*
 * Paints a small PNG by asking, for each pixel, which of the recipe's colours the pattern has at
 * that place. Paint turns pixel numbers into coordinates, ColorAt turns these into an index, and
 * Pictures.Png encodes the result. Colours are parsed when the object is made, but an unknown
 * pattern is noticed only when painting.
 */
namespace Kobura.Server.Web;

/// <summary>A small picture from a recipe: a pattern and its colours, such as "star" and "27365E F9D65C".</summary>
public sealed class RecipePicture(string pattern, string colors)
{
    private const int Width = 96, Height = 64;

    private readonly byte[][] _colors = [.. colors.Split(' ').Select(Convert.FromHexString)];

    public string Paint()
    {
        byte[] pixels = new byte[Width * Height * 4];
        for (int i = 0; i < Width * Height; i++)
        {
            // Coordinates from the picture's middle, in heights of the picture.
            float x = ((i % Width) + 0.5f - (Width / 2f)) / Height;
            // So y runs from -0.5 to 0.5 and x from -0.75 to 0.75. The first pixel has x = (0.5 -
            // 48) / 64 = -0.742 and y = (0.5 - 32) / 64 = -0.492.
            float y = ((i / Width) + 0.5f - (Height / 2f)) / Height;
            // Six hex digits fill red, green and blue; the fourth byte makes the pixel opaque.
            _colors[ColorAt(x, y)].CopyTo(pixels, i * 4);
            pixels[(i * 4) + 3] = 255;
        }

        return "data:image/png;base64," + Convert.ToBase64String(Pictures.Png(pixels, Width, Height));
    }

    private int ColorAt(float x, float y)
    {
        int last = _colors.Length - 1;
        // Pixel centres stay inside the edges, so "rows" with 2 colours gets at most (int)(0.992 *
        // 2) = 1. "waves" adds 6 because the sine can push the sum below 0, and a cast would round
        // -0.25 up to 0 and widen the first band; 5.75 becomes 5.
        return pattern switch
        {
            "rows" => (int)((y + 0.5f) * _colors.Length),
            "columns" => (int)((x + 0.75f) / 1.5f * _colors.Length),
            "cross" => MathF.Min(MathF.Abs(x + 0.2f), MathF.Abs(y)) switch { < 0.06f => last, < 0.12f => 1, _ => 0 },
            "disc" => (x * x) + (y * y) < 0.1f ? 1 : 0,
            "band" => MathF.Abs(x - (y * 1.5f)) < 0.2f ? 1 : x > y * 1.5f ? 0 : last,
            "wedge" => x + 0.75f < 0.6f - (MathF.Abs(y) * 1.2f) ? last : y < 0 ? 0 : 1,
            "waves" => (int)((y + 0.5f + (MathF.Sin(x * 9f) * 0.05f)) * 6f + 6f) % _colors.Length,
            "checks" => ((int)((x + 0.75f) * 4f) + (int)((y + 0.5f) * 4f)) % _colors.Length,
            "star" => IsInStar(x, y) ? 1 : 0,
            _ => throw new InvalidDataException($"There is no pattern called {pattern}"),
        };
    }

    /// <summary>
    /// The angle is measured from straight up, as y grows downwards, and folded so that it is 0 at
    /// a tip and 36° between two. The edge is then 0.34 from the middle at a tip and 0.34 * 0.309 /
    /// 0.809 = 0.13 in a notch.
    /// </summary>
    private static bool IsInStar(float x, float y)
    {
        float ray = MathF.Tau / 5f;
        // To the tip of the nearest of the star's five rays.
        float angle = MathF.Abs(MathF.IEEERemainder(MathF.Atan2(x, -y), ray));
        return MathF.Sqrt((x * x) + (y * y)) < 0.34f * MathF.Cos(ray) / MathF.Cos(ray - angle);
    }
}
