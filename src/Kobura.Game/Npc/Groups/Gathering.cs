/*
 * Runs a spot where a group plays the roles of a GroupPlay. Join reserves a role for somebody,
 * while WhoIsAt finds out who really fills it. OnFrame compares that with the last check, hands
 * instruments over and switches the sound. If there are guests, the Bring routine creates them by
 * day and replaces those who are missing.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>A place where a small group does something together, such as a picnic.</summary>
public sealed class Gathering : Component
{
    private const float MemberPlaceMetres = 3.5f;

    private const float RolePlaceMetres = 0.6f;

    private const float CheckSeconds = 0.4f;

    private const float WalkableGroundMetres = 0.5f;

    private const float SoundVolume = 0.5f;

    private const float HearingMetres = 14f;

    /// <summary>
    /// Both arrays have one entry per role. The first holds reservations from Join; the second
    /// holds who was found in place at the last check, which can be somebody without a reservation.
    /// </summary>
    private SceneObject?[] _assignedPeople = [], _peopleInRoles = [];
    private SceneObject? _ground;
    private SoundSource? _sound;
    private float _secondsUntilCheck;

    public GroupPlay Play { get; init; } = null!;

    /// <summary>Names of people who come to the map only for this group.</summary>
    public IReadOnlyList<string> Guests { get; init; } = [];

    /// <summary>Whether the guests who come at this time of day have been created.</summary>
    public bool IsReady { get; private set; }

    public IReadOnlyList<SceneObject?> PeopleInRoles => _peopleInRoles;

    /// <summary>
    /// One role without walkable ground within half a metre is enough to call the meeting off.
    /// </summary>
    public bool IsMeeting => !SchoolClock.Instance.IsNight && !Weather.Instance.IsRaining
        && Enumerable.Range(0, Play.Roles.Count).All(i => World.Get<Navigation>().NearestPoint(PlaceOf(i), out _, WalkableGroundMetres));

    public static void AddTo(Scene scene, string play, Vector3 at, float yaw, params IReadOnlyList<string> guests) =>
        scene.Add("Gathering", at, new Vector3(0f, yaw, 0f)).Add(new Gathering { Play = GroupPlay.Find(play), Guests = guests });

    public static Gathering? Of(Mind mind)
    {
        foreach (var one in mind.World.Live<Gathering>())
        {
            // Compares the favourite place, not where the person is now, so the group is found
            // from far away too.
            if (Acts.IsNear(one.Transform.Position, mind.Habits.FavouritePlace, MemberPlaceMetres))
            {
                return (Gathering)one;
            }
        }

        return null;
    }

    public static bool IsGuest(SceneObject who) => who.World.Live<Gathering>().Any(g => ((Gathering)g).Guests.Contains(who.Name));

    /// <summary>
    /// At is a flat point, so its Y becomes the depth (Z) in front of the gathering.
    /// </summary>
    public Vector3 PlaceOf(int role) => Transform.Point(new(Play.Roles[role].At.X, 0f, Play.Roles[role].At.Y));

    /// <summary>
    /// A role that faces forward looks at a point 3 metres ahead of its own place; the others look
    /// at the middle of the group.
    /// </summary>
    public Vector3 LookPointOf(int role) => Play.Roles[role].IsFacingForward ? PlaceOf(role) + (Transform.Forward * 3f) : Transform.Position;

    /// <summary>Returns the index of the nearest free role; null if there is none.</summary>
    public int? Join(SceneObject who)
    {
        // A destroyed person counts as gone, so a role is free again even without a call to Leave.
        int[] free = [.. Enumerable.Range(0, _assignedPeople.Length).Where(i => _assignedPeople[i] is null or { IsDestroyed: true })];
        if (free.Length == 0)
        {
            return null;
        }

        int role = free.MinBy(i => Vector3.DistanceSquared(PlaceOf(i), who.Transform.Position));
        _assignedPeople[role] = who;
        return role;
    }

    public void Leave(SceneObject who) => _assignedPeople = [.. _assignedPeople.Select(j => j == who ? null : j)];

    protected override void OnWake()
    {
        (_assignedPeople, _peopleInRoles) = (new SceneObject?[Play.Roles.Count], new SceneObject?[Play.Roles.Count]);
        // Comes after the arrays are made, so that things added here can already index
        // PeopleInRoles.
        Play.AddMovingThings?.Invoke(Object);
        if (Play.GroundProp is { } ground)
        {
            _ground = Object.AddChild("Ground");
            ground.Build(_ground);
        }

        if (Play.Sound.Length > 0)
        {
            // Does not play at the start, because OnFrame starts it once enough people are there.
            _sound = Object.Add<SoundSource>(s => (s.Sound, s.PlaysAtStart, s.Volume, s.Range) = (AudioManagerArchive.Instance.Sounds[Play.Sound], false, SoundVolume, HearingMetres));
        }
    }

    protected override void OnStart()
    {
        // Without guests there is nothing to wait for; otherwise Bring sets this after its first
        // round.
        IsReady = Guests.Count == 0;
        if (!IsReady)
        {
            StartRoutine(Bring());
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        for (int i = 0; i < _peopleInRoles.Length; i++)
        {
            var now = WhoIsAt(i);
            if (now != _peopleInRoles[i])
            {
                // The previous person gives the instrument back before the next one gets it.
                // Somebody who only stays in place is not touched, so the instrument is not made
                // again at each check.
                Hold(_peopleInRoles[i], i, false);
                Hold(now, i, true);
                _peopleInRoles[i] = now;
            }
        }

        // One person alone makes no sound; it takes two. The comparison with IsPlaying keeps a
        // running sound from being started again.
        bool isHeard = _peopleInRoles.Count(static t => t is not null) > 1;
        if (_sound is not null && _sound.IsPlaying != isHeard)
        {
            (isHeard ? (Action)_sound.Play : _sound.Stop)();
        }
    }

    private SceneObject? WhoIsAt(int role)
    {
        var (place, part) = (PlaceOf(role), Play.Roles[role]);
        foreach (var mind in World.Live<Mind>())
        {
            // Who has the reservation counts once the agent has no destination left, so not while
            // walking through. Anybody else must have a led animator and, if the role has an
            // instrument, be in one of the role's movements.
            if (Acts.IsNear(mind.Transform.Position, place, RolePlaceMetres) && mind.Object.Get<Animator>() is { } animator
                && (_assignedPeople[role] == mind.Object ? mind.Object.Get<NavAgent>()?.Destination is null
                    : animator.IsLed && (part.HeldInstrument is null || part.Body.Contains(animator.StateName()))))
            {
                return mind.Object;
            }
        }

        return null;
    }

    private static void Hold(SceneObject? who, (string Place, string Instrument)? what, bool takes)
    {
        // Skips an empty role, a destroyed person and a role without an instrument.
        if (who is { IsDestroyed: false } && what is var (place, instrument))
        {
            // Null empties the place on the body.
            who.GetOrAdd<Equipment>().Put(place, takes ? ResourceContainer.Instance.Make("AIInstruments", instrument) : null);
        }
    }

    private void Hold(SceneObject? who, int role, bool takes) => Hold(who, Play.Roles[role].HeldInstrument, takes);

    private IEnumerable<Wait> Bring()
    {
        // Only a game with a window waits for the navigation; one without goes on as soon as the
        // own avatar exists.
        yield return Wait.Until(() => Avatar.Own(World) is not null && (!World.Get<Graphics>().HasWindow || World.Get<Navigation>().IsReady));
        while (true)
        {
            // Night is tested before each guest, so a round that runs into the evening stops
            // early.
            for (int i = 0; i < Guests.Count && !SchoolClock.Instance.IsNight; i++)
            {
                // As the rounds never end, a guest who has left the world comes back in a later
                // one by day.
                if (World.Find(Guests[i]) is null)
                {
                    yield return Newcomer.NextTurn(World);
                    // With 3 roles, the guest at index 3 starts at role 0 again. An unknown name
                    // stops the routine with an exception.
                    Bring(SchoolPeople.Find(Guests[i]) ?? throw new FormatException($"Nobody is called \"{Guests[i]}\""), i % Play.Roles.Count);
                }
            }

            // Also set after a round at night that created nobody, since no guests are due then.
            IsReady = true;
            yield return Wait.Seconds(1f);
        }
    }

    private void Bring(SchoolPerson who, int role)
    {
        var at = PlaceOf(role);
        // The height is taken out of the direction, so the person turns without leaning.
        var person = Newcomer.Make(World, who, SchoolPeople.LookNow(who), at, Angles.Look((LookPointOf(role) - at) with { Y = 0f }));

        // An empty Body leaves the person in the starting movement.
        if (Play.Roles[role].Body is [var first, ..])
        {
            person.Get<Animator>()!.Play(first, blend: 0f);
        }

        person.Get<ConversationTrigger>()!.Conversation = "";
        // The favourite place is the gathering's own position, which is how Of can lead the
        // guest's mind back to this group.
        person.Add<Mind>(m => (m.Nature, m.Habits) =
            (Nature.Student, new() { ArrivalPlace = Transform.Position, FavouritePlace = Transform.Position, PastimeMovement = who.PastimeMovement, IsBoundToPlace = true, Lines = who.Lines }));
    }
}
