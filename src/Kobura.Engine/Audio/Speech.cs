using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// Speaks words that are written by their sounds, such as "TH R IY" for three. A buzz or a hiss
/// passes through a model of the mouth, whose shape glides from one sound to the next.
/// </summary>
internal static class Speech
{
    // Columns: name, seconds, three resonances of the mouth (Hz), loudness of the voice, of breath and of hiss, pitch and width of the hiss (Hz).
    private const string Table = """
        IY 0.15 270 2290 3010 1.0 0 0 0 0        | IH 0.10 390 1990 2550 1.0 0 0 0 0       | EH 0.12 530 1840 2480 1.0 0 0 0 0
        AE 0.16 660 1720 2410 1.0 0 0 0 0        | AA 0.16 730 1090 2440 1.0 0 0 0 0       | AO 0.15 570 840 2410 1.0 0 0 0 0
        UH 0.10 440 1020 2240 1.0 0 0 0 0        | UW 0.15 300 870 2240 1.0 0 0 0 0        | AH 0.11 640 1190 2390 1.0 0 0 0 0
        AX 0.06 500 1400 2400 0.8 0 0 0 0        | ER 0.15 490 1350 1690 1.0 0 0 0 0       | o 0.12 480 880 2350 1.0 0 0 0 0
        W 0.07 290 610 2150 0.7 0 0 0 0          | Y 0.06 260 2200 3000 0.7 0 0 0 0        | R 0.07 330 1060 1400 0.7 0 0 0 0
        L 0.07 350 1050 2880 0.7 0 0 0 0         | M 0.08 250 900 2200 0.45 0 0 0 0        | N 0.08 250 1600 2500 0.45 0 0 0 0
        NG 0.09 250 2000 2700 0.45 0 0 0 0       | HH 0.06 500 1500 2500 0 0.5 0 0 0
        F 0.10 300 1000 2200 0 0 0.05 5000 7000  | V 0.06 300 1000 2200 0.4 0 0.05 5000 7000
        TH 0.10 300 1400 2500 0 0 0.05 6000 5000 | DH 0.05 300 1400 2500 0.45 0 0.04 6000 5000
        S 0.13 300 1700 2600 0 0 0.3 6000 2000   | Z 0.08 300 1700 2600 0.35 0 0.16 6000 2000
        SH 0.11 300 1800 2500 0 0 0.3 3400 1500  | ZH 0.08 300 1800 2500 0.35 0 0.3 3400 1500
        _ 0.05 400 1200 2400 0 0 0 0 0           | - 0.14 400 1200 2400 0 0 0 0 0
        b 0.05 220 800 2100 0.15 0 0 0 0         | d 0.05 220 1750 2650 0.15 0 0 0 0       | g 0.05 220 2000 2400 0.15 0 0 0 0
        pp 0.012 400 900 2100 0 0.3 0.25 1200 1800 | tt 0.016 400 1800 2700 0 0.2 0.6 5500 2500 | kk 0.022 400 1900 2500 0 0.2 0.5 2300 900
        h 0.035 450 1400 2500 0.1 0.4 0 0 0
        """;

    private static readonly Dictionary<string, string> Joined = new()
    {
        ["AY"] = "AA IH",
        ["AW"] = "AA UH",
        ["OY"] = "AO IH",
        ["EY"] = "EH IY",
        ["OW"] = "o UH",
        ["P"] = "_ pp h",
        ["T"] = "_ tt h",
        ["K"] = "_ kk h",
        ["B"] = "b pp",
        ["D"] = "d tt",
        ["G"] = "g kk",
        ["CH"] = "_ tt SH",
        ["JH"] = "d ZH",
    };

    private static readonly Dictionary<string, float[]> Sounds = Table.Split(['|', '\n'], StringSplitOptions.TrimEntries)
        .Select(static row => row.Split(' ')).ToDictionary(static w => w[0], static w => w[1..].Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray());

    /// <param name="pitch">Pitch of the voice in hertz, at the start and at the end.</param>
    /// <param name="size">Body size of the person who speaks: 1 is an adult, less gives a lighter voice.</param>
    public static float[] Say(IEnumerable<string> words, (float From, float To) pitch, float speed, float size, Random random)
    {
        float[][] sounds = words.SelectMany(static w => Joined.GetValueOrDefault(w, w).Split(' ')).Append("-")
            .Select(static w => Sounds.GetValueOrDefault(w) ?? throw new FormatException($"\"{w}\" is no sound of speech")).ToArray();
        float[] samples = new float[(int)(sounds.Sum(static s => s[0]) / speed * Sound.SampleRate)];

        float[] now = [.. sounds[0]];
        now.AsSpan(4, 3).Clear();
        var (throat, hiss) = (new Resonance[5], default(Resonance));
        float phase = 0f, before = 0f;
        int at = 0;
        foreach (float[] sound in sounds)
        {
            // The shape of the mouth changes more slowly than the loudness.
            for (int end = Math.Min(samples.Length, at + (int)(sound[0] / speed * Sound.SampleRate)); at < end; at++)
            {
                for (int i = 1; i < now.Length; i++)
                {
                    now[i] += (sound[i] - now[i]) * (i < 4 ? 1.9f : 6f) / (0.03f * Sound.SampleRate);
                }

                float part = (float)at / samples.Length;
                phase = (phase + ((pitch.From + ((pitch.To - pitch.From) * part)) * (1f + (0.012f * MathF.Sin(at * 32f / Sound.SampleRate))) / Sound.SampleRate)) % 1f;
                float noise = (random.NextSingle() * 2f) - 1f;
                float air = (Pulse(phase) * now[4]) + (noise * now[5] * 0.2f);

                // Lips radiate little of the low pitches.
                float voice = air - (0.93f * before);
                before = air;
                for (int i = 0; i < 3; i++)
                {
                    voice = throat[i].Pass(voice, now[i + 1] / size, 60f + (i * 40f));
                }

                voice = throat[4].Pass(throat[3].Pass(voice, 3500f / size, 220f), 4500f / size, 300f);
                samples[at] = voice + (hiss.Pass(noise * now[6], MathF.Max(500f, now[7]), MathF.Max(500f, now[8])) * 0.25f);
            }
        }

        return samples;
    }

    /// <summary>Air that passes the vocal cords: a slow push and a sudden stop.</summary>
    private static float Pulse(float phase)
    {
        float open = phase / 0.6f;
        return open < 1f ? ((2f * open) - (3f * open * open)) * 0.7f : 0f;
    }

    private struct Resonance
    {
        private float _last, _before;

        public float Pass(float value, float pitch, float width)
        {
            float c = -MathF.Exp(-MathF.Tau * width / Sound.SampleRate);
            float b = 2f * MathF.Exp(-MathF.PI * width / Sound.SampleRate) * MathF.Cos(MathF.Tau * MathF.Min(pitch, Sound.SampleRate * 0.45f) / Sound.SampleRate);
            float result = ((1f - b - c) * value) + (b * _last) + (c * _before);
            (_before, _last) = (_last, result);
            return result;
        }
    }
}
