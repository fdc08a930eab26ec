namespace Kobura.Engine;

internal static class Instrument
{
    /// <summary>
    /// The layers of one note. A layer of length 0 lasts as long as the note. An unknown name throws a
    /// <see cref="FormatException"/>.
    /// </summary>
    public static Tone[] Note(string name, float pitch) => name switch
    {
        "piano" => [Held("piano", pitch, 0.003f, release: 0.22f) with { Gain = 0.7f, IsStruck = true }, Knock(pitch * 2f, 0.05f, 0.05f)],
        "guitar" => [Held("guitar", pitch, 0.002f, release: 0.16f) with { Gain = 0.7f, IsStruck = true }, Knock(210f, 0.07f, 0.1f)],
        "bass" => [Held("bass", pitch, 0.012f, release: 0.09f)],
        "pad" => [Held("strings", pitch, 0.55f, release: 0.7f) with { Low = (1500f, 1200f), Vibrato = (0.0015f, 4.3f), Wide = 0.7f }],
        "flute" =>
        [
            Held("flute", pitch, 0.07f, release: 0.11f) with { Vibrato = (0.0045f, 4.8f), Fade = 0.25f },
            Held("noise", pitch, 0.05f, release: 0.1f) with { Band = (pitch * 5f, pitch * 5f), Width = 0.9f, Gain = 0.2f },
        ],
        "reed" => [Held("reed", pitch, 0.06f, release: 0.1f) with { Vibrato = (0.003f, 5.2f), Low = (2600f, 2300f), Wide = 0.25f }],
        "bell" => [Struck("bell", pitch, 1.9f)],
        "chime" => [Struck("chime", pitch, 4.5f) with { Attack = 0.006f }],
        "marimba" => [Struck("wood", pitch, 0.7f), Knock(pitch * 2.5f, 0.03f, 0.08f)],
        "kick" => [new Tone { Pitch = (105f, 48f), Length = 0.24f, Fade = 4f, Attack = 0.003f, Release = 0.06f }],
        "brush" => [new Tone { Wave = "noise", Colour = "pink", Length = 0.17f, Gain = 1.8f, Attack = 0.012f, Fade = 4.5f, Band = (3400f, 2400f), Width = 0.9f, Release = 0.05f }],
        "shaker" => [new Tone { Wave = "noise", Gain = 1.8f, Length = 0.08f, Attack = 0.025f, Fade = 3f, Band = (5200f, 4800f), Width = 0.5f, Release = 0.03f }],
        "sleigh" => [Struck("bell", 2350f, 0.16f) with { Gain = 0.3f }, Struck("bell", 3130f, 0.2f) with { Gain = 0.25f }, Struck("bell", 4180f, 0.13f) with { Gain = 0.2f }],
        "surf" => [Held("noise", 650f, 1.4f, release: 1.8f) with { Colour = "pink", Band = (420f, 760f), Width = 1.1f, Wide = 0.6f }],
        "block" => [Struck("wood", 640f, 0.12f)],
        _ => throw new FormatException($"there is no instrument \"{name}\""),
    };

    private static Tone Held(string wave, float pitch, float attack, float release) =>
        new() { Wave = wave, Pitch = (pitch, pitch), Attack = attack, Release = release, Length = 0f, Fade = 0f, Gain = 1f };

    private static Tone Struck(string wave, float pitch, float length) => Held(wave, pitch, 0.002f, release: length * 0.4f) with { Length = length };

    private static Tone Knock(float pitch, float length, float gain) =>
        new() { Wave = "noise", Colour = "pink", Band = (pitch, pitch), Width = 0.8f, Length = length, Attack = 0.002f, Fade = 5f, Gain = gain };
}
