using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Accounts;

public sealed partial class Names
{
    private const string Accented = "àáâãäåçèéêëìíîïñòóôõöùúûüýÿß", Plain = "aaaaaaceeeeiiiinooooouuuuyys";

    private const string SyllableLookalikes = "二力口一夕工八卜千", Syllables = "ニカロータエハトチ";

    // In the order of the half-width codes.
    private const string FullWidthSyllables = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

    private const int HiraganaToKatakana = 'ァ' - 'ぁ';

    private static readonly HashSet<char> Kanji = [.. TextTable.Read("kanji", "server").Rows.SelectMany(static row => row.Text)];

    private static readonly HashSet<string> Titles = [.. TextTable.Read("titles", "server").Rows.Select(static row => LookalikeKey(row.Text))];

    private readonly (string Language, string[] First, string[] Second)[] _words =
        [.. TextTable.Read("names", "server").Blocks.Select(static b => (b.Name, b["first"].Split(' '), b["second"].Split(' ')))];

    /// <summary>Whether a name is valid: western European letters and digits, joined by single signs, or Japanese characters and digits.</summary>
    public static bool IsAllowed(string name) => (name.Length is >= 3 and <= 30 && Allowed().IsMatch(name)) || (Japanese().IsMatch(name) && name.All(IsInFont));

    public static bool IsUndrawable(string name) => Japanese().IsMatch(name) && !IsAllowed(name);

    /// <summary>
    /// The form of a name for comparisons: "Jörgen" equals "jorgen", and "さくら" equals "サクラ" and "ｻｸﾗ". Accounts are found by this form, so it must
    /// not change.
    /// </summary>
    public static string Key(string name) => string.Concat(name.ToLowerInvariant().Select(static c =>
        Accented.IndexOf(c) is >= 0 and var i ? Plain[i]
        : SyllableLookalikes.IndexOf(c) is >= 0 and var j ? Syllables[j]
        : c is >= 'ぁ' and <= 'ゖ' ? (char)(c + HiraganaToKatakana)
        : ToFullWidth(c)));

    public static string LookalikeKey(string name) => string.Concat(Key(name).Where(char.IsLetterOrDigit))
        .Replace('l', 'i').Replace('1', 'i').Replace('0', 'o').Replace("rn", "m", StringComparison.Ordinal);

    public static bool HasTitle(string name) => Word().Matches(name).Any(static word => Titles.Contains(LookalikeKey(word.Value)));

    internal static char ToFullWidth(char c) => c is >= 'ｦ' and <= 'ﾝ' ? FullWidthSyllables[c - 'ｦ'] : c;

    /// <summary>The answer is only right for western European and Japanese characters.</summary>
    internal static bool IsInFont(char c) => c < '\u0180' || c is >= 'ぁ' and <= 'ヿ' or '々' || Kanji.Contains(c);

    public string Make(string language = "")
    {
        var (_, first, second) = _words[Math.Max(0, Array.FindIndex(_words, w => w.Language == language))];
        return $"{first[Random.Shared.Next(first.Length)]}{second[Random.Shared.Next(second.Length)]}{Random.Shared.Next(10_000, 100_000)}";
    }

    [GeneratedRegex("^[A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+([ _.-][A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+)*\\z")]
    private static partial Regex Allowed();

    // A capital letter begins a new word, as in "AdminRin". Digits at the end of a word don't count.
    [GeneratedRegex(@"\p{Lu}?[^\p{Lu}\W_]*[\p{L}-[\p{Lu}]]|\p{Lu}+")]
    private static partial Regex Word();

    [GeneratedRegex("^[ぁ-ゖァ-ヶー々一-龠][ぁ-ゖァ-ヶー々一-龠0-9]{0,29}\\z")]
    private static partial Regex Japanese();
}
