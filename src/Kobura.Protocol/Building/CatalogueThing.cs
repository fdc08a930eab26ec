/*
 * Reads the catalogue of things to place from a text table on first use and keeps it. All gives
 * them in table order, and Find looks them up by name through a dictionary built from All.
 */
using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Building;

/// <param name="Name">Name in saved maps and in players' creations.</param>
/// <param name="Text">Name for players.</param>
/// <param name="Patterns">Keys of the available patterns; "any" for all.</param>
public sealed record CatalogueThing(string Name, string Department, string Group, string Text, string Template, int Weight, IReadOnlyList<string> Patterns)
{
    private static readonly Lazy<IReadOnlyList<CatalogueThing>> Table = new(static () =>
        [.. TextTable.Read("things-to-place").Blocks.SelectMany(static b => b.Lines.Select(l => Read(b.Name, l)))]);

    /// <summary>
    /// Names must be unique across all departments, for ToDictionary throws on a duplicate.
    /// </summary>
    private static readonly Lazy<Dictionary<string, CatalogueThing>> ByName = new(static () => All.ToDictionary(static k => k.Name));

    public static IReadOnlyList<CatalogueThing> All => Table.Value;

    public static CatalogueThing? Find(string name) => ByName.Value.GetValueOrDefault(name);

    /// <summary>
    /// Below "Garden / Trees", a value "Oak; tree; 12; red blue" gives weight 12 and two patterns;
    /// without the fourth part there are none. The weight takes digits only, so a sign is a fault.
    /// </summary>
    private static CatalogueThing Read(string head, TextLine line)
    {
        string[] place = head.Split('/', StringSplitOptions.TrimEntries);
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        return place.Length == 2 && parts.Length is 3 or 4 && int.TryParse(parts[2], NumberStyles.None, CultureInfo.InvariantCulture, out int weight)
            ? new CatalogueThing(line.Field, place[0], place[1], parts[0], parts[1], weight, parts.Length == 4 ? parts[3].Split(' ') : [])
            : throw line.Fault("needs a text, a template and a weight, below a department and a group");
    }
}
