using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>What one beam of a shot has hit.</summary>
/// <param name="Met">Collider that was hit; null for none.</param>
/// <param name="Life">Life that the beam reduces; null for walls and the like.</param>
/// <param name="Strength">Points of life that the beam takes.</param>
public readonly record struct Shot(Collider? Met, Life? Life, int Strength);
