using System.Text.RegularExpressions;

namespace Kobura.Stage;

/// <summary>
/// What is written on screens in another language. The English text itself is the key; numbers and names between
/// quotation marks in it are "{}" in key and translation, and keep their order; so is anything else that has been put in, as long
/// as enough of the key stands around it. Long texts are looked up by paragraphs.
/// </summary>
public sealed partial class ScreenTexts(Dictionary<string, string> texts)
{
    private const string Part = "{}";
    private const string Paragraph = "\n\n";

    /// <summary>Most translations that are kept ready.</summary>
    private const int MostKnown = 2000;

    // Least letters of a key around a changing part, and most letters of such a part. With fewer letters a key would fit any text.
    private const int FewestLetters = 4;
    private const int LongestPart = 40;

    // How the language writes this number tells how it writes all.
    private const string Half = "0.5";

    // How it sets this in quotation marks does, too.
    private const string Quoted = "\"{}\"";
    private readonly Dictionary<string, string> _known = [];

    // What stands around the parts of each key; the keys that say most come first.
    private readonly (string[] Around, string Said)[] _patterns = [.. texts
        .Where(static t => t.Key.Contains(Part, StringComparison.Ordinal))
        .Select(static t => (Around: t.Key.Split(Part), t.Value))
        .Where(static t => t.Around.Sum(static a => a.Count(char.IsLetter)) >= FewestLetters)
        .OrderByDescending(static t => t.Around.Sum(static a => a.Length))];

    /// <summary>The same for whole texts without changing parts, and for any thread.</summary>
    public string Written(string text) => texts.GetValueOrDefault(text, text);

    /// <summary>The text in this language; one without a translation stays as it is.</summary>
    public string Say(string text)
    {
        if (texts.TryGetValue(text, out string? said) || _known.TryGetValue(text, out said))
        {
            return said;
        }

        if (_known.Count >= MostKnown)
        {
            _known.Clear();
        }

        return _known[text] = Fill(text);
    }

    private string Fill(string text)
    {
        if (texts.TryGetValue(text.Trim(), out string? whole))
        {
            return whole;
        }

        if (text.Contains(Paragraph, StringComparison.Ordinal))
        {
            return string.Join(Paragraph, text.Split(Paragraph).Select(Fill));
        }

        var parts = Parts().Matches(text);
        if (parts.Count == 0 || !texts.TryGetValue(Parts().Replace(text, Part), out string? pattern))
        {
            return FillAny(text) ?? (parts is [var only] && only.Length == text.Length ? Named(text) : WithPoint(text));
        }

        return Put([.. parts.Select(p => Named(p.Value))], pattern);
    }

    private static string Put(IReadOnlyList<string> parts, string pattern)
    {
        int next = 0;
        return Regex.Replace(pattern, Regex.Escape(Part), _ => next < parts.Count ? parts[next++] : "");
    }

    /// <summary>For parts without quotation marks, such as a name at the start; null if no key fits around them.</summary>
    private string? FillAny(string text)
    {
        foreach (var (around, said) in _patterns)
        {
            if (text.StartsWith(around[0], StringComparison.Ordinal) && text.EndsWith(around[^1], StringComparison.Ordinal) && PartsBetween(around, text) is { } parts)
            {
                return Put([.. parts.Select(Named)], said);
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
            if (to <= from || to - from > LongestPart)
            {
                return null;
            }

            parts.Add(text[from..to]);
            from = to + around[i].Length;
        }

        return parts;
    }

    /// <summary>Things of the game have names in each language, others only their own.</summary>
    private string Named(string part)
    {
        if (part[0] is not ('"' or '\'') || part[^1] != part[0] || part.Length < 2)
        {
            return WithPoint(part);
        }

        string name = texts.GetValueOrDefault(part[1..^1], part[1..^1]);
        return texts.TryGetValue(Quoted, out string? marks) ? marks.Replace(Part, name, StringComparison.Ordinal) : part[0] + name + part[^1];
    }

    private string WithPoint(string text) => Decimal().Replace(text, $"${{1}}{texts.GetValueOrDefault(Half, Half)[1]}$2");

    /// <summary>A number with one point in it, at the start of a text.</summary>
    [GeneratedRegex("^([+-]?\\d+)\\.(\\d+)(?![.\\d])")]
    private static partial Regex Decimal();

    [GeneratedRegex("\"[^\"]*\"|(?<!\\w)'(?:[^']|(?<=\\w)'(?=\\w))*'(?!\\w)|\\d[\\d.,:-]*\\d|\\d")]
    private static partial Regex Parts();
}
