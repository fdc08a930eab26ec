using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>A hit, which <see cref="Life.Take"/> applies.</summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="By">Object that caused the hit; null for a trap or the like.</param>
public readonly record struct Hit(long Strength, SceneObject? By = null)
{
    /// <summary>The protection that blocks this hit, besides protections against all hits.</summary>
    public Immune Against { get; init; }

    /// <summary>Speed in metres per second that the hit gives to its target.</summary>
    public Vector3 Push { get; init; }

    /// <summary>Part of the target that was hit, such as the arm of a puppet; null for the whole target.</summary>
    public Collider? Part { get; init; }

    /// <summary>Whether the hit only makes people laugh, as foam and paint do. Between players it takes life only in the arena.</summary>
    public bool Tickles { get; init; }

    /// <summary>Seconds for which a player lies on the ground if the hit takes the last point; 0 for the usual time.</summary>
    public float Rests { get; init; }

    /// <summary>Whether parts of puppets come off at once. This is so in the view through the avatar's eyes.</summary>
    public bool Cuts { get; init; }

    public MotionTextManager.DoColor Color { get; init; } = MotionTextManager.DoColor.Yellow;

    /// <summary>Size of the number above the target.</summary>
    public int Size { get; init; } = 40;
}
