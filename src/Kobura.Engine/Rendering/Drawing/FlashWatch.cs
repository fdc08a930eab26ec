namespace Kobura.Engine;

/// <summary>Tells whether pictures that follow each other flash as can make people ill: more than three times a second, in a good part of the view.</summary>
public sealed class FlashWatch
{
    /// <summary>The picture is judged in so many fields.</summary>
    public const int Columns = 16, Rows = 9;

    // Of the most light there is. A flash between two bright pictures hurts nobody.
    private const float Change = 0.1f, Bright = 0.8f;

    // Fields that flash at the same time, and how often one's light turns in three flashes.
    private const int Large = Columns * Rows / 10, Turns = 6;

    private const double Rest = 1.5d;

    private readonly Field[] _fields = [.. Enumerable.Range(0, Columns * Rows).Select(static _ => new Field())];
    private double _last = double.NegativeInfinity;

    /// <summary>Looks at the next picture.</summary>
    /// <param name="pixels">One for each field, four bytes each.</param>
    /// <param name="now">Seconds on any clock.</param>
    /// <returns>Whether it flashes, or did just before.</returns>
    public bool Look(ReadOnlySpan<byte> pixels, double now)
    {
        int flashing = 0;
        for (int i = 0; i < _fields.Length; i++)
        {
            var pixel = pixels.Slice(i * 4, 3);
            flashing += _fields[i].Flashes((0.2126f * Light(pixel[0])) + (0.7152f * Light(pixel[1])) + (0.0722f * Light(pixel[2])), now) ? 1 : 0;
        }

        _last = flashing >= Large ? now : _last;
        return now - _last < Rest;
    }

    private static float Light(byte shade) => MathF.Pow(shade / 255f, 2.2f);

    private sealed class Field
    {
        private readonly double[] _turned = [.. Enumerable.Repeat(double.NegativeInfinity, Turns + 1)];
        private int _next;
        private float _extreme;
        private bool _rises;

        public bool Flashes(float light, double now)
        {
            float back = _rises ? _extreme - light : light - _extreme;
            if (back >= Change && MathF.Min(light, _extreme) < Bright)
            {
                (_rises, _extreme, _turned[_next]) = (!_rises, light, now);
                _next = (_next + 1) % _turned.Length;
            }
            else if (back < 0f)
            {
                _extreme = light;
            }

            return now - _turned[_next] <= 1d;
        }
    }
}
