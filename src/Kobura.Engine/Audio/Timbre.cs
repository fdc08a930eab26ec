namespace Kobura.Engine;

/// <summary>The waveforms of tones, each as a sum of pure waves.</summary>
internal static class Timbre
{
    /// <summary>Three resonances of a small mouth for each vowel, in hertz.</summary>
    private static readonly Dictionary<string, (float First, float Second, float Third)> Vowels = new()
    {
        ["ah"] = (900f, 1500f, 3100f),
        ["eh"] = (640f, 2250f, 3300f),
        ["ee"] = (380f, 2800f, 3500f),
        ["oh"] = (580f, 1050f, 3000f),
        ["oo"] = (420f, 950f, 2800f),
    };

    /// <param name="pitch">In hertz. High strings are duller and fade sooner than low ones.</param>
    public static Partial[] Of(string wave, float pitch) => wave switch
    {
        "sine" => [new(1f, 1f)],
        "triangle" => [new(1f, 0.8f), new(3f, -0.09f), new(5f, 0.032f), new(7f, -0.016f)],
        "square" => Row(5, static i => new((2f * i) - 1f, 0.7f / ((2f * i) - 1f))),
        "saw" => Row(14, static i => new(i, 0.45f / i)),
        "bell" => [new(1f, 1f, 2.4f), new(2f, 0.16f, 3.5f), new(2.76f, 0.26f, 6f), new(5.4f, 0.1f, 13f)],
        "chime" => [new(1f, 1f, 0.9f), new(2f, 0.35f, 1.3f), new(2.76f, 0.14f, 2.6f), new(4.07f, 0.06f, 5f)],
        "wood" => [new(1f, 1f, 9f), new(3.93f, 0.32f, 26f), new(9.2f, 0.09f, 60f)],
        "piano" =>
        [
            .. Row(13, i => String(i, pitch, stiff: 0.0004f, 0.55f, 16000f, (0.5f + (pitch / 420f), 0.28f))),
            .. Row(3, i => Detuned(String(i, pitch, stiff: 0.0004f, 0.55f, 16000f, (0.4f + (pitch / 700f), 0.25f)))),
        ],
        "guitar" => Row(14, i => Picked(i, String(i, pitch, stiff: 0.00004f, 0.4f, 16000f, (0.9f + (pitch / 300f), 0.35f)))),
        "bass" => Row(6, i => String(i, pitch, stiff: 0.0001f, 1f, 800f, (0.9f, 0.8f))),
        "reed" => [new(1f, 1f), new(2f, 0.4f), new(3f, 0.3f), new(4f, 0.15f), new(5f, 0.08f), new(6f, 0.04f)],
        "flute" => [new(1f, 1f), new(2f, 0.4f), new(3f, 0.26f), new(4f, 0.14f), new(5f, 0.08f)],
        "strings" => Row(9, static i => new(i, 0.8f / MathF.Pow(i, 1.5f))),
        _ when Vowels.TryGetValue(wave, out var bands) => Row(14, i => new(i, Mouth(i * pitch, bands) / MathF.Sqrt(i))),
        _ => throw new FormatException($"there is no wave \"{wave}\""),
    };

    private static Partial[] Row(int count, Func<int, Partial> make) => [.. Enumerable.Range(1, count).Select(make)];

    /// <summary>One wave of a struck or plucked string. Stiffness raises the pitch of the upper waves. Upper waves fade first.</summary>
    private static Partial String(int i, float pitch, float stiff, float slope, float soft, (float First, float Each) fade) =>
        new(i * MathF.Sqrt(1f + (stiff * i * i)), MathF.Pow(i, -slope) * MathF.Exp(-(i - 1) * pitch / soft), fade.First * (1f + (fade.Each * (i - 1))));

    private static Partial Detuned(Partial partial) => partial with { Ratio = partial.Ratio * 1.0007f, Gain = partial.Gain * 0.5f };

    /// <summary>A string picked at about a fifth of its length nearly lacks every fifth wave.</summary>
    private static Partial Picked(int i, Partial partial) => partial with { Gain = partial.Gain * MathF.Abs(MathF.Sin(i * MathF.PI * 0.21f)) };

    private static float Mouth(float pitch, (float First, float Second, float Third) bands) =>
        Resonance(pitch, bands.First, 130f) + (0.5f * Resonance(pitch, bands.Second, 190f)) + (0.16f * Resonance(pitch, bands.Third, 300f)) + 0.03f;

    private static float Resonance(float pitch, float band, float width) => 1f / (1f + MathF.Pow((pitch - band) / width, 2f));
}
