using System.Globalization;
using System.Text;
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>
/// A downloadable voice line: the word "voice", and then syllables such as "a4>7/0.2": a vowel, its pitch in half tones above
/// the speaker's own from start to end, and its seconds. "-" is a pause.
/// </summary>
public static class VoiceBundle
{
    private const string Head = "voice";
    private const int LargestFile = 2000;
    private const float Longest = 6f;

    /// <summary>The speaker's own pitch in waves a second.</summary>
    private const float Own = 290f;

    /// <summary>The two bands in which a mouth lets each vowel sound, in waves a second.</summary>
    private static readonly Dictionary<char, (float Low, float High)> Vowels = new()
    {
        ['a'] = (900f, 1500f),
        ['e'] = (560f, 2300f),
        ['i'] = (380f, 2900f),
        ['o'] = (560f, 1000f),
        ['u'] = (400f, 950f),
    };

    /// <summary>The line, or null if the file holds none.</summary>
    public static Sound? Read(string id, byte[] file)
    {
        string[] words = file.Length > LargestFile ? [] : Encoding.UTF8.GetString(file).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2 || words[0] != Head)
        {
            return null;
        }

        var recipe = new StringBuilder($"[{id}]\n");
        float at = 0f;
        foreach (string word in words.Skip(1))
        {
            if (word.Split('/') is not [{ Length: > 0 } sound, var length] || !Number(length, out float seconds) || seconds <= 0f || (at + seconds) > Longest)
            {
                return null;
            }

            if (sound != "-")
            {
                if (!Vowels.TryGetValue(sound[0], out var bands) || sound[1..].Split('>') is not [var first, .. var last] || !Number(first, out float from) || !Number(last.LastOrDefault(first), out float to))
                {
                    return null;
                }

                Add(recipe, bands.Low, 0.9f, at, seconds, from, to);
                Add(recipe, bands.High, 1f, at, seconds, from, to);
            }

            at += seconds * 0.92f;
        }

        var recipes = new SoundRecipes(new Log { Write = static _ => { } });
        recipes.Add(recipe.ToString());
        return recipes[id];
    }

    private static void Add(StringBuilder recipe, float band, float gain, float at, float seconds, float from, float to) =>
        recipe.Append(CultureInfo.InvariantCulture, $"tone saw {Pitch(from):0.#}>{Pitch(to):0.#} at={at:0.###} length={seconds:0.###} gain={gain:0.##} attack=0.02 fade=1.2 low={band * 1.2f:0} high={band * 0.8f:0} vibrato=0.012>6\n");

    private static float Pitch(float halfTones) => Own * MathF.Pow(2f, Math.Clamp(halfTones, -12f, 24f) / 12f);

    private static bool Number(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
}
