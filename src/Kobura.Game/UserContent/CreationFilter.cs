using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

/// <param name="Search">
/// Part of the creation's or the maker's name; in quotation marks, the whole of either; "#12" for the creation with that id. Empty for all.
/// </param>
public sealed record CreationFilter(CreationShelf Shelf, string Search, CreationOrder Order)
{
    /// <summary>The server's word for the category; empty for all.</summary>
    public string Category { get; init; } = "";

    /// <summary>The edition whose creations are listed; empty for the player's edition.</summary>
    public string Edition { get; init; } = "";

    public int LeastRating { get; init; }

    public IReadOnlyList<(string Name, string Word)> Facets { get; init; } = [];
}
