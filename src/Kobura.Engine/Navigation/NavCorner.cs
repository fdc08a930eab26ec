using System.Numerics;

namespace Kobura.Engine;

/// <summary>A point where a path turns.</summary>
/// <param name="IsJump">Whether the way to this point is a <see cref="NavLink"/>, not ground.</param>
public readonly record struct NavCorner(Vector3 Position, bool IsJump = false);
