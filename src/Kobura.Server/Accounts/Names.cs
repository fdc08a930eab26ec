using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Accounts;

/// <summary>What a player may be called, and names for those who have not chosen one.</summary>
public sealed partial class Names
{
    private const string Marked = "àáâãäåçèéêëìíîïñòóôõöùúûüýÿß", Plain = "aaaaaaceeeeiiiinooooouuuuyys";

    // Japanese characters that look like a syllable.
    private const string Alike = "二力口一夕工八卜千", Syllables = "ニカロータエハトチ";

    // Syllables of half the width, in the order of their codes.
    private const string Narrow = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

    // From a syllable of the one script to the same of the other.
    private const int ToKatakana = 'ァ' - 'ぁ';

    private static readonly HashSet<char> Kanji = [.. TextTable.Read("kanji", "server").Rows.SelectMany(static row => row.Text)];

    private static readonly HashSet<string> Titles = [.. TextTable.Read("titles", "server").Rows.Select(static row => Read(row.Text))];

    /// <summary>Both words of the names in each language; the first language is for all who speak none of them.</summary>
    private readonly (string Language, string[] First, string[] Second)[] _words =
        [.. TextTable.Read("names", "server").Blocks.Select(static b => (b.Name, b["first"].Split(' '), b["second"].Split(' ')))];

    /// <summary>
    /// Letters of western Europe and digits, joined by single signs, or Japanese ones, of which one is enough. Messages and lists split at other signs.
    /// </summary>
    public static bool IsAllowed(string name) => (name.Length is >= 3 and <= 30 && Allowed().IsMatch(name)) || (Japanese().IsMatch(name) && name.All(IsDrawn));

    /// <summary>Whether a name is valid but for characters that the game's font lacks.</summary>
    public static bool IsRare(string name) => Japanese().IsMatch(name) && !IsAllowed(name);

    /// <summary>
    /// A name as it is compared: "Jörgen" and "jorgen" are the same, "さくら", "サクラ" and "ｻｸﾗ" too. Accounts are found by it, so it can't change.
    /// </summary>
    public static string Key(string name) => string.Concat(name.ToLowerInvariant().Select(static c =>
        Marked.IndexOf(c) is >= 0 and var i ? Plain[i]
        : Alike.IndexOf(c) is >= 0 and var j ? Syllables[j]
        : c is >= 'ぁ' and <= 'ゖ' ? (char)(c + ToKatakana)
        : Wide(c)));

    /// <summary>What players see at a glance: "MiIa" is taken if there is a "Mila".</summary>
    public static string Read(string name) => string.Concat(Key(name).Where(char.IsLetterOrDigit))
        .Replace('l', 'i').Replace('1', 'i').Replace('0', 'o').Replace("rn", "m", StringComparison.Ordinal);

    /// <summary>Whether a word of it is a title, such as "moderator".</summary>
    public static bool IsTitle(string name) => Word().Matches(name).Any(static word => Titles.Contains(Read(word.Value)));

    /// <summary>The usual syllable for one of half the width.</summary>
    internal static char Wide(char c) => c is >= 'ｦ' and <= 'ﾝ' ? Narrow[c - 'ｦ'] : c;

    /// <summary>Whether the game has that letter of western Europe or Japan.</summary>
    internal static bool IsDrawn(char c) => c < '\u0180' || c is >= 'ぁ' and <= 'ヿ' or '々' || Kanji.Contains(c);

    /// <summary>A friendly name such as "SunnyOtter48213", in the player's language ("de") if there are words for it.</summary>
    public string Make(string language = "")
    {
        var (_, first, second) = _words[Math.Max(0, Array.FindIndex(_words, w => w.Language == language))];
        return $"{first[Random.Shared.Next(first.Length)]}{second[Random.Shared.Next(second.Length)]}{Random.Shared.Next(10_000, 100_000)}";
    }

    [GeneratedRegex("^[A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+([ _.-][A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+)*\\z")]
    private static partial Regex Allowed();

    // A capital begins a new one, as in "AdminRin". Digits at its end don't count.
    [GeneratedRegex(@"\p{Lu}?[^\p{Lu}\W_]*[\p{L}-[\p{Lu}]]|\p{Lu}+")]
    private static partial Regex Word();

    [GeneratedRegex("^[ぁ-ゖァ-ヶー々一-龠][ぁ-ゖァ-ヶー々一-龠0-9]{0,29}\\z")]
    private static partial Regex Japanese();
}
