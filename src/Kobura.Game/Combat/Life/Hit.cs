using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <param name="Strength">Life points that the hit takes.</param>
/// <param name="By">Null for a trap or the like.</param>
public readonly record struct Hit(long Strength, SceneObject? By = null)
{
    /// <summary>The protection that blocks this hit, besides protections against all hits.</summary>
    public Immune Against { get; init; }

    /// <summary>Speed in metres per second that the hit gives to its target.</summary>
    public Vector3 Push { get; init; }

    /// <summary>Null for the whole target.</summary>
    public Collider? Part { get; init; }

    /// <summary>Whether the hit makes people laugh. Players lose life by it only in the arena.</summary>
    public bool Tickles { get; init; }

    /// <summary>0 for the usual time.</summary>
    public float RestSeconds { get; init; }

    /// <summary>Whether parts of puppets come off at once.</summary>
    public bool Cuts { get; init; }

    public MotionTextManager.DoColor Color { get; init; } = MotionTextManager.DoColor.Yellow;

    public int NumberSize { get; init; } = 40;
}
