/*
 * Fills a map with its people and keeps it filled through the day. OnStart draws up the lists of
 * who may come, and the routine LetIn first brings the companions, then fills the map, then
 * replaces whoever is missing. Add makes one person and enters them in _peopleHere, which
 * NextMissing and AbsentStudents read to see who is absent. A jump of the clock or the end of a
 * master's absence restarts LetIn; stop the running routine first, or two would bring people side
 * by side. The public settings have to be made before OnStart reads them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Places.Town;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Creates the people who spend the day in a map.</summary>
public sealed class Residents : Component
{
    private const float ArrivalPauseSeconds = 2f;

    private const float GroupPauseSeconds = 12f;

    private const int ArrivalGroupSize = 3;

    /// <summary>
    /// In hours of the school clock, so 6 of its minutes.
    /// </summary>
    private const float ClockJumpHours = 0.1f;

    private const int ChecksPerReturningCustomer = 8;

    private const int PeoplePerFrame = 4;

    private const int GreeterCount = 4;

    // People whom a master has sent home must not return during a short break of that master's connection.
    private const float MostAbsenceSeconds = 120f;

    /// <summary>
    /// An entry may outlive its person, so a destroyed object counts as absent just like a missing
    /// entry.
    /// </summary>
    private readonly Dictionary<SchoolPerson, SceneObject> _peopleHere = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _residents = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _students = [];
    private List<JSONQuessa> _girls = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _companions = [];
    private float _lastHour;

    /// <summary>
    /// 0 means that nobody's absence is being watched and the people sent home don't return by
    /// themselves.
    /// </summary>
    private long _sentHomeByAccount;
    private float _masterAbsentSeconds;
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _peopleSentHome = [];

    public Vector3 ArrivalPlace { get; set; }

    public Vector3 TownspeopleArrivalPlace { get; set; }

    public bool IsSchool { get; set; }

    /// <summary>
    /// Leaves the residents empty, but the students are still listed, so Call can bring them.
    /// </summary>
    public bool HasOnlyCompanions { get; set; }

    public Vector3 DefaultFavouritePlace { get; set; }

    /// <summary>
    /// Set once the first filling is over, and it stays set when a jump of the clock starts
    /// another.
    /// </summary>
    public bool IsMapFilled { get; private set; }

    /// <summary>
    /// Covers all listed students, also those beyond the limit in the settings. It is worked out
    /// anew each time it is read.
    /// </summary>
    public IEnumerable<string> AbsentStudents =>
        _students.Where(k => _peopleHere.GetValueOrDefault(k.Who) is null or { IsDestroyed: true }).Select(static k => k.Who.Name);

    public void Call(string student, Vector3? to = null)
    {
        // Nothing happens for an unknown or present student, or when there is neither a given
        // place nor an own avatar to come to.
        if (AbsentStudents.Contains(student) && (to ?? Avatar.Own(World)?.Transform.Position) is { } place)
        {
            Add(_students.First(k => k.Who.Name == student), place);
        }
    }

    /// <param name="by">The master's account; 0 for this machine's player. When another master is gone for a while, the people return.</param>
    public void SendHome(long by = 0)
    {
        // The routine has to stop first, or it would bring back the people who are being removed.
        StopRoutines();
        // A master's second call finds the residents already empty. Storing them then would lose
        // the list that is to return, so the first one is kept. The local player's call stores 0
        // and thereby ends the wait for a master.
        if (_residents.Count > 0 || by == 0)
        {
            (_peopleSentHome, _sentHomeByAccount, _masterAbsentSeconds) = (_residents, by, 0f);
        }

        // With no residents, neither NextMissing nor BringQuestPeople finds anybody, even if a
        // clock jump restarts LetIn.
        _residents = [];
        if (DialogueManager.Instance.Conversant is { } talks && _peopleHere.ContainsValue(talks))
        {
            DialogueManager.Instance.StopConversation();
        }

        foreach (var person in _peopleHere.Values.Where(static p => !p.IsDestroyed))
        {
            Engagements.Of(person).EndAll();
            person.Destroy();
        }

        _peopleHere.Clear();
    }

    protected override void OnStart()
    {
        int most = SchoolSetup.Now.Students;
        _girls = SaveGame.Instance.openJSONQuessas().jsonQuessasList;
        var girls = _girls.Where(static g => g.spawn)
            .Join(SchoolPeople.Girls, static g => g.key, static p => p.Key, static (g, p) => (p, SchoolPeople.LookOf(g)));

        // False sorts before true, so girls of class "?" come after the other girls and are the
        // first of them to fall to the limit.
        var students = girls.OrderBy(static g => g.p.Class == "?").Concat(SchoolPeople.Boys.Select(static b => (b, b.Look)))
            .Select(static s => (s.Item1, s.Item2, Nature.Student)).ToArray();
        var others = SchoolPeople.Teachers.Select(static t => (t, t.Look, Nature.Teacher))
            .Concat(SchoolPeople.Townspeople.Select(static t => (t, t.Look, t.SpotName.Length > 0 ? Nature.Keeper : Nature.Passer)));
        // Companions may also be among the residents. LetIn brings them first, so NextMissing then
        // finds them present and doesn't bring them twice.
        _companions = [.. students.Concat(others).Where(static p => Companions.Instance.Names.Contains(p.Item1.Name))];

        // The settings limit the number of students. Those with an appointment come anyway, so they are last in the list.
        _residents = HasOnlyCompanions ? [] :
        [
            .. students.Where(s => IsSchool || !s.Item1.IsBoundToPlace).OrderBy(s => Appointment.Of(World, s.Item1.Name) is not null).Take(most),
            .. IsSchool && most > 0 ? others : [],
        ];
        _students = students;
        _lastHour = SchoolClock.Instance.Hour;

        foreach (var (who, look, _) in _companions.Concat(_residents))
        {
            World.Get<PeopleWorkshop>().Request(Dresser.LookOf(look), Appointment.Of(World, who.Name) is not null);
        }

        StartRoutine(LetIn());
    }

    protected override void OnFrame(float seconds)
    {
        if (_sentHomeByAccount != 0)
        {
            // Any frame with the master present sets the wait back to zero, so only an unbroken
            // absence of more than 120 seconds brings the people back. It counts real time, not
            // the school clock.
            _masterAbsentSeconds = World.Room?.Master?.Account == _sentHomeByAccount ? 0f : _masterAbsentSeconds + World.Time.RealDelta;
            if (_masterAbsentSeconds > MostAbsenceSeconds)
            {
                (_residents, _sentHomeByAccount) = (_peopleSentHome, 0);
                StopRoutines();
                StartRoutine(LetIn());
            }
        }

        var clock = SchoolClock.Instance;
        // The remainder takes the short way around midnight: from 23.99 to 0.01 is a difference of
        // -23.98, which becomes 0.02 and is no jump. From 8 to 14 gives 6.
        float passed = MathF.Abs(MathF.IEEERemainder(clock.Hour - _lastHour, 24f));
        _lastHour = clock.Hour;
        if (passed > ClockJumpHours)
        {
            StopRoutines();
            // After a jump, people who are free are removed and placed anew to suit the new hour.
            // Whoever sits needs only be free to talk, others also to walk; the busy ones stay.
            // The matches are copied first because the loop removes them from the dictionary.
            foreach (var (who, person) in _peopleHere.Where(static t => !t.Value.IsDestroyed
                && Engagements.Of(t.Value).Can(t.Value.Get<Sitter>()?.IsSeated == true ? Bars.Talking : Bars.Walking | Bars.Talking)).ToArray())
            {
                _peopleHere.Remove(who);
                person.Destroy();
            }

            StartRoutine(LetIn());
        }
    }

    private IEnumerable<Wait> LetIn()
    {
        bool isSeen = World.Get<Graphics>().HasWindow;
        // Where there is a window, frames go on while the ground is surveyed; without one the
        // routine doesn't pause for it.
        if (isSeen)
        {
            yield return Wait.Until(() => World.Get<Navigation>().IsReady);
        }

        foreach (var one in _companions)
        {
            yield return Wait.Until(static () => Avatar.Own(GameState.World) is not null);
            Add(one, Avatar.Own(World)!.Transform.Position);
            _peopleHere[one.Who].Get<Mind>()!.ComeAlong(Avatar.Own(World)!.Object);
        }

        // Emptied so that a restarted routine doesn't bring them again.
        _companions = [];
        BringQuestPeople();
        // One entry for each role of each gathering: groups with 3 and 2 roles give 5, and the
        // first five arrivals take them.
        var roles = World.All<Gathering>().SelectMany(static g => Enumerable.Range(0, g.Play.Roles.Count).Select(i => (Group: g, At: g.PlaceOf(i)))).ToArray();
        // Add enters each person in _peopleHere, so NextMissing moves on and the loop ends when
        // everybody is there or night falls.
        for (int i = 0; !SchoolClock.Instance.IsNight && NextMissing() is { } next; i++)
        {
            if (i < roles.Length)
            {
                Add(next, roles[i].At, roles[i].Group);
            }
            else
            {
                // Outside the school, on a map without gatherings, the first four stand near the
                // player's starting point. For the others null lets Add choose the place.
                Add(next, IsSchool || roles.Length > 0 || i >= GreeterCount ? null : GreeterPlace(i));
            }

            // Pauses after the first person and then after every fourth, at i = 0, 4, 8, so that
            // no frame has to build a crowd.
            if (isSeen && i % PeoplePerFrame == 0)
            {
                yield return Wait.Frame;
            }
        }

        IsMapFilled = true;
        while (true)
        {
            yield return Wait.Seconds(IsSchool ? ArrivalPauseSeconds : GroupPauseSeconds + World.Random.Next(10));
            BringQuestPeople();
            // The school gets one person per round, other maps up to three. A missing passer has a
            // chance of 1 in 8, so at the school one returns after about 8 rounds or 16 seconds; a
            // failed draw ends the round.
            for (int i = 0; i < (IsSchool ? 1 : ArrivalGroupSize) && !SchoolClock.Instance.IsNight && NextMissing() is { } next
                && (next.Nature != Nature.Passer || World.Random.Next(ChecksPerReturningCustomer) == 0); i++)
            {
                Add(next, next.Nature is Nature.Keeper or Nature.Passer ? TownspeopleArrivalPlace : ArrivalPlace);
            }
        }
    }

    /// <summary>These people come even beyond the number in the settings.</summary>
    private void BringQuestPeople()
    {
        // At night nobody is sought, but students with an appointment still come.
        string sought = SchoolClock.Instance.IsNight ? "" : World.First<Timetable>()?.SoughtPerson ?? "";
        // No residents means that people were sent home or only companions are wanted, so quests
        // bring nobody either. The names are copied because Add changes who is absent.
        foreach (string who in _residents.Count == 0 ? [] : AbsentStudents.Where(w => w == sought || Appointment.Of(World, w) is not null).ToArray())
        {
            Add(_students.First(k => k.Who.Name == who));
        }
    }

    private (SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)? NextMissing()
    {
        foreach (var one in _residents)
        {
            if (_peopleHere.GetValueOrDefault(one.Who) is null or { IsDestroyed: true })
            {
                return one;
            }
        }

        return null;
    }

    private void Add((SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature) one, Vector3? from = null, Gathering? group = null)
    {
        var (who, look, nature) = one;
        // A keeper must have a counter in the map, since the rotation below is taken from it.
        var spot = nature == Nature.Keeper ? World.Find("Counter_" + who.SpotName) : who.SpotName.Length > 0 ? World.Find("Place_" + who.SpotName) : null;
        var home = nature is Nature.Keeper or Nature.Passer ? TownspeopleArrivalPlace : ArrivalPlace;
        var post = IsSchool ? who.Post : null;
        // The favourite place, from the strongest claim to the weakest: the gathering, the post at
        // school, the person's own spot, then a shop for passers or a nearby place for others.
        var heart = group?.Transform.Position ?? post?.At ?? spot?.Transform.Position ?? (nature == Nature.Passer ? SomeShop() : SomePlace());
        var lesson = nature == Nature.Student && World.First<Timetable>() is { } table && table.HasLesson(who.Name) ? Lessons.PlaceFor(World, table.Now, who.Class) : null;
        var expected = Appointment.Of(World, who.Name) is { } appointment ? World.Find(appointment.Place) : null;
        // Where the person should be right now: in the lesson, at the appointment, at the meeting
        // in the yard, or else at the favourite place.
        var there = (lesson ?? expected?.Get<Place>())?.Transform.Position
            ?? (nature == Nature.Student && !who.IsBoundToPlace && World.First<Timetable>() is { IsMeeting: true } yard ? yard.MeetingPlace : heart);

        // People who were in the map before the player arrived are already at their favourite places.
        bool isAtPost = from is null && lesson is null && post is { } own && Acts.IsNear(there, own.At, Acts.PostToPlaceMetres);
        // Somebody at a post, or a keeper who was there before the player, stands exactly on the
        // spot. Others get a free spot near where they come from, and the number passed for it
        // grows with the room they may take: 0.3 in a group, 1 if bound to a place, 3 at a usual
        // goal, 11 at the meeting.
        var person = Newcomer.Make(
            World,
            who,
            look,
            isAtPost || (nature == Nature.Keeper && from is null)
                ? heart
                : Acts.FreeSpot(World, from ?? there, group is not null ? 0.3f : who.IsBoundToPlace ? 1f : there == heart || lesson is not null || expected is not null ? 3f : 11f),
            nature == Nature.Keeper ? spot!.Transform.Rotation : isAtPost ? Angles.ToRotation(0f, post!.Value.Turn, 0f) : Angles.ToRotation(0f, World.Random.Next(360), 0f));
        _peopleHere[who] = person;
        if (nature == Nature.Student)
        {
            SchoolPeople.SetMovementStyles(person, _girls.Find(g => g.key == who.Key));
        }

        if (nature == Nature.Student && IsSchool)
        {
            var needs = person.Add<Needs>(n => (n.Manners, n.PreferredNeed) = (Temper.Of(person).Manners, who.PreferredNeed));
            if (lesson is not null)
            {
                // The student starts in the middle of a lesson, so the needs are settled
                // beforehand.
                needs.Settle();
            }
        }

        // Members of a gathering count as bound to their place, whatever their own entry says.
        var mind = person.Add<Mind>(
            m => (m.Nature, m.Habits) = (nature,
                new()
                {
                    ArrivalPlace = home, FavouritePlace = heart, Turn = post?.Turn, PastimeMovement = who.PastimeMovement, IsBoundToPlace = who.IsBoundToPlace || group is not null, Class = nature == Nature.Student ? who.Class : "",
                    Lines = who.Lines, Posts = IsSchool ? who.Posts : [],
                }));
        // If the post has a free seat the person sits from the start.
        if (isAtPost && mind.PostSeat() is { IsFree: true } seat)
        {
            person.Get<Sitter>()!.StayOn(seat);
        }
    }

    /// <summary>
    /// Even numbers stand on the left and odd ones on the right, each 2.2 further away: 7, 9.2,
    /// 11.4 and 13.6. Without a starting point the result is null, and Add uses its own choice.
    /// </summary>
    private Vector3? GreeterPlace(int i) => World.Find("SPAWNING_POINT_PLAYER")?.Transform.Point(new Vector3(i % 2 == 0 ? -3.2f : 3.4f, 0f, 7f + (i * 2.2f)));

    private Vector3 SomeShop()
    {
        var shops = World.All<Counter>().ToArray();
        return shops[World.Random.Next(shops.Length)].StreetSpot;
    }

    private Vector3 SomePlace()
    {
        var places = World.All<Place>().OrderBy(p => Vector3.Distance(p.Transform.Position, DefaultFavouritePlace)).Take(6).ToArray();
        // Goes around the six nearest places as people are added, so they spread out: with 8
        // entries and 6 places the next one gets index 2.
        return places.Length == 0 ? DefaultFavouritePlace : places[_peopleHere.Count % places.Length].Transform.Position;
    }
}
