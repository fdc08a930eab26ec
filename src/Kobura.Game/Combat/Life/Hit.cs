using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>Foam, water, paint or magic that met somebody or something. <see cref="Life.Take"/> takes it.</summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="By">Who did it; null for a trap or the like.</param>
public readonly record struct Hit(long Strength, SceneObject? By = null)
{
    /// <summary>What keeps it off, besides what keeps off everything.</summary>
    public Immune Against { get; init; }

    /// <summary>Metres a second that it gives to the one it meets.</summary>
    public Vector3 Push { get; init; }

    /// <summary>What exactly it met, such as the arm of a puppet; null if it met all of it.</summary>
    public Collider? Part { get; init; }

    /// <summary>Foam and paint make people laugh. Of players they take life only in the arena.</summary>
    public bool Tickles { get; init; }

    /// <summary>Seconds for which a player lies there after the last point; 0 for the usual time.</summary>
    public float Rests { get; init; }

    /// <summary>In the view through the avatar's own eyes, parts of puppets come off at once.</summary>
    public bool Cuts { get; init; }

    /// <summary>Of the number above the target.</summary>
    public MotionTextManager.DoColor Color { get; init; } = MotionTextManager.DoColor.Yellow;

    /// <summary>Of that number, in points.</summary>
    public int Size { get; init; } = 40;
}
