namespace Kobura.Server.Creations;

/// <summary>What the server read from a creation's data.</summary>
/// <param name="Weight">How much of it there is, for kinds that have limits for that; else 0.</param>
/// <param name="Facets">Names of the kind's facets with their words; one name can have several.</param>
public sealed record CreationFacts(int Weight, IReadOnlyCollection<(string Name, string Word)> Facets)
{
    public static readonly CreationFacts None = new(0, []);
}
