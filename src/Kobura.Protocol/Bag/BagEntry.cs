namespace Kobura.Protocol.Bag;

/// <param name="Kind">Key of the thing's <see cref="GearKind"/>.</param>
public sealed record BagEntry(long Id, string Kind, BagPlace Place, int Cell, GearRoll Roll);
