namespace Kobura.Protocol.Texts;

/// <summary>The lines under one head of a <see cref="TextTable"/>.</summary>
public sealed class TextBlock(string name, string about)
{
    private readonly List<TextLine> _lines = [];

    public string Name => name;

    /// <summary>What stands behind the name in the head.</summary>
    public string About => about;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>The field's first value; empty if the block lacks it.</summary>
    public string this[string field] => All(field).FirstOrDefault("");

    /// <summary>All values of a field that may stand several times.</summary>
    public IEnumerable<string> All(string field) => _lines.Where(l => l.Field == field).Select(static l => l.Value);

    internal void Add(TextLine line) => _lines.Add(line);
}
