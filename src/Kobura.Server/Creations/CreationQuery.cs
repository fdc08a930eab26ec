using Kobura.Protocol.Creations;

namespace Kobura.Server.Creations;

/// <summary>Which creations to list, and how. An empty text asks for all.</summary>
/// <param name="Viewer">Account of the player who sees the list.</param>
public sealed record CreationQuery(string Kind, string Edition, long Viewer)
{
    public CreationShelf Shelf { get; init; } = CreationShelf.Public;

    /// <summary>Part of the name, or of the name of its maker; in quotation marks, the whole of either. "#" and a number finds by id.</summary>
    public string Search { get; init; } = "";

    public string Category { get; init; } = "";

    /// <summary>Words that must all be right, by the names of their facets.</summary>
    public IReadOnlyCollection<(string Name, string Word)> Facets { get; init; } = [];

    /// <summary>Only those with at least so many stars.</summary>
    public int LeastRating { get; init; }

    public CreationOrder Order { get; init; }

    /// <summary>The first page is 0.</summary>
    public int Page { get; init; }

    public int PageSize { get; init; } = 10;
}
