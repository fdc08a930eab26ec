namespace Kobura.Protocol.Bag;

/// <summary>A thing that somebody has, and where it is.</summary>
/// <param name="Id">The server's number for it.</param>
/// <param name="Cell">The topmost cell that it covers in the bag; elsewhere its turn among the new ones, or 0.</param>
public sealed record BagItem(long Id, GearKind Kind, BagPlace Place, int Cell)
{
    /// <summary>Whether it is in a hand or worn.</summary>
    public bool IsEquipped => Place is not (BagPlace.Bag or BagPlace.New);
}
