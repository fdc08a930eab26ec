using System.Numerics;

namespace Kobura.Engine;

/// <summary>A place on walkable ground, and the rectangle in which it lies.</summary>
internal readonly record struct NavSpot(int Rect, Vector3 Position);
