using System.Numerics;

namespace Kobura.Engine;

/// <summary>Detects flashing that can make people ill: more than three flashes a second in a large part of the view.</summary>
public sealed class FlashWatch
{
    public const int Columns = 32, Rows = 18;

    // The mean of a whole field would hide moving stripes.
    public const float Spot = 0.25f;

    // Trees that pass a field mustn't count as flashes.
    private const float Wide = 2f;

    private const float Walking = 0.5f;

    private const double Stands = 0.5d;

    private const float Change = 0.1f;

    private const float Bright = 0.8f;

    // Saturated red is dangerous even if the brightness stays the same.
    private const float Pure = 0.8f;

    private const float Reddening = 20f / 320f;

    private const int Large = Columns * Rows / 10;

    private const int Turns = 6;

    private const double Rest = 1.5d;

    // Everything moves while the player turns the view quickly, and the picture must stay sharp. A ride turns it more slowly.
    private const double Turning = 1.4d;

    private readonly (Field Light, Field Red)[] _fields = [.. Enumerable.Range(0, Columns * Rows).Select(static _ => (new Field(Change), new Field(Reddening)))];
    private double _flashedAt = double.NegativeInfinity;
    private (Vector3 Way, double At) _lastWay;
    private (Vector3 Eye, double At) _lastEye;
    private double _walkedAt = double.NegativeInfinity;

    /// <param name="now">Seconds on the clock of <see cref="Look"/>.</param>
    public float PartFor(Vector3 eye, double now)
    {
        _walkedAt = Vector3.Distance(eye, _lastEye.Eye) > Walking * (now - _lastEye.At) ? now : _walkedAt;
        _lastEye = (eye, now);
        return now - _walkedAt < Stands ? Wide : Spot;
    }

    /// <param name="pixels">One pixel for each field, four bytes each.</param>
    /// <param name="way">Direction in which the player looks, of length 1.</param>
    /// <param name="now">Seconds on any clock.</param>
    /// <returns>Whether the picture flashes now, or did a moment ago.</returns>
    public bool Look(ReadOnlySpan<byte> pixels, Vector3 way, double now)
    {
        int flashing = 0;
        bool isTurning = Vector3.Distance(way, _lastWay.Way) > Turning * (now - _lastWay.At);
        _lastWay = (way, now);
        for (int i = 0; i < _fields.Length && !isTurning; i++)
        {
            var pixel = pixels.Slice(i * 4, 3);
            var (red, green, blue) = (Light(pixel[0]), Light(pixel[1]), Light(pixel[2]));
            bool isLight = _fields[i].Light.Flashes((0.2126f * red) + (0.7152f * green) + (0.0722f * blue), now);
            bool isRed = _fields[i].Red.Flashes(MathF.Max(0f, red - green - blue), now, counts: red > Pure * (red + green + blue));
            flashing += isLight || isRed ? 1 : 0;
        }

        _flashedAt = flashing >= Large ? now : _flashedAt;
        return now - _flashedAt < Rest;
    }

    private static float Light(byte shade) => MathF.Pow(shade / 255f, 2.2f);

    /// <param name="change">Least change of the light that counts.</param>
    private sealed class Field(float change)
    {
        private readonly double[] _turned = [.. Enumerable.Repeat(double.NegativeInfinity, Turns + 1)];
        private int _next;
        private float _extreme;
        private bool _rises, _counts;

        /// <param name="counts">Whether a change to or from this light counts.</param>
        public bool Flashes(float light, double now, bool counts = true)
        {
            float back = _rises ? _extreme - light : light - _extreme;
            if (back >= change && MathF.Min(light, _extreme) < Bright && (counts || _counts))
            {
                (_rises, _extreme, _counts, _turned[_next]) = (!_rises, light, counts, now);
                _next = (_next + 1) % _turned.Length;
            }
            else if (back < 0f)
            {
                (_extreme, _counts) = (light, counts);
            }

            return now - _turned[_next] <= 1d;
        }
    }
}
