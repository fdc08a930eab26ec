using System.Numerics;

namespace Kobura.Engine;

/// <param name="Normal">Direction away from the other collider.</param>
/// <param name="Speed">Speed of the impact in metres a second; 0 when they part.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, float Speed);
