namespace Kobura.Server.Creations;

/// <summary>What comes first in a list.</summary>
public enum CreationOrder
{
    Newest,
    Oldest,
    Likes,
    Downloads,
    Name,
}
