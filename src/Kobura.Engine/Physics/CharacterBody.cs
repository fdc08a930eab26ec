using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The upright body of a person or an animal; the object's origin is at its feet. It walks by itself towards
/// <see cref="Walk"/>, up steps and slopes, falls, jumps, pushes light things and rides on what moves under it.
/// It never turns the object, except to keep it upright where gravity points elsewhere.
/// </summary>
public sealed class CharacterBody : Collider
{
    public float Radius { get; set; } = 0.2f;

    /// <summary>From the feet to the top; lower it to crouch.</summary>
    public float Height { get; set; } = 1.45f;

    /// <summary>The highest step that it takes without a jump, in metres.</summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>The steepest ground that it can stand on, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45f;

    /// <summary>Kilograms; it pushes only what is lighter.</summary>
    public float Mass { get; set; } = 45f;

    /// <summary>Where it wants to go, in metres a second in the world. It stays until changed.</summary>
    public Vector3 Walk { get; set; }

    /// <summary>Its own gravity, such as towards the middle of a small planet; null takes the world's.</summary>
    public Vector3? Gravity { get; set; }

    internal override Piece? Outline(Vector3 scale) => null;
}
