/*
 * Sets how people treat litter; Usual is decided by chance in Needs.
 */
namespace Kobura.Game.Npc;

public enum Manners
{
    /// <summary>
    /// Being 0, it applies until Manners is set.
    /// </summary>
    Careless,
    Usual,
    Tidy,
}
