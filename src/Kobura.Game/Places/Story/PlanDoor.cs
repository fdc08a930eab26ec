using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Story;

/// <summary>A door to another place.</summary>
/// <param name="Key">Which way it opens, in the table "portals".</param>
/// <param name="Entry">The name under which others lead to it; empty if none does.</param>
/// <param name="At">The middle of its threshold.</param>
/// <param name="Yaw">Where a person looks who comes out of it, in degrees.</param>
public sealed record PlanDoor(string Key, string Entry, Vector3 At, float Yaw)
{
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, Yaw, 0f));

    /// <summary>Where one stands after coming through it.</summary>
    public Vector3 Arrival => At + (Forward * Step);

    /// <summary>Metres before it at which one appears: with room for the camera behind.</summary>
    public float Step { get; init; } = 1.2f;

    /// <summary>Walking there goes through, without a key to press: on stairs and open ways.</summary>
    public Vector3? Landing { get; init; }

    /// <summary>Width of the open way.</summary>
    public float Reach { get; init; } = 2f;
}

/// <summary>A named spot of a place.</summary>
public readonly record struct PlanSpot(string Name, Vector3 At, float Yaw);

/// <summary>Something worth a look.</summary>
/// <param name="Number">Its number among the discoveries of the place.</param>
/// <param name="At">Where it is.</param>
/// <param name="Behind">The lock that must stand open first; mostly empty.</param>
public readonly record struct PlanInfo(int Number, Vector3 At, string Behind);
