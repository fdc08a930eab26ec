/*
 * Adds small turns to back, neck and head after the animation has posed them. A random timer
 * alternates between glancing at the nearest person and looking ahead, while a gaze target from
 * the Face comes before any glance. OnLateFrame reads the animation state, lets TurnTo work out
 * the wanted angles, eases them and spreads them over the three bones. WatchedPlace tells other
 * code where the head is turning.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Turns a person's head to people nearby now and then, and gives everybody a slightly different posture.</summary>
public sealed class Attention : Component
{
    private const float VisibleMetres = 11f;

    private const float NoticeMetres = 4.5f;

    private const float HeadHeightMetres = 1.2f;

    private const float MostGlanceMetresPerSecond = 2.4f;

    private const float MostNoticeDegrees = 85f, MostPartnerDegrees = 180f;

    private const float BehindDegrees = 150f;

    private const float MostHeadTurnDegrees = 58f;
    private const float MostNodDegrees = 24f;

    private const float FollowPerSecond = 9f;
    private const float DegreesPerRadian = 180f / MathF.PI;

    private static readonly string[] TalkStates = ["talk", "listen", "explain"];

    private Animator? _animator;
    private Face? _face;
    private Transform? _neck;
    private Transform? _head;
    private Transform? _back;
    private Transform? _glanceTarget;
    private Vector3 _postureDegrees;
    /// <summary>
    /// Both vectors hold degrees, X down and Y to the right. The goal follows the wanted angles,
    /// and the turn follows the goal.
    /// </summary>
    private Vector2 _goalDegrees;
    private Vector2 _turnDegrees;
    private string _state = "";
    private bool _isHeadFree;
    private bool _isTalking;
    private bool _isGlancing;
    private float _secondsUntilChange;

    // The side to which the head turns: 1 for right, -1 for left, 0 if none is chosen. It stays while the watched place is behind the person.
    private float _turnSide;

    public Vector3? WatchedPlace { get; private set; }

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        _face = Object.Get<Face>();
        var bones = Object.GetBelow<Skeleton>();
        (_back, _neck, _head) = (bones?["Spine2"], bones?["Neck"], bones?["Head"]);
        // A random first wait keeps people who start together from turning their heads together.
        _secondsUntilChange = RandomBetween(0f, 3f);
        if (Object.Tag != Stage.AllStaticMemberVariable.Tag.PLAYER)
        {
            _postureDegrees = new Vector3(RandomBetween(-3f, 5f), RandomBetween(-4f, 4f), RandomBetween(-2.5f, 2.5f));
        }

        // A random start time puts people who start together out of step.
        if (_animator?.StateName() == PersonController.MovingState)
        {
            _animator.Play(PersonController.MovingState, blend: 0f, time: RandomBetween(0f, 1f));
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        // The turns are multiplied onto the bones' current rotations, so they need a fresh pose
        // each frame; without a running animator they would pile up.
        if (_head is null || seconds <= 0f || _animator is not { Enabled: true } animator || World.Get<AnimationSystem>().DistanceTo(Transform) > VisibleMetres)
        {
            return;
        }

        ReadState(animator.StateName());
        _secondsUntilChange -= seconds;
        if (_secondsUntilChange < 0f)
        {
            // Talkers glance all the time and only choose a new face when the time is up. Others
            // alternate.
            _isGlancing = _isTalking || !_isGlancing;
            _secondsUntilChange = _isGlancing ? RandomBetween(1.6f, 4.5f) : RandomBetween(1.5f, 5f);
            // The face is chosen only here and kept until the next change, even if somebody else
            // comes nearer.
            _glanceTarget = _isGlancing ? NearestFace() : null;
        }

        var wanted = Vector2.Zero;
        WatchedPlace = null;
        var target = _face?.GazeTarget?.Invoke();
        // Without a gaze target the side is forgotten, so the next one is free to choose it.
        _turnSide = target is null ? 0f : _turnSide;
        if (_isHeadFree && (_isGlancing || target is not null) && animator.GetFloat(PaceMeter.Pace) < MostGlanceMetresPerSecond)
        {
            // A glanced person may have been destroyed since the choice; then the place is null
            // and the head eases back to the front.
            TurnTo(target ?? (_glanceTarget is { Object.IsDestroyed: false } ? _glanceTarget.Position : null), target is null ? MostNoticeDegrees : MostPartnerDegrees, ref wanted);
        }

        // Twice eased: a head neither starts nor stops with a jerk.
        float t = 1f - MathF.Exp(-seconds * FollowPerSecond);
        // At 60 frames a second t is about 0.14. The exponential keeps the pace similar at other
        // frame rates.
        _goalDegrees += (wanted - _goalDegrees) * t;
        _turnDegrees += (_goalDegrees - _turnDegrees) * t;
        if (_isHeadFree)
        {
            // The shares of the three bones add up to 1: a turn of 58 degrees gives about 7 to the
            // back, 17 to the neck and 34 to the head. A skeleton with a Head must also have
            // Spine2 and Neck.
            _back!.LocalRotation = Angles.ToRotation(_postureDegrees.X + (_turnDegrees.X * 0.1f), (_postureDegrees.Y + _turnDegrees.Y) * 0.12f, _postureDegrees.Z) * _back.LocalRotation;
            _neck!.LocalRotation = Angles.ToRotation(_turnDegrees.X * 0.3f, _turnDegrees.Y * 0.3f, 0f) * _neck.LocalRotation;
            // Takes the posture's forward lean off again, so that a bent back doesn't lower the
            // gaze.
            _head.LocalRotation = Angles.ToRotation((_turnDegrees.X * 0.6f) - _postureDegrees.X, _turnDegrees.Y * 0.58f, (_turnDegrees.Y * 0.07f) - (_postureDegrees.Z * 0.5f)) * _head.LocalRotation;
        }
    }

    private void ReadState(string state)
    {
        // Comparing references is cheap in every frame. An equal string in another instance only
        // repeats the work below.
        if (!ReferenceEquals(state, _state))
        {
            _state = state;
            _isTalking = TalkStates.Any(b => state.StartsWith(b, StringComparison.Ordinal));
            // In all other states the head stays as the animation has it.
            _isHeadFree = _isTalking || state is PersonController.MovingState or PersonController.SittingState or "wave" || state.StartsWith("idle", StringComparison.Ordinal);
        }
    }

    /// <param name="most">Most degrees to the side at which the place is noticed.</param>
    /// <param name="wanted">The wanted turn of the head in degrees: down, and to the right.</param>
    private void TurnTo(Vector3? place, float most, ref Vector2 wanted)
    {
        if (place is not { } at)
        {
            return;
        }

        // In the person's own axes, measured from head height: X to the right, Z forward.
        var way = Transform.InverseDirection(at - Transform.Position) - new Vector3(0f, HeadHeightMetres * Transform.WorldScale.Y, 0f);
        float flat = MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));
        float aside = MathF.Atan2(way.X, way.Z) * DegreesPerRadian;
        // Straight above or below there is no useful direction to the side. A place that fails
        // this check leaves the wanted turn at zero.
        if (flat is > 0.1f and < NoticeMetres && MathF.Abs(aside) <= most)
        {
            // A place that passes behind the back from 170 to -170 degrees keeps side 1 and counts
            // as 170 again, so the head stays at its right limit instead of swinging across to the
            // left.
            _turnSide = _turnSide == 0f || MathF.Abs(aside) < BehindDegrees ? MathF.Sign(aside) : _turnSide;
            aside = MathF.CopySign(aside, _turnSide);
            WatchedPlace = at;
            // A place 1.2 m below head height and 2 m away asks for 31 degrees down, which is cut
            // to 24.
            wanted = new Vector2(Math.Clamp(-MathF.Atan2(way.Y, flat) * DegreesPerRadian, -MostNodDegrees, MostNodDegrees), Math.Clamp(aside, -MostHeadTurnDegrees, MostHeadTurnDegrees));
        }
    }

    private Transform? NearestFace()
    {
        Transform? nearest = null;
        // Squared like the distances below; as the starting value it also leaves out people beyond
        // the limit.
        float least = NoticeMetres * NoticeMetres;
        foreach (var person in World.Live<Person>())
        {
            var way = person.Transform.Position - Transform.Position;
            float distance = way.LengthSquared();
            // Only people in the front half count. Someone without a CharacterBody counts too, but
            // not one whose body is passable.
            if (distance < least && person.Object != Object && Vector3.Dot(way, Transform.Forward) > 0f
                && person.Object.Get<CharacterBody>() is not { IsPassable: true })
            {
                (least, nearest) = (distance, person.Transform);
            }
        }

        return nearest?.Object.Get<Skeleton>()?["face"];
    }

    private float RandomBetween(float from, float to) => from + (World.Random.NextSingle() * (to - from));
}
