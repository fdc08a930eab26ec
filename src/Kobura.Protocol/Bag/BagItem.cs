namespace Kobura.Protocol.Bag;

/// <param name="Cell">The topmost cell that the thing covers, if it is in the bag.</param>
public sealed record BagItem(long Id, GearKind Kind, BagPlace Place, int Cell)
{
    public bool IsEquipped => Place is not (BagPlace.Bag or BagPlace.New);
}
