namespace Kobura.Game.Island;

/// <summary>Kinds of loot that a beaten monster leaves.</summary>
public enum LootKind
{
    Gold, Life, Strength, Chest,
}
