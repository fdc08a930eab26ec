using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <summary>A kind of thing that players can place, from the table "things-to-place".</summary>
/// <param name="Name">Stands in saved maps.</param>
/// <param name="Department">The first choice in the catalogue.</param>
/// <param name="Group">The second.</param>
/// <param name="Text">What players read.</param>
/// <param name="Weight">How much it adds to a world, or to what somebody wears.</param>
/// <param name="Variants">Patterns in which it comes; none for a thing that has only its own look.</param>
public sealed record ThingKind(string Name, string Department, string Group, string Text, string Template, int Weight, IReadOnlyList<Pattern> Variants)
{
    /// <summary>Rooms with many players have none of it.</summary>
    public const string Water = "GROUND_WATER";

    private static readonly Lazy<IReadOnlyList<ThingKind>> Table = new(static () =>
        [.. TextTable.Read("things-to-place").Blocks.SelectMany(static b => b.Lines.Select(l => Read(b.Name, l)))]);

    private static readonly Lazy<Dictionary<string, ThingKind>> ByName = new(static () => All.ToDictionary(static k => k.Name));

    public static IReadOnlyList<ThingKind> All => Table.Value;

    /// <summary>In the order of the table.</summary>
    public static IEnumerable<string> Departments => All.Select(static k => k.Department).Distinct();

    public static ThingKind? Find(string name) => ByName.Value.GetValueOrDefault(name);

    private static ThingKind Read(string head, TextLine line)
    {
        string[] place = head.Split('/', StringSplitOptions.TrimEntries);
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        if (place.Length != 2 || parts.Length is not (3 or 4) || !int.TryParse(parts[2], NumberStyles.None, CultureInfo.InvariantCulture, out int weight))
        {
            throw line.Fault("needs a text, a template and a weight, below a department and a group");
        }

        var variants = parts.Length == 3 ? [] : parts[3].Split(' ').SelectMany(v => v == "any" ? Pattern.All : [Pattern.Find(v) ?? throw line.Fault($"no pattern is called {v}")]);
        return new ThingKind(line.Field, place[0], place[1], parts[0], parts[1], weight, [.. variants]);
    }
}
