using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>
/// Distances to an outline for a grid of pixels, exact near the outline and cut off at a limit. Each piece only touches the
/// pixels around it, so a glyph takes microseconds.
/// </summary>
internal sealed class DistanceField(int width, int height, float limit)
{
    private readonly float[] _distances = Filled(width * height, limit * limit);

    /// <summary>Distance in pixels, at most the limit.</summary>
    public float this[int x, int y] => MathF.Sqrt(_distances[(y * width) + x]);

    /// <summary>Draws an outline given in pixels.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Outline outline, Matrix3x2 place)
    {
        foreach (var (a, b) in outline.Pieces)
        {
            var from = Vector2.Transform(a, place);
            var way = Vector2.Transform(b, place) - from;
            float length = MathF.Max(1e-9f, way.LengthSquared());
            int left = Math.Max(0, (int)(MathF.Min(from.X, from.X + way.X) - limit));
            int right = Math.Min(width - 1, (int)(MathF.Max(from.X, from.X + way.X) + limit));
            int top = Math.Max(0, (int)(MathF.Min(from.Y, from.Y + way.Y) - limit));
            int bottom = Math.Min(height - 1, (int)(MathF.Max(from.Y, from.Y + way.Y) + limit));
            for (int y = top; y <= bottom; y++)
            {
                float dy = y + 0.5f - from.Y;
                for (int x = left; x <= right; x++)
                {
                    float dx = x + 0.5f - from.X;
                    float t = Math.Clamp(((dx * way.X) + (dy * way.Y)) / length, 0f, 1f);
                    float ox = dx - (t * way.X);
                    float oy = dy - (t * way.Y);
                    float d = (ox * ox) + (oy * oy);
                    ref float known = ref _distances[(y * width) + x];
                    known = d < known ? d : known;
                }
            }
        }
    }

    /// <summary>For each pixel, whether the outline runs round it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool[] Inside(Outline outline, Matrix3x2 place)
    {
        int[] turns = new int[width * height];
        foreach (var (a, b) in outline.Pieces)
        {
            var from = Vector2.Transform(a, place);
            var to = Vector2.Transform(b, place);
            int step = to.Y > from.Y ? 1 : -1;
            int top = Math.Max(0, (int)MathF.Ceiling(MathF.Min(from.Y, to.Y) - 0.5f));
            for (int y = top; y < height && y + 0.5f < MathF.Max(from.Y, to.Y); y++)
            {
                float x = from.X + ((y + 0.5f - from.Y) / (to.Y - from.Y) * (to.X - from.X));
                int first = Math.Max(0, (int)MathF.Ceiling(x - 0.5f));
                if (first < width)
                {
                    turns[(y * width) + first] += step;
                }
            }
        }

        bool[] inside = new bool[turns.Length];
        for (int y = 0; y < height; y++)
        {
            int sum = 0;
            for (int x = 0; x < width; x++)
            {
                sum += turns[(y * width) + x];
                inside[(y * width) + x] = sum != 0;
            }
        }

        return inside;
    }

    private static float[] Filled(int count, float value)
    {
        float[] all = new float[count];
        Array.Fill(all, value);
        return all;
    }
}
