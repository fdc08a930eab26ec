using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

// Where it looks: the player turns it, and if the player leaves it alone, it swings round behind a walking avatar.
public sealed partial class FollowCamera
{
    private const float Level = 11f;

    // Degrees a second of a gamepad's stick at the usual sensitivity.
    private const float StickSpeed = 170f;
    private const float UsualSensitivity = 0.22f;

    // Seconds after which the player's own view is no longer kept.
    private const float Patience = 1.2f;

    private float _yaw;
    private float _pitch = Level;
    private float _sinceLook = Patience;

    private void Look(float seconds)
    {
        var input = World.Input;
        _sinceLook += seconds;
        if (AllStaticMemberVariable.playerCannotMoveJoystickAndCamera || AllStaticMemberVariable.playerCannotMoveCamera)
        {
            return;
        }

        var stick = new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y"));
        var by = stick * (stick.Length() * StickSpeed * seconds * Sensitivity / UsualSensitivity);
        if (input.IsDown("TurnView"))
        {
            by += input.PointerMoved * Sensitivity;
        }

        if (by != Vector2.Zero)
        {
            _sinceLook = 0f;
            by.Y *= AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -1f : 1f;
            _yaw += by.X;
            _pitch += by.Y;
        }
        else if (View == CameraView.Shoulder && _sinceLook > Patience)
        {
            SwingBehind(seconds);
        }

        _pitch = View == CameraView.Shoulder ? Math.Clamp(_pitch, -25f, 68f) : Math.Clamp(_pitch, -60f, 68f);
        if (View == CameraView.Shoulder)
        {
            Distance -= input.Wheel * 0.5f;
        }
    }

    /// <summary>Who walks to the side leads the view along; who walks towards it does not.</summary>
    private void SwingBehind(float seconds)
    {
        var velocity = Target.Object.Get<CharacterBody>()?.Velocity ?? Vector3.Zero;
        float speed = new Vector2(velocity.X, velocity.Z).Length();
        if (speed < 0.4f)
        {
            return;
        }

        float off = Angles.Difference(_yaw, MathF.Atan2(velocity.X, velocity.Z) * 180f / MathF.PI);
        _yaw += 32f * MathF.Sin(off * MathF.PI / 180f) * MathF.Min(speed, 3f) * seconds;
        _pitch += (Level - _pitch) * Soft(seconds, 2.5f);
    }
}
