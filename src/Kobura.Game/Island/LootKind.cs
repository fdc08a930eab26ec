/*
 * Names four kinds of loot; Gold is 0, the default value.
 */
namespace Kobura.Game.Island;

public enum LootKind
{
    Gold, Life, Strength, Chest,
}
