using System.Numerics;

namespace Kobura.Engine;

/// <summary>A <see cref="NavLink"/> as the worker thread sees it.</summary>
internal readonly record struct NavJump(Vector3 Start, Vector3 End, bool IsTwoWay);
