using System.Collections.Frozen;
using Kobura.Protocol.Building;

namespace Kobura.Protocol.Looks;

/// <summary>What things to wear are built from, by the templates of the catalogue.</summary>
public static class BuildingParts
{
    private static readonly Lazy<FrozenDictionary<string, int>> Weights = new(static () =>
        CatalogueThing.All.DistinctBy(static t => t.Template).ToFrozenDictionary(static t => t.Template, static t => t.Weight));

    /// <summary>Null for things that can't be built with.</summary>
    public static int? WeightOf(string template) => Weights.Value.TryGetValue(template, out int weight) ? weight : null;
}
