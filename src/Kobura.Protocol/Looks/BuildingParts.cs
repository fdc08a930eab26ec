using System.Collections.Frozen;
using Kobura.Protocol.Building;

namespace Kobura.Protocol.Looks;

/// <summary>Parts for building things to wear, by their templates in the catalogue.</summary>
public static class BuildingParts
{
    private static readonly Lazy<FrozenDictionary<string, int>> Weights = new(static () =>
        CatalogueThing.All.DistinctBy(static t => t.Template).ToFrozenDictionary(static t => t.Template, static t => t.Weight));

    public static int? WeightOf(string template) => Weights.Value.TryGetValue(template, out int weight) ? weight : null;
}
