/*
 * Runs a student's day as a routine. OnWake adds the parts it needs and OnStart begins Live, which
 * rests, chats or visits places until night, then walks home and destroys the object. Each of
 * these is a routine of its own that gets about through WalkTo. Pause stops the routines wherever
 * they are, and GoOn starts Live anew, so nothing may rely on the end of an interrupted routine
 * being reached. OnFrame calls both when the engagements begin or stop holding the student.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Customization.People;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>
/// Passes the day on its own: walks between places, sits down, chats with whoever stands near, and goes home for the
/// night. Whatever it is busy with for others interrupts it, and so does <see cref="Pause"/>.
/// </summary>
public sealed class StudentDay : Component
{
    /// <summary>
    /// In seconds, as WalkTo adds it to the time; the three below are metres.
    /// </summary>
    private const float LongestWay = 120f;
    private const float NearHeart = 6f;
    private const float InSight = 12f;
    private const float EyeHeight = 1.2f;

    // Seconds until it goes on after something that others wanted.
    private const float Breath = 1.8f;

    /// <summary>
    /// Also the list of states that Visit may replace. A motion missing here counts as being busy,
    /// and Visit leaves it alone.
    /// </summary>
    private static readonly string[] Pastimes = [PersonController.Moving, "idle-2", "idle-3", "idle-4", "idle-8", "idle-10", "idle-16", "idle-11", "idle-5", "think"];

    private static readonly string[] Speeches = ["talk", "talk-lively", "talk-quiet", "explain"];

    /// <summary>
    /// Set in OnWake, so Pause, which uses the agent, must not be called earlier.
    /// </summary>
    private NavAgent _agent = null!;
    private Sitter _sitter = null!;
    private Engagements _engagements = null!;
    private bool _isPaused;
    /// <summary>
    /// The state at the last frame, so that OnFrame reacts to a change only and doesn't pause again
    /// each frame.
    /// </summary>
    private bool _isHeld;

    /// <summary>Where it comes from in the morning and goes in the evening.</summary>
    public Vector3 Home { get; set; }

    /// <summary>Where it likes to be.</summary>
    public Vector3 Heart { get; set; }

    /// <summary>Never goes far from there.</summary>
    public bool Stays { get; set; }

    /// <summary>What it says to others of its age.</summary>
    public IReadOnlyList<string> Lines { get; set; } = ["Have you seen the old cherry tree today?", "I forgot my homework on the bench!", "Let us meet at the cafe after school."];

    /// <summary>Stands about and has time for others.</summary>
    public bool IsIdle { get; private set; }

    /// <summary>Leaves what it does, but stays seated. It does nothing of its own until <see cref="GoOn"/>.</summary>
    public void Pause()
    {
        _isPaused = true;
        // Visit can't reset this once it is stopped. It also ends a chat, since ChatWith goes on
        // only while the friend is idle.
        IsIdle = false;
        StopRoutines();
        // The stopped WalkTo no longer clears the destination, so the agent would walk on without
        // this.
        _agent.Destination = null;
    }

    /// <summary>Goes on with its day after some seconds.</summary>
    public void GoOn(float after = 0f)
    {
        // Without a Pause before it this does nothing, which keeps a second Live from starting
        // beside the first.
        if (_isPaused)
        {
            _isPaused = false;
            StartRoutine(Live(after));
        }
    }

    protected override void OnWake()
    {
        Object.Add<CharacterBody>(static b => b.PassesPeople = true);
        // Gives each student a walking speed between 1.1 and 1.5.
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.StoppingDistance) = (1.1f + (World.Random.NextSingle() * 0.4f), 0.3f));
        _sitter = Object.Add<Sitter>();
        _engagements = Engagements.Of(Object);
        Object.Add<Chirps>(c => c.Pitch = 0.85f + (World.Random.NextSingle() * 0.5f));
        Object.Add<Footsteps>(static f => f.Volume = 0.25f);
        if (Object.Get<Face>() is { } face)
        {
            face.Target = PlayersEyes;
        }
    }

    protected override void OnStart()
    {
        // A Pause before the start holds until GoOn. Otherwise the day begins after up to 6
        // seconds, so that students don't all set off together.
        if (!_isPaused)
        {
            StartRoutine(Live(World.Random.NextSingle() * 6f));
        }
    }

    protected override void OnFrame(float seconds)
    {
        bool isHeld = !_engagements.Can(Bars.Walking | Bars.Talking);
        if (isHeld != _isHeld)
        {
            _isHeld = isHeld;
            if (isHeld)
            {
                Pause();
            }
            else
            {
                GoOn(Breath);
            }
        }
    }

    private IEnumerable<Wait> Live(float after)
    {
        yield return Wait.Seconds(after);
        // Pause leaves a student seated, so a day that goes on there must rest and stand up before
        // it walks.
        if (_sitter.IsSeated)
        {
            yield return Wait.Run(Rest());
        }

        // Looked at only between two activities, so one that has begun is finished after
        // nightfall.
        while (!SchoolClock.Instance.IsNight)
        {
            // The first choice that fits wins: a seat on one draw in three, if one is free, then
            // somebody idle nearby, else a walk to some place.
            yield return Wait.Run(
                World.Random.Next(3) == 0 && FreeSeat() is { } seat ? RestOn(seat)
                : World.All<StudentDay>().FirstOrDefault(CanMeet) is { } friend ? ChatWith(friend)
                : Visit(SomePlace()));
        }

        yield return Wait.Run(WalkTo(Home));
        Object.Destroy();
    }

    private IEnumerable<Wait> RestOn(Seat seat)
    {
        yield return Wait.Run(WalkTo(seat.Transform.Position + (seat.Transform.Forward * 0.5f)));
        Object.Get<Animator>()?.SetFloat(PersonController.Seated, World.Random.Next(4) / 10f);
        // WalkTo also ends without arriving, so the distance is checked before sitting down.
        if (Vector3.Distance(Transform.Position, seat.Transform.Position) < 1.5f && _sitter.SitDown(seat))
        {
            yield return Wait.Run(Rest());
        }
    }

    private IEnumerable<Wait> Rest()
    {
        // Between 15 and 45 seconds.
        yield return Wait.Seconds(15f + (World.Random.NextSingle() * 30f));
        _sitter.StandUp();
        // Standing up may take a while, and the next walk must not begin before it is over.
        yield return Wait.Until(() => !_sitter.IsSeated);
    }

    private IEnumerable<Wait> Visit(Vector3 place)
    {
        yield return Wait.Run(WalkTo(place));
        // From here on CanMeet lets others come over for a chat.
        IsIdle = true;
        // The upper bound is exclusive, so there are 2 to 4 rounds of 6 to 11 seconds each.
        for (int left = World.Random.Next(2, 5); left > 0; left--)
        {
            // Who talks or waves now isn't interrupted.
            if (Object.Get<Animator>() is { } animator && Pastimes.Contains(animator.StateName()))
            {
                animator.Play(Pastimes[World.Random.Next(Pastimes.Length)], blend: 0.7f);
            }

            yield return Wait.Seconds(6f + (World.Random.NextSingle() * 5f));
        }

        IsIdle = false;
    }

    /// <summary>
    /// A student who stays meets others only within 6 metres of its heart, anybody else within 12.
    /// The friend must also be within 12 metres of where this one stands now.
    /// </summary>
    private bool CanMeet(StudentDay other) =>
        other != this && other.IsIdle && IsNear(other.Transform.Position, Heart, Stays ? NearHeart : InSight)
        && Vector3.Distance(other.Transform.Position, Transform.Position) < InSight;

    /// <summary>They take turns; who is spoken to listens.</summary>
    private IEnumerable<Wait> ChatWith(StudentDay friend)
    {
        // A level step of one metre from the friend towards this student, so they don't end up in
        // the same spot. The tiny X keeps Normalize from getting a zero vector, which would give
        // NaN, when both stand at one point.
        var way = Vector3.Normalize((Transform.Position - friend.Transform.Position) with { Y = 0f } + new Vector3(0.001f, 0f, 0f));
        yield return Wait.Run(WalkTo(friend.Transform.Position + way));
        // This student begins and they alternate, at most 6 x 3.4 = 20.4 seconds. It ends sooner
        // if the friend is destroyed or no longer idle.
        for (int turn = 0; turn < 6 && friend is { IsDestroyed: false, IsIdle: true }; turn++)
        {
            var (speaker, listener) = turn % 2 == 0 ? (this, friend) : (friend, this);
            Object.Get<ThirdPersonCharacter>()?.TurnTo(friend.Transform.Position);
            friend.Object.Get<ThirdPersonCharacter>()?.TurnTo(Transform.Position);
            speaker.Object.Get<Animator>()?.Play(Speeches[World.Random.Next(Speeches.Length)], blend: 0.4f);
            // Lines must not be empty: Next(0) gives 0, and that index would throw.
            SpeechBubbles.Say(speaker.Object, speaker.Lines[World.Random.Next(speaker.Lines.Count)]);
            listener.Object.Get<Animator>()?.Play("listen", blend: 0.5f);
            yield return Wait.Seconds(3.4f);
        }
    }

    private IEnumerable<Wait> WalkTo(Vector3 place)
    {
        _agent.Destination = null;
        _agent.Destination = place;
        double latest = World.Time.Now + LongestWay;
        // Ends when there is no path, on arrival or after LongestWay, so callers can't take
        // arrival for granted. HasArrived counts only once the path is no longer pending.
        yield return Wait.Until(() =>
            _agent.PathState == NavPathState.Missing || (_agent.PathState != NavPathState.Pending && _agent.HasArrived) || World.Time.Now > latest);
        _agent.Destination = null;
    }

    /// <summary>Mostly where its heart is; else one of the nearer places, as nobody crosses the town all day.</summary>
    private Vector3 SomePlace()
    {
        var places = World.All<Place>();
        var some = Enumerable.Range(0, 6).Select(_ => places[World.Random.Next(places.Count)].Transform.Position);
        // Four draws in five give the heart, and for one who stays it is always the heart. The six
        // random places are drawn lazily, only when MinBy looks for the nearest.
        var nearest = Stays || World.Random.Next(5) > 0 ? Heart : some.MinBy(p => Vector3.Distance(p, Transform.Position));
        // A random point keeps visitors from gathering on one spot. One on another floor is
        // refused, and the centre is used instead.
        return World.Get<Navigation>().RandomPoint(nearest, 5f, out var spot) && IsNear(spot, nearest, 5f) ? spot : nearest;
    }

    private Seat? FreeSeat()
    {
        // The seat must be near the heart and on its floor, and also within 25 metres of here,
        // which keeps the walk short.
        var near = World.All<Seat>().Where(s => s.IsFree && IsNear(s.Transform.Position, Heart, NearHeart)
            && Vector3.Distance(s.Transform.Position, Transform.Position) < 25f).ToArray();
        return near.Length == 0 ? null : near[World.Random.Next(near.Length)];
    }

    /// <summary>Also on the same floor.</summary>
    private static bool IsNear(Vector3 a, Vector3 b, float distance) => MathF.Abs(a.Y - b.Y) < 1.5f && Vector3.Distance(a, b) < distance;

    /// <summary>
    /// Without a player it looks from its own position, so the face still has a target.
    /// </summary>
    private Vector3 PlayersEyes() =>
        (World.FindTagged(Foundation.AllStaticMemberVariable.Tag.PLAYER)?.Transform.Position ?? Transform.Position) + (Vector3.UnitY * EyeHeight);
}
