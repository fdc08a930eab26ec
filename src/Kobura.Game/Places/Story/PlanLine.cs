/*
 * Splits one line of a plan into values, options and words, and turns them into numbers, points
 * and colours on request. The constructor only sorts the text; a missing value, a bad number or an
 * unknown colour shows up when it is read, as a FormatException made by the underlying TextLine.
 * Callers therefore have to read a field for it to be checked.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Places.Story;

/// <summary>
/// One line of a plan, such as <c>put = Bench 3 4 90 up:0.5 | words</c>: values in a fixed order, named options, and a text after the bar.
/// </summary>
internal sealed class PlanLine
{
    private readonly TextLine _line;
    private readonly List<string> _values = [];
    private readonly Dictionary<string, string> _options = [];

    public PlanLine(TextLine line)
    {
        _line = line;
        // Only the first bar divides the line, so further bars stay in the words.
        string[] halves = line.Value.Split('|', 2, StringSplitOptions.TrimEntries);
        Words = halves.Length > 1 ? halves[1] : "";
        foreach (string part in halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = part.IndexOf(':');
            // A colon in first place makes no option, so ":a" is a value. "up:0.5" gives the
            // option "up", "a:b:c" gives "a" with "b:c", and a repeated name keeps its last text.
            if (colon > 0)
            {
                _options[part[..colon]] = part[(colon + 1)..];
            }
            else
            {
                _values.Add(part);
            }
        }
    }

    public string Field => _line.Field;

    public string Words { get; }

    public int Count => _values.Count;

    public string this[int value] => value < Count ? _values[value] : throw Fault($"has {Count} values, {value + 1} are needed");

    public float Number(int value) => Parse(this[value]);

    /// <summary>
    /// The fallback covers only a missing value; one that is there but is no number still throws.
    /// </summary>
    public float Number(int value, float otherwise) => value < Count ? Parse(_values[value]) : otherwise;

    /// <summary>X and Z.</summary>
    public Vector2 Point(int value) => new(Number(value), Number(value + 1));

    public bool Has(string option) => _options.ContainsKey(option);

    public string Option(string name, string otherwise = "") => _options.GetValueOrDefault(name, otherwise);

    public float Number(string option, float otherwise = 0f) => _options.TryGetValue(option, out string? text) ? Parse(text) : otherwise;

    public Color Color(string option, Color otherwise) => _options.TryGetValue(option, out string? text) ? ColorOf(text) : otherwise;

    public Color ColorOf(string text) => Kit.Color(text) ?? throw Fault($"names no colour with \"{text}\"");

    public FormatException Fault(string what) => _line.Fault(what);

    /// <summary>
    /// The invariant culture keeps "0.5" readable on systems that write a decimal comma.
    /// </summary>
    private float Parse(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw Fault($"needs a number instead of \"{text}\"");
}
