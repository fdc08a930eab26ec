namespace Kobura.Protocol.Creations;

/// <summary>The order of a list of creations.</summary>
public enum CreationOrder
{
    Newest,
    Oldest,
    Likes,
    Downloads,
    Name,
    Rating,
}
