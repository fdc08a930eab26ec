using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

// The direction in which the player wants to go, from keys and sticks and relative to the camera.
public sealed partial class ThirdPersonUserControl
{
    /// <summary>Length of <see cref="Asked"/> for a walk by keys; 1 is a run.</summary>
    private const float Walking = 0.7f;

    // Degrees by which the camera has turned away from the direction that the avatar keeps.
    private float _detour;

    // Degrees from straight ahead to where the keys or the stick last pointed.
    private float _stick;

    /// <summary>Keeps the avatar's direction while the camera turns by itself.</summary>
    public void KeepCourse(float degrees) => _detour += degrees;

    /// <summary>Makes the camera's direction the way ahead again, after the player has turned the view.</summary>
    public void FollowView() => _detour = 0f;

    /// <summary>The player's wish from keys and sticks: right and ahead. The length of the vector is the speed; 1 is a run.</summary>
    public Vector2 Asked
    {
        get
        {
            var input = World.Input;
            var keys = new Vector2(Sign("WalkLeft", "WalkRight"), Sign("WalkBack", "WalkAhead"));
            var wish = keys != Vector2.Zero
                ? Vector2.Normalize(keys) * Walking
                : new Vector2(input.Axis("Horizontal"), input.Axis("Vertical")) + new Vector2(input.Axis("Movement.X"), input.Axis("Movement.Y"));
            return input.IsDown("Run") && wish != Vector2.Zero ? Vector2.Normalize(wish) : wish;

            float Sign(string less, string more) => (input.IsDown(more) ? 1f : 0f) - (input.IsDown(less) ? 1f : 0f);
        }
    }

    /// <summary>The direction in the world in which the player wants to go. The length of the vector is the speed; 1 is a run.</summary>
    private Vector3 Wish()
    {
        var wish = Asked;
        float length = wish.Length();
        if (length < 0.05f)
        {
            _detour = 0f;
            return Vector3.Zero;
        }

        Steer(MathF.Atan2(wish.X, wish.Y) * 180f / MathF.PI);
        wish *= MathF.Min(length, slowDown ? slowDownLimit : 1f) / length;
        var ahead = Ahead();
        return (ahead * wish.Y) + (Vector3.Cross(Transform.Up, ahead) * wish.X);
    }

    /// <summary>Corrects the kept direction when the player turns the stick against the turn of the camera.</summary>
    private void Steer(float angle)
    {
        float by = Angles.Difference(_stick, angle);
        _stick = angle;
        if (by * _detour < 0f)
        {
            _detour = MathF.Abs(by) >= MathF.Abs(_detour) ? 0f : _detour + by;
        }
    }

    /// <summary>The way ahead along the ground: the camera's direction, unless the avatar keeps its own while the camera turns.</summary>
    private Vector3 Ahead()
    {
        var up = Transform.Up;
        var way = m_Cam is { } camera ? camera.Forward : Transform.Forward;
        way -= up * Vector3.Dot(way, up);
        way = way.LengthSquared() > 1e-4f ? Vector3.Normalize(way) : Transform.Forward;
        return Turned(way, -_detour);
    }

    private Vector3 Turned(Vector3 way, float degrees) =>
        degrees == 0f ? way : Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Transform.Up, degrees / 180f * MathF.PI));
}
