using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

/// <summary>Which creations to list. An empty text asks for all.</summary>
/// <param name="Search">Part of the name.</param>
public sealed record CreationFilter(CreationShelf Shelf = CreationShelf.Own, string Search = "", CreationOrder Order = CreationOrder.Newest)
{
    /// <summary>Part of the name of who made them.</summary>
    public string Maker { get; init; } = "";

    public string Category { get; init; } = "";
}
