namespace Kobura.Engine;

/// <summary>One layer of a synthesised sound: a wave that starts, glides and fades.</summary>
internal sealed record Tone
{
    private const int Block = 32;

    /// <summary>sine, triangle, square, saw, noise, bell, pluck, wood or piano.</summary>
    public string Wave { get; init; } = "sine";

    /// <summary>Pitch at the start and at the end, in waves a second.</summary>
    public (float From, float To) Pitch { get; init; } = (440f, 440f);

    public float At { get; init; }

    public float Length { get; init; } = 0.2f;

    public float Gain { get; init; } = 0.5f;

    /// <summary>Seconds until it is at its loudest.</summary>
    public float Attack { get; init; } = 0.004f;

    /// <summary>How fast it fades: 0 holds until the end, 5 is like a plucked string.</summary>
    public float Fade { get; init; } = 4f;

    /// <summary>Highest pitch that passes, at the start and at the end; 0 lets all pass.</summary>
    public (float From, float To) Low { get; init; }

    /// <summary>Lowest pitch that passes; 0 lets all pass.</summary>
    public float High { get; init; }

    /// <summary>Wobble of the pitch: share and times a second.</summary>
    public (float Depth, float Rate) Vibrato { get; init; }

    /// <summary>Adds the layer to the samples from its start on.</summary>
    public void AddTo(float[] samples, Random random)
    {
        int start = (int)(At * Sound.Rate);
        int count = Math.Min((int)(Length * Sound.Rate), samples.Length - start);
        float[]? stringed = Wave == "pluck" ? Pluck(count, random) : null;
        double phase = 0;
        float low = 0f, low2 = 0f, high = 0f;
        float highPass = High > 0f ? Pass(High) : 0f;
        float loudness = Gain * Loudness(0f, 0f);

        // Glides and fades are slow: they are worked out once for each short block.
        for (int block = 0; block < count; block += Block)
        {
            int end = Math.Min(block + Block, count);
            float t = (float)block / count;
            float seconds = (float)block / Sound.Rate;
            float turn = Glide(Pitch, t) * (1f + (Vibrato.Depth * MathF.Sin(seconds * Vibrato.Rate * MathF.Tau))) / Sound.Rate;
            float lowPass = Low.From > 0f ? Pass(Glide(Low, t)) : 0f;
            float louder = ((Gain * Loudness((float)end / Sound.Rate, (float)end / count)) - loudness) / (end - block);
            for (int i = block; i < end; i++)
            {
                phase += turn;
                float value = stringed?[i] ?? Form(phase, seconds, random);
                if (lowPass > 0f)
                {
                    low += lowPass * (value - low);
                    low2 += lowPass * (low - low2);
                    value = low2;
                }

                if (highPass > 0f)
                {
                    high += highPass * (value - high);
                    value -= high;
                }

                loudness += louder;
                samples[start + i] += value * loudness;
            }
        }
    }

    private static float Pass(float pitch) => 1f - MathF.Exp(-MathF.Tau * pitch / Sound.Rate);

    private float Loudness(float seconds, float t)
    {
        float rise = Attack <= 0f ? 1f : MathF.Min(1f, seconds / Attack);
        float end = MathF.Min(1f, (1f - t) * Length / 0.01f);
        return rise * end * MathF.Exp(-Fade * t);
    }

    private float Form(double turns, float seconds, Random random)
    {
        float phase = (float)(turns - Math.Floor(turns));
        return Wave switch
        {
            "triangle" => 1f - (4f * MathF.Abs(phase - 0.5f)),
            "square" => MathF.Tanh(MathF.Sin(phase * MathF.Tau) * 4f) * 0.6f,
            "saw" => ((phase * 2f) - 1f) * 0.5f,
            "noise" => (random.NextSingle() * 2f) - 1f,
            "bell" => Partials(turns, seconds, (1f, 1f, 2f), (2.76f, 0.45f, 5f), (5.4f, 0.25f, 9f)),
            "wood" => Partials(turns, seconds, (1f, 1f, 8f), (3.93f, 0.35f, 30f), (9.2f, 0.1f, 60f)),
            "piano" => Partials(turns, seconds, (1f, 0.8f, 1.2f), (2f, 0.35f, 2.2f), (3f, 0.16f, 3.4f), (4.01f, 0.08f, 5f)),
            _ => MathF.Sin(phase * MathF.Tau),
        };
    }

    private static float Partials(double turns, float seconds, params ReadOnlySpan<(float Ratio, float Gain, float Fade)> partials)
    {
        float sum = 0f;
        foreach (var (ratio, gain, fade) in partials)
        {
            sum += MathF.Sin((float)(turns * ratio % 1.0) * MathF.Tau) * gain * MathF.Exp(-fade * seconds);
        }

        return sum;
    }

    /// <summary>A string: noise that runs round in a loop and loses its edges.</summary>
    private float[] Pluck(int count, Random random)
    {
        int length = Math.Max(2, (int)(Sound.Rate / Pitch.From));
        float[] loop = new float[length];
        for (int i = 0; i < length; i++)
        {
            loop[i] = (random.NextSingle() * 2f) - 1f;
        }

        float[] result = new float[count];
        for (int i = 0; i < count; i++)
        {
            int at = i % length;
            result[i] = loop[at];
            loop[at] = (loop[at] + loop[(at + 1) % length]) * 0.498f;
        }

        return result;
    }

    private static float Glide((float From, float To) way, float t) =>
        way.From == way.To ? way.From : way.From * MathF.Pow(way.To / way.From, t);
}
