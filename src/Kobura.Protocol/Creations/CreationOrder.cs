/*
 * Sort orders for lists of creations; the default value is Newest.
 */
namespace Kobura.Protocol.Creations;

public enum CreationOrder
{
    Newest,
    Oldest,
    Likes,
    Downloads,
    Name,
    Rating,
}
