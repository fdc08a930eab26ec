using System.Numerics;

namespace Kobura.Engine;

/// <summary>Tells whether pictures that follow each other flash as can make people ill: more than three times a second, in a good part of the view.</summary>
public sealed class FlashWatch
{
    /// <summary>Columns and rows of fields in which the picture is judged.</summary>
    public const int Columns = 32, Rows = 18;

    /// <summary>
    /// Part of a field's width and height, around its middle, that is measured. With moving stripes the mean of a whole
    /// field would stay the same.
    /// </summary>
    public const float Spot = 0.25f;

    // The same for a walking viewer: trees pass each spot of the picture, which must stay sharp.
    private const float Wide = 2f;

    // Metres a second, and the seconds without until somebody stands.
    private const float Walking = 0.5f;
    private const double Stands = 0.5d;

    // Shares of the greatest brightness: the least change that counts, and the brightness above which two pictures can't flash.
    private const float Change = 0.1f, Bright = 0.8f;

    // Saturated red is the most dangerous colour, even at equal brightness. The share of red that counts as saturated, and the least change of it.
    private const float Pure = 0.8f, Reddening = 20f / 320f;

    // Fields that must flash at the same time, and changes of brightness in three flashes.
    private const int Large = Columns * Rows / 10, Turns = 6;

    /// <summary>Seconds without a flash after which the picture counts as calm.</summary>
    private const double Rest = 1.5d;

    // Radians a second above which the player turns the view quickly: everything passes then, and the picture must stay sharp. A ride
    // turns the view more slowly.
    private const double Turning = 1.4d;

    private readonly (Field Light, Field Red)[] _fields = [.. Enumerable.Range(0, Columns * Rows).Select(static _ => (new Field(Change), new Field(Reddening)))];
    private double _last = double.NegativeInfinity;
    private (Vector3 Way, double At) _before;
    private (Vector3 Eye, double At) _was;
    private double _walked = double.NegativeInfinity;

    /// <summary>The part of a field that stands for it now. It is more than all of it while the player walks.</summary>
    /// <param name="eye">From where the player looks.</param>
    /// <param name="now">Seconds on the same clock.</param>
    public float PartFor(Vector3 eye, double now)
    {
        _walked = Vector3.Distance(eye, _was.Eye) > Walking * (now - _was.At) ? now : _walked;
        _was = (eye, now);
        return now - _walked < Stands ? Wide : Spot;
    }

    /// <summary>Looks at the next picture.</summary>
    /// <param name="pixels">One for each field, four bytes each.</param>
    /// <param name="way">Where the player looks, one metre long.</param>
    /// <param name="now">Seconds on any clock.</param>
    /// <returns>Whether it flashes, or did just before.</returns>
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

    /// <param name="change">What counts as one.</param>
    private sealed class Field(float change)
    {
        private readonly double[] _turned = [.. Enumerable.Repeat(double.NegativeInfinity, Turns + 1)];
        private int _next;
        private float _extreme;
        private bool _rises, _counts;

        /// <param name="counts">Whether a change to this light or from it is one at all.</param>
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
