using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

/// <summary>Which creations to list.</summary>
/// <param name="Search">
/// Part of the name, or of their makers' names; in quotation marks, the whole of either; "#12" for the one with that id. Empty for all.
/// </param>
public sealed record CreationFilter(CreationShelf Shelf, string Search, CreationOrder Order)
{
    /// <summary>The server's word for one; empty for all.</summary>
    public string Category { get; init; } = "";

    /// <summary>Those of another edition instead of the player's; empty for the player's.</summary>
    public string Edition { get; init; } = "";

    /// <summary>Only those with at least so many stars.</summary>
    public int LeastRating { get; init; }

    /// <summary>Words that must all be right, by the names of the kind's facets.</summary>
    public IReadOnlyList<(string Name, string Word)> Facets { get; init; } = [];
}
