using Kobura.Protocol.Creations;

namespace Kobura.Server.Creations;

/// <summary>Empty texts mean no filter.</summary>
public sealed record CreationQuery(string Kind, string Edition, long Viewer)
{
    public CreationShelf Shelf { get; init; } = CreationShelf.Public;

    /// <summary>
    /// Part of the creation's or the maker's name; in quotation marks, the whole of either. "#" and a number finds a creation by its id.
    /// </summary>
    public string Search { get; init; } = "";

    public string Category { get; init; } = "";

    public IReadOnlyCollection<(string Name, string Word)> Facets { get; init; } = [];

    public int LeastRating { get; init; }

    public CreationOrder Order { get; init; }

    /// <summary>Number of the page, from 0.</summary>
    public int Page { get; init; }

    public int PageSize { get; init; } = 10;
}
