using System.Numerics;

namespace Kobura.Engine;

/// <summary>A point where a way turns.</summary>
/// <param name="Position">On the ground.</param>
/// <param name="IsJump">One gets there over a <see cref="NavLink"/>, not on the ground.</param>
public readonly record struct NavCorner(Vector3 Position, bool IsJump = false);
