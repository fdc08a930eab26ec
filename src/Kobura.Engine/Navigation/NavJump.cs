using System.Numerics;

namespace Kobura.Engine;

internal readonly record struct NavJump(Vector3 Start, Vector3 End, bool IsTwoWay);
