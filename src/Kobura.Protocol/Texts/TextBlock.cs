/*
 * Keeps the lines of a named block in the order of adding. A field can occur repeatedly: All gives
 * each value, the indexer only the first.
 */
namespace Kobura.Protocol.Texts;

public sealed class TextBlock(string name, string about)
{
    private readonly List<TextLine> _lines = [];

    public string Name => name;

    /// <summary>The text after the name in the head.</summary>
    public string About => about;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>
    /// A missing field gives an empty text, not null.
    /// </summary>
    public string this[string field] => All(field).FirstOrDefault("");

    public IEnumerable<string> All(string field) => _lines.Where(l => l.Field == field).Select(static l => l.Value);

    internal void Add(TextLine line) => _lines.Add(line);
}
