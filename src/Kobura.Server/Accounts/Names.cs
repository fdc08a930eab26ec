using System.Linq.Expressions;
using System.Text;
using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Accounts;

/// <summary>What a player may be called, and names for those who have not chosen one.</summary>
public sealed partial class Names
{
    private const string Marked = "àáâãäåçèéêëìíîïñòóôõöùúûüýÿß", Plain = "aaaaaaceeeeiiiinooooouuuuyys";

    /// <summary>What others leave off at the end of names.</summary>
    internal static readonly char[] Unsaid = [.. "0123456789 _.-"];

    // What others add to the name of whom they like or look up to.
    private static readonly string[] Endearments =
        [.. new[] { "ちゃん", "くん", "さん", "さま", "たん", "っち", "せんぱい", "先輩", "君", "様", "chen", "lein", "i", "y" }.Select(Key)];

    // Each digit looks like the capital at the same place.
    private const string Digits = "0258", Capitals = "DZSB";

    // Japanese characters that look like a syllable.
    private const string Alike = "二力口一夕工八卜千", Syllables = "ニカロータエハトチ";

    private static readonly Encoding Standard = CodePagesEncodingProvider.Instance.GetEncoding("shift_jis")!;

    // Syllables of half the width, in the order of their codes.
    private const string Narrow = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

    // From a syllable of the one script to the same of the other.
    private const int ToKatakana = 'ァ' - 'ぁ';

    // Characters that the game draws almost like one that stands in names or offices, which follows each.
    private const string Twins = "冨富動勤鴫嶋徽徹憤慎慣慎請晴耀曜躍曜曙曜檀榎模横橘橋穀毅澗潤臆瞳菅管罵篤縁緑繊織識織輿興墓菖蓬蓮薗蘭鎌謙雲雪露霞震霞霧霞酸駿鷺鷲麓麗寵龍顛順"
        + "還運遭運遍運遷運這運逼運連運遣運閲関開関閤関閣関閏関官営宮営讐警又ヌ三ミ";

    // What players read over, or take for each other, in a key. Small syllables look like large ones, a small ring like two strokes, and some signs like others.
    private static readonly (string Read, string As)[] Lookalikes =
    [
        (" ", ""), (".", ""), ("-", ""), ("_", ""), ("l", "i"), ("1", "i"), ("0", "o"), ("rn", "m"), ("vv", "w"), ("q", "g"),
        .. "ァアィイゥウェエォオッツャヤュユョヨヮワヵカヶケパバピビプブペベポボ才オ末未土士巳己入人烏鳥荻萩粟栗干チ問間ソン責貴王玉雷雪袖柚埋理犬大輸輪描猫宰幸忘志冶治蜂峰侮梅悔海挑桃束東"
            .Concat(Twins).Chunk(2)
            .Select(static pair => (pair[0].ToString(), pair[1].ToString())),
    ];

    // How names are written where there are no such letters.
    private static readonly (string Letter, string As)[] Rare = [("ä", "ae"), ("ö", "oe"), ("ü", "ue"), ("ß", "ss")];

    // Words begin with them, also beside another name, as in "Admin Rin" or "AdminRin".
    private static readonly string[] Offices = [.. new[] { "admin", "moderator", "moderador", "moderación" }.Select(Read)];

    // Children would tell them their password, too.
    private static readonly string[] Makers =
    [
        "support", "soporte", "kundendienst", "kundenservice", "sysadmin", "developer", "developers", "gamemaster", "helpdesk", "entwickler",
        "entwicklerin", "betreiber", "spielleiter", "spielleitung", "desarrollador", "desarrolladora",
        "開発者", "ゲームマスター",
    ];

    // As players read it.
    private const string Game = "kobura";

    // Where children look for help with their accounts.
    private static readonly string[] Helpful =
    [
        .. new[]
        {
            Game, "support", "soporte", "kundendienst", "kundenservice", "helpdesk", "サポート", "事務局", "password", "passwort", "contraseña", "パスワード",
            "account", "konto", "cuenta", "アカウント", "login",
        }.Select(Read),
    ];

    private static readonly HashSet<string> OfStaff =
    [
        .. new[]
        {
            "adm", "mod", "mods", "moderation", "staff", "team", "official", "kobura", "koburateam", "koburaadmin", "koburasupport", "server", "system",
            "schoolradio", "schulradio", "radioescolar", "校内放送", "verwaltung", "スタッフ", "サポート", "事務局", "dev", "devs", "gm",
        }.Concat(Makers).Select(Read),
    ];

    // Also beside another name, as in "Mod Rin" or "Kobura Help": a player is no thing that can have or be such.
    private static readonly HashSet<string> Titles = [.. new[] { "adm", "mod", "mods", "staff", "kobura" }.Concat(Makers).Select(Read)];

    private static readonly string JapaneseSupport = Read("サポート");

    // What somebody looks after in a game, and who does or how they write: "Safety Team", "Kundenbetreuung", "System Message". "Dev" alone is a first name.
    private static readonly string Cares = AnyOf(
        "kobura", "safety", "security", "dev", "development", "game", "server", "system", "customer", "client", "account", "accounts", "community", "trust", "technical",
        "help", "password", "login", "sicherheit", "sicherheits", "entwicklung", "entwicklungs", "entwickler", "spiel", "spiele", "kunden", "konto", "technik",
        "hilfe", "jugendschutz", "kinderschutz", "passwort", "seguridad", "desarrollo", "juego", "sistema", "cliente", "clientes", "cuenta", "cuentas",
        "comunidad", "técnico", "ayuda", "contraseña", "official", "offizieller", "offizielles", "oficial", "安全", "開発", "制作", "お客様", "お客さま", "カスタマー",
        "アカウント", "セキュリティ", "システム", "問い合わせ", "パスワード", "サポート"),
        Carers = AnyOf(
            "team", "service", "services", "center", "centre", "department", "desk", "care", "security", "manager", "officer", "owner", "creator", "dev",
            "message", "notice", "info", "account", "check", "master", "dienst", "abteilung", "zentrale", "betreuung", "sicherheit", "besitzer", "besitzerin",
            "chef", "chefin", "entwickler", "nachricht", "konto", "prüfung", "equipo", "servicio", "atención", "centro", "departamento", "dueño", "dueña", "creador",
            "creadora", "mensaje", "cuenta",
            "recovery", "reset", "verification", "help", "alert", "warning", "wiederherstellung", "verifizierung", "hilfe", "warnung", "recuperación", "verificación",
            "ayuda", "alerta", "復旧", "復元", "認証", "ヘルプ", "警告", "チーム", "センター", "サービス", "窓口", "事務局", "メッセージ");

    // In either order, as in "Equipo de Seguridad".
    private static readonly Regex Carer = new(
        $"(?<![a-z])(?:{Cares}_?{Carers}|{Carers}_?(?:{AnyOf("de", "del", "la", "al", "a", "der", "des", "vom", "für", "of", "the")}_)*{Cares})(?![a-z])");

    // Japanese names have no gaps.
    private static readonly string[] JapaneseOffices = [.. new[] { "運営", "管理者", "管理人", "公式", "モデレータ", "アドミン" }.Select(Read)];

    /// <summary>Both words of the names in each language; the first language is for all who speak none of them.</summary>
    private readonly (string Language, string[] First, string[] Second)[] _words =
        [.. TextTable.Read("names", "server").Blocks.Select(static b => (b.Name, b["first"].Split(' '), b["second"].Split(' ')))];

    /// <summary>
    /// Letters of western Europe and digits, joined by single signs, or Japanese ones, of which two are enough: names stand in
    /// messages and lists that split at other signs, and nobody can pass for another player with a look-alike letter.
    /// </summary>
    public static bool IsAllowed(string name) => (name.Length is >= 3 and <= 30 && Allowed().IsMatch(name)) || IsJapanese(name);

    /// <summary>Whether it would do, if only the game could draw all of its characters.</summary>
    public static bool IsRare(string name) => Japanese().IsMatch(name) && !IsAllowed(name);

    /// <summary>Whether such letters stand in names, and none that only look like them.</summary>
    public static bool HasOwnLetters(string letters) => letters.All(static c => Allowed().IsMatch($"{c}") || IsJapanese($"ア{c}"));

    /// <summary>A name as it is compared: "Jörgen" and "jorgen" are the same, "さくら", "サクラ" and "ｻｸﾗ" too.</summary>
    public static string Key(string name) => string.Concat(name.ToLowerInvariant().Select(static c =>
        Marked.IndexOf(c) is >= 0 and var i ? Plain[i]
        : Alike.IndexOf(c) is >= 0 and var j ? Syllables[j]
        : c is >= 'ぁ' and <= 'ゖ' ? (char)(c + ToKatakana)
        : Wide(c)));

    /// <summary>The usual syllable for one of half the width.</summary>
    internal static char Wide(char c) => c is >= 'ｦ' and <= 'ﾝ' ? Narrow[c - 'ｦ'] : c;

    /// <summary>A key without what others leave off.</summary>
    internal static string Said(string key) => key.TrimEnd(Unsaid);

    /// <summary>A key without what friends add to it: they call "さくら" "さくらちゃん", Katharina "Kathi", Stefanie "Steffi" and Nicole "Nicki".</summary>
    internal static string WithoutEndearment(string key)
    {
        if (Array.Find(Endearments, e => key.Length > e.Length + (e[0] > 'ÿ' ? 1 : 2) && key.EndsWith(e, StringComparison.Ordinal)) is not { } added)
        {
            return key;
        }

        string bare = key[..^added.Length];
        return bare.Length > 3 && (bare[^1] == bare[^2] || bare.EndsWith("ck", StringComparison.Ordinal)) ? bare[..^1] : bare;
    }

    /// <summary>A key without what stands between its words: many write "Sunny Otter" for "SunnyOtter".</summary>
    internal static string InOne(string key) => string.Concat(key.Where(char.IsLetterOrDigit));

    /// <summary>A name without letters that only some languages have: "Jörg Weiß" is also written "Joerg Weiss".</summary>
    internal static string SpelledOut(string name) => Rare.Aggregate(name, static (text, l) => text.Replace(l.Letter, l.As, StringComparison.OrdinalIgnoreCase));

    /// <summary>All that players can read in names that are the same when they are spelled out.</summary>
    /// <param name="read">What they read in it then.</param>
    internal static string[] Spellings(string read) => SecondLetter().Matches(read).Take(5).Reverse()
        .Aggregate(new[] { read }, static (all, second) => [.. all, .. all.Select(text => text.Remove(second.Index, 1))]);

    /// <summary>Finds the keys of names that nobody can tell from that one: "MiIa" is no other than "Mila", nor "Anna.323" than "Anna323".</summary>
    public static Expression<Func<string, bool>> ReadsLike(string name)
    {
        string wanted = Read(name);
        bool isJapanese = wanted.Any(static c => c > 'ÿ');
        var key = Expression.Parameter(typeof(string));

        // The database looks at all names, so only for what can lead to this one. Each other way to look has to be compiled, and takes the place of somebody
        // else's query: so there are few, and the name is a value.
        var read = ReadIn(key, Lookalikes.Where(l => wanted.Contains(l.As, StringComparison.Ordinal) || (isJapanese && l.As[0] > 'ÿ')));
        Expression<Func<string>> value = () => wanted;
        return Expression.Lambda<Func<string, bool>>(Expression.Equal(read, value.Body), key);
    }

    /// <summary>Has the database read names, however many there are.</summary>
    /// <param name="field">Where the record has the key of one, or what was read in it before.</param>
    internal static Expression<Func<T, string>> ReadKeys<T>(string field)
    {
        var record = Expression.Parameter(typeof(T));
        return Expression.Lambda<Func<T, string>>(ReadIn(Expression.Property(record, field), Lookalikes), record);
    }

    private static Expression ReadIn(Expression key, IEnumerable<(string Read, string As)> lookalikes)
    {
        var replace = ((Func<string, string, string>)"".Replace).Method;
        return lookalikes.Aggregate(key, (text, l) => Expression.Call(text, replace, Expression.Constant(l.Read), Expression.Constant(l.As)));
    }

    /// <summary>
    /// The name, and what players see in it though its key is another: a "ß", which counts as an "s", looks like a "B", and a nought like a "D", too. So do
    /// some other digits and capitals, "cl" and "d", "rm" and "nn", "IVI" and "M", and "O" and "Q" where a name can have either: "Owen" is no "Qwen", which reads like "Gwen".
    /// And nobody counts the letters of "Lillly".
    /// </summary>
    public static IEnumerable<string> Seen(string name)
    {
        string bold = name.Replace('ß', 'B');
        return new[]
        {
            name, bold, DigitAhead().Replace(bold, AsCapital), InnerB().Replace(name, "ß"), LastDigit().Replace(name, AsCapital),
            LastCapital().Replace(name, static found => $"{Digits[Capitals.IndexOf(found.Value[0])]}"),
            name.Replace("cl", "d", StringComparison.Ordinal), name.Replace("d", "cl", StringComparison.Ordinal), name.Replace('Q', 'O'),
            name.Replace("rm", "nn", StringComparison.Ordinal), name.Replace("nn", "rm", StringComparison.Ordinal),
            name.Replace("Ou", "Qu", StringComparison.Ordinal).Replace("Oa", "Qa", StringComparison.Ordinal), Strokes().Replace(name, "M"),
            Thrice().Replace(name.Replace('I', 'l'), "$1$1"),
        }.Distinct();

        static string AsCapital(Match found) => $"{Capitals[Digits.IndexOf(found.Value[0])]}";
    }

    /// <summary>Whether players would take who is called like that for somebody who looks after the game.</summary>
    public static bool IsNameOfStaff(string name) =>
        (IsOfStaff(name) && Said(Key(name)) != "dev") || Read(name).EndsWith(JapaneseSupport, StringComparison.Ordinal) || Carer.IsMatch(InWords(name))
            || WordsOf(name).Any(static word => Readings(word).Any(Titles.Contains));

    /// <summary>The same for who has that beside the name, or whose clan is called so.</summary>
    public static bool IsOfStaff(string text) => IsOffice(text) || IsThingOfStaff(text) || IsGame(text);

    private static bool IsOffice(string text) => NamesOffice(text) || Readings(Wording.Latin(text)).Any(OfStaff.Contains)
        || (WordsOf(text) is { Length: > 0 } words && Array.TrueForAll(words, static word => Readings(word).Any(OfStaff.Contains)))
        || Array.TrueForAll(Carer.Replace(InWords(text), "team").Split('_'), OfStaff.Contains);

    /// <summary>
    /// The same for a room, a pet or a trade, which can be called "Server" or "Game Center": players can't. Children would tell their password to whom they
    /// meet in "Kobura Support".
    /// </summary>
    public static bool IsThingOfStaff(string name)
    {
        // Without the digits at the end.
        string read = Readings(Wording.Latin(name))[1];
        return NamesOffice(name)
            || (IsOffice(Article().Replace(name, "")) && !IsGame(name) && Array.Exists(Helpful, read.Contains))
            || (read.Contains(Game, StringComparison.Ordinal) && WordsOf(name).SelectMany(Readings).Any(static word => word != Game && Titles.Contains(word)));
    }

    /// <summary>Whether it is called like the game or its server, as in "Our Kobura".</summary>
    private static bool IsGame(string name) => Readings(Wording.Latin(Article().Replace(name, "")))[1] is Game or $"{Game}server";

    /// <summary>Whether it tells of such an office, as "Admin's room" does.</summary>
    private static bool NamesOffice(string name)
    {
        name = Wording.Latin(name);
        return Array.Exists(JapaneseOffices, Read(name).Contains)
            || WordsOf(name).Append(name).SelectMany(Readings)
                .Any(static word => Array.Exists(Offices, office => word.StartsWith(office, StringComparison.Ordinal)));
    }

    internal static string[] WordsOf(string name) => [.. Word().Matches(Wording.Latin(name)).Select(static word => word.Value)];

    /// <summary>As players read them, with a stroke between.</summary>
    private static string InWords(string name) => string.Join('_', WordsOf(name).Select(static word => Readings(word.TrimEnd([.. "0123456789"]))[^1]));

    private static string AnyOf(params string[] words) => $"(?:{string.Join('|', words.Select(Read))})";

    /// <summary>A digit can stand for a letter or for nothing.</summary>
    private static string[] Readings(string name) =>
        [Read(string.Concat(name.Where(char.IsLetter))), Read(name.TrimEnd([.. "0123456789"])), Read(name.Replace('3', 'e').Replace('4', 'a').Replace('5', 's'))];

    /// <summary>A name as players read it.</summary>
    public static string Read(string name) => Lookalikes.Aggregate(Key(name), static (text, l) => text.Replace(l.Read, l.As, StringComparison.Ordinal));

    /// <summary>A friendly name such as "SunnyOtter48213", in the player's language ("de") if there are words for it.</summary>
    public string Make(string language = "")
    {
        var (_, first, second) = _words[Math.Max(0, Array.FindIndex(_words, w => w.Language == language))];
        return $"{first[Random.Shared.Next(first.Length)]}{second[Random.Shared.Next(second.Length)]}{Random.Shared.Next(10_000, 100_000)}";
    }

    /// <summary>
    /// Whether the game has that letter of western Europe or Japan: of the Japanese characters those of the first level of this standard. All that it lacks look alike.
    /// </summary>
    internal static bool IsDrawn(char c) => c < '\u0180' || c is >= 'ぁ' and <= 'ヿ' || Standard.GetBytes([c]) switch
    {
        [var one] => one > 0x7F,
        [var row, var cell] => ((row << 8) | cell) is <= 0x9872 and var code && (c < '一' || code >= 0x889F),
        _ => false,
    };

    private static bool IsJapanese(string name) => Japanese().IsMatch(name) && name.All(IsDrawn);

    [GeneratedRegex("^[A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+([ _.-][A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+)*\\z")]
    private static partial Regex Allowed();

    [GeneratedRegex("(?<=[aou])e|(?<=s)s")]
    private static partial Regex SecondLetter();

    // A capital begins a new one.
    [GeneratedRegex(@"\p{Lu}?[^\p{Lu}\W_]+|[\p{Lu}\d]+")]
    private static partial Regex Word();

    // As in "The Kobura Team".
    [GeneratedRegex(@"^\W*(?:the|our|your|das|der|die|unser|euer|dein|el|la|nuestro|tu) ", RegexOptions.IgnoreCase)]
    private static partial Regex Article();

    // As in "IVIarie".
    [GeneratedRegex("[Il1]V[Il1]")]
    private static partial Regex Strokes();

    [GeneratedRegex(@"([a-zß-ÿ])\1{2,}", RegexOptions.IgnoreCase)]
    private static partial Regex Thrice();

    // Behind letters it is a number.
    [GeneratedRegex(@"[0258](?=\p{L})")]
    private static partial Regex DigitAhead();

    [GeneratedRegex(@"(?<=\p{L})[258](?![\p{L}\d])")]
    private static partial Regex LastDigit();

    [GeneratedRegex(@"(?<=\p{L})[ZSB](?![\p{L}\d])")]
    private static partial Regex LastCapital();

    [GeneratedRegex(@"(?<=\p{Ll})B")]
    private static partial Regex InnerB();

    [GeneratedRegex("^[ぁ-ゖァ-ヶー々一-龠][ぁ-ゖァ-ヶー々一-龠0-9]{1,29}\\z")]
    private static partial Regex Japanese();
}
