/*
 * Filters each sample, adds up the squares in steps of 0.1 s and averages them over overlapping
 * moments of 0.4 s. In a sound of up to five seconds the loudest moment decides; in a longer one,
 * the average of all moments that aren't far quieter than usual. The result is in decibels and
 * never below SilenceLufs.
 */
namespace Kobura.Engine;

/// <summary>Perceived loudness of a sound in decibels, relative to the loudest possible one (LUFS).</summary>
public static class Loudness
{
    private const float SilenceLufs = -70f;

    private const float MomentSeconds = 0.4f;

    private const int StepsPerMoment = 4;

    public static float Of(Sound sound) => Of(Sound.Unpack(sound.Left), sound.Right is null ? default : Sound.Unpack(sound.Right));

    /// <param name="right">Empty where both ears hear the same.</param>
    internal static float Of(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        int step = (int)(MomentSeconds * Sound.SampleRate / StepsPerMoment);
        // The extra step takes the incomplete rest at the end, and keeps the array from being
        // empty for an empty sound.
        double[] powers = new double[(left.Length / step) + 1];
        // A single channel reaches both ears, so it counts twice and measures the same as two
        // equal channels.
        AddPowers(left, step, powers, right.IsEmpty ? 2.0 : 1.0);
        if (!right.IsEmpty)
        {
            AddPowers(right, step, powers, 1.0);
        }

        // Moments reach past both ends, and the missing steps count as silence. A steady sound of
        // 0.1 s thus measures 6 dB less than one of 0.4 s.
        double[] moments = new double[powers.Length + StepsPerMoment - 1];
        for (int i = 0; i < moments.Length; i++)
        {
            for (int p = Math.Max(0, i - StepsPerMoment + 1); p <= Math.Min(i, powers.Length - 1); p++)
            {
                moments[i] += powers[p] / (step * StepsPerMoment);
            }
        }

        double loud = moments.Max();
        if (left.Length > 5 * Sound.SampleRate)
        {
            double usual = moments.Average();
            // Leaves out pauses, more than 10 dB below the mean, which would make a long sound
            // seem quieter. The loudest moment passes, so there is something to average.
            loud = moments.Where(m => m >= usual * 0.1).Average();
        }

        // The tiny addend keeps the logarithm finite: pure silence gives about -120.7, which is
        // then raised to -70.
        return MathF.Max(SilenceLufs, (float)(-0.691 + (10.0 * Math.Log10(loud + 1e-12))));
    }

    /// <summary>The two filters weigh pitches as ears do (ITU-R BS.1770).</summary>
    private static void AddPowers(ReadOnlySpan<float> samples, int step, double[] powers, double ears)
    {
        // The filters remember earlier samples, so each channel starts with fresh ones.
        var bright = Shelf();
        var deep = HighPass();
        for (int i = 0; i < samples.Length; i++)
        {
            double heard = deep.Pass(bright.Pass(samples[i]));
            powers[i / step] += heard * heard * ears;
        }
    }

    /// <summary>
    /// Lifts high pitches by about 4 dB and leaves the lowest unchanged.
    /// </summary>
    private static Filter Shelf()
    {
        double k = Math.Tan(Math.PI * 1681.974 / Sound.SampleRate), high = Math.Pow(10.0, 3.99984 / 20.0), middle = Math.Pow(high, 0.499667);
        double slope = k / 0.7071752, whole = 1.0 + slope + (k * k);
        return new Filter(
            (high + (middle * slope) + (k * k)) / whole, 2.0 * ((k * k) - high) / whole, (high - (middle * slope) + (k * k)) / whole,
            2.0 * ((k * k) - 1.0) / whole, (1.0 - slope + (k * k)) / whole);
    }

    private static Filter HighPass()
    {
        double k = Math.Tan(Math.PI * 38.13547 / Sound.SampleRate), slope = k / 0.500327, whole = 1.0 + slope + (k * k);
        return new Filter(1.0, -2.0, 1.0, 2.0 * ((k * k) - 1.0) / whole, (1.0 - slope + (k * k)) / whole);
    }

    /// <summary>
    /// Pass changes the struct, so call it on the variable itself; a copy would lose the memory
    /// between samples.
    /// </summary>
    private struct Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double _first, _second;

        public double Pass(double value)
        {
            double result = (b0 * value) + _first;
            _first = (b1 * value) - (a1 * result) + _second;
            _second = (b2 * value) - (a2 * result);
            return result;
        }
    }
}
