using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>What one beam of a shot met.</summary>
/// <param name="Met">Null for nothing but air.</param>
/// <param name="Life">Whose life it takes; null for walls and the like.</param>
/// <param name="Strength">Points of life.</param>
public readonly record struct Shot(Collider? Met, Life? Life, int Strength);
