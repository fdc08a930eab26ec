/*
 * Flies its object along the waypoints at an even speed and stops at the last one. OnStart jumps
 * to the first waypoint, so the list must not be empty, and OnLateFrame then covers one step a
 * frame.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

public sealed class QVR_CinematicFlyCamera : Component
{
    // Metres a second.
    private const float moveSpeed = 0.55f;

    private int _nextWaypoint = 1;
    private Vector3 _lookPoint;

    public required IReadOnlyList<(Vector3 At, Vector3 LooksAt)> cameraWaypoints { get; init; }

    protected override void OnStart()
    {
        _lookPoint = cameraWaypoints[0].LooksAt;
        Transform.SetPositionAndRotation(cameraWaypoints[0].At, Angles.Look(_lookPoint - cameraWaypoints[0].At));
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_nextWaypoint >= cameraWaypoints.Count)
        {
            return;
        }

        var (at, looksAt) = cameraWaypoints[_nextWaypoint];
        // Share of the remaining way for this frame: with 2 metres left and 0.02 seconds it is
        // 0.55 * 0.02 / 2 = 0.0055. The lower bound of 0.001 prevents a division by zero where two
        // waypoints share a position.
        float left = Vector3.Distance(Transform.Position, at), part = MathF.Min(1f, moveSpeed * seconds / MathF.Max(0.001f, left));
        _lookPoint = Vector3.Lerp(_lookPoint, looksAt, part);
        var here = Vector3.Lerp(Transform.Position, at, part);

        Transform.SetPositionAndRotation(here, Quaternion.Slerp(Transform.Rotation, Angles.Look(_lookPoint - here), MathF.Min(1f, seconds * 2f)));
        _nextWaypoint += part >= 1f ? 1 : 0;
    }
}
