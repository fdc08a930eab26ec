using System.Numerics;

namespace Kobura.Engine;

/// <summary>Two solid outlines that touch, as one of them sees it.</summary>
/// <param name="Own">The collider of the object that is told.</param>
/// <param name="Other">What it touches.</param>
/// <param name="Point">A place in the world where they touch.</param>
/// <param name="Normal">Points away from the other one.</param>
/// <param name="Speed">Metres a second at which they met; 0 when they part.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, float Speed);
