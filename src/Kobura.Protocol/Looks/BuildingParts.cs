using System.Collections.Frozen;
using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Looks;

/// <summary>What players build from, by the templates of the table "things-to-place", and what each weighs.</summary>
public static class BuildingParts
{
    /// <summary>Heavier ones go on a workbench of administrators only.</summary>
    public const int HeaviestToWear = 9;

    private static readonly Lazy<FrozenDictionary<string, int>> Weights = new(static () =>
        TextTable.Read("things-to-place").Blocks.SelectMany(static b => b.Lines).Select(static l => l.Value.Split(';', StringSplitOptions.TrimEntries))
            .Where(static parts => parts.Length > 2).DistinctBy(static parts => parts[1])
            .ToFrozenDictionary(static parts => parts[1], static parts => int.TryParse(parts[2], NumberStyles.None, CultureInfo.InvariantCulture, out int weight) ? weight : HeaviestToWear));

    /// <summary>Null for what nobody can build with.</summary>
    public static int? WeightOf(string template) =>
        Weights.Value.TryGetValue(template, out int weight) ? weight : HandmadeThing.Shapes.Contains(template) ? 1 : null;
}
