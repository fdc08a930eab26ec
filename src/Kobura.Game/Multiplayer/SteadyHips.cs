using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Has nobody rock the hips right behind or above somebody, be it a person, an animal or a doll, whatever another game tells of a body: poses, places, sizes
/// and turns that change to and fro, or movements that cut each other short. After a swing or two the hips stay where they are until it is calm. What goes
/// on by itself here, such as a dance, a ride or a whole gesture, stays as it is.
/// </summary>
[PartOf(Home.Person)]
public sealed class SteadyHips : Component
{
    /// <summary>Metres within which somebody is close.</summary>
    private const float Close = 1f;

    /// <summary>The same for whom one fights or has along, and for dolls: so near nobody stands for long but who wants to touch them.</summary>
    private const float Touching = 0.7f;

    // Metres of a swing; the first for a body of the usual size. Who jumps, or comes and goes, makes wider ones.
    internal const float Narrowest = 0.04f, Widest = 0.45f;

    /// <summary>Metres, or parts of the size or of a turn, by which a body that stands still may change.</summary>
    private const float Still = 0.01f;

    /// <summary>Seconds that a movement takes at least, unless another one cuts it short.</summary>
    internal const double Short = 1.5d;

    // Seconds without a swing until the hips are free again, and in which they then come to where they are told to be.
    internal const double Calm = 3d;
    private const float Coming = 0.2f;

    // Metres below the middle of the hips, where leaning shows too.
    private static readonly Vector3 Below = new(0f, -0.15f, 0f);

    // Above the feet of who leads somebody, where tilting and growing show too.
    private static readonly Vector3 Chest = Vector3.UnitY;

    private readonly Ration _swings = Swings;
    private Animator? _animator;
    private Transform _pelvis = null!, _hips = null!;

    // How the body stood when the swing began that goes on, how large it has been since, and whether its game has a part in it.
    private Sway _sway;
    private Matrix4x4 _stood;
    private float _size;
    private bool _isTold;

    private Vector3? _seat;
    private int _movement;
    private double _begun, _steadyUntil;
    private Stance _shown, _last;

    // The pelvis as its movements have it, while it is kept steady, and as it is kept.
    private (Vector3, Quaternion, Vector3)? _own;
    private (Vector3, Quaternion, Vector3) _kept;

    /// <summary>What is left to a body, since now and then everybody takes a step back.</summary>
    internal static Ration Swings => new(10, atOnce: 2);

    private (Vector3, Quaternion, Vector3) Pelvis => (_pelvis.LocalPosition, _pelvis.LocalRotation, _pelvis.LocalScale);

    /// <summary>
    /// Where the hips are as far as another game decides: who rides or goes along with somebody is taken to their place here, and an animal's back rocks by
    /// itself.
    /// </summary>
    private Vector3 PlaceTold
    {
        get
        {
            var at = _hips.Point(Below);
            Vector3? taken = Object.Get<Rider>()?.Carrier is { } ride ? ride.Transform.Position
                : Object.Get<Companion>()?.Leader is not { } leader || (!leader.IsOwn && NaturalPose.IsPosed(leader.Object.Get<Animator>()!)) ? null
                : leader.IsOwn ? Vector3.Zero
                : leader.Transform.Point(Chest);
            return taken is not { } place ? at : place + (NaturalPose.IsPosed(_animator!) ? at - Transform.Position : Vector3.UnitY * Transform.WorldScale.Y);
        }
    }

    /// <summary>Whether somebody else is near enough to be bothered.</summary>
    /// <param name="reach">Metres that it stands out, further than people do.</param>
    internal static bool IsCloseToSomebody(SceneObject who, float reach = 0f)
    {
        float close = reach + (Close * MathF.Max(1f, who.Transform.WorldScale.Y));
        foreach (var person in who.World.Live<Person>())
        {
            if (person.Object != who && Vector3.DistanceSquared(person.Transform.Position, who.Transform.Position) < close * close)
            {
                return true;
            }
        }

        return IsAtBody(who, reach + (Touching * MathF.Max(1f, who.Transform.WorldScale.Y)));
    }

    /// <summary>Whether an animal, a straw puppet or a practice dummy is so near: all see the same then as with a person. Monsters are fought, and rides ridden.</summary>
    private static bool IsAtBody(SceneObject who, float close)
    {
        var world = who.World;
        return world.Live<Puppet>().Any(p => p.Object != who && IsNear(p.Transform.Position))
            || world.Live<PracticeDummy>().Any(d => IsNear(((PracticeDummy)d).Middle))
            || (who.Get<Rider>()?.Carrier is null && world.Live<Animal>().Any(a => a.Object.Get<Monster>() is null && !IsPartOf(a.Object, who)
                && IsNear(a.Transform.Position, HalfLengthOf((Animal)a))));

        bool IsNear(Vector3 body, float half = 0f) => Vector3.Distance(body, who.Transform.Position) < close + half;
    }

    private static float HalfLengthOf(Animal animal) =>
        animal.Object.Get<Carrier>()?.HalfLength ?? (animal.IsMade ? MathF.Max(animal.Bounds.Size.X, animal.Bounds.Size.Z) / 2f : 0f);

    /// <summary>Links belong to the first one, and what somebody looks like to them.</summary>
    private static bool IsPartOf(SceneObject? part, SceneObject whole)
    {
        while (part is not null && part != whole)
        {
            part = part.Parent;
        }

        return part is not null;
    }

    /// <summary>Call it when everything else has moved the body.</summary>
    internal void Settle(float seconds)
    {
        if (_animator is not { IsLed: true } && Object.Get<Companion>()?.Leader is not { IsOwn: false })
        {
            return;
        }

        Release();
        double now = World.Time.Now;
        var told = new Stance(_hips.Position, _hips.Up, Transform.WorldScale.Y);
        if (HasSwung(told.Size, now) && (IsCloseToSomebody(Object) || Object.Get<SteadyHands>()?.HoldThingAtSomebody() == true) && !SitsOnWhatMoves() && !_swings.Take(now))
        {
            _steadyUntil = now + Calm;
        }

        bool isSteady = now < _steadyUntil && !_shown.IsFarFrom(told) && Object.Get<RagDoll>() is not { IsOn: true };
        _steadyUntil = isSteady ? _steadyUntil : 0d;
        if (!isSteady && (_own is null || _shown.IsLike(told)))
        {
            (_shown, _last, _own) = (told, told, null);
            return;
        }

        if (!isSteady)
        {
            // Also while the body goes on.
            var here = _shown with { Place = _shown.Place + told.Place - _last.Place };
            _shown = here.Towards(told, 1f - MathF.Exp(-seconds / Coming));
        }

        (_last, _own) = (told, Pelvis);
        _pelvis.LocalScale *= _shown.Size / told.Size;
        _pelvis.Rotation = Angles.Between(told.Up, _shown.Up) * _pelvis.Rotation;
        _pelvis.Position += _shown.Place - _hips.Position;
        _kept = Pelvis;
    }

    protected override void OnStart()
    {

        // Seats take their riders along first.
        World.Get<Riders>();
        World.Get<SteadyBodies>();
        var bones = Object.Get<Skeleton>()!;
        (_animator, _pelvis, _hips) = (Object.Get<Animator>(), bones["PelvisRoot"]!, bones["Hips"]!);
        _sway = new Sway(_hips.Point(Below));
        Begin();
    }

    protected override void OnFrame(float seconds) => Release();

    /// <summary>What moves the body goes on from where it left it.</summary>
    private void Release()
    {
        if (_own is { } own && Pelvis == _kept)
        {
            (_pelvis.LocalPosition, _pelvis.LocalRotation, _pelvis.LocalScale) = own;
        }
    }

    /// <summary>True at the moment at which the hips turn back, if it was their game that moved them.</summary>
    private bool HasSwung(float size, double now)
    {
        _size = MathF.Max(_size, size);
        _isTold |= IsTold(now);
        if (_sway.Ends(PlaceTold, Narrowest * size) is not { } wide)
        {
            return false;
        }

        bool hasSwung = _isTold && wide < Widest + _size - Up(_stood).Length();
        Begin();
        return hasSwung;
    }

    private void Begin() => (_size, _stood, _isTold) = (0f, Transform.WorldMatrix, false);

    private bool IsTold(double now)
    {
        int movement = MovementCode.Begun(_animator!);
        bool isCutShort = movement != _movement && now < _begun + Short;
        (_movement, _begun) = (movement, movement == _movement ? _begun : now);
        return isCutShort || NaturalPose.IsPosed(_animator!) || HasMoved();
    }

    /// <summary>
    /// Whether the hips are elsewhere because the body is. Who sways by itself here, as one who listens, may turn a little meanwhile to whom it talks with.
    /// </summary>
    private bool HasMoved()
    {
        var at = _hips.Point(Below);
        return Vector3.Distance(Vector3.Transform(Transform.InversePoint(at), _stood), at) > Narrowest / 2f * Transform.WorldScale.Y;
    }

    /// <summary>Whether the body has a seat that is elsewhere than when this was asked last, such as a swing's.</summary>
    private bool SitsOnWhatMoves()
    {
        var before = _seat;
        _seat = World.Live<Seat>().FirstOrDefault(s => ((Seat)s).Sitter == Object)?.Transform.Position;
        return _seat is { } now && before is { } then && Vector3.Distance(now, then) > Still;
    }

    private static Vector3 Up(Matrix4x4 body) => new(body.M21, body.M22, body.M23);

    /// <summary>How hips are in the world: which way up, and of how large a body.</summary>
    private readonly record struct Stance(Vector3 Place, Vector3 Up, float Size)
    {
        public bool IsLike(Stance other) =>
            Vector3.Distance(Place, other.Place) < Still && Vector3.Distance(Up, other.Up) < Still && MathF.Abs(Size - other.Size) < Still;

        public bool IsFarFrom(Stance other) => Vector3.Distance(Place, other.Place) > Widest + MathF.Abs(Size - other.Size);

        public Stance Towards(Stance other, float part) =>
            new(Vector3.Lerp(Place, other.Place, part), Vector3.Normalize(Vector3.Lerp(Up, other.Up, part)), float.Lerp(Size, other.Size, part));
    }
}
