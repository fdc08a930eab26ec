namespace Kobura.Protocol.Bag;

/// <summary>A thing of a <see cref="BagState"/>, with what was rolled for it.</summary>
/// <param name="Kind">Key of its <see cref="GearKind"/>.</param>
public sealed record BagEntry(long Id, string Kind, BagPlace Place, int Cell, GearRoll Roll);
