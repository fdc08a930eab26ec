using System.Numerics;

namespace Kobura.Engine;

/// <summary>A <see cref="NavArea"/> as the worker thread sees it.</summary>
internal readonly record struct NavZone(Matrix4x4 IntoBox, Vector3 Half, byte Area)
{
    public bool Holds(Vector3 point)
    {
        var p = Vector3.Abs(Vector3.Transform(point, IntoBox));
        return p.X <= Half.X && p.Y <= Half.Y && p.Z <= Half.Z;
    }
}
