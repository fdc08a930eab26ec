/*
 * Tells the island's rings apart; MushroomIsland.Build places one of each kind.
 */
namespace Kobura.Game.Island;

public enum RingKind
{
    Easier, Harder, Reload, Waves,
}
