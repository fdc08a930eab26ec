namespace Kobura.Game.Foundation;

/// <summary>
/// One entry of a table in which each has many fields:
/// <code>
/// [name]
/// field = value
/// </code>
/// A field may stand several times. Lines that begin with "#" are notes.
/// </summary>
public sealed class TextBlock(string name)
{
    private readonly List<(string Field, string Value)> _lines = [];

    public string Name => name;

    /// <summary>All fields in their order.</summary>
    public IReadOnlyList<(string Field, string Value)> Lines => _lines;

    /// <summary>The field's first value; empty if the entry lacks it.</summary>
    public string this[string field] => All(field).FirstOrDefault("");

    public IEnumerable<string> All(string field) => _lines.Where(l => l.Field == field).Select(static l => l.Value);

    /// <summary>Throws a <see cref="FormatException"/> that names the line which is neither a head, a field nor a note.</summary>
    public static IReadOnlyList<TextBlock> Read(string text)
    {
        var blocks = new List<TextBlock>();
        int number = 0;
        foreach (string line in text.Split('\n').Select(static l => l.Trim()))
        {
            number++;
            if (line.Length == 0 || line[0] == '#')
            {
                continue;
            }

            string[] halves = line.Split('=', 2, StringSplitOptions.TrimEntries);
            if (line is ['[', .. var head, ']'])
            {
                blocks.Add(new TextBlock(head));
            }
            else if (halves.Length == 2 && blocks.Count > 0)
            {
                blocks[^1]._lines.Add((halves[0], halves[1]));
            }
            else
            {
                throw new FormatException($"Line {number} is no field of an entry: {line}");
            }
        }

        return blocks;
    }
}
