namespace Kobura.Server.Creations;

/// <summary>Facts that the server reads from a creation's data.</summary>
/// <param name="Weight">Weight of the creation, for kinds with a limit on it; otherwise 0.</param>
/// <param name="Facets">Names of the kind's facets, each with a word. A name can be repeated.</param>
public sealed record CreationFacts(int Weight, IReadOnlyCollection<(string Name, string Word)> Facets)
{
    public static readonly CreationFacts None = new(0, []);
}
