namespace Kobura.Server.Creations;

/// <param name="Weight">Weight as the kind defines it, such as the number of students in a cast; 0 for kinds without one.</param>
public sealed record CreationFacts(int Weight, IReadOnlyCollection<(string Name, string Word)> Facets)
{
    public static readonly CreationFacts None = new(0, []);
}
