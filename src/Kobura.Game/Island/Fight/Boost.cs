namespace Kobura.Game.Island;

/// <summary>Boosts that help a fighter for a while.</summary>
public enum Boost
{
    Strength, Critical, Chests, Safety, Found,
}
