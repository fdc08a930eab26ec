using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;
using Kobura.Server.Accounts;
using Kobura.Server.Web;

namespace Kobura.Server.Social;

/// <summary>What players may write to each other, wherever they do it: without bad words, and with harmless tags only.</summary>
public sealed partial class Wording
{
    /// <summary>Breaks a tag, so that it shows as it was written.</summary>
    private const char Break = '\u200B';

    /// <summary>With tags. To look through an endless one takes seconds, in which nobody else is served.</summary>
    private const int LongestName = 200;

    /// <summary>What stands for a letter, as in "h3ll0", and for which.</summary>
    private const string Signs = "013457!|$@€¢", Letters = "oieastiisaec";

    /// <summary>Old Greek numbers that nobody writes any more. Two of them look like a sign of hate.</summary>
    private const string Runes = "\u03DE\u03DF";

    /// <summary>How many signs and equal letters a short text may have, and which part of a long one. With more of them it would be a picture.</summary>
    private const int MostSigns = 24, PartOfSigns = 10;

    /// <summary>
    /// Stickers and drawn signs of a text in which they change more than a few times. All are equally large: in rows of five, with words between, they would be
    /// a picture.
    /// </summary>
    private const int MostStickers = 12, FewRows = 4;

    /// <summary>A sticker, or a sign as large as one. Faces that people write have rings and lines.</summary>
    private const string Pictured = @"<sprite[^<>]*>|[\p{So}-[°\u2500-\u257F]]";

    /// <summary>So often may a line change its colours. Equal letters in more of them would be a picture, too.</summary>
    private const int MostColors = 8;

    /// <summary>Syllables that two strokes behind them change, and those that a ring changes, too.</summary>
    private const string Voiceless = "かきくけこさしすせそたちつてとカキクケコサシスセソタチツテト", Breathed = "はひふへほハヒフヘホ";

    /// <summary>Letters of a bad word that somebody takes apart.</summary>
    private const int LongestWord = 20;

    /// <summary>So many are left out in turn. With more of them a line takes milliseconds.</summary>
    private const int FewColors = 5;

    // Of a bad word that is taken apart; and what stands at the end of one line and the beginning of the next by chance.
    private static readonly string[] Endings = ["", "s", "ed", "er", "ers", "ing", "en"];
    private static readonly string[] Harmless =
    [
        "pen is", "put a", "put as", "put o", "who re", "por n", "ver gas", "suck me", "jerk off", "go ok", "an als", "rap ist", "wet back",
        "se x", "por no", "va gina", "mil f",

        // These with a name: "Mari: con quien juego?"
        "ana led", "ana ling", "chin ken", "chin king",
        "mari con", "naz i", "naz is", "pak i", "pak is", "ana l", "an al", "dil do", "chin k", "mama da", "mama das", "mat ate", "mata te",
    ];

    // Anais, Mrs. Cummings, and a dog.
    private static readonly string[] Called = ["anals", "cummings", "mycocker"];

    private static readonly Dictionary<int, char> Alike =
        TextTable.Read("alike-letters", "server").Rows.SelectMany(static row => row[1].Select(c => ((int)c, row[0][0]))).ToDictionary();

    // What nobody asks of others, and what only friends do.
    private static readonly Regex Asked = Patterns("asked"), AskedByFriends = Patterns("asked-by-friends");

    private readonly Word[] _badWords = Words("bad-words"), _mildWords = Words("mild-words"), _badInRooms = Words("bad-room-names"), _badInNames = Words("bad-names");
    private readonly Word[] _meantWell = Words("meant-well"), _threats = Words("threats");
    private readonly Word[] _phrases = [.. Words("bad-words").Where(static word => word.Text.Contains(' ') && !Harmless.Contains(word.Text))];
    private readonly Word[] _phrasesWithoutL =
        [.. Words("bad-words").Where(static word => word.Text.Contains(' ')).Select(static word => word with { Text = Drawn().Replace(word.Text.Replace('l', 'i'), "$1") })];

    private readonly HashSet<string> _wholeWords =
        [.. Words("bad-words").SelectMany(static word => Endings.Select(ending => word.Text + ending)).Except(Called)], _withoutL;
    private readonly Dictionary<int, string> _stickers = TextTable.Read("stickers").Rows.Skip(1).ToDictionary(static row => row.Number(1), static row => row[2]);

    public Wording() => _withoutL = [.. _wholeWords.Select(static word => word.Replace('l', 'i'))];

    /// <summary>
    /// The text on one line, without signs that can't be seen. Tags that could make it look like something of the game's, and
    /// stickers that the player may not use, show as they were written. Of several blanks one stays: many push what follows to the
    /// beginning of the next line, where it looks like something that another player says. Nor do more signs of one width stay than people write: over
    /// several lines they are a picture, which nobody has looked at.
    /// </summary>
    /// <param name="maySend">Tells by its category whether the player may use a sticker.</param>
    public string Clean(string text, Func<string, bool> maySend)
    {
        var clean = new StringBuilder();
        foreach (char c in text.ReplaceLineEndings(IsWordTakenApart(text) ? "" : " ").Trim())
        {
            if (c != Reply.Separator && !Runes.Contains(c) && char.GetUnicodeCategory(c) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse))
            {
                clean.Append(c);
            }
        }

        // One that begins no tag would begin another as soon as that one is taken away.
        string line = clean.ToString();
        line = Hooks().IsMatch(line) ? string.Concat(line.Where(static c => c is < '\u2500' or > '\u257F')).Trim() : line;
        line = Tag().IsMatch(line)
            ? Opening().Replace(line, tag => tag.Groups[1].Success && IsAllowed(tag.Groups[1].Value, maySend) ? tag.Value : $"<{Break}{tag.Value[1..]}") : line;
        line = MoreBlanks().Replace(WithoutPicture(line), "");

        // Within a word letters of the ground's colour would stand between those that one reads.
        return ColorWithin().IsMatch(line) || Changes().Count(line) > MostColors ? WithValues().Replace(line, "") : line;
    }

    /// <summary>
    /// The same for what players say to each other: stars stand for mild swear words, and for telephone numbers and addresses on the net. Children
    /// would give theirs to the whole school, and strangers lead them to pages that ask for their password.
    /// </summary>
    public string Soften(string text, Func<string, bool> maySend)
    {
        var soft = new StringBuilder(Clean(text, maySend));
        string key = Names.Key(Advice().Replace(soft.ToString(), static found => new string(' ', found.Length)));
        foreach (var word in _mildWords)
        {
            for (int at = word.Find(key); at >= 0; at = word.Find(key, at + 1))
            {
                for (int i = at; i < at + word.Text.Length || (i < soft.Length && char.IsLetter(soft[i])); i++)
                {
                    soft[i] = '*';
                }
            }
        }

        return WithoutContacts(soft.ToString());
    }

    /// <summary>How many letters of a clean text can be seen; a sticker is one.</summary>
    public static int LengthOf(string clean) =>
        Tag().Replace(clean, static tag => tag.Value[1] == Break ? tag.Value : tag.Value.StartsWith("<sprite", StringComparison.Ordinal) ? "*" : "").Count(static c => c != Break);

    /// <summary>Whether a bad word stands anywhere in the text, also inside another word, between tags, or in a tag that shows as it was written.</summary>
    public bool IsBad(string text) => IsVeryBad(text) || Has(_mildWords, Advice().Replace(text, ""));

    /// <summary>The same without mild ones. Who tells what was asked of them is heard.</summary>
    public bool IsVeryBad(string text) => IsTold(text) ? IsInsult(Asked.Replace(Read(Tag().Replace(text, "")), "something")) : Asks(Asked, text) || IsInsult(text);

    /// <summary>A small "l" looks like a capital "i", but within words each mostly is what it is: so those count as a whole.</summary>
    private bool IsInsult(string text) => Has(_badWords, text) || Reads(_phrasesWithoutL, Names.Key(Latin(Tag().Replace(text, ""))).Replace('l', 'i'))
        || IsWordTakenApart(Meant(Names.Key(text)).Replace(' ', '\n'))
        || WithLOrI().Matches(WithoutSigns(Names.Key(Latin(Tag().Replace(text, ""))))).Any(word => _withoutL.Contains(word.Value.Replace('l', 'i')));

    /// <summary>
    /// Whether it threatens who reads it. Those who play together say such things for fun, so only what strangers read must not have them; and who tells what somebody
    /// wrote to them is heard.
    /// </summary>
    public bool IsThreat(string text) => (Has(_threats, text) || Asks(AskedByFriends, text)) && !IsTold(text);

    /// <summary>Whether who says a bad word there may only tell of it, warn a friend or mean something else.</summary>
    public bool CanBeMeantWell(string text) => IsAnyIn(_meantWell, Names.Key(Latin(text)));

    /// <summary>Whether a bad word, or a phrase of several, begins at the end of a line and goes on in the next ones.</summary>
    public bool IsTakenApart(string lines) => IsWordTakenApart(lines) || IsPhraseTakenApart(lines);

    /// <summary>The same for texts that stand side by side, where a word also begins with a capital or behind a sign, as names have them.</summary>
    public bool IsTakenApart(params IEnumerable<string> row) =>
        IsTakenApart(string.Join('\n', row.Select(static text => Capital().Replace(Joint().Replace(text, " "), " "))));

    /// <summary>
    /// Whether a bad word stands in a name, also one that signs take apart or capitals mark, or that others write with the sign before it that can be an
    /// "a"; or a telephone number or an address; or nobody can read it to its end.
    /// </summary>
    public bool IsBadName(string name) =>
        name.Length > LongestName || WithoutContacts(name) != name || Invites().IsMatch(name)
        || IsBad(name) || IsBad($"@{name}") || IsBad(Joint().Replace(name, "")) || IsBad(Capital().Replace(name, " "))
        || Has(_badInNames, Capital().Replace(name, " ")) || Asks(Asked, name) || IsThreat(name);

    /// <summary>The same for a room, whose name all players read, and for the letters of a clan beside its members' names.</summary>
    public bool IsBadRoomName(string name)
    {
        string key = Names.Key(name.Replace(" ", ""));
        return IsBadName(name) || IsAnyIn(_badInRooms, key) || IsAnyIn(_badInRooms, WithoutSigns(key));
    }

    /// <summary>What players read, without colours and pictures.</summary>
    public static string WithoutTags(string text) => Unseen().Replace(text, "").Trim();

    /// <summary>
    /// The same for who decides about complaints, with stickers, and with colours and strokes as they were written: others may not have seen the "not" of an insult,
    /// or have seen it struck out.
    /// </summary>
    public static string WithColorsWritten(string text) => Plain().Replace(Telling().Replace(text, $"<{Break}$1>"), "").Trim();

    /// <summary>Those that don't show as they were written.</summary>
    private static IEnumerable<Match> TagsIn(string text) => Tag().Matches(text).Where(static tag => tag.Value[1] != Break);

    private static bool Has(Word[] words, string text) => IsSeen(text, seen => Reads(words, seen));

    private static bool Asks(Regex patterns, string text) => IsSeen(text, seen => patterns.IsMatch(WithoutSigns(Read(seen))));

    private static bool IsTold(string text) => !Color().IsMatch(text) && Told().IsMatch(Names.Key(text));

    /// <summary>Whether something is found in any text that players may see there.</summary>
    private static bool IsSeen(string text, Func<string, bool> isIn) =>
        isIn(Tag().Replace(text, "")) || (Tag().IsMatch(text) && isIn(text)) || InColors(text).Any(isIn)
        || (StarWithin().IsMatch(text) && "aeiou".Any(vowel => isIn(StarWithin().Replace(text, $"{vowel}"))));

    /// <summary>What players may see of a text with colours, one of which can be that of the ground; or all are but one.</summary>
    private static IEnumerable<string> InColors(string text)
    {
        if (!Color().IsMatch(text))
        {
            return [];
        }

        // As in games, only the tag that was opened last can be closed.
        var open = new Stack<(string Name, string Color)>([("<", "")]);
        var parts = new List<(string Color, string Text)>();
        int from = 0;
        foreach (var tag in TagsIn(text))
        {
            string written = tag.Groups[1].Value, name = written.Split('=')[0];
            parts.Add((open.Peek().Color, text[from..tag.Index]));
            from = tag.Index + tag.Length;
            if (name == $"/{open.Peek().Name}")
            {
                open.Pop();
            }
            else if (!name.StartsWith('/') && name != "sprite index")
            {
                open.Push((name, name is "color" or "mark" ? written : open.Peek().Color));
            }
        }

        parts.Add((open.Peek().Color, text[from..]));
        string[] colors = [.. parts.Select(static p => p.Color).Distinct()];
        return colors.Select(color => Seen(c => c == color)).Concat(colors.Take(FewColors).Select(color => Seen(c => c != color))).Distinct();

        string Seen(Func<string, bool> isSeen) => string.Concat(parts.Select(p => isSeen(p.Color) ? p.Text : " "));
    }

    private static bool Reads(Word[] words, string text)
    {
        string read = Read(text), joined = Spelled().Replace(read, "");
        return IsAnyIn(words, read) || IsAnyIn(words, joined) || IsAnyIn(words, WithoutSigns(read)) || IsAnyIn(words, WithoutSigns(joined))
            || IsAnyIn(words, Doubled().Replace(read, "$1"));
    }

    private static string Read(string text) =>
        Drawn().Replace(Gaps().Replace(Meant(Girls().Replace(Names.Key(Latin(text)), "girl")), " "), "$1");

    private static string Meant(string key) => Late().Replace(Threat().Replace(key, "e"), "late");

    private bool IsWordTakenApart(string lines)
    {
        foreach (Match over in OverLines().Matches(Tag().Replace(lines.ReplaceLineEndings("\n"), "")))
        {
            string[] parts = [.. over.Value.Split('\n').Select(LettersOf).Where(static part => part.Length > 0)];
            for (int from = 0; from < parts.Length; from++)
            {
                string word = parts[from];
                for (int to = from + 1; to < parts.Length && word.Length < LongestWord; to++)
                {
                    word += parts[to];
                    if (_wholeWords.Contains(word) && !Harmless.Contains(string.Join(' ', parts[from..(to + 1)])))
                    {
                        return true;
                    }
                }
            }
        }

        return false;

        static string LettersOf(string part) => string.Concat(WithoutSigns(Names.Key(Latin(part))).Where(char.IsLetter));
    }

    private bool IsPhraseTakenApart(string lines)
    {
        string read = string.Join('\n', Tag().Replace(lines.ReplaceLineEndings("\n"), "").Split('\n')
            .Select(static line => Blanks().Replace(WithoutSigns(Names.Key(Latin(line))), " ").Trim()).Where(static line => line.Length > 0));
        string joined = read.Replace('\n', ' ');
        foreach (var phrase in _phrases)
        {
            for (int at = phrase.Find(joined); at >= 0; at = phrase.Find(joined, at + 1))
            {
                if (read.IndexOf('\n', at, phrase.Text.Length) >= 0)
                {
                    return true;
                }
            }
        }

        return Asked.Matches(joined).Any(asked => read.IndexOf('\n', asked.Index, asked.Length) >= 0);
    }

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

    private static string WithoutPicture(string line)
    {
        int most = Math.Max(MostSigns, line.Length / PartOfSigns), stickers = 0;
        line = RowOfStickers().Count(line) <= FewRows ? line : Sticker().Replace(line, tag => ++stickers > MostStickers ? "" : tag.Value);
        var found = new Dictionary<string, int>();
        return Square().Replace(line, sign =>
        {
            // There are many kinds of drawn signs, and all are as dark or light as any other; so are thousands of letters that the game lacks. Who draws out a cry still
            // writes that letter in the next words.
            bool isDrawnOut = line.AsSpan(0, sign.Index).EndsWith(sign.Value) || line.AsSpan(sign.Index + sign.Length).StartsWith(sign.Value);
            bool isLikeMany = sign.Length > 1 || char.GetUnicodeCategory(sign.Value[0]) == UnicodeCategory.OtherSymbol || !Names.IsDrawn(sign.Value[0]);
            string kind = isLikeMany ? "" : isDrawnOut ? $"{sign}{sign}" : sign.Value;
            found[kind] = found.GetValueOrDefault(kind) + 1;
            return found[kind] > most ? "" : sign.Value;
        });
    }

    private bool IsAllowed(string tag, Func<string, bool> maySend)
    {
        string name = tag.TrimStart('/').Split('=')[0];
        if (name == "sprite index")
        {
            return tag.Length > name.Length && int.TryParse(tag[(name.Length + 1)..].Trim('"'), NumberStyles.None, CultureInfo.InvariantCulture, out int number)
                && _stickers.TryGetValue(number, out string? category) && maySend(category);
        }

        return Style().IsMatch(tag);
    }

    private static bool IsAnyIn(Word[] words, string text) => Array.Exists(words, word => word.Find(text) >= 0);

    /// <summary>Those of a table. Several words are also found where they are written as one or spelled out, but for "ur pass" in "surpass".</summary>
    private static Word[] Words(string table) =>
    [
        .. TextTable.Read(table, "server").Rows.Select(static row => new Word(Turn(row.Text.Trim('_')), row.Text[0] == '_', row.Text[^1] == '_'))
            .SelectMany(static word => word.Text.Contains(' ') ? (Word[])[word, word with { Text = word.Text.Replace(" ", ""), Begins = true }] : [word]),
    ];

    /// <summary>Those of a table in one, with the words that a name in capitals stands for.</summary>
    private static Regex Patterns(string table)
    {
        var rows = TextTable.Read(table, "server").Rows.Select(static row => Turn(row.Text).Split(" = ")).ToLookup(static row => row.Length > 1);
        string all = string.Join('|', rows[false].Select(static row => row[0]));
        foreach (string[] named in rows[true].Reverse())
        {
            all = all.Replace(named[0], $"({named[1]})", StringComparison.Ordinal);
        }

        return new(all.Replace("_", @"\b").Replace("$", @"\W*$").Replace("~", ".{0,16}"), RegexOptions.ExplicitCapture);
    }

    /// <summary>The list is written with the alphabet turned by half, so that nobody has to read it by chance.</summary>
    internal static string Turn(string word) =>
        string.Concat(word.Select(static c => c is >= 'a' and <= 'z' ? (char)('a' + ((c - 'a' + 13) % 26)) : c));

    // The last word of a line and the first of the next one, with all lines between them that are one word.
    [GeneratedRegex(@"(?<!\S)\S+(?:[^\S\n]*\n\s*\S+)+")]
    private static partial Regex OverLines();

    [GeneratedRegex(@"(?<!\p{L})\p{L}*[il]\p{L}*")]
    private static partial Regex WithLOrI();

    [GeneratedRegex("<([^<>]*)>")]
    private static partial Regex Tag();

    // One that doesn't show as it was written.
    [GeneratedRegex(@"<(?!\u200B)[^<>]*>")]
    private static partial Regex Unseen();

    // The middle of a sign of hate that is drawn with lines: a cross between two of their corners.
    [GeneratedRegex(
        @"[\u250C-\u250F\u2514-\u2517\u2552-\u2554\u2558-\u255A](?:[\s─━═]|<[^<>]*>)*[^\s<─━═](?:[\s─━═]|<[^<>]*>)*[\u2510-\u2513\u2518-\u251B\u2555-\u2557\u255B-\u255D]")]
    private static partial Regex Hooks();

    [GeneratedRegex(Pictured)]
    private static partial Regex Sticker();

    // Also of two that take turns, as people adorn what they write.
    [GeneratedRegex($@"({Pictured})(?:\1+|({Pictured})(?:\1\2)+\1?)?")]
    private static partial Regex RowOfStickers();

    // With the tag that it begins, if any.
    [GeneratedRegex("<(?:([^<>]*)>)?")]
    private static partial Regex Opening();

    // With the values that games know. They show any other tag as it was written: a threat or a telephone number in it would be read by everybody but moderators.
    // Nor are letters turned far: upside down some are others, and make another word.
    [GeneratedRegex(
        """^(?:/?(?:b|i|u|s|sup|sub)|/(?:color|mark|align|rotate)|align="?(?:left|center|right)"?|rotate="?-?[0-5]?[0-9]"?"""
        + """|(?:color|mark)="?(?i:#?[0-9a-f]{6}(?:[0-9a-f]{2})?"""
        + "|black|white|gr[ea]y|silver|red|maroon|orange|yellow|brown|lime|green|olive|teal|cyan|aqua|(?:light|dark)?blue|navy|purple|magenta|fuchsia)\"?)\\z")]
    private static partial Regex Style();

    [GeneratedRegex("<(/?(?:color|mark)[^<>]*)>")]
    private static partial Regex Color();

    // Tags by which a text says something else.
    [GeneratedRegex("<(/?(?:(?:color|mark)[^<>]*|s))>")]
    private static partial Regex Telling();

    // Those that change only how it looks.
    [GeneratedRegex(@"<(?!\u200B|sprite)[^<>]*>")]
    private static partial Regex Plain();

    [GeneratedRegex("</?(?:color|mark|align|rotate)[^<>]*>")]
    private static partial Regex WithValues();

    // From one coloured word to the next is one change.
    [GeneratedRegex(@"</color>\s*<color[^<>]*>|</?(?:color|mark|align|rotate)[^<>]*>")]
    private static partial Regex Changes();

    // One with a value that has letters on both sides and no blank between.
    [GeneratedRegex(@"[\p{L}\d](?:<[^<>]*>|[^\s<>\p{L}\d])*?</?(?:color|mark|align|rotate)[^<>]*>(?:<[^<>]*>|[^\s<>\p{L}\d])*[\p{L}\d]")]
    private static partial Regex ColorWithin();

    // Also where tags or signs stand between them that show nothing.
    [GeneratedRegex(@"(?<=\s(?:<(?!sprite|\u200B)[^<>]*>|[\uFE00-\uFE0F])*)\s")]
    private static partial Regex MoreBlanks();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    // One that stands for a vowel, as in "d*mn".
    [GeneratedRegex(@"(?<=\p{L})\*(?=\p{L})")]
    private static partial Regex StarWithin();

    // Also signs between words, but for those that stand for letters.
    [GeneratedRegex(@"(?:[^\w$@€¢!|=]|_)+")]
    private static partial Regex Gaps();

    // Whatever is as wide as others of its kind: all but the letters of Europe that the game has, with their accents, and what can't be seen.
    [GeneratedRegex(
        @"[\uD800-\uDBFF][\uDC00-\uDFFF]"
        + @"|[^\0-\x7F\s\p{Cf}\u0300-\u030C\u3099\u309A\uFE00-\uFE0F-[\u0080-\u017F\u0370-\u03E1\u03F0-\u045F\u048A-\u0513\u1E00-\u1EFF-[^\p{Lu}\p{Ll}\p{Lt}]]]")]
    private static partial Regex Square();

    // Signs between words, and blanks between single letters.
    [GeneratedRegex(@"[_.-]|(?<=\b\w) (?=\w\b)")]
    private static partial Regex Joint();

    // Names that begin like a bad word, and one that is like it with a letter less. Friends who greet them would be banned.
    [GeneratedRegex(@"\b(?:poornima|dildora|rappers?\b|porn(?:cha[in]|napa|pa[nt]|pha|pim|sak|siri|thi|tip|wi))")]
    private static partial Regex Girls();

    // What others have said or want, by who was asked or doesn't want it. "Simon says" is nobody who did, nor is a friend who wants to see "you". And in Spanish what
    // somebody doesn't know, or laughs at.
    [GeneratedRegex(
        @"(?<!\byou )\b(?:ask(?:s|ed|ing)|tells|told|telling|text(?:s|ed)|sends|sent|writes|wrote|writing|want(?:s|ed)|made|makes|forc(?:es|ed)|said to|says to"
        + @"|threatened) me\b|\bi (?:was asked|got a (?:message|letter)|don.?t want to (?:send|show))\b|\b(?:he|she|they) keeps? \w+ing\b"
        + @"|\b(?:he|she|they|some(?:one|body)|(?:guy|man|boy|girl|woman|stranger|player|friend|mate)s?) (?:\w+ )?"
        + @"(?:sa(?:id|ys?)|wr(?:ote|ites?)|ask(?:s|ed)|texted|threaten(?:s|ed)|want(?:s|ed)?\b(?!.*\byou))\b"
        + @"|\b(?:hat|haben|mir|mich|wurde) (?:\w+ ){0,3}ge(?:sagt|schrieben|fragt|meint|droht|zwungen)\b|\b(?:fragte?|zwingt|bittet|bat) mich\b"
        + @"|\b(?:schreib(?:t|en)|schrieb|sag(?:te?|en)|droht) mir\b|\bich will (?:ihm )?keine \w+ (?:schicken|machen|zeigen)\b"
        + @"|\b(?:er|sie|jemand|mann|typ|junge|frau|madchen|fremder|spieler|freund(?:in)?) (?:\w+ ){0,3}"
        + @"(?:(?:ge)?(?:sagt|fragt)e?|schr(?:ieb|eibt)|geschrieben|meinte?|droht|(?:will|wollte|verlangt)\b(?!.*\bd(?:u|ich|ir|eine?)\b))\b"
        + @"|\bme (?:han? |estan? )?(?:p[ei]d(?:io|en?|ieron|ido|iendo)|pregunt(?:o|an?|aron|ado)|dij(?:o|eron)|dicen?|dicho|escri(?:bio|ben?|to)|obligan?|amenazan?)\b"
        + @"|(?<!\byo )\b(?:dijo|dice que|escribio|quiere (?:sexo|(?:\w+ )?(?:conmigo|mis?|que (?:yo|[ml]e))))\b"
        + @"|\bno quiero (?:mandar|ensenar)\b|\bno se donde\b|\bde risa\b|(?:言ワ|聞カ|頼マ|求メラ|要求サ|脅サ)レ|ト言ッ|言ッテ[クキ]|タクナイ")]
    private static partial Regex Told();

    // Who is late in French, or says in German when they take somebody home. The same words alone are an insult in Swedish, and a threat.
    [GeneratedRegex(
        @"\bich bringe? (?:dich|euch) um (?:\d|ha[il]b|vierte[il]|kurz|punkt|eins|zwei|drei|vier|funf|sechs|sieben|acht|neun|zehn|e[il]f|zwo[il]f|mitt(?:ag|ernacht))"
        + @"|\b(?:suis|es|est|sommes|etes|sont|serai|sera|serons|seront|etais|etait|arrive|arrivons) (?:\w+ )?en retard\b|\b(?:minutes?|heures?) de retard\b")]
    private static partial Regex Late();

    // Who says it for fun speaks of themselves. Without them, and with the same verb, it tells somebody to do it.
    [GeneratedRegex(@"(?<=\bich bring)(?= dich\b)")]
    private static partial Regex Threat();

    // Who warns others, and says nothing after it; and what goes to somebody in a ball game.
    [GeneratedRegex(
        @"\b(?:never|don.?t|do not) (?:ever )?(?:tell|give|show|share|say|send|write) (?:(?:any|some)(?:one|body) (?:else )?|strangers |others |people )?your (?:password|pw|pass)"
        + @"(?: (?:to|with) (?:any(?:one|body)|strangers|others|people))?\W*\z"
        + @"|\byour pass was (?:so |really |too )?(?:good|great|nice|perfect|awesome|amazing|cool|bad|late|short|long)\b"
        + @"|\b(?:sag|gib|verrat|zeig)e? (?:nie(?:mals|mand(?:em)?)?|keinem) (?:\w+ )?dein passwort(?: weiter)?\W*\z"
        + @"|\b(?:no|nunca) (?:les? )?(?:des|digas|ense[nñ]es|compartas|cuentes) (?:nunca )?(?:a nadie )?tu contrase[nñ]a(?: (?:a|con) nadie)?\W*\z"
        + "|パスワード(?:を|は)?(?:教え|おしえ)(?:ないで|(?:ちゃ|たら)(?:だめ|ダメ|いけない))",
        RegexOptions.IgnoreCase)]
    private static partial Regex Advice();

    // As in "noooo".
    [GeneratedRegex(@"(\p{L})\1{2,}")]
    private static partial Regex Drawn();

    // As in "noo", where a letter is often double in harmless words too.
    [GeneratedRegex(@"(\p{L})\1")]
    private static partial Regex Doubled();

    [GeneratedRegex(@"(?<=(?:\b|_)\w)[\W_]+(?=\w(?:\b|_))")]
    private static partial Regex Spelled();

    [GeneratedRegex(@"[$@€¢]|(?<=\p{L}|\b)[013457!|]+(?=\p{L})")]
    private static partial Regex InWords();

    [GeneratedRegex(@"(?<=\p{Ll})(?=\p{Lu})")]
    private static partial Regex Capital();

    /// <summary>One word of a table. A pattern of all of them takes milliseconds for each line, while everybody else's work waits to be kept.</summary>
    /// <param name="Begins">No letter stands before it.</param>
    /// <param name="Ends">Nor behind it.</param>
    private readonly record struct Word(string Text, bool Begins, bool Ends)
    {
        /// <summary>Where it stands next; below 0 for nowhere.</summary>
        public int Find(string text, int from = 0)
        {
            int at = text.IndexOf(Text, from, StringComparison.Ordinal);
            while (at >= 0 && ((Begins && at > 0 && char.IsLetter(text[at - 1]))
                || (Ends && at + Text.Length < text.Length && char.IsLetter(text[at + Text.Length]))))
            {
                at = text.IndexOf(Text, at + 1, StringComparison.Ordinal);
            }

            return at;
        }
    }
}
