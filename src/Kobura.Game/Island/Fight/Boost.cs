namespace Kobura.Game.Island;

/// <summary>What helps a fighter for a while.</summary>
public enum Boost
{
    Strength, Critical, Chests, Safety, Found,
}
