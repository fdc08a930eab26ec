using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>What one beam of a shot has hit.</summary>
public readonly record struct Shot(Collider? Met, Life? Life, int Strength);
