using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>Foam, water, paint or magic that met somebody.</summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="By">Who did it; null for a trap or the like.</param>
public readonly record struct Hit(int Strength, SceneObject? By = null);
