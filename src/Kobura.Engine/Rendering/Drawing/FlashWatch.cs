using System.Numerics;

namespace Kobura.Engine;

/// <summary>Detects flashing that can make people ill: more than three flashes a second in a large part of the view.</summary>
public sealed class FlashWatch
{
    /// <summary>Columns and rows of the fields in which flashing is measured.</summary>
    public const int Columns = 32, Rows = 18;

    /// <summary>
    /// Part of a field's width and height, around its middle, that is measured. With moving stripes the mean of a whole
    /// field would stay the same.
    /// </summary>
    public const float Spot = 0.25f;

    // The same part while the viewer walks. It is larger, because trees pass each field and the picture must stay sharp.
    private const float Wide = 2f;

    // Least speed of a walking viewer in metres a second, and seconds below that speed until the viewer counts as standing.
    private const float Walking = 0.5f;
    private const double Stands = 0.5d;

    // Parts of the greatest brightness: the least change that counts, and the brightness above which two pictures can't flash.
    private const float Change = 0.1f, Bright = 0.8f;

    // Saturated red is the most dangerous colour, even at equal brightness. Part of red that counts as saturated, and its least change that counts.
    private const float Pure = 0.8f, Reddening = 20f / 320f;

    // Fields that must flash at the same time, and changes of brightness in three flashes.
    private const int Large = Columns * Rows / 10, Turns = 6;

    /// <summary>Seconds without a flash after which the picture counts as calm.</summary>
    private const double Rest = 1.5d;

    // Radians a second above which the player turns the view quickly. Everything moves then, and the picture must stay sharp. A ride
    // turns the view more slowly.
    private const double Turning = 1.4d;

    private readonly (Field Light, Field Red)[] _fields = [.. Enumerable.Range(0, Columns * Rows).Select(static _ => (new Field(Change), new Field(Reddening)))];
    private double _last = double.NegativeInfinity;
    private (Vector3 Way, double At) _before;
    private (Vector3 Eye, double At) _was;
    private double _walked = double.NegativeInfinity;

    /// <summary>Part of a field's size that is measured now. It is above 1 while the player walks.</summary>
    /// <param name="eye">Position from which the player looks.</param>
    /// <param name="now">Seconds on the same clock.</param>
    public float PartFor(Vector3 eye, double now)
    {
        _walked = Vector3.Distance(eye, _was.Eye) > Walking * (now - _was.At) ? now : _walked;
        _was = (eye, now);
        return now - _walked < Stands ? Wide : Spot;
    }

    /// <summary>Checks the next picture for flashes.</summary>
    /// <param name="pixels">One pixel for each field, four bytes each.</param>
    /// <param name="way">Direction in which the player looks, one metre long.</param>
    /// <param name="now">Seconds on any clock.</param>
    /// <returns>Whether the picture flashes now, or did a moment ago.</returns>
    public bool Look(ReadOnlySpan<byte> pixels, Vector3 way, double now)
    {
        int flashing = 0;
        bool isTurning = Vector3.Distance(way, _before.Way) > Turning * (now - _before.At);
        _before = (way, now);
        for (int i = 0; i < _fields.Length && !isTurning; i++)
        {
            var pixel = pixels.Slice(i * 4, 3);
            var (red, green, blue) = (Light(pixel[0]), Light(pixel[1]), Light(pixel[2]));
            bool isLight = _fields[i].Light.Flashes((0.2126f * red) + (0.7152f * green) + (0.0722f * blue), now);
            bool isRed = _fields[i].Red.Flashes(MathF.Max(0f, red - green - blue), now, counts: red > Pure * (red + green + blue));
            flashing += isLight || isRed ? 1 : 0;
        }

        _last = flashing >= Large ? now : _last;
        return now - _last < Rest;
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
