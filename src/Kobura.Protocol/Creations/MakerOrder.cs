/*
 * Sort orders for makers, matching the counts in MakerRow; defaults to Likes.
 */
namespace Kobura.Protocol.Creations;

public enum MakerOrder
{
    Likes,
    Favourites,
    Downloads,
    Made,
}
