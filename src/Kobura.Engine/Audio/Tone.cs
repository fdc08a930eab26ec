using System.Numerics;

namespace Kobura.Engine;

/// <summary>One layer of a synthesised sound: a wave or noise that starts, glides and fades.</summary>
internal sealed record Tone
{
    private const int BlockSamples = 64;

    /// <summary>A wave of <see cref="Timbre"/>, or "noise" for noise.</summary>
    public string Wave { get; init; } = "sine";

    /// <summary>Colour of the noise: white, pink or brown.</summary>
    public string Colour { get; init; } = "white";

    /// <summary>In hertz, at the start and at the end.</summary>
    public (float From, float To) Pitch { get; init; } = (440f, 440f);

    public float StartSeconds { get; init; }

    public float LengthSeconds { get; init; } = 0.2f;

    public float Gain { get; init; } = 1f;

    public float AttackSeconds { get; init; } = 0.004f;

    /// <summary>At the end, the loudness has fallen to e^-Fade.</summary>
    public float Fade { get; init; } = 4f;

    public float ReleaseSeconds { get; init; } = 0.012f;

    /// <summary>In hertz, at the start and at the end; 0 lets all pass.</summary>
    public (float From, float To) LowPass { get; init; }

    /// <summary>In hertz; 0 lets all pass.</summary>
    public float HighPass { get; init; }

    /// <summary>Middle of the band in hertz, at the start and at the end; 0 lets all pass.</summary>
    public (float From, float To) BandPass { get; init; }

    /// <summary>As a part of the band's pitch.</summary>
    public float BandWidth { get; init; } = 0.6f;

    /// <summary>Regular change of the pitch: its depth as a part of the pitch, and its number in a second.</summary>
    public (float Depth, float Rate) Vibrato { get; init; }

    /// <summary>Random variation of loudness and filters, as in wind: its share, and about how many times a second.</summary>
    public (float Depth, float Rate) Drift { get; init; }

    /// <summary>Whether a harder stroke sounds brighter.</summary>
    public bool IsStruck { get; init; }

    /// <summary>Position between the ears: -1 is left, 1 is right.</summary>
    public float Pan { get; init; }

    /// <summary>How far apart a left and a right copy of the layer play, up to 1; 0 plays a single layer.</summary>
    public float Spread { get; init; }

    /// <summary>If the right side is empty, the left one receives everything.</summary>
    public void AddTo(Span<float> left, Span<float> right, Random random)
    {
        if (Spread > 0f)
        {
            // Part of the pitch by which one copy is lower and the other one higher.
            const float Apart = 0.0012f;
            var half = this with { Spread = 0f, Gain = Gain * 0.7f };
            (half with { Pan = -Spread, Pitch = (Pitch.From * (1f - Apart), Pitch.To * (1f - Apart)) }).AddTo(left, right, random);
            (half with { Pan = Spread, Pitch = (Pitch.From * (1f + Apart), Pitch.To * (1f + Apart)) }).AddTo(left, right, random);
            return;
        }

        int start = (int)(StartSeconds * Sound.SampleRate);
        int count = Math.Min((int)(LengthSeconds * Sound.SampleRate), left.Length - start);
        var noise = Wave == "noise" ? new Noise(Colour, random) : null;
        var waves = noise is null ? new Partials(Timbre.Of(Wave, Pitch.From)) : null;
        var wander = (random.NextSingle() * MathF.Tau, random.NextSingle() * MathF.Tau, random.NextSingle() * MathF.Tau);
        float low = 0f, low2 = 0f, high = 0f;
        var band = default(BandFilter);
        float highPass = HighPass > 0f ? Pass(HighPass) : 0f;
        float toLeft = right.IsEmpty ? 1f : MathF.Sqrt((1f - Pan) * 0.5f) * 1.414f;
        float toRight = MathF.Sqrt((1f + Pan) * 0.5f) * 1.414f;
        float loudness = Gain * Loudness(0f, 0f);
        Span<float> block = stackalloc float[BlockSamples];

        for (int done = 0; done < count; done += BlockSamples)
        {
            float t = (float)done / count;
            float seconds = (float)done / Sound.SampleRate;
            float drift = Drift.Depth > 0f ? MathF.Exp(Drift.Depth * Wander(seconds * Drift.Rate, wander)) : 1f;
            noise?.Next(block);
            waves?.Next(block, Glide(Pitch, t) * (1f + (Vibrato.Depth * MathF.Min(1f, seconds * 3f) * MathF.Sin(seconds * Vibrato.Rate * MathF.Tau))));
            var samples = block[..Math.Min(BlockSamples, count - done)];
            if (BandPass.From > 0f)
            {
                band.Pass(samples, Glide(BandPass, t) * drift, BandWidth);
            }

            float lowPass = LowPass.From > 0f ? Pass(Glide(LowPass, t) * drift) : 0f;
            int end = done + samples.Length;
            float louder = ((Gain * drift * Loudness((float)end / Sound.SampleRate, (float)end / count)) - loudness) / samples.Length;
            for (int i = 0; lowPass > 0f && i < samples.Length; i++)
            {
                low += lowPass * (samples[i] - low);
                low2 += lowPass * (low - low2);
                samples[i] = low2;
            }

            for (int i = 0; highPass > 0f && i < samples.Length; i++)
            {
                high += highPass * (samples[i] - high);
                samples[i] -= high;
            }

            Add(samples, left[(start + done)..], loudness * toLeft, louder * toLeft);
            Add(samples, right[(right.IsEmpty ? 0 : start + done)..], loudness * toRight, louder * toRight);
            loudness += louder * samples.Length;
        }
    }

    /// <summary>Adds samples whose loudness changes by an equal step each. An empty output stays empty.</summary>
    private static void Add(ReadOnlySpan<float> samples, Span<float> output, float loudness, float louder)
    {
        int i = 0;
        int width = Vector<float>.Count;
        if (output.Length >= samples.Length)
        {
            var gain = new Vector<float>(loudness) + (Vector<float>.Indices * louder);
            var more = new Vector<float>(louder * width);
            for (; i <= samples.Length - width; i += width)
            {
                (new Vector<float>(output[i..]) + (new Vector<float>(samples[i..]) * gain)).CopyTo(output[i..]);
                gain += more;
            }
        }

        for (; i < samples.Length && i < output.Length; i++)
        {
            output[i] += samples[i] * (loudness + (louder * i));
        }
    }

    private static float Pass(float pitch) => 1f - MathF.Exp(-MathF.Tau * pitch / Sound.SampleRate);

    private static float Wander(float time, (float A, float B, float C) from) =>
        (MathF.Sin((time * 6.28f) + from.A) + MathF.Sin((time * 10.7f) + from.B) + MathF.Sin((time * 17.3f) + from.C)) / 3f;

    private static float Glide((float From, float To) way, float t) =>
        way.From == way.To ? way.From : way.From * MathF.Pow(way.To / way.From, t);

    private static float Smooth(float part) => part >= 1f ? 1f : 0.5f - (0.5f * MathF.Cos(part * MathF.PI));

    private float Loudness(float seconds, float t) =>
        Smooth(AttackSeconds <= 0f ? 1f : seconds / AttackSeconds) * Smooth(ReleaseSeconds <= 0f ? 1f : (1f - t) * LengthSeconds / ReleaseSeconds) * MathF.Exp(-Fade * t);
}
