using System.Numerics;

namespace Kobura.Game.Mysteries;

/// <summary>A staged scene.</summary>
/// <param name="Flight">Where the camera stands and at what it looks; it flies from one to the next.</param>
/// <param name="jsonMovieNPCs">The people in it.</param>
internal sealed record MovieNPCs(IReadOnlyList<(Vector3 At, Vector3 LooksAt)> Flight, IReadOnlyList<MovieNPC> jsonMovieNPCs)
{
    /// <summary>Where the Willow Wing stands for it; null for a scene on the square.</summary>
    public Vector3? Wing { get; init; }
}

/// <summary>Somebody in a staged scene.</summary>
internal sealed record MovieNPC(string keyNPC, Vector3 Place, float Turn)
{
    /// <summary>A movement of the server's files; empty for none.</summary>
    public string assetID { get; init; } = "";

    public float speed { get; init; } = 1f;

    /// <summary>The movement is done with the other hand.</summary>
    public bool isMirrored { get; init; }

    /// <summary>Name of a pose that comes with the game, in which she stays; empty for none.</summary>
    public string pose { get; init; } = "";

    /// <summary>Template of what she holds.</summary>
    public string resourceLoad { get; init; } = "";

    public IReadOnlyList<CustomFlowContainer> listCustomFlows { get; init; } = [];

    /// <summary>Where she walks to; null if she stays.</summary>
    public Vector3? pointB { get; init; }

    public float speedMove { get; init; } = 1f;
}

/// <summary>Something that somebody does after some seconds, faster or slower than others.</summary>
internal sealed record CustomFlowContainer(QVR_AnimatorManager.AnimationCustomFlow animationCustomFlows, float Delay, float AnimSpeed);
