/*
 * Turns a person towards a direction and feeds the animator. Move takes the wanted movement,
 * derives the forward and turn amounts and sets the parameters; OnFrame then does the turning,
 * smoothly and at a limited rate. TurnTo asks for a turn on the spot, which lasts until it is done
 * or a movement or FacingDirection replaces it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Turns and animates the body of a person.</summary>
[PartOf(Home.Person)]
public sealed partial class ThirdPersonCharacter : Component, IFillsHands
{
    private const float DampingSeconds = 0.1f;

    private const float MostRadiansPerSecond = 12f, MostRadiansPerSecondOnSpot = 4f;

    private const float TurnDampingSeconds = 0.03f;

    private static readonly string[] OneShots = ["Action", "ActionKatana"];

    private Vector3 _wantedDirection;
    private bool _isTurningOnSpot;
    private Animator? _animator;

    /// <summary>Degrees a second for each radian that is left to turn, at full speed.</summary>
    public float m_MovingTurnSpeed { get; set; } = 620f;

    /// <summary>Degrees a second for each radian that is left to turn, while standing.</summary>
    public float m_StationaryTurnSpeed { get; set; } = 480f;

    public float m_AnimSpeedMultiplier { get; set; } = 1f;

    /// <summary>
    /// The animator is looked up again once the remembered one is destroyed.
    /// </summary>
    public Animator? m_Animator => _animator is { IsDestroyed: false } ? _animator : _animator = Object.Get<Animator>();

    public CharacterBody? m_Capsule => Object.Get<CharacterBody>();

    /// <summary>Radians that are left to turn.</summary>
    public float m_TurnAmount { get; private set; }

    /// <summary>The part of the wanted movement that points ahead; less than 0 for a movement backwards.</summary>
    public float m_ForwardAmount { get; private set; }

    public bool m_IsGrounded { get; private set; } = true;

    public float TurnRadiansPerSecond { get; private set; }

    public void TurnTo(Vector3 place)
    {
        _wantedDirection = (place - Transform.Position) with { Y = 0f };
        _isTurningOnSpot = true;
    }

    /// <summary>Null for the direction of the walk.</summary>
    public Vector3? FacingDirection { get; set; }

    /// <summary>Turns and animates the body for a movement in the world. The length of the vector is the speed; 1 is a run.</summary>
    /// <param name="crouch">Not used; see <see cref="m_Crawling"/>.</param>
    public void Move(Vector3 move, bool crouch, bool isThisMainPlayer)
    {
        // Diagonal input of (1, 0, 1) has length 1.41 and would otherwise be faster than a run.
        // Other bodies keep their length.
        if (isThisMainPlayer && move.LengthSquared() > 1f)
        {
            move = Vector3.Normalize(move);
        }

        m_IsGrounded = !isThisMainPlayer || m_Capsule?.OnGround != false;
        var back = Quaternion.Inverse(Transform.Rotation);
        m_ForwardAmount = Vector3.Transform(move, back).Z;
        // A standing body may get Move with a zero vector in the middle of a turn; that must not
        // erase the direction set by TurnTo.
        if (!_isTurningOnSpot || move != Vector3.Zero || FacingDirection is not null)
        {
            _wantedDirection = FacingDirection ?? move;
            _isTurningOnSpot = false;
        }

        m_TurnAmount = RadiansToTurn();
        // The damping counts one physics step per call, so Move belongs in the physics step and
        // not in each frame.
        UpdateAnimator(World.Time.PhysicsStepSeconds);
    }

    public bool isThisMainPlayer() => Avatar.Own(World)?.Object == Object;

    protected override void OnFrame(float seconds)
    {
        // The turn is done within 0.02 radians, about 1 degree, and is dropped once the body
        // walks.
        if (_isTurningOnSpot && (MathF.Abs(RadiansToTurn()) < 0.02f || getAnimatorFloat(PaceMeter.Pace) > 0.3f))
        {
            (_isTurningOnSpot, _wantedDirection, TurnRadiansPerSecond) = (false, Vector3.Zero, 0f);
        }

        // Without a wanted direction the remaining turning speed still has to fade out.
        if (_wantedDirection != Vector3.Zero || TurnRadiansPerSecond != 0f)
        {
            applyExtraTurnRotation(seconds);
        }

        // The flag is cleared as soon as the blow's state has begun, so that it doesn't start
        // again. m_Action is true only if there is an animator, which makes the access after it
        // valid.
        if (m_Action && OneShots.AsSpan().Contains(m_Animator!.StateName()))
        {
            m_Action = false;
        }
    }

    private float RadiansToTurn()
    {
        var local = Vector3.Transform(_wantedDirection, Quaternion.Inverse(Transform.Rotation));
        // In the body's own axes, ahead gives 0 and +X gives a quarter turn, about 1.57. A
        // direction shorter than 0.0001 has no usable angle and counts as no turn.
        return (local.X * local.X) + (local.Z * local.Z) > 1e-8f ? MathF.Atan2(local.X, local.Z) : 0f;
    }

    private void applyExtraTurnRotation(float seconds)
    {
        float turn = RadiansToTurn();
        float speed = m_StationaryTurnSpeed + ((m_MovingTurnSpeed - m_StationaryTurnSpeed) * Math.Clamp(m_ForwardAmount, 0f, 1f));
        float most = _isTurningOnSpot ? MostRadiansPerSecondOnSpot : MostRadiansPerSecond;
        // The rate shrinks with the angle that is left. One radian at 480 gives 8.4 radians a
        // second, which passes the limit of 12 but is cut to 4 on the spot.
        float rate = Math.Clamp(turn * speed / 180f * MathF.PI, -most, most);
        // The exponential makes the smoothing independent of the frame rate: about 63 % of the gap
        // closes in 0.03 s.
        TurnRadiansPerSecond += (rate - TurnRadiansPerSecond) * (1f - MathF.Exp(-seconds / TurnDampingSeconds));
        // The step can't exceed the angle that is left, or the body would swing past its goal.
        // With no angle left, the speed just runs out.
        float step = turn == 0f ? TurnRadiansPerSecond * seconds : Math.Clamp(TurnRadiansPerSecond * seconds, -MathF.Abs(turn), MathF.Abs(turn));
        // Smoothing alone would only come near 0; the cut lets OnFrame stop turning.
        TurnRadiansPerSecond = MathF.Abs(TurnRadiansPerSecond) < 0.01f ? 0f : TurnRadiansPerSecond;
        Transform.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Transform.Up, step) * Transform.Rotation);
    }

    private void UpdateAnimator(float seconds)
    {
        if (m_Animator is not { } animator)
        {
            return;
        }

        animator.SetFloat("Forward", m_ForwardAmount, DampingSeconds, seconds);
        animator.SetFloat("Turn", m_TurnAmount, DampingSeconds, seconds);
        animator.SetBool("OnGround", m_IsGrounded);
        animator.Speed = m_AnimSpeedMultiplier;
        if (m_EquippedWithKatana || m_Crossbow)
        {
            animator.SetFloat("ai/MyIdle", ArmedIdleStyle);
        }
    }
}
