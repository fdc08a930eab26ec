using System.Numerics;

namespace Kobura.Engine;

/// <summary>Detects flashing that can make people ill: more than three flashes a second in a large part of the view.</summary>
public sealed class FlashWatch
{
    // The view is divided into this many fields.
    public const int Columns = 32, Rows = 18;

    // Only a small part of each field is watched, because the mean of a whole field would hide moving stripes.
    public const float StandingFieldShare = 0.25f;

    // While the player walks, a larger area is watched, so that trees that pass a field don't count as flashes.
    private const float WalkingFieldShare = 2f;

    private const float LeastWalkingMetresPerSecond = 0.5f;

    private const double StandingDelaySeconds = 0.5d;

    private const float LeastBrightnessChange = 0.1f;

    private const float HarmlessBrightness = 0.8f;

    // Saturated red is dangerous even if the brightness stays the same.
    private const float SaturatedRedShare = 0.8f;

    private const float LeastRednessChange = 20f / 320f;

    private const int LeastFlashingFields = Columns * Rows / 10;

    private const int MostChangesPerSecond = 6;

    private const double CalmSeconds = 1.5d;

    // While the player turns the view faster than this, everything moves and the picture must stay sharp. Rides turn the view more slowly.
    private const double QuickTurnRadiansPerSecond = 1.4d;

    private readonly (Field Light, Field Red)[] _fields = [.. Enumerable.Range(0, Columns * Rows).Select(static _ => (new Field(LeastBrightnessChange), new Field(LeastRednessChange)))];
    private double _flashedAt = double.NegativeInfinity;
    private (Vector3 Way, double At) _lastWay;
    private (Vector3 Eye, double At) _lastEye;
    private double _walkedAt = double.NegativeInfinity;

    public float FieldShareFor(Vector3 eye, double now)
    {
        _walkedAt = Vector3.Distance(eye, _lastEye.Eye) > LeastWalkingMetresPerSecond * (now - _lastEye.At) ? now : _walkedAt;
        _lastEye = (eye, now);
        return now - _walkedAt < StandingDelaySeconds ? WalkingFieldShare : StandingFieldShare;
    }

    /// <param name="pixels">One pixel for each field, four bytes each.</param>
    /// <param name="way">Direction in which the player looks, of length 1.</param>
    /// <param name="now">Seconds on any clock.</param>
    /// <returns>Whether the picture flashes now, or did a moment ago.</returns>
    public bool Look(ReadOnlySpan<byte> pixels, Vector3 way, double now)
    {
        int flashing = 0;
        bool isTurning = Vector3.Distance(way, _lastWay.Way) > QuickTurnRadiansPerSecond * (now - _lastWay.At);
        _lastWay = (way, now);
        for (int i = 0; i < _fields.Length && !isTurning; i++)
        {
            var pixel = pixels.Slice(i * 4, 3);
            var (red, green, blue) = (Light(pixel[0]), Light(pixel[1]), Light(pixel[2]));
            bool isLight = _fields[i].Light.Flashes((0.2126f * red) + (0.7152f * green) + (0.0722f * blue), now);
            bool isRed = _fields[i].Red.Flashes(MathF.Max(0f, red - green - blue), now, counts: red > SaturatedRedShare * (red + green + blue));
            flashing += isLight || isRed ? 1 : 0;
        }

        _flashedAt = flashing >= LeastFlashingFields ? now : _flashedAt;
        return now - _flashedAt < CalmSeconds;
    }

    private static float Light(byte shade) => MathF.Pow(shade / 255f, 2.2f);

    /// <param name="change">Least change of the light that counts.</param>
    private sealed class Field(float change)
    {
        private readonly double[] _turned = [.. Enumerable.Repeat(double.NegativeInfinity, MostChangesPerSecond + 1)];
        private int _next;
        private float _extreme;
        private bool _isRising, _counts;

        /// <param name="counts">Whether a change to or from this light counts.</param>
        public bool Flashes(float light, double now, bool counts = true)
        {
            float back = _isRising ? _extreme - light : light - _extreme;
            if (back >= change && MathF.Min(light, _extreme) < HarmlessBrightness && (counts || _counts))
            {
                (_isRising, _extreme, _counts, _turned[_next]) = (!_isRising, light, counts, now);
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
