namespace Kobura.Server.Creations;

/// <param name="Weight">Weight as the kind defines it, such as the number of students in a cast; 0 for kinds without one.</param>
/// <param name="Facets">Properties for the kind's filters, such as "time" with the word "night". A name can have several words.</param>
public sealed record CreationFacts(int Weight, IReadOnlyCollection<(string Name, string Word)> Facets)
{
    public static readonly CreationFacts None = new(0, []);
}
