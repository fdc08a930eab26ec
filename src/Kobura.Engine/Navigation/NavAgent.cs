using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Walks its object to a place, around walls and other people. Near the camera it steers the <see cref="CharacterBody"/> on the same object, if there
/// is one. Otherwise it moves the object over the known ground itself.
/// </summary>
public sealed partial class NavAgent : Component
{
    /// <summary>Metres a second.</summary>
    public float Speed { get; set; } = 1.5f;

    /// <summary>Metres per second squared.</summary>
    public float Acceleration { get; set; } = 8f;

    /// <summary>0 leaves turning to other code.</summary>
    public float TurnDegreesPerSecond { get; set; } = 360f;

    /// <summary>Metres from the destination at which the agent has arrived.</summary>
    public float StoppingDistance { get; set; } = 0.1f;

    public float Radius { get; set; } = 0.25f;

    /// <summary>Null stops the agent. The destination may change in each frame, to follow someone.</summary>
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

    public bool IsPaused { get; set; }

    /// <summary>Areas that the agent may enter, one bit each; see <see cref="NavArea"/>.</summary>
    public int Areas { get; set; } = -1;

    public NavPathState PathState { get; private set; }

    /// <summary>Along the path, in metres.</summary>
    public float RemainingDistance { get; private set; }

    /// <summary>Whether the agent stands at the end of its path. <see cref="PathState"/> tells whether that is the destination.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>Whether the agent is on a <see cref="NavLink"/>, such as a ladder.</summary>
    public bool IsJumping { get; private set; }

    public Vector3 Velocity { get; private set; }

    public void Warp(Vector3 position)
    {
        Transform.Position = position;
        Velocity = Vector3.Zero;
        IsJumping = false;
        NeedsWay = Destination is not null;
    }
}
