using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Social;

// How names and passwords read foreign letters and digits.
public sealed partial class Wording
{
    private const string Signs = "013457!|$@€¢", Letters = "oieastiisaec";

    /// <summary>Syllables that two strokes behind them change, and those that a ring changes, too.</summary>
    private const string Voiceless = "かきくけこさしすせそたちつてとカキクケコサシスセソタチツテト", Breathed = "はひふへほハヒフヘホ";

    private static readonly Dictionary<int, char> Alike =
        TextTable.Read("alike-letters", "server").Rows.SelectMany(static row => row[1].Select(c => ((int)c, row[0][0]))).ToDictionary();

    /// <summary>A key with letters for the digits and signs that stand for them, as in "h3ll0".</summary>
    internal static string WithoutSigns(string text) =>
        InWords().Replace(text, static signs => string.Concat(signs.Value.Select(static c => Letters[Signs.IndexOf(c)])));

    /// <summary>The same with usual letters for the wide, round, bold and foreign ones that look like them, and nothing struck out or unseen.</summary>
    public static string Latin(string text)
    {
        var latin = new StringBuilder(text.Length);
        foreach (var rune in text.EnumerateRunes())
        {
            int c = rune.Value;
            if (Alike.TryGetValue(c, out char like))
            {
                latin.Append(like);
            }
            else if (latin.Length > 0 && Voice(latin[^1], c) is { } voiced)
            {
                latin[^1] = voiced;
            }
            else if (Rune.GetUnicodeCategory(rune)
                is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format or UnicodeCategory.Control))
            {
                latin.Append(c switch
                {
                    >= 0xFF01 and <= 0xFF5E => new Rune(c - 0xFEE0),
                    >= 'ｦ' and <= 'ﾝ' => new Rune(Names.Wide((char)c)),
                    >= 0x24B6 and <= 0x24E9 => new Rune('a' + ((c - 0x24B6) % 26)),
                    >= 0x1D400 and <= 0x1D6A3 => new Rune('a' + ((c - 0x1D400) % 26)),
                    >= 0x1F130 and <= 0x1F189 => new Rune('a' + ((c - 0x1F130) % 32 % 26)),
                    _ => rune,
                });
            }
        }

        return latin.ToString();
    }

    /// <summary>The syllable with the strokes or the ring that stand behind it, as narrow ones have them and some computers write all; null if these belong to none.</summary>
    private static char? Voice(char syllable, int mark) => mark switch
    {
        0x3099 or '゛' or 'ﾞ' when Voiceless.Contains(syllable) || Breathed.Contains(syllable) => (char)(syllable + 1),
        0x309A or '゜' or 'ﾟ' when Breathed.Contains(syllable) => (char)(syllable + 2),
        _ => null,
    };

    [GeneratedRegex(@"[$@€¢]|(?<=\p{L}|\b)[013457!|]+(?=\p{L})")]
    private static partial Regex InWords();
}
