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
    private const float Damping = 0.1f;

    private const float FastestTurn = 12f, EasyTurn = 4f;

    private const float TurnStart = 0.03f;

    private static readonly string[] OneShots = ["Action", "ActionKatana"];

    private Vector3 _towards;
    private bool _isTurningRound;
    private Animator? _animator;

    /// <summary>Degrees a second for each radian that is left to turn, at full speed.</summary>
    public float m_MovingTurnSpeed { get; set; } = 620f;

    /// <summary>Degrees a second for each radian that is left to turn, while standing.</summary>
    public float m_StationaryTurnSpeed { get; set; } = 480f;

    public float m_AnimSpeedMultiplier { get; set; } = 1f;

    public Animator? m_Animator => _animator is { IsDestroyed: false } ? _animator : _animator = Object.Get<Animator>();

    public CharacterBody? m_Capsule => Object.Get<CharacterBody>();

    /// <summary>Radians that are left to turn.</summary>
    public float m_TurnAmount { get; private set; }

    /// <summary>The part of the wanted movement that points ahead; less than 0 for a movement backwards.</summary>
    public float m_ForwardAmount { get; private set; }

    public bool m_IsGrounded { get; private set; } = true;

    public float TurnRate { get; private set; }

    /// <summary>Turns on the spot to a position. A walk ends the turn.</summary>
    public void TurnTo(Vector3 place)
    {
        _towards = (place - Transform.Position) with { Y = 0f };
        _isTurningRound = true;
    }

    /// <summary>Null for the direction of the walk.</summary>
    public Vector3? LooksAlong { get; set; }

    /// <summary>Turns and animates the body for a movement in the world. The length of the vector is the speed; 1 is a run.</summary>
    /// <param name="crouch">Not used; see <see cref="m_Crawling"/>.</param>
    public void Move(Vector3 move, bool crouch, bool isThisMainPlayer)
    {
        if (isThisMainPlayer && move.LengthSquared() > 1f)
        {
            move = Vector3.Normalize(move);
        }

        m_IsGrounded = !isThisMainPlayer || m_Capsule?.OnGround != false;
        var back = Quaternion.Inverse(Transform.Rotation);
        m_ForwardAmount = Vector3.Transform(move, back).Z;
        if (!_isTurningRound || move != Vector3.Zero || LooksAlong is not null)
        {
            _towards = LooksAlong ?? move;
            _isTurningRound = false;
        }

        m_TurnAmount = Turn();
        UpdateAnimator(World.Time.PhysicsStep);
    }

    public bool isThisMainPlayer() => Avatar.Own(World)?.Object == Object;

    protected override void OnFrame(float seconds)
    {
        if (_isTurningRound && (MathF.Abs(Turn()) < 0.02f || getAnimatorFloat(PaceMeter.Pace) > 0.3f))
        {
            (_isTurningRound, _towards, TurnRate) = (false, Vector3.Zero, 0f);
        }

        if (_towards != Vector3.Zero || TurnRate != 0f)
        {
            applyExtraTurnRotation(seconds);
        }

        // A single blow isn't repeated.
        if (m_Action && OneShots.AsSpan().Contains(m_Animator!.StateName()))
        {
            m_Action = false;
        }
    }

    private float Turn()
    {
        var local = Vector3.Transform(_towards, Quaternion.Inverse(Transform.Rotation));
        return (local.X * local.X) + (local.Z * local.Z) > 1e-8f ? MathF.Atan2(local.X, local.Z) : 0f;
    }

    /// <summary>Called in each frame, since turns in physics steps would look uneven.</summary>
    private void applyExtraTurnRotation(float seconds)
    {
        float turn = Turn();
        float speed = m_StationaryTurnSpeed + ((m_MovingTurnSpeed - m_StationaryTurnSpeed) * Math.Clamp(m_ForwardAmount, 0f, 1f));
        float most = _isTurningRound ? EasyTurn : FastestTurn;
        float rate = Math.Clamp(turn * speed / 180f * MathF.PI, -most, most);
        TurnRate += (rate - TurnRate) * (1f - MathF.Exp(-seconds / TurnStart));
        float step = turn == 0f ? TurnRate * seconds : Math.Clamp(TurnRate * seconds, -MathF.Abs(turn), MathF.Abs(turn));
        TurnRate = MathF.Abs(TurnRate) < 0.01f ? 0f : TurnRate;
        Transform.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Transform.Up, step) * Transform.Rotation);
    }

    private void UpdateAnimator(float seconds)
    {
        if (m_Animator is not { } animator)
        {
            return;
        }

        animator.SetFloat("Forward", m_ForwardAmount, Damping, seconds);
        animator.SetFloat("Turn", m_TurnAmount, Damping, seconds);
        animator.SetBool("OnGround", m_IsGrounded);
        animator.Speed = m_AnimSpeedMultiplier;
        if (m_EquippedWithKatana || m_Crossbow)
        {
            animator.SetFloat("ai/MyIdle", ArmedIdle);
        }
    }
}
