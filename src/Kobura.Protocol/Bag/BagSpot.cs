/*
 * Holds a thing's id and position without its kind or roll.
 */
namespace Kobura.Protocol.Bag;

public sealed record BagSpot(long Id, BagPlace Place, int Cell);
