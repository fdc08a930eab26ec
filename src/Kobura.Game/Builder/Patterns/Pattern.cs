using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Builder;

/// <param name="Key">Key in saved maps and things.</param>
/// <param name="Group">"Pictures" fit on anything, "Surfaces" are the materials of houses, and "Cubes" the sides of cubes.</param>
/// <param name="Count">Repetitions along each side of the picture; for rays, spots and confetti their number in the whole picture.</param>
public sealed record Pattern(string Key, string Text, string Group, string Shape, int Count, IReadOnlyList<Color> Colors)
{
    private static readonly Lazy<IReadOnlyList<Pattern>> Table = new(static () =>
        [.. TextTable.Read("patterns").Blocks.SelectMany(static b => b.Lines.Select(l => Read(b.Name, l)))]);

    private static readonly Lazy<Dictionary<string, Pattern>> ByKey = new(static () => All.ToDictionary(static p => p.Key));

    private readonly Lazy<Texture> _texture = new(() => new Texture(PatternPainter.Paint(Shape, Count, Colors), Key) { Repeats = true });

    public static IReadOnlyList<Pattern> All => Table.Value;

    public static IReadOnlyList<Pattern> Pictures { get; } = [.. All.Where(static p => p.Group == "Pictures")];

    /// <summary>Empty if the text tells how the pattern looks.</summary>
    public string Description { get; private init; } = "";

    public string DescriptionOrText => Description.Length > 0 ? Description : Text;

    public string Title => Description.Length > 0 ? $"{TranslationManager.Instance.Translate(Text)}: {TranslationManager.Instance.Translate(Description)}" : Text;

    public Texture Texture => _texture.Value;

    public static Pattern? Find(string key) => ByKey.Value.GetValueOrDefault(key[(key.LastIndexOf('/') + 1)..]);

    private static Pattern Read(string group, TextLine line)
    {
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        if (parts.Length is not (3 or 4))
        {
            throw line.Fault("needs a text, a shape and colours, and may say what one sees");
        }

        string[] shape = parts[1].Split(' ');
        var colors = parts[2].Split(' ').Select(static c => Color.FromHex("#" + c));
        return new Pattern(line.Field, parts[0], group, shape[0], shape.Length > 1 ? int.Parse(shape[1], CultureInfo.InvariantCulture) : 1, [.. colors])
        {
            Description = parts.ElementAtOrDefault(3) ?? "",
        };
    }
}
