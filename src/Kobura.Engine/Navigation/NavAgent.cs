using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Walks its object to a place, around walls and around other agents. With a <see cref="CharacterBody"/> on the same
/// object it steers that, else it moves the object itself.
/// </summary>
public sealed class NavAgent : Component
{
    /// <summary>Metres a second.</summary>
    public float Speed { get; set; } = 1.5f;

    /// <summary>Metres a second, gained each second.</summary>
    public float Acceleration { get; set; } = 8f;

    /// <summary>Degrees a second; 0 leaves turning to others.</summary>
    public float TurnSpeed { get; set; } = 360f;

    /// <summary>It has arrived when it is so near, in metres.</summary>
    public float StoppingDistance { get; set; } = 0.1f;

    public float Radius { get; set; } = 0.25f;

    /// <summary>Where it goes; null stays.</summary>
    public Vector3? Destination { get; set; }

    /// <summary>Stands still and keeps its way.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Areas that it may enter, one bit each.</summary>
    public int Areas { get; set; } = -1;
}
