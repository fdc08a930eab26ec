using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Story;

/// <param name="Key">The door's key in the table "portals".</param>
/// <param name="Entry">The name by which other doors lead to this one; empty if none does.</param>
/// <param name="Yaw">The direction of a person who comes out of the door, in degrees.</param>
public sealed record PlanDoor(string Key, string Entry, Vector3 At, float Yaw)
{
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, Yaw, 0f));

    public Vector3 Arrival => At + (Forward * Step);

    /// <summary>Metres from the door to the place of arrival.</summary>
    public float Step { get; init; } = 1.2f;

    /// <summary>Null for a door that needs a key press.</summary>
    public Vector3? TriggerSpot { get; init; }

    public float TriggerWidth { get; init; } = 2f;
}

public readonly record struct PlanSpot(string Name, Vector3 At, float Yaw);

/// <summary>A thing that tells the player something at a closer look.</summary>
/// <param name="LockName">The lock that has to be open before the thing appears; empty for none.</param>
public readonly record struct PlanInfo(int Number, Vector3 At, string LockName);
