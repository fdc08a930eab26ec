using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Sounds a tone's pure waves. Each is a point that turns round a circle and comes nearer to its middle: that costs a few
/// multiplications a sample, for several waves at a time.
/// </summary>
internal sealed class Partials
{
    /// <summary>Waves above this part of the rate can't be heard right and are left out.</summary>
    private const float Highest = 0.42f;

    private readonly Partial[] _waves;
    private readonly float[] _x, _y, _turnX, _turnY, _gain;
    private float _pitch;

    public Partials(Partial[] waves)
    {
        int width = Vector<float>.Count;
        int lanes = (waves.Length + width - 1) / width * width;
        _waves = waves;
        (_x, _y, _turnX, _turnY, _gain) = (new float[lanes], new float[lanes], new float[lanes], new float[lanes], new float[lanes]);
        Array.Fill(_x, 1f);
    }

    /// <summary>Writes the next samples at a pitch in waves a second.</summary>
    public void Next(Span<float> output, float pitch)
    {
        if (pitch != _pitch)
        {
            Turn(pitch);
        }

        output.Clear();
        for (int lane = 0; lane < _x.Length; lane += Vector<float>.Count)
        {
            var x = new Vector<float>(_x, lane);
            var y = new Vector<float>(_y, lane);
            var turnX = new Vector<float>(_turnX, lane);
            var turnY = new Vector<float>(_turnY, lane);
            var gain = new Vector<float>(_gain, lane);
            for (int i = 0; i < output.Length; i++)
            {
                output[i] += Vector.Dot(y, gain);
                (x, y) = ((x * turnX) - (y * turnY), (x * turnY) + (y * turnX));
            }

            x.CopyTo(_x, lane);
            y.CopyTo(_y, lane);
        }
    }

    private void Turn(float pitch)
    {
        _pitch = pitch;
        for (int i = 0; i < _waves.Length; i++)
        {
            var (ratio, gain, fade) = _waves[i];
            float turn = ratio * pitch / Sound.Rate;
            float shrink = MathF.Exp(-fade / Sound.Rate);
            (_turnX[i], _turnY[i]) = (shrink * MathF.Cos(turn * MathF.Tau), shrink * MathF.Sin(turn * MathF.Tau));
            _gain[i] = turn < Highest ? gain : 0f;
        }
    }
}
