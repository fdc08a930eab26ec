using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>
/// Synchronizes a student in a room. All games have the same students; one game moves each of them, and the others show the same. That is
/// the master's game, or the next master's after it. When another player interacts with a student, that player's game takes over.
/// </summary>
public sealed class SharedStudent : Component
{
    private const float LookEvery = 1f;

    // Seconds after which a student appears who exists only in other games.
    private const int Missed = 4;

    // Metres between a seat and its sitter: some sit far ahead on it.
    private const float OnSeat = 0.7f;

    // Part of the height to which the head is up on a ride that goes downhill.
    private const float Leaning = 0.7f;

    // Metres from home within which a lost student is put.
    private const float AroundHome = 4f;

    private static readonly Engagement Led = new("is led", Bars.None, Bars.Walking | Bars.Posture);

    // How she moves, the blaster of a student who fights along, and whether she follows, listens to or poses for the player.
    private readonly byte[] _now = new byte[MovementCode.Length + 2];

    // What she did by herself before another game led her; null if one did already.
    private byte[]? _before;
    private NetView? _view;
    private MovementCode _body = null!;
    private SceneObject? _student;
    private ReadOnlyMemory<byte> _shown;
    private float _untilLook;
    private int _looks;
    private bool _wasMine;

    // Where the student sits in the game that moves it.
    private Seat? _seat;

    /// <summary>The student's name.</summary>
    public string Who { get; private set; } = "";

    /// <summary>Null while this map has none of that name.</summary>
    public SceneObject? Student => _student is { IsDestroyed: false } there ? there : null;

    public NetView View => _view!;

    /// <summary>This game moves the student, and all others let theirs do the same.</summary>
    public bool IsMovedHere => View.IsMine && !IsOver;

    /// <summary>What another game has the student say.</summary>
    internal RateLimit Lines { get; } = new(3, atOnce: 2);

    /// <summary>Another player's game has taken the student over from the master's.</summary>
    private bool IsOver => View.Made.Owner == 0 && World.Live<SharedStudent>().Any(s => s is SharedStudent { View.Made.Owner: not 0 } other && other.Who == Who);

    /// <summary>Another player wants them too, or the player leads too many already.</summary>
    private bool IsTakenFromMe => View.IsMine && World.Room is { } room && !room.Objects.ContainsKey(View.Id);

    /// <summary>Students that one game moves for all.</summary>
    internal static bool IsStudent(Mind mind) => mind.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN;

    /// <summary>Whether a game moves this student for the room; all others are moved in each game alone.</summary>
    internal static bool IsMovedBy(Doer by, string who) => by.IsMe || MovedBy(by).Any(s => s.Who == who);

    /// <summary>All students that a game moves.</summary>
    internal static IEnumerable<SharedStudent> MovedBy(Doer by) =>
        by.World.All<SharedStudent>().Where(s => (s.View.Owner ?? by.World.Room?.Master) == by.Player && !s.IsOver);

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        Who = _view?.Made.Data is [string name] ? name : "";
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (Student is null && _untilLook <= 0f)
        {
            _untilLook = LookEvery;
            _student = World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who && IsStudent(m))?.Object;
            _body = Student?.Get<Animator>() is { } animator ? new(animator) : _body;
            _shown = default;
            _looks = Student is null ? _looks + 1 : 0;
            if (_looks > Missed && !View.IsMine && World.First<Residents>() is { AreThere: true } residents)
            {
                residents.Call(Who, Transform.Position);
            }
        }

        if (Student is not { } student || IsOver)
        {
            return;
        }

        bool wasMine = _wasMine;
        _wasMine = View.IsMine;
        if (View.IsMine)
        {
            Keep(student);
            return;
        }

        if (wasMine && IsWithMe(student))
        {
            // Another player rules in the room now, and that is no reason to go.
            TakeOver(student);
            return;
        }

        Lead(student);
        if (View.Extra.Length == _now.Length)
        {
            _body.Show(View.Extra.Span);
        }

        if (!View.Extra.Equals(_shown) && View.Extra.Length == _now.Length)
        {
            _shown = View.Extra;
            if (_shown.Span[^2] > 0 || student.Get<HeldBlaster>() is not null)
            {
                student.GetOrAdd<HeldBlaster>().Show(_shown.Span[^2]);
            }
        }

        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            KeepSeat(student);
        }

        if (!Engagements.Of(student).Can(Bars.Talking))
        {
            TakeOver(student);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Student is not { } student)
        {
            return;
        }

        if (View.IsMine)
        {
            Transform.SetPositionAndRotation(student.Transform.Position, student.Transform.Rotation);
            _body.Note(_now);
            _now[^2] = student.Get<HeldBlaster>()?.Told ?? 0;
            _now[^1] = IsWithMe(student) ? (byte)1 : (byte)0;
            if (!View.Extra.Span.SequenceEqual(_now))
            {
                View.Extra = _now.ToArray();
            }
        }
        else if (student.Get<Animator>()!.IsLed && !IsOver)
        {
            // A student's body doesn't lean so far.
            var turn = Transform.Up.Y > Leaning ? Transform.Rotation : Angles.Upright(Transform.Rotation, Vector3.UnitY);
            student.Transform.SetPositionAndRotation(Transform.Position, turn);
        }
    }

    private bool IsWithMe(SceneObject student) =>
        FollowsMe(student) || DialogueManager.Instance.IsTalking(student) || student.Get<PhotoModel>() is { IsOn: true };

    private bool FollowsMe(SceneObject student) => Engagements.Of(student).Find(Favours.Follows) is { With: { } leader } && leader == Avatar.Own(World)?.Object;

    protected override void OnDestroy()
    {
        if (Student is { } student)
        {
            if (IsTakenFromMe && FollowsMe(student))
            {
                World.Interface.Notice($"\"{Who}\" is busy now");
            }

            Keep(student);
        }
    }

    /// <summary>Lets a student go on by herself whose mover has gone: she remains on her seat.</summary>
    private void Keep(SceneObject student)
    {
        var seat = _seat;
        bool wasLed = student.Get<Animator>() is { IsLed: true };
        Release(student);
        if (seat is not null)
        {
            student.Get<Sitter>()?.StayOn(seat);
        }
        else if (wasLed)
        {
            BringDown(student);
        }
    }

    /// <summary>Brings a student home from where no way leads there, such as a roof.</summary>
    private void BringDown(SceneObject student)
    {
        if (World.Get<Navigation>() is { IsReady: true } ground && student.Get<Mind>()?.Habits.Home is { } home && !ground.AreConnected(student.Transform.Position, home))
        {
            student.Get<NavAgent>()?.Warp(Acts.FreeSpot(World, home, AroundHome));
        }
    }

    /// <summary>Takes a student's own will and legs away.</summary>
    private void Lead(SceneObject student)
    {
        var (animator, engagements) = (student.Get<Animator>()!, Engagements.Of(student));
        if (!animator.IsLed)
        {
            engagements.EndAll();
            _body.Note(_before = new byte[MovementCode.Length]);
            animator.IsLed = true;
            student.Get<CharacterBody>()?.IsSimple = true;
            engagements.Begin(Led with
            {
                Ends = () =>
                {
                    if (animator.IsLed && !engagements.IsDestroyed)
                    {
                        TakeOver(student);
                    }
                },
            });
        }

        // A rising student gets the legs back.
        if (student.Get<NavAgent>() is { Enabled: true } legs)
        {
            legs.Enabled = false;
        }
    }

    /// <summary>Nobody here is led to a seat, or sits down on it, that a student has in another game.</summary>
    private void KeepSeat(SceneObject student)
    {
        var at = student.Transform.Position;
        var seat = student.Get<Animator>()!.GetBool("SitPose1")
            ? World.All<Seat>().Where(s => Acts.IsNear(s.Transform.Position, at, OnSeat) && (s.IsFree || s.Sitter == student))
                .MinBy(s => Vector3.DistanceSquared(s.Transform.Position, at))
            : null;
        if (seat != _seat)
        {
            _seat?.Leave(student);
            _seat = seat;
            seat?.Take(student);
        }
    }

    private void TakeOver(SceneObject student)
    {
        Release(student);
        World.First<RoomWorld>()?.Make(StudentTemplate.Name, student.Transform.Position, student.Transform.Rotation, [Who]);
    }

    private void Release(SceneObject student)
    {
        _seat?.Leave(student);
        _seat = null;
        if (student.Get<Animator>() is { IsLed: true } animator)
        {
            animator.IsLed = false;
            student.Get<CharacterBody>()?.IsSimple = false;
            student.Get<NavAgent>()?.Enabled = true;
            student.Get<ThirdPersonCharacter>()?.resetPose();
            if (_before is not null)
            {
                // Or she would lie there, swim or fly for ever, as another game has told last.
                _body.End(_before);
            }

            Engagements.Of(student).End(Led);
        }
    }
}
