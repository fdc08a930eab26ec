namespace Kobura.Game.Island;

/// <summary>What a beaten monster leaves behind.</summary>
public enum LootKind
{
    Gold, Life, Strength, Chest,
}
