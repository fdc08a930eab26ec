using System.Text.RegularExpressions;

namespace Kobura.Game.Foundation;

/// <summary>
/// What is written on screens in another language. The English text itself is the key; numbers and names between
/// quotation marks in it are "{}" in key and translation, and keep their order. Long texts are looked up by paragraphs.
/// </summary>
public sealed partial class ScreenTexts(Dictionary<string, string> texts)
{
    private const string Part = "{}";
    private const string Paragraph = "\n\n";
    private const int MostKnown = 2000;

    // How the language writes this number tells how it writes all.
    private const string Half = "0.5";
    private readonly Dictionary<string, string> _known = [];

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
            return WithPoint(text);
        }

        int next = 0;
        return Regex.Replace(pattern, Regex.Escape(Part), _ => next < parts.Count ? Named(parts[next++].Value) : "");
    }

    /// <summary>Things of the game have names in each language, others only their own.</summary>
    private string Named(string part) => part[0] == '"' && texts.TryGetValue(part[1..^1], out string? name) ? $"\"{name}\"" : WithPoint(part);

    private string WithPoint(string text) => Decimal().Replace(text, $"${{1}}{texts.GetValueOrDefault(Half, Half)[1]}$2");

    /// <summary>A number with one point in it, at the start of a text.</summary>
    [GeneratedRegex("^([+-]?\\d+)\\.(\\d+)(?![.\\d])")]
    private static partial Regex Decimal();

    [GeneratedRegex("\"[^\"]*\"|(?<!\\w)'(?:[^']|(?<=\\w)'(?=\\w))*'(?!\\w)|\\d[\\d.,:-]*\\d|\\d")]
    private static partial Regex Parts();
}
