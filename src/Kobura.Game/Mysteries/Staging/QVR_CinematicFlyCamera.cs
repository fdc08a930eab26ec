using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

public sealed class QVR_CinematicFlyCamera : Component
{
    // Metres a second.
    private const float moveSpeed = 0.55f;

    private int _at = 1;
    private Vector3 _looksAt;

    public required IReadOnlyList<(Vector3 At, Vector3 LooksAt)> cameraWaypoints { get; init; }

    protected override void OnStart()
    {
        _looksAt = cameraWaypoints[0].LooksAt;
        Transform.SetPositionAndRotation(cameraWaypoints[0].At, Angles.Look(_looksAt - cameraWaypoints[0].At));
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_at >= cameraWaypoints.Count)
        {
            return;
        }

        var (at, looksAt) = cameraWaypoints[_at];
        float left = Vector3.Distance(Transform.Position, at), part = MathF.Min(1f, moveSpeed * seconds / MathF.Max(0.001f, left));
        _looksAt = Vector3.Lerp(_looksAt, looksAt, part);
        var here = Vector3.Lerp(Transform.Position, at, part);

        Transform.SetPositionAndRotation(here, Quaternion.Slerp(Transform.Rotation, Angles.Look(_looksAt - here), MathF.Min(1f, seconds * 2f)));
        _at += part >= 1f ? 1 : 0;
    }
}
