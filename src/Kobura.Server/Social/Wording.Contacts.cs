using System.Globalization;
using System.Text.RegularExpressions;

namespace Kobura.Server.Social;

// Finds ways to somebody outside the game: telephone numbers, addresses, and what they are called elsewhere.
public sealed partial class Wording
{
    /// <summary>Digits of a telephone number.</summary>
    private const int ShortestNumber = 9;

    /// <summary>A word that can only be somebody's name on the net: letters with a digit or a sign among them.</summary>
    private const string Handle = @"(?=[\w.#-]*[a-z])(?=[\w.#-]*[\d_#]|\w+\.\w)[\w.#-]{4,30}";

    private static readonly string Messenger = $"(?:{string.Join('|', Words("messengers").Select(static word => word.Text))})(?![a-z])";

    /// <summary>What follows "de" in Spanish and French, where some forget the blank behind a full stop: "Tengo hambre.de todos modos".</summary>
    private const string Phrase = "(?:nada|d[oó]nde|qu[eé]|qui[eé]n|cu[aá]l|verdad|acuerdo|hecho|parte|momento|repente|nuevo|noche|d[ií]a|locos?|color|hoy|ayer"
        + "|tod[oa]s?|l[ao]s?|el|una?|[mt]is?|[ts]us?|es[aeo]s?|est[aeo]s?|rien|quoi|quel(?:le)?s?|toute?s?|[mts](?:a|on|es)|le|temps|plus|nouveau)(?![a-zß-ÿ])";

    /// <summary>How one finds such a place, which is nobody's name there.</summary>
    private const string State = "(?:broken|down|gone|full|slow|private|secret|boring|kaputt|weg|voll|leer|langsam|privat|geheim|gesperrt|doof"
        + @"|roto|lento|lleno|privado|secreto|aburrido)(?![\w#-]|\.\w)";

    // What somebody is called elsewhere: "insta: lena", "my snap is lena", "lena_12 on snap". Who only talks of such a place is heard.
    private static readonly Regex Elsewhere = new(
        $@"(?<![a-z]){Messenger}(?:[ ']{{0,2}}(?:name|user|tag|id|is|ist|es|は|の)(?![a-z])){{0,3}}(?: {{0,2}}[:=@：]{{1,2}} ?@?[\w.#-]{{3,30}}|\W{{1,3}}{Handle})"
        + $@"|(?<![a-z])(?:my|mein|mi) {Messenger}(?: name)? (?:is|ist|es) (?!{State})[\w.#-]{{3,30}}"
        + $@"|(?<![\w.#-]){Handle} (?:on|auf|bei|in|en|at) {Messenger}",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    private static string WithoutContacts(string text)
    {
        // One reads on over tags, and over signs that only change or cross the letter before them.
        int[] seen = [.. Enumerable.Range(0, text.Length).Except(TagsIn(text).SelectMany(static tag => Enumerable.Range(tag.Index, tag.Length))).Where(i => IsRead(text[i]))];
        string read = string.Concat(seen.Select(i => Usual(text[i])));
        string told = Home().Replace(Elsewhere.Replace(Address().Replace(WithoutNumbers(read), Stars), Stars), Stars);
        char[] clean = text.ToCharArray();
        for (int i = 0; i < seen.Length; i++)
        {
            clean[seen[i]] = told[i] == '*' ? '*' : clean[seen[i]];
        }

        return new string(clean);
    }

    /// <summary>Whether a telephone number begins in one line and goes on in the next ones. Without a 0 or "+" ahead these can be scores, or guesses at a number.</summary>
    public static bool IsNumberTakenApart(string lines)
    {
        string[] read = Tag().Replace(lines.ReplaceLineEndings("\n"), "").Split('\n');
        string together = string.Join(' ', read.Select(static line => WithoutNumbers(string.Concat(line.Where(IsRead).Select(Usual)))));
        return WithoutNumbers(together, isOverLines: true) != together;
    }

    private static string WithoutNumbers(string read, bool isOverLines = false)
    {
        string told = Touching().Replace(read, static found => IsCounting(found.Value) ? found.Value : Stars(found));
        told = Telephone().Replace(told, found => found.Value.Count(char.IsDigit) < ShortestNumber || IsCounting(found.Value) || Prices().IsMatch(found.Value)
            || (isOverLines && found.Value[0] is not ('0' or '+')) || Helpline().IsMatch(string.Concat(found.Value.Where(char.IsDigit))) ? found.Value : Stars(found));
        return OneByOne().Replace(told, static found => IsCounting(found.Value) || AreMarks(found.Value) ? found.Value : Stars(found));
    }

    private static bool IsRead(char c) => Latin($"{c}").Length > 0;

    private static string Stars(Match found) => new('*', found.Length);

    /// <summary>What players read in a small, round or wide sign, in a Japanese number, or in one that only looks like a dot.</summary>
    private static char Usual(char c) => "〇一二三四五六七八九".IndexOf(c) is >= 0 and var number ? (char)('0' + number)
        : char.GetNumericValue(c) is >= 0d and < 10d and var digit && double.IsInteger(digit) ? (char)('0' + (int)digit)
        : c == '\u2024' ? '.'
        : c == '\u2212' || char.GetUnicodeCategory(c) == UnicodeCategory.DashPunctuation ? '-'
        : Latin($"{c}") is [var usual] ? usual
        : c;

    /// <summary>
    /// Whether each number, or each digit of a single one, is as much more or less than the one before it. In Japan eights are applause. Nobody has a
    /// telephone number of noughts and ones.
    /// </summary>
    private static bool IsCounting(string text)
    {
        if (text.Where(char.IsDigit).All(static c => c is '0' or '1'))
        {
            return true;
        }

        double[] numbers = [.. Numbers().Matches(text).Select(static number => double.Parse(number.Value, CultureInfo.InvariantCulture))];
        numbers = numbers.Length > 1 ? numbers : [.. text.Where(char.IsDigit).Select(static c => (double)(c - '0'))];

        // On the keys 0 comes after 9.
        bool areDigits = Array.TrueForAll(numbers, static n => n < 10);
        return numbers.Length > 2 && numbers.Zip(numbers.Skip(1), (one, next) => areDigits ? (next - one + 10) % 10 : next - one).Distinct().Count() == 1;
    }

    /// <summary>Whether they can be marks of a school report, or throws of a dice. Of a hundred telephone numbers one looks like that.</summary>
    private static bool AreMarks(string digits) => digits.Where(char.IsDigit).All(static c => c is >= '1' and <= '6');

    [GeneratedRegex(@"\d+")]
    private static partial Regex Numbers();

    // Or points, as in "100 120 150". Of a thousand telephone numbers one looks like that.
    [GeneratedRegex(@"^[1-9]\d{0,2}0(?:\D+[1-9]\d{0,2}0)+\z")]
    private static partial Regex Prices();

    // Calls there cost nothing, so no player has such a number. Who is in need has to read whom they can call.
    [GeneratedRegex(@"^(?:0800\d{5,7}|0120\d{6}|900\d{6}|1?800\d{7})\z")]
    private static partial Regex Helpline();

    // A date, which is passed over; or what begins with "+" or 0, in groups of two digits at least; or one of the usual forms without these. Scores,
    // prices, hours and who counts to ten are heard.
    [GeneratedRegex(
        @"(?<![a-z\d]|\d[.-]|\b3,(?=14159))(?:[0-3]\d\.[01]\d\.(?!\d)|[0-3]?\d([./-])[0-3]?\d\1\d\d(?!\1?\d)|(?:\d\d?([./-])\d\d?\2)?(?:19|20)\d\d(?:([./-])\d\d?\3\d\d?)?"
        + @"|(?:(?:\+\d{1,3}[ /.()-]{0,3}(?:0\) ?)?|(?=0))\d{2,}(?:(?:[ /.)_*~ー-]{1,3}|,)\d{2,}){0,6}"
        + @"|(?<!\d )(?:\d{9,11}|(?:1[ .-])?\(?\d{3}[ /.)-]{1,2}\d{3}[ .-]\d{4}|\d{3}[ .-]\d{3}[ .-]\d{3}|\d{3}[ -]\d{6,7}|\d{3}(?: \d\d){3})(?! ?\d))(?<!000))(?![a-z\d])",
        RegexOptions.IgnoreCase)]
    private static partial Regex Telephone();

    // One that is written to a word, as in a name.
    [GeneratedRegex(@"(?<=[a-z])(?:0[1-9]\d{8,10}|\+?(?:33|34|44|49|81)\d{9,10})(?!\d)|(?<!\d)0[1-9]\d{8,10}(?=[a-z])", RegexOptions.IgnoreCase)]
    private static partial Regex Touching();

    // Where somebody lives: a street with the number of the house, or what Japanese towns have instead. "In der Gartenstraße 3 Katzen gesehen" is heard.
    [GeneratedRegex(
        @"(?<![a-zß-ÿ])(?:[a-zß-ÿ-]{3,30}(?:[ -]?(?:stra(?:ß|ss)e|str\.?|gasse|allee)"
        + @"|(?<!spiel|sitz|park|steh|start|schlaf|tabellen|gruppen|klassen|medaillen|listen|zelt|fenster)(?:weg|platz))(?: nr\.?)?"
        + @"|(?:calle|avenida) (?:[a-zß-ÿ]{2,15} ){0,3}[a-zß-ÿ]{2,15},?) ?\d{1,3}[a-c]?(?=\W*\z|[^\w\s]|\s+(?:in|en|und|y|\d{5})(?!\w))"
        + @"|(?<!\d)\d{1,4} (?!(?:years?|cubes?|blocks?|tiles|bricks|planks|met(?:er|re)s|lane|way|cross(?:ing|ed)?|more|times|miles|minutes) )(?:[a-z]{3,15} ){1,2}"
        + @"(?:street|st(?=\W*\z|[.,])|avenue|road|lane)(?![a-z]| (?:part|piece|block|tile|sign|lamp)s?(?![a-z]))"
        + @"|(?<!\d)\d{1,3},? (?:rue|avenue|boulevard) (?:[a-zß-ÿ']{1,3} ){0,2}[a-zß-ÿ']{2,15}"
        + @"|[都道府県市区町村][^ \d]{1,8}\d{1,3}(?:丁目|-\d{1,3}-\d{1,3})",
        RegexOptions.IgnoreCase)]
    private static partial Regex Home();

    // A number of which each digit stands by itself, with the same between all of them. Between scores there is more than within them.
    [GeneratedRegex(@"(?<!\w|\d[\W_]{1,3})\d([\W_]{1,3})\d(?:\1\d){7,}(?!\w|\1\d)")]
    private static partial Regex OneByOne();

    // Endings of addresses that one often says behind a full stop, but not in a name: "Well done.gg".
    [GeneratedRegex(@"[\w-]\.(?:gg|win|ly|gl|bet|cash)\W*\z", RegexOptions.IgnoreCase)]
    private static partial Regex Invites();

    // "Hola.es" is none, nor is "Gracias.de nada" or "Ja.top", but "x.es/y" is, and so is "x dot com". Of the endings that are no words these are the most usual ones.
    [GeneratedRegex(
        @"(?<![a-z])(?:https?://|www\.)[!-;=?-~]+"
        + @"|[\w.+-]{1,64}@[\w-]{1,63}\.[\w.]{2,}"
        + @"|[a-z\d-]{1,63}[ ([]{0,3}(?:dot|punkt|punto)[ )\]]{0,3}(?:com|net|org)(?![a-z\d])"
        + @"|(?<![a-zß-öø-ÿ\d-])(?!(?<!\.)[a-z]{1,3}\.(?:net|info|tv|shop|store|online|site|page|app|link|click|club|top|games|gifts?|de)(?![a-z\d./-]))"
        + @"[a-zß-öø-ÿ\d-]{1,63}\.(?:(?:com|net|org|info|io|xyz|tv|ru|shop|store|online|site|website|page|app|link|click|club|top|games|gifts?"
        + @"|biz|icu|vip|cc|co(?:\.(?:uk|jp))?|eu|uk|ch|jp|mx|de(?!\.\w| " + Phrase + "))"
        + @"(?![a-z\d])(?:/[!-;=?-~]*)?|[a-z]{2,6}/\w[!-;=?-~]*)",
        RegexOptions.IgnoreCase)]
    private static partial Regex Address();
}
