using System.Numerics;

namespace Kobura.Engine;

/// <summary>The place in the solver of one collider of <see cref="Scenery"/> or <see cref="Ghosts"/>.</summary>
internal sealed class ScenerySpot
{
    public required Jitter2.Dynamics.RigidBody Body { get; init; }

    public required bool SharesBody { get; init; }

    public required Vector3 Scale { get; init; }

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; }

    public int Version { get; set; }

    public Action? MovedHandler { get; set; }

    public bool IsQueued { get; set; }

    /// <summary>Index in the list that holds the collider.</summary>
    public int Number { get; set; }

    public bool IsMoving { get; set; }

    public int StillSteps { get; set; }
}
