using System.Globalization;

namespace Kobura.Protocol.Texts;

/// <summary>
/// A line of a <see cref="TextTable"/>. It can be read as "field = value", as cells between "|", or as a text.
/// A line in the wrong format causes a <see cref="FormatException"/> with its number.
/// </summary>
public sealed class TextLine(string text, string source, int number)
{
    private readonly int _equals = text.IndexOf('=');
    private string[]? _cells;

    public string Text => text;

    public string Field => _equals > 0 ? text[.._equals].TrimEnd() : throw Fault("is no field with a value");

    public string Value => _equals > 0 ? text[(_equals + 1)..].TrimStart() : throw Fault("is no field with a value");

    public IReadOnlyList<string> Cells => _cells ??= text.Split('|', StringSplitOptions.TrimEntries);

    public string this[int cell] => cell < Cells.Count ? Cells[cell] : throw Fault($"has {Cells.Count} cells, {cell + 1} are needed");

    public int Number(int cell) =>
        int.TryParse(this[cell], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw Fault($"needs a number instead of \"{this[cell]}\"");

    public FormatException Fault(string what) => new($"{source}, line {number} {what}: {text}");
}
