/*
 * Parses one recipe line into an id, a list of colours and a dictionary of options, and answers
 * questions about them. Bare words that are dyes become colours, and the remaining ones become
 * flags, which are options with empty text. Merging and dyeing build new pieces and leave their
 * sources as they were.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>One line of an outfit's recipe: a garment, its colours in order, its numbers and its flags.</summary>
internal sealed class Piece
{
    private readonly Dictionary<string, string> _options = [];
    private List<Color> _colors = [];

    public Piece(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // The line needs at least one word, since the id is taken without a check.
        Id = words[0];
        Name = Id.Split('.')[0];
        foreach (string word in words.Skip(1))
        {
            string[] pair = word.Split('=', 2);
            if (pair.Length == 2)
            {
                _options[pair[0]] = pair[1];
            }
            else if (Dyes.TryGet(word, out var color))
            {
                _colors.Add(color);
            }
            else
            {
                _options[word] = "";
            }
        }
    }

    /// <summary>
    /// Options of the second piece win one by one, but its colours, if it has some, replace the
    /// whole list.
    /// </summary>
    public Piece(Piece garment, Piece over)
    {
        (Id, Name) = (garment.Id, garment.Name);
        foreach (var (option, value) in garment._options.Concat(over._options))
        {
            _options[option] = value;
        }

        _colors = over._colors.Count > 0 ? over._colors : garment._colors;
    }

    public Piece Dyed(Color color)
    {
        // An id alone carries no options or colours, so this merge is a plain copy. Only the first
        // colour changes after it.
        var dyed = new Piece(this, new Piece(Id));
        dyed._colors = [color, .. _colors.Skip(1)];
        return dyed;
    }

    /// <summary>First word of the line, such as "top.jacket".</summary>
    public string Id { get; }

    /// <summary>Kind of garment: the id up to a dot, such as "top".</summary>
    public string Name { get; }

    /// <summary>
    /// A number past the end gives the last colour, so a piece with one colour uses it for its
    /// trims too.
    /// </summary>
    public Color Color(int number = 0) => _colors.Count == 0 ? Dyes.White : _colors[Math.Min(number, _colors.Count - 1)];

    public Color Color(string option, Color usual) => _options.TryGetValue(option, out string? text) && Dyes.TryGet(text, out var color) ? color : usual;

    public bool Has(string flag) => _options.ContainsKey(flag);

    public float Number(string option, float usual) =>
        _options.TryGetValue(option, out string? text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : usual;

    public string Text(string option, string usual = "") => _options.GetValueOrDefault(option, usual);
}
