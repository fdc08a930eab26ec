/*
 * Builds the layers of sound that make up one note of a named instrument. Note picks the recipe by
 * name; Held, Struck and Knock supply the common settings, which a recipe then changes with
 * "with". An unknown name throws a FormatException, so a misspelt instrument is noticed instead of
 * staying silent.
 */
namespace Kobura.Engine;

/// <summary>
/// Kick, brush, shaker, sleigh, surf and block ignore the pitch of the note; in a guitar, only the
/// knock stays fixed, at 210.
/// </summary>
internal static class Instrument
{
    /// <summary>A layer of length 0 lasts as long as the note.</summary>
    public static Tone[] Note(string name, float pitch) => name switch
    {
        "piano" => [Held("piano", pitch, 0.003f, release: 0.22f) with { Gain = 0.7f, IsStruck = true }, Knock(pitch * 2f, 0.05f, 0.05f)],
        "guitar" => [Held("guitar", pitch, 0.002f, release: 0.16f) with { Gain = 0.7f, IsStruck = true }, Knock(210f, 0.07f, 0.1f)],
        "bass" => [Held("bass", pitch, 0.012f, release: 0.09f)],
        "pad" => [Held("strings", pitch, 0.55f, release: 0.7f) with { LowPass = (1500f, 1200f), Vibrato = (0.0015f, 4.3f), Spread = 0.7f }],
        "flute" =>
        [
            Held("flute", pitch, 0.07f, release: 0.11f) with { Vibrato = (0.0045f, 4.8f), Fade = 0.25f },
            Held("noise", pitch, 0.05f, release: 0.1f) with { BandPass = (pitch * 5f, pitch * 5f), BandWidth = 0.9f, Gain = 0.2f },
        ],
        "reed" => [Held("reed", pitch, 0.06f, release: 0.1f) with { Vibrato = (0.003f, 5.2f), LowPass = (2600f, 2300f), Spread = 0.25f }],
        "bell" => [Struck("bell", pitch, 1.9f)],
        "chime" => [Struck("chime", pitch, 4.5f) with { AttackSeconds = 0.006f }],
        "marimba" => [Struck("wood", pitch, 0.7f), Knock(pitch * 2.5f, 0.03f, 0.08f)],
        "kick" => [new Tone { Pitch = (105f, 48f), LengthSeconds = 0.24f, Fade = 4f, AttackSeconds = 0.003f, ReleaseSeconds = 0.06f }],
        "brush" => [new Tone { Wave = "noise", Colour = "pink", LengthSeconds = 0.17f, Gain = 1.8f, AttackSeconds = 0.012f, Fade = 4.5f, BandPass = (3400f, 2400f), BandWidth = 0.9f, ReleaseSeconds = 0.05f }],
        "shaker" => [new Tone { Wave = "noise", Gain = 1.8f, LengthSeconds = 0.08f, AttackSeconds = 0.025f, Fade = 3f, BandPass = (5200f, 4800f), BandWidth = 0.5f, ReleaseSeconds = 0.03f }],
        "sleigh" => [Struck("bell", 2350f, 0.16f) with { Gain = 0.3f }, Struck("bell", 3130f, 0.2f) with { Gain = 0.25f }, Struck("bell", 4180f, 0.13f) with { Gain = 0.2f }],
        "surf" => [Held("noise", 650f, 1.4f, release: 1.8f) with { Colour = "pink", BandPass = (420f, 760f), BandWidth = 1.1f, Spread = 0.6f }],
        "block" => [Struck("wood", 640f, 0.12f)],
        _ => throw new FormatException($"there is no instrument \"{name}\""),
    };

    /// <summary>
    /// The length of 0 ties the layer to the note, so a recipe that needs a fixed length must set
    /// its own, as Struck does.
    /// </summary>
    private static Tone Held(string wave, float pitch, float attack, float release) =>
        new() { Wave = wave, Pitch = (pitch, pitch), AttackSeconds = attack, ReleaseSeconds = release, LengthSeconds = 0f, Fade = 0f, Gain = 1f };

    /// <summary>
    /// The release grows with the length: a bell of 1.9 s gets 0.76 s, a chime of 4.5 s gets 1.8 s.
    /// </summary>
    private static Tone Struck(string wave, float pitch, float length) => Held(wave, pitch, 0.002f, release: length * 0.4f) with { LengthSeconds = length };

    /// <summary>
    /// A short burst of noise in a band around the pitch, layered under a tone as the sound of the
    /// stroke. A piano note of 440 gets its knock at 880.
    /// </summary>
    private static Tone Knock(float pitch, float length, float gain) =>
        new() { Wave = "noise", Colour = "pink", BandPass = (pitch, pitch), BandWidth = 0.8f, LengthSeconds = length, AttackSeconds = 0.002f, Fade = 5f, Gain = gain };
}
