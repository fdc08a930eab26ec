namespace Kobura.Protocol.Creations;

/// <summary>What comes first in a list of creations.</summary>
public enum CreationOrder
{
    Newest,
    Oldest,
    Likes,
    Downloads,
    Name,
    Rating,
}
