using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Measures how a body was pushed and turned since the last frame, for things that hang on it.</summary>
internal sealed class Inertia
{
    // Metres a second, gained in one frame, above which a body counts as teleported.
    private const float Leap = 6f;

    private Vector3 _place;
    private Vector3 _velocity;
    private Quaternion _turn = Quaternion.Identity;

    /// <summary>The speed that the body gained and the turn that it made, both as the body itself sees them.</summary>
    public (Vector3 Gained, Quaternion Turned) Feel(Transform body, float seconds)
    {
        var velocity = (body.Position - _place) / seconds;
        var gained = body.InverseDirection(velocity - _velocity);
        var turned = Quaternion.Inverse(_turn) * body.Rotation;
        (_place, _velocity, _turn) = (body.Position, velocity, body.Rotation);
        return (gained.LengthSquared() < Leap * Leap ? gained : Vector3.Zero, turned);
    }
}
