using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Adds up the partials of a tone. Each partial is the height of a circling point, whose circle shrinks while the partial fades.</summary>
internal sealed class Partials
{
    private const float HighestPitchPerSampleRate = 0.42f;

    // As a part of the pitch. Smaller changes are inaudible.
    private const float LeastPitchChange = 0.0002f;

    private const float FaintestGain = 0.00003f;

    private readonly Partial[] _waves;
    private readonly Point[] _points;
    private float _pitch;

    public Partials(Partial[] waves)
    {
        _waves = waves;
        _points = Array.ConvertAll(waves, static w => new Point { X = new Vector<float>(w.Gain) });
    }

    /// <summary>The number of samples must be a multiple of 16.</summary>
    public void Next(Span<float> output, float pitch)
    {
        bool turns = MathF.Abs(pitch - _pitch) > _pitch * LeastPitchChange;
        _pitch = turns ? pitch : _pitch;
        output.Clear();
        var moments = MemoryMarshal.Cast<float, Vector<float>>(output);
        for (int i = 0; i < _points.Length; i++)
        {
            ref var point = ref _points[i];
            if (turns)
            {
                point.Turn(_waves[i], pitch);
            }

            if (MathF.Abs(point.X[0]) + MathF.Abs(point.Y[0]) > FaintestGain)
            {
                point.AddTo(moments);
            }
        }
    }

    /// <summary>The positions of a wave at several successive moments, and the turn to the next ones.</summary>
    private struct Point
    {
        public Vector<float> X;
        public Vector<float> Y;
        private Vector<float> _turnX;
        private Vector<float> _turnY;

        public void Turn(Partial wave, float pitch)
        {
            float turn = wave.Ratio * pitch / Sound.SampleRate;
            float shrink = turn < HighestPitchPerSampleRate ? MathF.Exp(-wave.Fade / Sound.SampleRate) : 0f;
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var step = new Complex32(shrink * cos, shrink * sin);
            var at = new Complex32(X[0], Y[0]);
            var far = new Complex32(1f, 0f);
            for (int i = 0; i < Vector<float>.Count; i++)
            {
                (X, Y) = (X.WithElement(i, at.X), Y.WithElement(i, at.Y));
                (at, far) = (at.Times(step), far.Times(step));
            }

            (_turnX, _turnY) = (new Vector<float>(far.X), new Vector<float>(far.Y));
        }

        public void AddTo(Span<Vector<float>> output)
        {
            var (x, y) = (X, Y);
            for (int i = 0; i < output.Length; i++)
            {
                output[i] += y;
                (x, y) = ((x * _turnX) - (y * _turnY), (x * _turnY) + (y * _turnX));
            }

            (X, Y) = (x, y);
        }
    }

    private readonly record struct Complex32(float X, float Y)
    {
        public Complex32 Times(Complex32 other) => new((X * other.X) - (Y * other.Y), (X * other.Y) + (Y * other.X));
    }
}
