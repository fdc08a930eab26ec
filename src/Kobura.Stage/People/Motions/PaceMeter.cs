using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Tells a person's animator how fast the body really travels, so that the feet don't slide.</summary>
public sealed class PaceMeter : Component
{
    /// <summary>Metres a second over the ground, whatever the direction.</summary>
    public const string Pace = "Pace";

    /// <summary>Metres a second forward and to the right.</summary>
    public const string Forward = "Pace/Forward";
    public const string Right = "Pace/Right";

    /// <summary>How fast the body turns; 1 is a quarter turn in a second.</summary>
    public const string Turn = "Pace/Turn";

    // Longer than the time between two physics steps, in which a body stands still.
    private const float MeasuringSeconds = 0.035f;
    private const float QuarterTurn = MathF.PI / 2f;

    private const float DampingSeconds = 0.05f;

    private const float SlowingSeconds = 0.12f;

    private const float TeleportMetresPerSecond = 15f;

    // A measured speed this far above twice the speed of the physics body means a push or a teleport. The first such measurement is ignored.
    private const float ShoveMetresPerSecond = 2f;

    private Animator? _animator;
    private CharacterBody? _body;
    private bool _isShoved;
    private Vector3 _lastPlace;
    private Quaternion _lastTurn;
    private float _measuredSeconds;
    private Vector3 _velocity;
    private float _quarterTurnsPerSecond;

    protected override void OnEnable()
    {
        // On a horse or in a car only movement relative to the vehicle counts, hence the local place.
        _lastPlace = Transform.LocalPosition;
        _lastTurn = Transform.LocalRotation;
        _measuredSeconds = 0f;
        _velocity = default;
    }

    public void ResetAfterTeleport()
    {
        OnDisable();
        OnEnable();
    }

    protected override void OnDisable()
    {
        foreach (string way in (ReadOnlySpan<string>)[Pace, Forward, Right, Turn])
        {
            _animator?.SetFloat(way, 0f);
        }
    }

    protected override void OnFrame(float seconds)
    {
        _animator ??= Object.Get<Animator>();
        _body ??= Object.Get<CharacterBody>();
        _measuredSeconds += seconds;
        if (_measuredSeconds >= MeasuringSeconds)
        {
            Measure();
        }

        float pace = _velocity.Length();
        float damping = _animator?.GetFloat(Pace) > pace + 0.05f ? SlowingSeconds : DampingSeconds;
        _animator?.SetFloat(Pace, pace, damping, seconds);
        _animator?.SetFloat(Forward, _velocity.Z, damping, seconds);
        _animator?.SetFloat(Right, _velocity.X, damping, seconds);
        _animator?.SetFloat(Turn, _quarterTurnsPerSecond, DampingSeconds, seconds);
    }

    private void Measure()
    {
        var now = Transform.LocalPosition;
        var turn = Quaternion.Inverse(_lastTurn) * Transform.LocalRotation;
        var velocity = Vector3.Transform(now - _lastPlace, Quaternion.Inverse(Transform.LocalRotation)) with { Y = 0f } / _measuredSeconds;
        bool isShoved = _body is { Enabled: true, IsKinematic: false } body && velocity.Length() > (body.Velocity.Length() * 2f) + ShoveMetresPerSecond;
        _velocity = velocity.Length() > TeleportMetresPerSecond || (isShoved && !_isShoved) ? default : velocity;
        _isShoved = isShoved;
        _quarterTurnsPerSecond = 2f * MathF.Atan2(turn.Y * MathF.Sign(turn.W), MathF.Abs(turn.W)) / _measuredSeconds / QuarterTurn;
        (_lastPlace, _lastTurn, _measuredSeconds) = (now, Transform.LocalRotation, 0f);
    }
}
