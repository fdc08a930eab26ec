using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonUserControl
{
    private const float WalkingWish = 0.7f;

    // How far the camera has turned away from the direction that the avatar keeps.
    private float _detourDegrees;

    private float _stickDegrees;

    public void KeepCourse(float degrees) => _detourDegrees += degrees;

    public void FollowView() => _detourDegrees = 0f;

    /// <summary>X is right, Y is ahead. The length is the speed; 1 is a run.</summary>
    public Vector2 PlayerWish
    {
        get
        {
            var input = World.Input;
            var keys = new Vector2(Sign("WalkLeft", "WalkRight"), Sign("WalkBack", "WalkAhead"));
            var wish = keys != Vector2.Zero
                ? Vector2.Normalize(keys) * WalkingWish
                : new Vector2(input.Axis("Horizontal"), input.Axis("Vertical")) + new Vector2(input.Axis("Movement.X"), input.Axis("Movement.Y"));
            return input.IsDown("Run") && wish != Vector2.Zero ? Vector2.Normalize(wish) : wish;

            float Sign(string less, string more) => (input.IsDown(more) ? 1f : 0f) - (input.IsDown(less) ? 1f : 0f);
        }
    }

    /// <summary>A direction in the world. The length is the speed; 1 is a run.</summary>
    private Vector3 WorldWish()
    {
        var wish = PlayerWish;
        float length = wish.Length();
        if (length < 0.05f)
        {
            _detourDegrees = 0f;
            return Vector3.Zero;
        }

        CorrectDetour(MathF.Atan2(wish.X, wish.Y) * 180f / MathF.PI);
        wish *= MathF.Min(length, slowDown ? slowDownLimit : 1f) / length;
        var ahead = Ahead();
        return (ahead * wish.Y) + (Vector3.Cross(Transform.Up, ahead) * wish.X);
    }

    /// <summary>Corrects the kept direction when the player turns the stick against the turn of the camera.</summary>
    private void CorrectDetour(float angle)
    {
        float by = Angles.Difference(_stickDegrees, angle);
        _stickDegrees = angle;
        if (by * _detourDegrees < 0f)
        {
            _detourDegrees = MathF.Abs(by) >= MathF.Abs(_detourDegrees) ? 0f : _detourDegrees + by;
        }
    }

    private Vector3 Ahead()
    {
        var up = Transform.Up;
        var way = m_Cam is { } camera ? camera.Forward : Transform.Forward;
        way -= up * Vector3.Dot(way, up);
        way = way.LengthSquared() > 1e-4f ? Vector3.Normalize(way) : Transform.Forward;
        return Turned(way, -_detourDegrees);
    }

    private Vector3 Turned(Vector3 way, float degrees) =>
        degrees == 0f ? way : Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Transform.Up, degrees / 180f * MathF.PI));
}
