namespace Kobura.Server.Creations;

/// <param name="Weight">Weight of the creation, for kinds with a limit on it; otherwise 0.</param>
/// <param name="Facets">Names of the kind's facets, each with a word. A name can be repeated.</param>
public sealed record CreationFacts(int Weight, IReadOnlyCollection<(string Name, string Word)> Facets)
{
    public static readonly CreationFacts None = new(0, []);
}
