/*
 * Sorts gear; saved keys and the gear table use these names, so renaming one breaks them.
 */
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

    Keys,
}
