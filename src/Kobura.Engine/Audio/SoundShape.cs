/*
 * Shapes float samples: it limits loud peaks, removes slow drift, finds and fades the end, closes
 * loops and changes pitch. The methods share no state; Scale passes its samples through Soften.
 * Repitch returns a new array, while Scale, Center, End and Loop overwrite the span they are
 * given.
 */
namespace Kobura.Engine;

internal static class SoundShape
{
    private const float LimiterThreshold = 0.6f;

    private const float LimiterCeiling = 0.86f;

    public static float Soften(float value)
    {
        // Up to 0.6 a value passes unchanged; the excess is bent by tanh towards 0.86, so 1.0
        // becomes about 0.84. The curve starts with slope 1, which avoids a kink at the threshold.
        float loud = MathF.Abs(value) - LimiterThreshold;
        return loud <= 0f ? value : MathF.CopySign(LimiterThreshold + ((LimiterCeiling - LimiterThreshold) * MathF.Tanh(loud / (LimiterCeiling - LimiterThreshold))), value);
    }

    public static void Scale(Span<float> samples, float gain)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = Soften(samples[i] * gain);
        }
    }

    public static void Center(Span<float> samples)
    {
        float deep = 0f;
        for (int i = 0; i < samples.Length; i++)
        {
            // Follows the slow average by 0.4 % of the difference per sample; subtracting it
            // leaves the faster waves.
            deep += 0.004f * (samples[i] - deep);
            samples[i] -= deep;
        }
    }

    public static int HeardLength(ReadOnlySpan<float> samples, float faint)
    {
        int end = samples.Length;
        while (end > 0 && MathF.Abs(samples[end - 1]) <= faint)
        {
            end--;
        }

        return end;
    }

    public static void End(Span<float> samples)
    {
        // At most 5 ms. The last sample becomes exactly 0, so the sound doesn't end in a click.
        int fade = Math.Min(Sound.SampleRate / 200, samples.Length);
        for (int i = 0; i < fade; i++)
        {
            samples[^(i + 1)] *= (float)i / fade;
        }
    }

    /// <summary>
    /// Makes a sound that can repeat. Without a fade, what rings on after the end is added to the beginning; with one, the end blends into the
    /// beginning.
    /// </summary>
    /// <param name="length">Samples of the song, or 0 to repeat the whole sound.</param>
    /// <returns>Number of samples that repeat.</returns>
    public static int Loop(Span<float> samples, int length, int fade)
    {
        int keep = length > 0 && length < samples.Length ? length : samples.Length - fade;
        for (int i = 0; i < samples.Length - keep; i++)
        {
            float part = fade > 0 ? MathF.Min(1f, (float)i / fade) : 0f;
            // With 10 samples and a fade of 2, samples 8 and 9 blend into 0 and 1. The first is
            // then wholly sample 8, which continues sample 7 across the seam.
            samples[i % keep] = fade > 0
                ? (samples[i] * MathF.Sin(part * MathF.PI / 2f)) + (samples[keep + i] * MathF.Cos(part * MathF.PI / 2f))
                : samples[i % keep] + samples[keep + i];
        }

        return keep;
    }

    public static float[] Repitch(float[] samples, float pitch, float gain)
    {
        // One sample fewer, because each step also reads the next one: 101 samples at pitch 2 give
        // 50, the last read from 98 and 99.
        float[] result = new float[(int)((samples.Length - 1) / pitch)];
        for (int i = 0; i < result.Length; i++)
        {
            float at = i * pitch;
            int whole = (int)at;
            result[i] = gain * (samples[whole] + ((samples[whole + 1] - samples[whole]) * (at - whole)));
        }

        return result;
    }
}
