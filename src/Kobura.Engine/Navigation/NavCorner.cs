using System.Numerics;

namespace Kobura.Engine;

/// <param name="IsJump">Whether the way to this point is a <see cref="NavLink"/>, not ground.</param>
public readonly record struct NavCorner(Vector3 Position, bool IsJump = false);
