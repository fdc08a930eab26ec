namespace Kobura.Protocol.Bag;

public enum GearCategory
{
    Swords,
    BigSwords,
    Axes,
    BigAxes,
    Daggers,
    Shields,
    Rings,
    Amulets,
    Books,
    Gems,
    Flowers,
    Artefacts,
    Heals,

    /// <summary>Keys for locks in the story. They can't be thrown away.</summary>
    Keys,
}
