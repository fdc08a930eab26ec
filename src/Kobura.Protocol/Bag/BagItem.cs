namespace Kobura.Protocol.Bag;

/// <param name="Cell">The topmost cell that the thing covers in the bag. Unused elsewhere.</param>
public sealed record BagItem(long Id, GearKind Kind, BagPlace Place, int Cell)
{
    public bool IsEquipped => Place is not (BagPlace.Bag or BagPlace.New);
}
