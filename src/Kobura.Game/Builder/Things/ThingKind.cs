/*
 * Joins catalogue entries with the patterns they come in, and finds them by name or template. Both
 * tables are made on first use, ByName out of All, so an unknown pattern or a doubled name throws
 * only then and not at startup.
 */
using Kobura.Protocol.Building;

namespace Kobura.Game.Builder;

/// <param name="Variants">Patterns on offer; none for a thing that has only its own look.</param>
public sealed record ThingKind(CatalogueThing Entry, IReadOnlyList<Pattern> Variants)
{
    /// <summary>Name of the frame for a photo that only its owner sees.</summary>
    public const string OwnFrame = "OWN_FRAME_16_9";

    private static readonly Lazy<IReadOnlyList<ThingKind>> Table = new(static () => [.. CatalogueThing.All.Select(static e => new ThingKind(e, [.. PatternsOf(e)]))]);

    private static readonly Lazy<Dictionary<string, ThingKind>> ByName = new(static () => All.ToDictionary(static k => k.Name));

    public static IReadOnlyList<ThingKind> All => Table.Value;

    public string Name => Entry.Name;

    public string Department => Entry.Department;

    public string Group => Entry.Group;

    public string Text => Entry.Text;

    public string Template => Entry.Template;

    public int Weight => Entry.Weight;

    /// <summary>
    /// An unknown template is named by its last part, so "pets/cat" gives "cat".
    /// </summary>
    public static string NameOf(string template) => All.FirstOrDefault(k => k.Template == template)?.Text ?? template.Split('/')[^1];

    public static ThingKind? Find(string name) => ByName.Value.GetValueOrDefault(name);

    /// <summary>
    /// Only a list with "any" as its sole entry means all patterns; beside others it is looked up
    /// like a name.
    /// </summary>
    private static IEnumerable<Pattern> PatternsOf(CatalogueThing entry) => entry.Patterns is ["any"] ? Pattern.All
        : entry.Patterns.Select(p => Pattern.Find(p) ?? throw new InvalidDataException($"\"{entry.Name}\" comes in a pattern \"{p}\" that isn't there"));
}
