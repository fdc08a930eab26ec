/*
 * Turns the axes of the input into a walk relative to the camera and hands it to the
 * CharacterBody, which does the moving. Each frame Wish gives a direction of length 0 to 1, _pace
 * follows it with a delay, and the avatar turns towards it. While seated, a wish only makes the
 * Sitter stand up. Eyes must be set before the first frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Places;

namespace Kobura.Game.Player;

/// <summary>Walks the player's avatar by keyboard, gamepad and joystick, seen from the camera.</summary>
public sealed class PlayerControl : Component
{
    private const float WalkSpeed = 1.5f;
    private const float RunSpeed = 3.9f;
    private const float JumpSpeed = 3.6f;
    private const float TurnSpeed = 12f;

    private CharacterBody _body = null!;
    private Animator? _animator;
    private Sitter _sitter = null!;
    /// <summary>
    /// The smoothed velocity in metres per second. At 60 frames a second, each frame closes 9/60 =
    /// 0.15 of the gap to the wished speed.
    /// </summary>
    private Vector3 _pace;

    /// <summary>Forward means away from here.</summary>
    public Transform Eyes { get; set; } = null!;

    protected override void OnStart()
    {
        _body = Object.Get<CharacterBody>()!;
        _animator = Object.Get<Animator>();
        _sitter = Object.GetOrAdd<Sitter>();
    }

    protected override void OnFrame(float seconds)
    {
        var wish = MayMove ? Wish() : Vector3.Zero;
        if (_sitter.IsSeated)
        {
            if (wish != Vector3.Zero)
            {
                _sitter.StandUp();
            }

            return;
        }

        float speed = World.Input.IsDown("Run") ? RunSpeed : WalkSpeed;

        // A body has weight: it takes a moment to come up to speed and to stop.
        _pace += ((wish * speed) - _pace) * MathF.Min(1f, seconds * 9f);
        // The pace only creeps towards zero, so below 0.1 m/s it counts as standing.
        _body.Walk = _pace.LengthSquared() < 0.01f ? Vector3.Zero : _pace;
        if (wish != Vector3.Zero)
        {
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(wish), MathF.Min(1f, seconds * TurnSpeed));
        }

        if (MayMove && World.Input.WasPressed("Jump"))
        {
            _body.Jump(JumpSpeed);
        }

        _animator?.SetBool("OnGround", _body.OnGround);
    }

    private static bool MayMove =>
        !AllStaticMemberVariable.playerCannotMoveJoystick && !AllStaticMemberVariable.playerCannotMoveJoystickAndCamera;

    private Vector3 Wish()
    {
        var input = World.Input;
        var ahead = Vector3.Normalize(Eyes.Forward with { Y = 0f });
        var aside = Vector3.Cross(Vector3.UnitY, ahead);
        var wish = (ahead * input.Axis("Vertical")) + (aside * input.Axis("Horizontal"));
        // Two full axes give a length of 1.41, cut to 1 so that diagonals aren't faster. Half a
        // tilt keeps half the speed, and less than 0.1 is ignored, so a stick slightly off centre
        // doesn't make a seated player stand up.
        return wish.LengthSquared() > 1f ? Vector3.Normalize(wish) : wish.LengthSquared() < 0.01f ? Vector3.Zero : wish;
    }
}
