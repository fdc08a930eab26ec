using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Turns a person's head to people nearby now and then, and gives people different bearings.</summary>
public sealed class Attention : Component
{
    private const float SeenWithin = 11f;

    private const float Reach = 4.5f;

    private const float HeadHeight = 1.2f;

    private const float TooFast = 2.4f;

    private const float Noticed = 85f, Heard = 180f;

    private const float AtBack = 150f;

    private const float MostAside = 58f;
    private const float MostUp = 24f;

    private const float PerSecond = 9f;
    private const float Degrees = 180f / MathF.PI;

    private static readonly string[] Busy = ["talk", "listen", "explain"];

    private Animator? _animator;
    private Face? _face;
    private Transform? _neck;
    private Transform? _head;
    private Transform? _back;
    private Transform? _subject;
    private Vector3 _bearing;
    private Vector2 _goal;
    private Vector2 _turn;
    private string _state = "";
    private bool _isFree;
    private bool _talks;
    private bool _looks;
    private float _untilChange;

    // 1 for the right side, -1 for the left one. It stays while the place is behind the person.
    private float _shoulder;

    public Vector3? Seen { get; private set; }

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        _face = Object.Get<Face>();
        var bones = Object.GetBelow<Skeleton>();
        (_back, _neck, _head) = (bones?["Spine2"], bones?["Neck"], bones?["Head"]);
        _untilChange = Any(0f, 3f);
        if (Object.Tag != Stage.AllStaticMemberVariable.Tag.PLAYER)
        {
            _bearing = new Vector3(Any(-3f, 5f), Any(-4f, 4f), Any(-2.5f, 2.5f));
        }

        if (_animator?.StateName() == PersonController.Moving)
        {
            _animator.Play(PersonController.Moving, blend: 0f, time: Any(0f, 1f));
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_head is null || seconds <= 0f || _animator is not { Enabled: true } animator || World.Get<AnimationSystem>().DistanceTo(Transform) > SeenWithin)
        {
            return;
        }

        Notice(animator.StateName());
        _untilChange -= seconds;
        if (_untilChange < 0f)
        {
            _looks = _talks || !_looks;
            _untilChange = _looks ? Any(1.6f, 4.5f) : Any(1.5f, 5f);
            _subject = _looks ? Nearest() : null;
        }

        var wanted = Vector2.Zero;
        Seen = null;
        var target = _face?.Target?.Invoke();
        _shoulder = target is null ? 0f : _shoulder;
        if (_isFree && (_looks || target is not null) && animator.GetFloat(PaceMeter.Pace) < TooFast)
        {
            // The partner in a talk counts more than passers-by, even out of the neck's reach.
            Look(target ?? (_subject is { Object.IsDestroyed: false } ? _subject.Position : null), target is null ? Noticed : Heard, ref wanted);
        }

        // Twice eased: a head neither starts nor stops with a jerk.
        float t = 1f - MathF.Exp(-seconds * PerSecond);
        _goal += (wanted - _goal) * t;
        _turn += (_goal - _turn) * t;
        if (_isFree)
        {
            _back!.LocalRotation = Angles.ToRotation(_bearing.X + (_turn.X * 0.1f), (_bearing.Y + _turn.Y) * 0.12f, _bearing.Z) * _back.LocalRotation;
            _neck!.LocalRotation = Angles.ToRotation(_turn.X * 0.3f, _turn.Y * 0.3f, 0f) * _neck.LocalRotation;
            _head.LocalRotation = Angles.ToRotation((_turn.X * 0.6f) - _bearing.X, _turn.Y * 0.58f, (_turn.Y * 0.07f) - (_bearing.Z * 0.5f)) * _head.LocalRotation;
        }
    }

    private void Notice(string state)
    {
        if (!ReferenceEquals(state, _state))
        {
            _state = state;
            _talks = Busy.Any(b => state.StartsWith(b, StringComparison.Ordinal));
            _isFree = _talks || state is PersonController.Moving or PersonController.Sitting or "wave" || state.StartsWith("idle", StringComparison.Ordinal);
        }
    }

    /// <param name="most">Most degrees to the side at which the place is noticed.</param>
    /// <param name="wanted">The wanted turn of the head in degrees: down, and to the right.</param>
    private void Look(Vector3? place, float most, ref Vector2 wanted)
    {
        if (place is not { } at)
        {
            return;
        }

        var way = Transform.InverseDirection(at - Transform.Position) - new Vector3(0f, HeadHeight * Transform.WorldScale.Y, 0f);
        float flat = MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));
        float aside = MathF.Atan2(way.X, way.Z) * Degrees;
        if (flat is > 0.1f and < Reach && MathF.Abs(aside) <= most)
        {
            _shoulder = _shoulder == 0f || MathF.Abs(aside) < AtBack ? MathF.Sign(aside) : _shoulder;
            aside = MathF.CopySign(aside, _shoulder);
            Seen = at;
            wanted = new Vector2(Math.Clamp(-MathF.Atan2(way.Y, flat) * Degrees, -MostUp, MostUp), Math.Clamp(aside, -MostAside, MostAside));
        }
    }

    private Transform? Nearest()
    {
        Transform? nearest = null;
        float least = Reach * Reach;
        foreach (var person in World.Live<Person>())
        {
            var way = person.Transform.Position - Transform.Position;
            float distance = way.LengthSquared();
            if (distance < least && person.Object != Object && Vector3.Dot(way, Transform.Forward) > 0f
                && person.Object.Get<CharacterBody>() is not { IsPassable: true })
            {
                (least, nearest) = (distance, person.Transform);
            }
        }

        return nearest?.Object.Get<Skeleton>()?["face"];
    }

    private float Any(float from, float to) => from + (World.Random.NextSingle() * (to - from));
}
