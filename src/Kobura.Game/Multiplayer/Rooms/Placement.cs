using System.Numerics;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Where something is and how it is turned.</summary>
public readonly record struct Placement(Vector3 Position, Quaternion Rotation);
