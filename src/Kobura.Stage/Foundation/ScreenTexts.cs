using System.Text.RegularExpressions;

namespace Kobura.Stage;

/// <summary>
/// Translations of the texts on screens. The English text is the key. "{}" in a key stands for a part that changes: a number, a name in quotation
/// marks, or any other words if the key has enough letters besides. The translation shows these parts in the same order. Each paragraph of a long
/// text can have a key of its own.
/// </summary>
public sealed partial class ScreenTexts(Dictionary<string, string> texts)
{
    private const string Placeholder = "{}";
    private const string ParagraphBreak = "\n\n";

    private const int MostCachedTexts = 2000;

    // With fewer letters around its changing parts, a key would fit almost any text.
    private const int LeastKeyLetters = 4;
    private const int MostPartCharacters = 40;

    // Its translation shows the language's decimal sign.
    private const string DecimalSample = "0.5";

    // Its translation shows the language's quotation marks.
    private const string QuotesSample = "\"{}\"";
    private readonly Dictionary<string, string> _cache = [];

    private readonly (string[] Around, string Said)[] _patterns = [.. texts
        .Where(static t => t.Key.Contains(Placeholder, StringComparison.Ordinal))
        .Select(static t => (Around: t.Key.Split(Placeholder), t.Value))
        .Where(static t => t.Around.Sum(static a => a.Count(char.IsLetter)) >= LeastKeyLetters)
        .OrderByDescending(static t => t.Around.Sum(static a => a.Length))];

    /// <summary>For a text without changing parts. Any thread can call it.</summary>
    public string TranslateFixed(string text) => texts.GetValueOrDefault(text, text);

    public string Translate(string text)
    {
        if (texts.TryGetValue(text, out string? said) || _cache.TryGetValue(text, out said))
        {
            return said;
        }

        if (_cache.Count >= MostCachedTexts)
        {
            _cache.Clear();
        }

        return _cache[text] = TranslateUncached(text);
    }

    private string TranslateUncached(string text)
    {
        if (texts.TryGetValue(text.Trim(), out string? whole))
        {
            return whole;
        }

        if (text.Contains(ParagraphBreak, StringComparison.Ordinal))
        {
            return string.Join(ParagraphBreak, text.Split(ParagraphBreak).Select(TranslateUncached));
        }

        var parts = Parts().Matches(text);
        if (parts.Count == 0 || !texts.TryGetValue(Parts().Replace(text, Placeholder), out string? pattern))
        {
            return TranslateByPattern(text) ?? (parts is [var only] && only.Length == text.Length ? TranslatePart(text) : WithDecimalSign(text));
        }

        return FillPattern([.. parts.Select(p => TranslatePart(p.Value))], pattern);
    }

    private static string FillPattern(IReadOnlyList<string> parts, string pattern)
    {
        int next = 0;
        return Regex.Replace(pattern, Regex.Escape(Placeholder), _ => next < parts.Count ? parts[next++] : "");
    }

    /// <summary>Translates a text whose changing parts are neither numbers nor in quotation marks. Null if no key fits.</summary>
    private string? TranslateByPattern(string text)
    {
        foreach (var (around, said) in _patterns)
        {
            if (text.StartsWith(around[0], StringComparison.Ordinal) && text.EndsWith(around[^1], StringComparison.Ordinal) && PartsBetween(around, text) is { } parts)
            {
                return FillPattern([.. parts.Select(TranslatePart)], said);
            }
        }

        return null;
    }

    private static List<string>? PartsBetween(string[] around, string text)
    {
        var parts = new List<string>();
        int from = around[0].Length;
        for (int i = 1; i < around.Length; i++)
        {
            bool isLast = i == around.Length - 1;
            int to = isLast ? text.Length - around[i].Length : from < text.Length ? text.IndexOf(around[i], from + 1, StringComparison.Ordinal) : -1;
            if (to <= from || to - from > MostPartCharacters)
            {
                return null;
            }

            parts.Add(text[from..to]);
            from = to + around[i].Length;
        }

        return parts;
    }

    private string TranslatePart(string part)
    {
        if (part[0] is not ('"' or '\'') || part[^1] != part[0] || part.Length < 2)
        {
            return WithDecimalSign(part);
        }

        string name = texts.GetValueOrDefault(part[1..^1], part[1..^1]);
        return texts.TryGetValue(QuotesSample, out string? marks) ? marks.Replace(Placeholder, name, StringComparison.Ordinal) : part[0] + name + part[^1];
    }

    private string WithDecimalSign(string text) => Decimal().Replace(text, $"${{1}}{texts.GetValueOrDefault(DecimalSample, DecimalSample)[1]}$2");

    [GeneratedRegex("^([+-]?\\d+)\\.(\\d+)(?![.\\d])")]
    private static partial Regex Decimal();

    [GeneratedRegex("\"[^\"]*\"|(?<!\\w)'(?:[^']|(?<=\\w)'(?=\\w))*'(?!\\w)|\\d[\\d.,:-]*\\d|\\d")]
    private static partial Regex Parts();
}
