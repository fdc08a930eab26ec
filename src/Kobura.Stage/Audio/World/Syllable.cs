namespace Kobura.Stage.Audio;

/// <summary>One sound of speech without words.</summary>
/// <param name="SoundNumber">Number in the sound's name, such as 3 for "chirp_3".</param>
/// <param name="Pitch">Pitch as a multiple of the speaker's usual pitch.</param>
/// <param name="Seconds">Seconds until the next syllable, with the pause after a comma or a sentence.</param>
public readonly record struct Syllable(int SoundNumber, float Pitch, float Seconds)
{
    private const float CommaPauseSeconds = 0.16f;

    private const float SentencePauseSeconds = 0.32f;

    private const float FirstPitch = 1.06f;

    private const float LastPitch = 0.94f;

    private const float QuestionPitch = 1.18f;

    // For a, e, i, o and u.
    private static readonly int[] WordStartSounds = [6, 8, 3, 7, 5];

    public static IReadOnlyList<Syllable> Of(string text)
    {
        var all = new List<Syllable>();
        int sentence = 0;
        bool begins = true;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            begins |= !char.IsLetterOrDigit(c);
            if (VowelAt(text, i) is { } vowel && (VowelAt(text, i - 1) is null || IsEastAsianLetter(c)))
            {
                // Lengths that depend on the letters sound natural, and a text still sounds the same each time.
                all.Add(new Syllable(begins ? WordStartSounds[vowel] : vowel + 1, 1f, 0.11f + (0.01f * ((c + all.Count) % 6))));
                begins = false;
            }
            else if (",;:、".Contains(c) && all.Count > sentence)
            {
                all[^1] = all[^1] with { Seconds = all[^1].Seconds + CommaPauseSeconds };
            }
            else if (".!?。！？".Contains(c))
            {
                Close(c is '?' or '？');
            }
        }

        Close(asks: false);
        return all;

        void Close(bool asks)
        {
            int count = all.Count - sentence;
            for (int i = 0; i < count; i++)
            {
                float pitch = FirstPitch + ((LastPitch - FirstPitch) * i / Math.Max(1, count - 1));
                all[sentence + i] = all[sentence + i] with { Pitch = asks && i == count - 1 ? QuestionPitch : pitch };
            }

            if (count > 0)
            {
                all[^1] = all[^1] with { Seconds = all[^1].Seconds + SentencePauseSeconds };
            }

            sentence = all.Count;
        }
    }

    private static bool IsEastAsianLetter(char c) => c >= '\u3041' && char.IsLetter(c);

    /// <summary>A "y" before a vowel is a consonant.</summary>
    private static int? VowelAt(string text, int i) =>
        i < 0 || (text[i] is 'y' or 'Y' && i + 1 < text.Length && VowelOf(text[i + 1]) is not null) ? null : VowelOf(text[i]);

    /// <summary>0 to 4 for a, e, i, o and u. Each digit and each character of East Asian scripts counts as one syllable.</summary>
    private static int? VowelOf(char c) => char.ToLowerInvariant(c) switch
    {
        'a' or 'á' or 'à' or 'â' or 'ä' => 0,
        'e' or 'é' or 'è' or 'ê' => 1,
        'i' or 'í' or 'y' => 2,
        'o' or 'ó' or 'ô' or 'ö' => 3,
        'u' or 'ú' or 'ü' => 4,
        _ when char.IsDigit(c) || IsEastAsianLetter(c) => c % 5,
        _ => null,
    };
}
