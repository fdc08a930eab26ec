using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A box that nobody can walk through. One that stands on the floor gets soft shade around its foot; a roof leads nobody anywhere, and one
/// sees through what is open.</summary>
public readonly record struct Solid(Vector3 Center, Vector3 Size, Quaternion Turn, bool Stands = false, bool IsRoof = false, bool IsOpen = false)
{
    /// <summary>Its size along the axes if all its edges follow them, else null.</summary>
    public Vector3? Straight
    {
        get
        {
            var (x, y, z) = (Along(Vector3.UnitX * Size.X), Along(Vector3.UnitY * Size.Y), Along(Vector3.UnitZ * Size.Z));
            return x is null || y is null || z is null ? null : x + y + z;
        }
    }

    /// <summary>An edge after the turn, or null if it follows no axis.</summary>
    private Vector3? Along(Vector3 edge)
    {
        var turned = Vector3.Abs(Vector3.Transform(edge, Turn));
        float longest = MathF.Max(turned.X, MathF.Max(turned.Y, turned.Z));
        return turned.X + turned.Y + turned.Z - longest > 0.004f * longest ? null : turned;
    }
}

/// <summary>A place to sit: the middle of the seat, where one looks, and where the hands belong.</summary>
public readonly record struct SeatSpot(Vector3 Position, float Yaw, SeatHands? Hands);

/// <summary>A place from which light falls; indoors with the box of the room that it stays in.</summary>
public readonly record struct LampSpot(Vector3 Position, Color Color, float Range, float Strength, bool NightOnly, Bounds? Room = null);

/// <summary>Something that stays an object of its own, such as a tree or a door.</summary>
public readonly record struct ThingSpot(string Template, Vector3 Position, float Yaw, float Scale, string? Name);
