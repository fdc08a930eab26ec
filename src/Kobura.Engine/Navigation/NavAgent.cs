using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Walks its object to a place, around walls and around other people. With a <see cref="CharacterBody"/> on the same
/// object it steers that one when the player is near, else it moves the object over the known ground itself.
/// </summary>
public sealed partial class NavAgent : Component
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

    /// <summary>Where it goes; null stays. May be set in each frame to follow someone.</summary>
    public Vector3? Destination
    {
        get;
        set
        {
            if (value is null)
            {
                NeedsWay = false;
                _corners.Clear();
                PathState = NavPathState.None;
            }
            else if (field is not { } old || Vector3.DistanceSquared(old, value.Value) > 0.01f)
            {
                NeedsWay = true;
                PathState = _corners.Count > 0 ? PathState : NavPathState.Pending;
            }
            else
            {
                return;
            }

            field = value;
        }
    }

    /// <summary>Stands still and keeps its way.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Areas that it may enter, one bit each; see <see cref="NavArea"/>.</summary>
    public int Areas { get; set; } = -1;

    public NavPathState PathState { get; private set; }

    /// <summary>Metres of way that are left.</summary>
    public float RemainingDistance { get; private set; }

    /// <summary>It stands at the end of its way; <see cref="PathState"/> tells whether that is the destination.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>It is on a <see cref="NavLink"/>, such as a ladder.</summary>
    public bool IsJumping { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Puts it elsewhere; it looks for its way anew from there.</summary>
    public void Warp(Vector3 position)
    {
        Transform.Position = position;
        Velocity = Vector3.Zero;
        IsJumping = false;
        NeedsWay = Destination is not null;
    }
}
