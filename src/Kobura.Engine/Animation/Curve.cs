using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Up to four numbers over time. The curve passes through every key and never swings beyond neighbouring keys.</summary>
public sealed class Curve
{
    private static readonly List<Vector4> NoValues = [];

    private List<float> _times = [];
    private List<Vector4> _values = [];

    // Four numbers for each key; null while the curve isn't packed.
    private short[]? _packedValues;

    private Vector4[]? _valuesAndSlopes;

    /// <summary>Whether the end passes smoothly into the beginning. The last key must then equal the first one.</summary>
    public bool Loops { get; init; }

    public bool IsRotation { get; init; }

    /// <returns>False if there is already a key at this time, which then stays.</returns>
    public bool Add(float time, Vector4 value)
    {
        if (_packedValues is not null)
        {
            (_times, _values, _packedValues) = ([.. _times], [.. Values()], null);
        }

        int place = _times.Count;
        while (place > 0 && _times[place - 1] > time)
        {
            place--;
        }

        if (place > 0 && _times[place - 1] == time)
        {
            return false;
        }

        _times.Insert(place, time);
        _values.Insert(place, value);
        _valuesAndSlopes = null;
        return true;
    }

    public Vector4 At(float time)
    {
        var line = _valuesAndSlopes ?? FindSlopes();
        var times = CollectionsMarshal.AsSpan(_times);
        int last = times.Length - 1;
        if (last < 0)
        {
            return default;
        }

        if (time <= times[0] || last == 0)
        {
            return line[0];
        }

        if (time >= times[last])
        {
            return line[last * 2];
        }

        // Most curves have their keys at equal distances: this guess then finds the key at once.
        int low = Math.Min((int)((time - times[0]) / (times[last] - times[0]) * last), last - 1);
        while (times[low] > time) { low--; }
        while (times[low + 1] <= time) { low++; }

        int high = low + 1;
        float span = times[high] - times[low];
        float t = (time - times[low]) / span;
        float t2 = t * t, t3 = t2 * t;
        float end = (3f * t2) - (2f * t3);
        low *= 2;
        high *= 2;
        return (line[low] * (1f - end)) + (line[high] * end)
            + (line[low + 1] * ((t3 - (2f * t2) + t) * span)) + (line[high + 1] * ((t3 - t2) * span));
    }

    /// <param name="times">Key times of all packed curves of a clip. Curves with equal times share one list.</param>
    internal void Pack(List<List<float>> times)
    {
        _times.TrimExcess();
        _values.TrimExcess();
        if (!IsRotation || _packedValues is not null)
        {
            return;
        }

        _packedValues = new short[_values.Count * 4];
        for (int i = 0; i < _packedValues.Length; i++)
        {
            _packedValues[i] = (short)MathF.Round(Math.Clamp(_values[i / 4][i % 4], -1f, 1f) * short.MaxValue);
        }

        _values = NoValues;
        if (times.Find(t => t.SequenceEqual(_times)) is { } same)
        {
            _times = same;
        }
        else
        {
            times.Add(_times);
        }
    }

    internal void FreeCache() => _valuesAndSlopes = null;

    private Vector4[] Values()
    {
        if (_packedValues is null)
        {
            return [.. _values];
        }

        var values = new Vector4[_packedValues.Length / 4];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = Vector4.Normalize(new Vector4(_packedValues[i * 4], _packedValues[(i * 4) + 1], _packedValues[(i * 4) + 2], _packedValues[(i * 4) + 3]));
        }

        return values;
    }

    private Vector4[] FindSlopes()
    {
        var times = CollectionsMarshal.AsSpan(_times);
        var values = Values();
        int count = times.Length;
        var line = new Vector4[count * 2];
        for (int i = 1; i < count && IsRotation; i++)
        {
            values[i] = NearerForm(values[i - 1], values[i]);
        }

        for (int i = 0; i < count; i++)
        {
            line[i * 2] = values[i];
            bool edge = i == 0 || i == count - 1;
            if (count == 1 || (edge && !Loops))
            {
                continue;
            }

            var (before, after) = edge ? (count - 2, 1) : (i - 1, i + 1);
            float dtBefore = edge ? times[count - 1] - times[count - 2] : times[i] - times[i - 1];
            float dtAfter = edge ? times[1] - times[0] : times[i + 1] - times[i];
            var (a, b) = (values[before], values[after]);
            if (IsRotation && edge)
            {
                (a, b) = (NearerForm(values[i], a), NearerForm(values[i], b));
            }

            line[(i * 2) + 1] = Slope((values[i] - a) / dtBefore, (b - values[i]) / dtAfter, dtBefore, dtAfter);
        }

        return _valuesAndSlopes = line;
    }

    /// <summary>The slope at a key: flat at a turning point, and limited so that the curve doesn't overshoot.</summary>
    private static Vector4 Slope(Vector4 before, Vector4 after, float dtBefore, float dtAfter)
    {
        var mean = ((before * dtAfter) + (after * dtBefore)) / (dtBefore + dtAfter);
        var limit = Vector4.Min(Vector4.Abs(before), Vector4.Abs(after)) * 3f;
        var held = Vector4.Clamp(mean, -limit, limit);
        var product = before * after;
        return new Vector4(
            product.X > 0f ? held.X : 0f, product.Y > 0f ? held.Y : 0f, product.Z > 0f ? held.Z : 0f, product.W > 0f ? held.W : 0f);
    }

    // A quaternion and its negative are the same rotation.
    private static Vector4 NearerForm(Vector4 to, Vector4 value) => Vector4.Dot(to, value) < 0f ? -value : value;
}
