/*
 * Kinds of boost, whose order must match the rows in Boosts.
 */
namespace Kobura.Game.Island;

public enum Boost
{
    Strength, Critical, Chests, Safety, Found,
}
