/*
 * Throws its object out of place by physics and later sets it back. KnockOut stores the local pose
 * in _home and starts Fly, which frees the body, pushes it and ends with PutBack; callers can also
 * call PutBack earlier. _home doubles as the state: null means the object is in place.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>Lets magic knock a thing out of its place for a while.</summary>
public sealed class LooseBrick : Component
{
    private const float PushMetresPerSecond = 4f;

    private const float ReturnSeconds = 40f;

    // These limits keep the physics fast where players have piled up thousands of things.
    private const int MostBricksOut = 100, MostNeighbours = 60;

    private (Vector3 Place, Quaternion Turn)? _home;

    public bool IsOut => _home is not null;

    /// <summary>
    /// Runs before each change of place, on the way out and on the way back, while the object is
    /// still where it was.
    /// </summary>
    public Action? BeforeMove { get; set; }

    public void KnockOut(Vector3 way)
    {
        // A second knock must not pass, or it would store a pose in mid-air as home.
        if (_home is null && !IsInHeap && World.Live<LooseBrick>().Count(static b => b is LooseBrick { IsOut: true }) < MostBricksOut)
        {
            BeforeMove?.Invoke();
            _home = (Transform.LocalPosition, Transform.LocalRotation);
            StartRoutine(Fly(way));
        }
    }

    /// <summary>
    /// The length check keeps Aggregate from throwing on an empty array; an object without meshes
    /// counts as not in a heap.
    /// </summary>
    private bool IsInHeap => Object.AllBelow<MeshRenderer>().Select(static r => r.WorldBounds).ToArray() is { Length: > 0 } shown
        && World.Get<PhysicsWorld>().IsCrowded(shown.Aggregate(static (a, b) => a.Join(b)), MostNeighbours);

    public void PutBack()
    {
        if (_home is { } home)
        {
            // Cancels a waiting Fly, which could otherwise cut short a later flight.
            StopRoutines();
            BeforeMove?.Invoke();
            Object.Get<RigidBody>()!.IsKinematic = true;
            (Transform.LocalPosition, Transform.LocalRotation, _home) = (home.Place, home.Turn, null);
        }
    }

    private IEnumerable<Wait> Fly(Vector3 way)
    {
        var body = Object.GetOrAdd<RigidBody>();
        body.IsKinematic = false;
        yield return Wait.Seconds(0.05f);
        // A way of (1, 0, 0) gives a velocity of (4, 1.2, 0), so even a level push lifts a little.
        body.Velocity = (way + (Vector3.UnitY * 0.3f)) * PushMetresPerSecond;
        yield return Wait.Seconds(ReturnSeconds);
        PutBack();
    }
}
