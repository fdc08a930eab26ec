using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>
/// Distances to an outline for a grid of pixels, exact near the outline and cut off at a limit. One field is
/// reused for many shapes, because allocating memory for each letter would take longer than drawing it.
/// </summary>
internal sealed class DistanceField
{
    private float[] _distances = [];
    private int[] _windingNumbers = [];
    private int _width;
    private int _height;
    private float _limit;

    public float this[int x, int y] => MathF.Sqrt(_distances[(y * _width) + x]);

    public void Begin(int width, int height, float limit)
    {
        (_width, _height, _limit) = (width, height, limit);
        int count = width * height;
        if (_distances.Length < count)
        {
            (_distances, _windingNumbers) = (new float[count], new int[count]);
        }

        Array.Fill(_distances, limit * limit, 0, count);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Outline outline, Matrix3x2 place)
    {
        foreach (var (a, b) in outline.Pieces)
        {
            var from = Vector2.Transform(a, place);
            var way = Vector2.Transform(b, place) - from;
            float length = MathF.Max(1e-9f, way.LengthSquared());
            int left = Math.Max(0, (int)(MathF.Min(from.X, from.X + way.X) - _limit));
            int right = Math.Min(_width - 1, (int)(MathF.Max(from.X, from.X + way.X) + _limit));
            int top = Math.Max(0, (int)(MathF.Min(from.Y, from.Y + way.Y) - _limit));
            int bottom = Math.Min(_height - 1, (int)(MathF.Max(from.Y, from.Y + way.Y) + _limit));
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
                    ref float known = ref _distances[(y * _width) + x];
                    known = d < known ? d : known;
                }
            }
        }
    }

    /// <summary>0 is outside. The next call overwrites the result.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public ReadOnlySpan<int> WindingNumbers(Outline outline, Matrix3x2 place)
    {
        var turns = _windingNumbers.AsSpan(0, _width * _height);
        turns.Clear();
        foreach (var (a, b) in outline.Pieces)
        {
            var from = Vector2.Transform(a, place);
            var to = Vector2.Transform(b, place);
            int step = to.Y > from.Y ? 1 : -1;
            int top = Math.Max(0, (int)MathF.Ceiling(MathF.Min(from.Y, to.Y) - 0.5f));
            for (int y = top; y < _height && y + 0.5f < MathF.Max(from.Y, to.Y); y++)
            {
                float x = from.X + ((y + 0.5f - from.Y) / (to.Y - from.Y) * (to.X - from.X));
                int first = Math.Max(0, (int)MathF.Ceiling(x - 0.5f));
                if (first < _width)
                {
                    turns[(y * _width) + first] += step;
                }
            }
        }

        for (int y = 0; y < _height; y++)
        {
            int sum = 0;
            foreach (ref int turn in turns.Slice(y * _width, _width))
            {
                sum += turn;
                turn = sum;
            }
        }

        return turns;
    }
}
