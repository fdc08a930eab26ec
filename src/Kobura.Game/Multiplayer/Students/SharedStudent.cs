/*
 * Ties a room object to the student on this map whose name is in its data. OnFrame finds her and
 * settles who moves her. OnLateFrame then writes her place, turn and state into the view while
 * View.IsMovedHere, or else puts her where the view is. Lead hands her over to the view, and
 * Release undoes that, so EndLeading and TakeOver both go through it. TakeOver also makes a room
 * object for this game, which may then replace the room's own by the rule in IsReplaced.
 */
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

/// <summary>Synchronizes a student in a room. One game moves the student: usually the master's, or that of a player who interacts with her.</summary>
public sealed class SharedStudent : Component
{
    private const float CheckSeconds = 1f;

    /// <summary>
    /// The first check comes in the first frame and the count must exceed 4, so the residents are
    /// called at the fifth miss, about four seconds later, and again at each further miss.
    /// </summary>
    private const int ChecksUntilCreated = 4;

    private const float SeatSearchMetres = 0.7f;

    // From 0 for lying to 1 for upright. A student leans with her ride, but if she would lean further than this, she is shown upright.
    private const float LeastRideUprightness = 0.7f;

    private const float HomeRadiusMetres = 4f;

    private static readonly Engagement Led = new("is led", Bars.None, Bars.Walking | Bars.Posture);

    // The student's movement, then a byte for her blaster, then one for whether she is busy with this machine's player.
    private readonly byte[] _stateBytes = new byte[MovementCode.Length + 2];

    /// <summary>
    /// Noted by Lead before any foreign movement is shown, and handed back to the body by Release.
    /// </summary>
    private byte[]? _movementBeforeLed;
    private NetView? _view;
    private MovementCode _body = null!;
    private SceneObject? _student;
    /// <summary>
    /// Equals on this type compares the memory referred to, not its contents. It is cleared when a
    /// student is found, so that a new body gets the blaster state again.
    /// </summary>
    private ReadOnlyMemory<byte> _shownBytes;
    /// <summary>
    /// Shared by the search for a missing student and the seat check, so a search that has just run
    /// puts off the seat check by a second.
    /// </summary>
    private float _untilCheck;
    private int _missedChecks;
    private bool _wasMine;

    /// <summary>
    /// Held for her only while she is led; Release leaves it.
    /// </summary>
    private Seat? _reservedSeat;

    public string Who { get; private set; } = "";

    /// <summary>Null if this map has no student with this name.</summary>
    public SceneObject? Student => _student is { IsDestroyed: false } there ? there : null;

    public NetView View => _view!;

    public bool IsMovedHere => View.IsMovedHere && !IsReplaced;

    internal RateLimit RemoteLinesLimit { get; } = new(3, atOnce: 2);

    /// <summary>
    /// A player's <see cref="SharedStudent"/> replaces the room's. If two players have one for the same student, each game uses its own player's,
    /// even before the server has accepted it. Otherwise the student's talk with this player would end.
    /// </summary>
    private bool IsReplaced => World.Live<SharedStudent>().Any(s =>
        s is SharedStudent { View.NetObject.OwnerNumber: not 0 } other && other.Who == Who && (View.NetObject.OwnerNumber == 0 || (!View.IsMovedHere && other.View.IsMovedHere)));

    /// <summary>
    /// The view still counts as moved here, but the room no longer lists it, so the removal came
    /// from the room.
    /// </summary>
    private bool IsTakenFromMe => View.IsMovedHere && World.Room is { } room && !room.Objects.ContainsKey(View.Id);

    internal static bool IsSynchronized(Mind mind) => mind.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN;

    internal static bool IsMovedBy(Doer by, string who) => by.IsMe || MovedBy(by).Any(s => s.Who == who);

    /// <summary>
    /// A view without an owner counts as the master's.
    /// </summary>
    internal static IEnumerable<SharedStudent> MovedBy(Doer by) =>
        by.World.All<SharedStudent>().Where(s => (s.View.Owner ?? by.World.Room?.Master) == by.Player && !s.IsReplaced);

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        Who = _view?.NetObject.Data is [string name] ? name : "";
        // The frame methods use View without a null check, so the component must not run without
        // one.
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        _untilCheck -= seconds;
        if (Student is null && _untilCheck <= 0f)
        {
            _untilCheck = CheckSeconds;
            _student = World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who && IsSynchronized(m))?.Object;
            _body = Student?.Get<Animator>() is { } animator ? new(animator) : _body;
            _shownBytes = default;
            _missedChecks = Student is null ? _missedChecks + 1 : 0;
            if (_missedChecks > ChecksUntilCreated && !View.IsMovedHere && World.First<Residents>() is { IsMapFilled: true } residents)
            {
                residents.Call(Who, Transform.Position);
            }
        }

        if (Student is not { } student || IsReplaced)
        {
            return;
        }

        // Kept before the update, so that the one frame in which control passes to another game
        // can be recognized.
        bool wasMine = _wasMine;
        _wasMine = View.IsMovedHere;
        if (View.IsMovedHere)
        {
            // Runs in each frame, but changes something only if she is still led or has a reserved
            // seat.
            EndLeading(student);
            return;
        }

        if (wasMine && IsWithMe(student))
        {
            // The student stays with this player, even though another player has become master.
            TakeOver(student);
            return;
        }

        // Must come before Show, or the movement noted for later would already be the other
        // game's.
        Lead(student);
        if (View.Extra.Length == _stateBytes.Length)
        {
            _body.Show(View.Extra.Span);
        }

        if (!View.Extra.Equals(_shownBytes) && View.Extra.Length == _stateBytes.Length)
        {
            _shownBytes = View.Extra;
            // A zero creates no blaster, but is still passed to one that exists.
            if (_shownBytes.Span[^2] > 0 || student.Get<HeldBlaster>() is not null)
            {
                student.GetOrAdd<HeldBlaster>().Show(_shownBytes.Span[^2]);
            }
        }

        if (_untilCheck <= 0f)
        {
            _untilCheck = CheckSeconds;
            ReserveSeat(student);
            if (DialogueManager.Instance.Conversant == student && !MapThings.IsBusyWithPlayer(View.Extra.Span))
            {
                // Another player's talk with the student is over, and this player's talk goes on.
                Engagements.Of(student).Begin(Engagements.Listening);
                return;
            }
        }

        // Led does not name talking, so being led is not by itself a reason to take her over.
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

        if (View.IsMovedHere)
        {
            Transform.SetPositionAndRotation(student.Transform.Position, student.Transform.Rotation);
            _body.Note(_stateBytes);
            _stateBytes[^2] = student.Get<HeldBlaster>()?.SharedState ?? 0;
            _stateBytes[^1] = IsWithMe(student) ? (byte)1 : (byte)0;
            if (!View.Extra.Span.SequenceEqual(_stateBytes))
            {
                // The buffer is reused in each frame. A copy keeps the sent state apart from it,
                // so that the comparison above can notice the next change.
                View.Extra = _stateBytes.ToArray();
            }
        }
        else if (student.Get<Animator>()!.IsLed && !IsReplaced)
        {
            // Up.Y is the cosine of the tilt: at 30 degrees it is about 0.87 and she leans along,
            // at 60 degrees it is 0.5 and she is shown upright.
            var turn = Transform.Up.Y > LeastRideUprightness ? Transform.Rotation : Angles.Upright(Transform.Rotation, Vector3.UnitY);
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

            EndLeading(student);
        }
    }

    private void EndLeading(SceneObject student)
    {
        // Both values are read before Release, which clears them. With a seat she stays sitting on
        // it; without one she may have been left where she cannot walk home.
        var seat = _reservedSeat;
        bool wasLed = student.Get<Animator>() is { IsLed: true };
        Release(student);
        if (seat is not null)
        {
            student.Get<Sitter>()?.StayOn(seat);
        }
        else if (wasLed)
        {
            BringHomeIfStranded(student);
        }
    }

    private void BringHomeIfStranded(SceneObject student)
    {
        if (World.Get<Navigation>() is { IsReady: true } ground && student.Get<Mind>()?.Habits.ArrivalPlace is { } home && !ground.AreConnected(student.Transform.Position, home))
        {
            student.Get<NavAgent>()?.Warp(Acts.FreeSpot(World, home, HomeRadiusMetres));
        }
    }

    private void Lead(SceneObject student)
    {
        var (animator, engagements) = (student.Get<Animator>()!, Engagements.Of(student));
        if (!animator.IsLed)
        {
            engagements.EndAll();
            _body.Note(_movementBeforeLed = new byte[MovementCode.Length]);
            animator.IsLed = true;
            student.Get<CharacterBody>()?.IsKinematic = true;
            engagements.Begin(Led with
            {
                Ends = () =>
                {
                    // Release clears IsLed before it ends this engagement, so its own ending does
                    // not come back here. If something else ends it while she is led, this game
                    // takes her over.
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

    private void ReserveSeat(SceneObject student)
    {
        var at = student.Transform.Position;
        // Her own seat counts as well as free ones, so she keeps it from check to check. When she
        // no longer sits, the result is null and the seat is given up.
        var seat = student.Get<Animator>()!.GetBool("SitPose1")
            ? World.All<Seat>().Where(s => Acts.IsNear(s.Transform.Position, at, SeatSearchMetres) && (s.IsFree || s.Sitter == student))
                .MinBy(s => Vector3.DistanceSquared(s.Transform.Position, at))
            : null;
        if (seat != _reservedSeat)
        {
            _reservedSeat?.Leave(student);
            _reservedSeat = seat;
            seat?.Take(student);
        }
    }

    private void TakeOver(SceneObject student)
    {
        Release(student);
        // The name travels as the object's data, from which OnWake of the new SharedStudent reads
        // Who.
        World.First<RoomWorld>()?.Make(StudentTemplate.Name, student.Transform.Position, student.Transform.Rotation, [Who]);
    }

    private void Release(SceneObject student)
    {
        _reservedSeat?.Leave(student);
        _reservedSeat = null;
        if (student.Get<Animator>() is { IsLed: true } animator)
        {
            // Undoes what Lead has set, and is skipped if she is not led, so calling Release twice
            // does no harm.
            animator.IsLed = false;
            student.Get<CharacterBody>()?.IsKinematic = false;
            student.Get<NavAgent>()?.Enabled = true;
            student.Get<ThirdPersonCharacter>()?.resetPose();
            if (_movementBeforeLed is not null)
            {
                // Ends the pose that the other game has sent. Otherwise the student would continue to lie, swim or fly.
                _body.End(_movementBeforeLed);
            }

            Engagements.Of(student).End(Led);
        }
    }
}
