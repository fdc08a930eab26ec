/*
 * Turns the bytes of a downloaded voice line into a sound. Read checks the text word by word,
 * writes one tone for each syllable into a recipe, and lets SoundRecipes make the sound from it.
 * Any malformed word rejects the whole line with null, so callers can also use Read to test
 * whether a file is valid.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>
/// A downloadable voice line: the word "voice", then syllables such as "a4>7/0.2". These are a vowel, its pitch at start and end in half tones
/// above the speaker's usual pitch, and its length in seconds. "-" is a pause.
/// </summary>
public static class VoiceBundle
{
    private const string FirstWord = "voice";

    private const int MostFileBytes = 2000;

    private const float MostLineSeconds = 6f;

    private const int LoudnessLufs = -15;

    private const float UsualPitchHertz = 290f;

    private static readonly Dictionary<char, string> Vowels = new() { ['a'] = "ah", ['e'] = "eh", ['i'] = "ee", ['o'] = "oh", ['u'] = "oo" };

    public static Sound? Read(string id, byte[] file)
    {
        // A file that is too large becomes an empty list without being decoded, and so fails the
        // next check.
        string[] words = file.Length > MostFileBytes ? [] : Encoding.UTF8.GetString(file).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2 || words[0] != FirstWord)
        {
            return null;
        }

        var recipe = new StringBuilder($"[{id}]\nlevel {LoudnessLufs}\n");
        float at = 0f;
        foreach (string word in words.Skip(1))
        {
            // Needs exactly one slash, a sound before it and a positive length. The syllable must
            // also end within MostLineSeconds, which limits the work a file can cause.
            if (word.Split('/') is not [{ Length: > 0 } sound, var length] || !Number(length, out float seconds) || seconds <= 0f || (at + seconds) > MostLineSeconds)
            {
                return null;
            }

            if (sound != "-")
            {
                // In "a4>7", "a" is the vowel, 4 the first pitch and 7 the last. Without ">" the
                // pitch stays level, as LastOrDefault falls back to the first.
                if (!Vowels.TryGetValue(sound[0], out string? vowel) || sound[1..].Split('>') is not [var first, .. var last]
                    || !Number(first, out float from) || !Number(last.LastOrDefault(first), out float to))
                {
                    return null;
                }

                recipe.Append(
                    CultureInfo.InvariantCulture,
                    $"tone {vowel} {PitchHertz(from):0.#}>{PitchHertz(to):0.#} at={at:0.###} length={seconds:0.###} attack=0.025 release=0.04 fade=0.8 vibrato=0.012>6\n");
            }

            // The next syllable starts after 92% of this one, so that they overlap: after 0.2
            // seconds of sound, it starts at 0.184. Pauses shrink likewise.
            at += seconds * 0.92f;
        }

        // A log of its own that drops all messages, so a bad download writes nothing to the game's
        // log.
        var recipes = new SoundRecipes(new Log { Write = static _ => { } });
        recipes.Add(recipe.ToString());
        return recipes[id];
    }

    /// <summary>
    /// Twelve half tones double the pitch: 0 gives 290 Hz, 4 about 365.4 and 12 gives 580. The
    /// clamp keeps results between 145 and 1160 Hz.
    /// </summary>
    private static float PitchHertz(float halfTones) => UsualPitchHertz * MathF.Pow(2f, Math.Clamp(halfTones, -12f, 24f) / 12f);

    /// <summary>
    /// TryParse also accepts "NaN" and "Infinity", which would slip through the comparisons in
    /// Read.
    /// </summary>
    private static bool Number(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
}
