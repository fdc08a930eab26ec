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
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>
/// Synchronizes a student in a room. All games have the same students. One game moves each student, and the others show the received movement.
/// Usually that is the master's game. When another player interacts with a student, that player's game takes over.
/// </summary>
public sealed class SharedStudent : Component
{
    /// <summary>Seconds between two checks for the student and her seat.</summary>
    private const float LookEvery = 1f;

    // Number of checks after which a student is created here who so far exists only in other games.
    private const int Missed = 4;

    // Metres from a seat within which a person counts as its sitter. Some sit far in front.
    private const float OnSeat = 0.7f;

    // How upright a ride must be for its students to lean with it, from 0 for lying to 1 for upright. In other rides they are shown upright.
    private const float Leaning = 0.7f;

    // Metres from home within which a lost student is placed.
    private const float AroundHome = 4f;

    private static readonly Engagement Led = new("is led", Bars.None, Bars.Walking | Bars.Posture);

    // The student's state for the other games: her movement, her blaster, and whether she is busy with this machine's player.
    private readonly byte[] _now = new byte[MovementCode.Length + 2];

    // The student's movement before another game began to lead her; null if she was led already.
    private byte[]? _before;
    private NetView? _view;
    private MovementCode _body = null!;
    private SceneObject? _student;
    private ReadOnlyMemory<byte> _shown;
    private float _untilLook;
    private int _looks;
    private bool _wasMine;

    // The student's seat in the game that moves her.
    private Seat? _seat;

    public string Who { get; private set; } = "";

    /// <summary>The student in this map; null if there is none with this name.</summary>
    public SceneObject? Student => _student is { IsDestroyed: false } there ? there : null;

    public NetView View => _view!;

    /// <summary>Whether this game moves the student for all games.</summary>
    public bool IsMovedHere => View.IsMine && !IsOver;

    /// <summary>Rate limit for lines that another game has the student say.</summary>
    internal RateLimit Lines { get; } = new(3, atOnce: 2);

    /// <summary>
    /// Whether another <see cref="SharedStudent"/> has taken the student over. One that this game has made counts at
    /// once. Otherwise the student would be led until the server answers, and a talk with this player would end for her.
    /// </summary>
    private bool IsOver => World.Live<SharedStudent>().Any(s =>
        s is SharedStudent { View.Made.Owner: not 0 } other && other.Who == Who && (View.Made.Owner == 0 || (!View.IsMine && other.View.IsMine)));

    /// <summary>Whether the server has given the student to another player, or refused her.</summary>
    private bool IsTakenFromMe => View.IsMine && World.Room is { } room && !room.Objects.ContainsKey(View.Id);

    /// <summary>Whether a person is a student that is synchronized between games.</summary>
    internal static bool IsStudent(Mind mind) => mind.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN;

    /// <summary>Whether a player's game moves this student for the room. Students that aren't synchronized move in each game separately.</summary>
    internal static bool IsMovedBy(Doer by, string who) => by.IsMe || MovedBy(by).Any(s => s.Who == who);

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
            // The student stays with this player, even though another player has become master.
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
            if (DialogueManager.Instance.Conversant == student && !MapThings.Follows(View.Extra.Span))
            {
                // Another player's talk with the student is over, and this player's talk goes on.
                Engagements.Of(student).Begin(Engagements.Listening);
                return;
            }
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
            // A student's body stays upright if the ride leans too far.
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

    /// <summary>Lets a student act by herself again after another game has moved her. She stays on her seat.</summary>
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

    /// <summary>Brings a student home if no way leads there, for example from a roof.</summary>
    private void BringDown(SceneObject student)
    {
        if (World.Get<Navigation>() is { IsReady: true } ground && student.Get<Mind>()?.Habits.Home is { } home && !ground.AreConnected(student.Transform.Position, home))
        {
            student.Get<NavAgent>()?.Warp(Acts.FreeSpot(World, home, AroundHome));
        }
    }

    /// <summary>Switches off a student's own behaviour and walking.</summary>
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

        // Standing up switches the walking on again, so it is switched off in each frame.
        if (student.Get<NavAgent>() is { Enabled: true } legs)
        {
            legs.Enabled = false;
        }
    }

    /// <summary>Reserves the student's seat, so that nobody in this game takes it.</summary>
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
                // Ends the pose of the other game. Otherwise the student would continue to lie, swim or fly.
                _body.End(_before);
            }

            Engagements.Of(student).End(Led);
        }
    }
}
