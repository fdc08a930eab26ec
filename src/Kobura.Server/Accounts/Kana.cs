using System.Text.RegularExpressions;

namespace Kobura.Server.Accounts;

/// <summary>Japanese syllables as people type them.</summary>
internal static partial class Kana
{
    private const char First = 'ァ';

    // In the order of their codes. Behind an "x" stand those that only change the one before.
    private static readonly string[] Typed =
        ("xa a xi i xu u xe e xo o ka ga ki gi ku gu ke ge ko go sa za shi ji su zu se ze so zo ta da chi ji xtsu tsu zu te de to do na ni nu ne no ha ba pa hi bi pi fu bu pu "
        + "he be pe ho bo po ma mi mu me mo xya ya xyu yu xyo yo ra ri ru re ro xwa wa wi we wo n vu xka xke").Split(' ');

    // As children learn it at school.
    private static readonly (string Usual, string AtSchool)[] Ways =
        [("shi", "si"), ("sh", "sy"), ("chi", "ti"), ("ch", "ty"), ("tsu", "tu"), ("fu", "hu"), ("ji", "zi"), ("j", "zy")];

    /// <summary>Each word of such syllables in Latin letters, in all usual ways: "シュウジ" is "shuuji", "shuji", "syuuzi" and "syuzi".</summary>
    /// <param name="key">As <see cref="Names.Key"/> has it.</param>
    public static IEnumerable<string> InLatin(string key) => Words().Matches(key).Select(static word => Read(word.Value))
        .SelectMany(static usual => (string[])[usual, AtSchool(usual)]).SelectMany(static word => (string[])[word, Long().Replace(word, "$1")]);

    private static string Read(string word)
    {
        string typed = string.Concat(word.Select(static c => c == 'ー' ? "" : Typed[c - First]));
        return Doubled().Replace(Changed().Replace(typed, ""), "$1$1").Replace("x", "");
    }

    private static string AtSchool(string usual) => Ways.Aggregate(usual, static (word, way) => word.Replace(way.Usual, way.AtSchool));

    [GeneratedRegex("[ァ-ヶー]+")]
    private static partial Regex Words();

    // "kixya" is "kya", "shixya" is "sha" and "fuxi" is "fi".
    [GeneratedRegex("(?<=sh|ch|j)ixy|(?<=[^aiueo])ix(?=y)|[aiueo]x(?=[aiueo])")]
    private static partial Regex Changed();

    [GeneratedRegex("xtsu([a-z])")]
    private static partial Regex Doubled();

    [GeneratedRegex("([aiueo])(?:(?<=o)u|\\1)")]
    private static partial Regex Long();
}
