using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <summary>Something that players can place, from the table "things-to-place".</summary>
/// <param name="Name">Stands in saved maps.</param>
/// <param name="Text">What players read.</param>
/// <param name="Least">The smallest size, along each axis.</param>
/// <param name="Most">The largest size.</param>
public sealed record ThingKind(string Name, string Department, string Text, string Template, float Least, float Most)
{
    private static readonly Lazy<IReadOnlyList<ThingKind>> Table = new(static () =>
        [.. TextTable.Read("things-to-place").Blocks.SelectMany(static b => b.Lines.Select(l => Read(b.Name, l)))]);

    private static readonly Lazy<Dictionary<string, ThingKind>> ByName = new(static () => All.ToDictionary(static k => k.Name));

    public static IReadOnlyList<ThingKind> All => Table.Value;

    public static ThingKind? Find(string name) => ByName.Value.GetValueOrDefault(name);

    private static ThingKind Read(string department, TextLine line)
    {
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        float[] sizes = parts.Length == 3 ? [.. parts[2].Split(' ').Select(static s => float.Parse(s, CultureInfo.InvariantCulture))] : [];
        return sizes.Length == 2 ? new ThingKind(line.Field, department, parts[0], parts[1], sizes[0], sizes[1]) : throw line.Fault("needs a text, a template and two sizes");
    }
}
