using System.Numerics;

namespace Kobura.Engine;

/// <summary>Where a piece of scenery stands in the solver.</summary>
internal sealed class ScenerySpot
{
    public required Jitter2.Dynamics.RigidBody Body { get; init; }

    /// <summary>The body holds other scenery too and must stay.</summary>
    public required bool IsShared { get; init; }

    public required Vector3 Scale { get; init; }

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; }

    public int Version { get; set; }

    /// <summary>What its transform calls when it moves.</summary>
    public Action? Note { get; set; }

    /// <summary>The next step knows already that it has moved.</summary>
    public bool IsNoted { get; set; }

    /// <summary>Place in the list of all scenery.</summary>
    public int Number { get; set; }

    /// <summary>It was on its way in the last step.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Steps since it last moved.</summary>
    public int Rest { get; set; }
}
