using System.Numerics;

namespace Kobura.Engine;

internal sealed class ScenerySpot
{
    public required Jitter2.Dynamics.RigidBody Body { get; init; }

    /// <summary>Whether other scenery can belong to the same body.</summary>
    public required bool IsShared { get; init; }

    public required Vector3 Scale { get; init; }

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; }

    public int Version { get; set; }

    public Action? Note { get; set; }

    /// <summary>Whether the movement is already recorded for the next step.</summary>
    public bool IsNoted { get; set; }

    /// <summary>Index in the list that holds the collider.</summary>
    public int Number { get; set; }

    /// <summary>Whether the scenery moved in the last step.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Steps since the last movement.</summary>
    public int Rest { get; set; }
}
