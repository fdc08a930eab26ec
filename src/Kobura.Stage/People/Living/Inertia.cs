using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Measures how a body was pushed and turned since the last frame, for things that hang on it.</summary>
internal sealed class Inertia
{
    private const float Leap = 6f;

    private Vector3 _place;
    private Vector3 _velocity;
    private Quaternion _turn = Quaternion.Identity;

    /// <summary>The speed gained and the turn made since the last call, both in the body's own space.</summary>
    public (Vector3 Gained, Quaternion Turned) Feel(Transform body, float seconds)
    {
        var velocity = (body.Position - _place) / seconds;
        var gained = body.InverseDirection(velocity - _velocity);
        var turned = Quaternion.Inverse(_turn) * body.Rotation;
        (_place, _velocity, _turn) = (body.Position, velocity, body.Rotation);
        return (gained.LengthSquared() < Leap * Leap ? gained : Vector3.Zero, turned);
    }
}
