using System.Numerics;

namespace Kobura.Game.Mysteries;

/// <summary>A staged scene behind the start menu.</summary>
internal sealed record MovieNPCs(IReadOnlyList<(Vector3 At, Vector3 LooksAt)> CameraWaypoints, IReadOnlyList<MovieNPC> jsonMovieNPCs)
{
    /// <summary>Position of the Willow Wing; null for a scene on the square.</summary>
    public Vector3? Wing { get; init; }
}

internal sealed record MovieNPC(string keyNPC, Vector3 Place, float TurnDegrees)
{
    /// <summary>A movement from the server's files; empty for none.</summary>
    public string assetID { get; init; } = "";

    public float speed { get; init; } = 1f;

    public bool isMirrored { get; init; }

    /// <summary>
    /// Name of a ready-made pose in which the person stays; empty for none. A pose that the server has stored for the person has priority.
    /// </summary>
    public string pose { get; init; } = "";

    /// <summary>Template of the thing in the left hand; empty for none.</summary>
    public string resourceLoad { get; init; } = "";

    public IReadOnlyList<CustomFlowContainer> listCustomFlows { get; init; } = [];

    /// <summary>The point to which the person walks; null if the person stays.</summary>
    public Vector3? pointB { get; init; }

    public float speedMove { get; init; } = 1f;
}

/// <param name="Delay">Seconds from the beginning of each round, since the movements are repeated.</param>
internal sealed record CustomFlowContainer(QVR_AnimatorManager.AnimationCustomFlow animationCustomFlows, float Delay, float AnimSpeed);
