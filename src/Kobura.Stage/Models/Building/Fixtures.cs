using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <param name="IsRoof">Whether the box is overhead. If it is also slanted, it doesn't block people's paths.</param>
public readonly record struct Solid(Vector3 Center, Vector3 Size, Quaternion Rotation, bool HasFootShade = false, bool IsRoof = false, bool IsSeeThrough = false)
{
    public Vector3? AxisAlignedSize
    {
        get
        {
            var (x, y, z) = (AxisAlignedEdge(Vector3.UnitX * Size.X), AxisAlignedEdge(Vector3.UnitY * Size.Y), AxisAlignedEdge(Vector3.UnitZ * Size.Z));
            return x is null || y is null || z is null ? null : x + y + z;
        }
    }

    private Vector3? AxisAlignedEdge(Vector3 edge)
    {
        var turned = Vector3.Abs(Vector3.Transform(edge, Rotation));
        float longest = MathF.Max(turned.X, MathF.Max(turned.Y, turned.Z));
        return turned.X + turned.Y + turned.Z - longest > 0.004f * longest ? null : turned;
    }
}

public readonly record struct SeatSpot(Vector3 Position, float Yaw, SeatHands? Hands);

/// <param name="Room">The room whose walls stop the light; null for none.</param>
public readonly record struct LampSpot(Vector3 Position, Color Color, float Range, float Strength, bool IsNightOnly, Bounds? Room = null);

/// <summary>A thing that stays a separate object, such as a tree or a door.</summary>
public readonly record struct ThingSpot(string Template, Vector3 Position, float Yaw, float Scale, string? Name);
