using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed class Inertia
{
    private const float TeleportMetresPerSecond = 6f;

    private Vector3 _lastPlace;
    private Vector3 _lastVelocity;
    private Quaternion _lastTurn = Quaternion.Identity;

    /// <summary>The speed gained and the turn made since the last call, both in the body's own space.</summary>
    public (Vector3 Gained, Quaternion Turned) Measure(Transform body, float seconds)
    {
        var velocity = (body.Position - _lastPlace) / seconds;
        var gained = body.InverseDirection(velocity - _lastVelocity);
        var turned = Quaternion.Inverse(_lastTurn) * body.Rotation;
        (_lastPlace, _lastVelocity, _lastTurn) = (body.Position, velocity, body.Rotation);
        return (gained.LengthSquared() < TeleportMetresPerSecond * TeleportMetresPerSecond ? gained : Vector3.Zero, turned);
    }
}
