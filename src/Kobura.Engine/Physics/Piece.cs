using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>A convex shape at the scale of its object, and its place on the object.</summary>
internal readonly record struct Piece(RigidBodyShape Shape, Vector3 Offset, Quaternion Turn);
