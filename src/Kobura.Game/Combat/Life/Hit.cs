using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>Foam, water, paint or magic that met somebody.</summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="By">Who did it; null for a trap or the like.</param>
/// <param name="Push">Metres a second with which who has no life left falls.</param>
public readonly record struct Hit(int Strength, SceneObject? By = null, Vector3 Push = default);
