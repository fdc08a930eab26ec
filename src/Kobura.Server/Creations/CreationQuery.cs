namespace Kobura.Server.Creations;

/// <summary>Which creations to list, and how. An empty text asks for all.</summary>
public sealed record CreationQuery(string Kind, string Edition)
{
    /// <summary>Whose; without it everybody's in the <see cref="State"/>.</summary>
    public long? Owner { get; init; }

    /// <summary>Not asked for when an owner looks at all that is his.</summary>
    public CreationState State { get; init; } = CreationState.Public;

    /// <summary>Part of the name.</summary>
    public string Search { get; init; } = "";

    /// <summary>Part of the name of who made it.</summary>
    public string Maker { get; init; } = "";

    public string Category { get; init; } = "";

    /// <summary>Only what this player has marked as a favourite.</summary>
    public long? FavouriteOf { get; init; }

    public CreationOrder Order { get; init; }

    /// <summary>The first page is 0.</summary>
    public int Page { get; init; }

    public int PageSize { get; init; } = 10;
}
