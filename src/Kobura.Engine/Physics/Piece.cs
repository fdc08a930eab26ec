using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>A bulging shape, and where it sits on an object whose scale it already has.</summary>
internal readonly record struct Piece(RigidBodyShape Shape, Vector3 Offset, Quaternion Turn);
