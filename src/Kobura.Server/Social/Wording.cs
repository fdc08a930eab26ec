/*
 * Cleans and judges what players write before others read it. Clean keeps allowed tags and defuses
 * the rest with Break; Soften calls it and then puts stars over mild words. The refusing methods
 * change nothing: they look for listed words in the several readings that Spellings makes, then
 * for contact details, and null means that neither was found. VisibleLengthOf counts on a text
 * that has been through Clean.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;
using Kobura.Server.Accounts;
using Kobura.Server.Web;

namespace Kobura.Server.Social;

/// <summary>Rules for texts that others read: no bad words, no telephone numbers or addresses, and harmless tags only.</summary>
public sealed partial class Wording
{
    /// <summary>An invisible character that turns a tag into plain text.</summary>
    private const char Break = '\u200B';

    /// <summary>
    /// Both go by position: "3" at index 2 becomes "e" at index 2. What SignsInWords matches has to
    /// stand here, or the lookup fails.
    /// </summary>
    private const string LetterLikeSigns = "013457!|$@€¢", LettersOfSigns = "oieastiisaec";

    private readonly WordList _bad = new("bad-words"), _mild = new("mild-words"), _badInNames = new("bad-names"), _badInRooms = new("bad-room-names");

    /// <summary>
    /// The letters at the end take in the rest of the word. "_" becomes \b, because a blank would
    /// be covered with stars, too.
    /// </summary>
    private readonly Regex _starred = new($"(?:{string.Join('|', WordList.Read("mild-words").Select(static word => word.Replace("_", @"\b")))})\\p{{L}}*");

    private readonly Dictionary<int, string> _stickerCategories = TextTable.Read("stickers").Rows.Skip(1).ToDictionary(static row => row.Number(1), static row => row[2]);

    public string Clean(string text, Func<string, bool> maySend)
    {
        // Line ends become blanks first, or the filter would join the words around them. It also
        // drops any Break that a player typed, as that is a format character.
        string line = string.Concat(text.ReplaceLineEndings(" ").Where(static c => c != Reply.Separator
            && char.GetUnicodeCategory(c) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse)));
        return Blanks().Replace(
            TagStart().Replace(line, tag => tag.Groups[1].Success && IsAllowedTag(tag.Groups[1].Value, maySend) ? tag.Value : $"<{Break}{tag.Value[1..]}"), " ").Trim();
    }

    public string Soften(string text, Func<string, bool> maySend)
    {
        var soft = new StringBuilder(Clean(text, maySend));
        foreach (Match found in _starred.Matches(Names.Key(soft.ToString())))
        {
            // The place comes from the key, so key and cleaned text must match position by
            // position. Putting in as many stars as were removed keeps later places right.
            soft.Remove(found.Index, found.Length).Insert(found.Index, "*", found.Length);
        }

        return soft.ToString();
    }

    /// <summary>
    /// "&lt;b&gt;Hi&lt;/b&gt;&lt;sprite index=3&gt;" counts 3: two letters and one sticker.
    /// </summary>
    public static int VisibleLengthOf(string clean) => Tag().Replace(clean, static tag => tag.Value.StartsWith("<sprite", StringComparison.Ordinal) ? "*" : "").Count(static c => c != Break);

    public static string WithoutTags(string text) => Tag().Replace(text, "").Trim();

    public bool HasBadWord(string text) => _bad.FindIn(Spellings(text)) is not null;

    public string? ReasonToRefuse(string text) => ReasonToRefuse(text, _bad.FindIn(Spellings(text)));

    public string? ReasonToRefuseName(string name) => ReasonToRefuse(name, _bad.FindIn(Spellings(name)) ?? _mild.FindIn(Spellings(name)) ?? _badInNames.FindIn(Spellings(name)));

    public string? ReasonToRefuseRoomName(string name)
    {
        // Finds a word spread over blanks: "ab cd" is read as "abcd". The blanks outside let
        // entries with "_" match at the ends.
        string joined = $" {Names.Key(name.Replace(" ", ""))} ";
        return ReasonToRefuseName(name) ?? ReasonToRefuse(name, _badInRooms.FindIn([joined, WithLettersForSigns(joined)]));
    }

    public bool IsBadName(string name) => ReasonToRefuseName(name) is not null;

    public bool IsBadRoomName(string name) => ReasonToRefuseRoomName(name) is not null;

    /// <summary>The word lists are in rot13, so that nobody reads them by chance.</summary>
    private static string DecodeRot13(string word) =>
        string.Concat(word.Select(static c => c is >= 'a' and <= 'z' ? (char)('a' + ((c - 'a' + 13) % 26)) : c));

    private static string? ReasonToRefuse(string text, string? badWord) =>
        badWord is not null ? $"Please don't write \"{badWord}\" here"
        : ContactDetails().IsMatch(WithoutTags(text)) ? "This looks like a telephone number or an address"
        : null;

    /// <summary>Ways to read a text: in small letters without accents, with letters for digits as in "h3llo", and joined as in "h e l l o".</summary>
    private static string[] Spellings(string text)
    {
        // Signs become letters before Gaps runs, which would turn "$" into a blank. The outer
        // blanks let entries with "_" match the first and last word.
        string key = Names.Key(Tag().Replace(text, "")), usual = Gaps().Replace($" {WithLettersForSigns(key)} ", " ");
        return [Gaps().Replace($" {key} ", " "), usual, SpacesInSpelledWord().Replace(usual, "")];
    }

    private static string WithLettersForSigns(string text) => SignsInWords().Replace(text, static signs => string.Concat(signs.Value.Select(static c => LettersOfSigns[LetterLikeSigns.IndexOf(c)])));

    private bool IsAllowedTag(string tag, Func<string, bool> maySend) => StyleTag().IsMatch(tag)
        || (Sticker().Match(tag) is { Success: true } sticker && _stickerCategories.TryGetValue(int.Parse(sticker.Groups[1].ValueSpan, CultureInfo.InvariantCulture), out string? category)
            && maySend(category));

    // Leaves out tags that Break has turned into plain text.
    [GeneratedRegex(@"<(?!\u200B)[^<>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// Group 1 is missing if no "&gt;" comes before the next "&lt;". In "&lt;&lt;b&gt;" only the
    /// first "&lt;" gets a Break, and "&lt;b&gt;" is judged by itself.
    /// </summary>
    [GeneratedRegex("<(?:([^<>]*)>)?")]
    private static partial Regex TagStart();

    /// <summary>
    /// At most four digits, so int.Parse can't overflow on them.
    /// </summary>
    [GeneratedRegex("""^sprite index="?([0-9]{1,4})"?\z""")]
    private static partial Regex Sticker();

    [GeneratedRegex(
        """^(?:/?(?:b|i|u|s|sup|sub)|/(?:color|mark|align|rotate)|align="?(?:left|center|right)"?|rotate="?-?[0-5]?[0-9]"?"""
        + """|(?:color|mark)="?(?i:#?[0-9a-f]{6}(?:[0-9a-f]{2})?"""
        + "|black|white|gr[ea]y|silver|red|maroon|orange|yellow|brown|lime|green|olive|teal|cyan|aqua|(?:light|dark)?blue|navy|purple|magenta|fuchsia)\"?)\\z")]
    private static partial Regex StyleTag();

    /// <summary>
    /// Digits, "!" and "|" count only ahead of a letter: "h3llo" becomes "hello", but "10 points"
    /// stays.
    /// </summary>
    [GeneratedRegex(@"[$@€¢]|(?<=\p{L}|\b)[013457!|]+(?=\p{L})")]
    private static partial Regex SignsInWords();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    [GeneratedRegex(@"[\W_]+")]
    private static partial Regex Gaps();

    [GeneratedRegex(@"(?<=\b\w) (?=\w\b)")]
    private static partial Regex SpacesInSpelledWord();

    // Telephone numbers, e-mail addresses and web addresses. Scores, dates and prices don't match.
    [GeneratedRegex(
        @"(?<![\d.,:]|\d )(?!\d\d[/-]\d\d[/-])(?:(?:\+|0)\d(?:[ /()-]{0,3}\d){7,}|\d{3}-\d{3}-\d{3,4}|[67]\d{8})(?!\d)"
        + @"|https?://|www\.|(?<![\w.+-])[\w.+-]+@[\w-]+\.\w|\w\.(?:(?:com|net|org|info|gg|io|tv|xyz)(?!\w)|(?:de|es|jp|ru|uk)(?:/|\W*\z))",
        RegexOptions.IgnoreCase)]
    private static partial Regex ContactDetails();

    /// <summary>In the table "_" stands for the beginning or end of a word.</summary>
    private sealed class WordList(string table)
    {
        private readonly string[] _words = [.. Read(table).Select(static word => word.Replace('_', ' '))];
        private readonly SearchValues<string> _any = SearchValues.Create([.. Read(table).Select(static word => word.Replace('_', ' '))], StringComparison.Ordinal);

        public static IEnumerable<string> Read(string table) => TextTable.Read(table, "server").Rows.Select(static row => DecodeRot13(row.Text));

        /// <summary>
        /// Returns the first word in the table's order, not in the text's. Both searches compare
        /// the same words ordinally, so the second finds one whenever the first does.
        /// </summary>
        public string? FindIn(string[] texts) => Array.Find(texts, text => text.AsSpan().ContainsAny(_any)) is { } found
            ? Array.Find(_words, word => found.Contains(word, StringComparison.Ordinal))!.Trim() : null;
    }
}
