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
    private const float BetweenArrivals = 2f;

    private const float BetweenGroups = 12f;

    // Number of people who arrive together in other maps than the school.
    private const int Group = 3;

    private const float Jump = 0.1f;

    private const int Errands = 8;

    private const int Together = 4;

    private const int Greeters = 4;

    // A short break of the master's connection must not bring people back.
    private const float LongestBreak = 120f;

    private readonly Dictionary<SchoolPerson, SceneObject> _there = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _all = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _known = [];
    private List<JSONQuessa> _girls = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _companions = [];
    private float _hour;

    private long _sentHomeBy;
    private float _withoutThem;
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _sentHome = [];

    public Vector3 Home { get; set; }

    public Vector3 EndOfStreet { get; set; }

    public bool IsSchool { get; set; }

    public bool IsEmpty { get; set; }

    public Vector3 Heart { get; set; }

    public bool AreThere { get; private set; }

    public IEnumerable<string> Absent =>
        _known.Where(k => _there.GetValueOrDefault(k.Who) is null or { IsDestroyed: true }).Select(static k => k.Who.Name);

    public void Call(string student, Vector3? to = null)
    {
        if (Absent.Contains(student) && (to ?? Avatar.Own(World)?.Transform.Position) is { } place)
        {
            Add(_known.First(k => k.Who.Name == student), place);
        }
    }

    /// <summary>Removes the residents at once, and lets no others come.</summary>
    /// <param name="by">The account that wants it; 0 for this machine's player. People return some time after that account has stopped being master.</param>
    public void SendHome(long by = 0)
    {
        StopRoutines();
        if (_all.Count > 0 || by == 0)
        {
            (_sentHome, _sentHomeBy, _withoutThem) = (_all, by, 0f);
        }

        _all = [];
        if (DialogueManager.Instance.Conversant is { } talks && _there.ContainsValue(talks))
        {
            DialogueManager.Instance.StopConversation();
        }

        foreach (var person in _there.Values.Where(static p => !p.IsDestroyed))
        {
            Engagements.Of(person).EndAll();
            person.Destroy();
        }

        _there.Clear();
    }

    protected override void OnStart()
    {
        int most = SchoolSetup.Now.Students;
        _girls = SaveGame.Instance.openJSONQuessas().jsonQuessasList;
        var girls = _girls.Where(static g => g.spawn)
            .Join(SchoolPeople.Girls, static g => g.key, static p => p.Key, static (g, p) => (p, SchoolPeople.LookOf(g)));

        var students = girls.OrderBy(static g => g.p.Class == "?").Concat(SchoolPeople.Boys.Select(static b => (b, b.Look)))
            .Select(static s => (s.Item1, s.Item2, Nature.Student)).ToArray();
        var others = SchoolPeople.Teachers.Select(static t => (t, t.Look, Nature.Teacher))
            .Concat(SchoolPeople.Townspeople.Select(static t => (t, t.Look, t.Spot.Length > 0 ? Nature.Keeper : Nature.Passer)));
        _companions = [.. students.Concat(others).Where(static p => Companions.Instance.Names.Contains(p.Item1.Name))];

        // People with an appointment come last, since they are created in any case.
        _all = IsEmpty ? [] :
        [
            .. students.Where(s => IsSchool || !s.Item1.Stays).OrderBy(s => Appointment.Of(World, s.Item1.Name) is not null).Take(most),
            .. IsSchool && most > 0 ? others : [],
        ];
        _known = students;
        _hour = SchoolClock.Instance.Hour;

        // Prepares clothes and hair in the background, first for people needed by a quest.
        foreach (var (who, look, _) in _companions.Concat(_all))
        {
            World.Get<PeopleWorkshop>().Ask(Dresser.LookOf(look), Appointment.Of(World, who.Name) is not null);
        }

        StartRoutine(LetIn());
    }

    protected override void OnFrame(float seconds)
    {
        if (_sentHomeBy != 0)
        {
            _withoutThem = World.Room?.Master?.Account == _sentHomeBy ? 0f : _withoutThem + World.Time.RealDelta;
            if (_withoutThem > LongestBreak)
            {
                (_all, _sentHomeBy) = (_sentHome, 0);
                StopRoutines();
                StartRoutine(LetIn());
            }
        }

        var clock = SchoolClock.Instance;
        float passed = MathF.Abs(MathF.IEEERemainder(clock.Hour - _hour, 24f));
        _hour = clock.Hour;
        if (passed > Jump)
        {
            StopRoutines();
            foreach (var (who, person) in _there.Where(static t => !t.Value.IsDestroyed
                && Engagements.Of(t.Value).Can(t.Value.Get<Sitter>()?.IsSeated == true ? Bars.Talking : Bars.Walking | Bars.Talking)).ToArray())
            {
                _there.Remove(who);
                person.Destroy();
            }

            StartRoutine(LetIn());
        }
    }

    private IEnumerable<Wait> LetIn()
    {
        // With a window, people wait until the ground is ready and then come a few in each frame.
        bool isSeen = World.Get<Graphics>().HasWindow;
        if (isSeen)
        {
            yield return Wait.Until(() => World.Get<Navigation>().IsReady);
        }

        foreach (var one in _companions)
        {
            yield return Wait.Until(static () => Avatar.Own(GameState.World) is not null);
            Add(one, Avatar.Own(World)!.Transform.Position);
            _there[one.Who].Get<Mind>()!.ComeAlong(Avatar.Own(World)!.Object);
        }

        _companions = [];
        BringExpected();
        var roles = World.All<Gathering>().SelectMany(static g => Enumerable.Range(0, g.Play.Roles.Count).Select(i => (Group: g, At: g.PlaceOf(i)))).ToArray();
        for (int i = 0; !SchoolClock.Instance.IsNight && Missing() is { } next; i++)
        {
            if (i < roles.Length)
            {
                Add(next, roles[i].At, roles[i].Group);
            }
            else
            {
                Add(next, IsSchool || roles.Length > 0 || i >= Greeters ? null : BeforeArrival(i));
            }

            if (isSeen && i % Together == 0)
            {
                yield return Wait.Frame;
            }
        }

        AreThere = true;
        while (true)
        {
            yield return Wait.Seconds(IsSchool ? BetweenArrivals : BetweenGroups + World.Random.Next(10));
            BringExpected();
            for (int i = 0; i < (IsSchool ? 1 : Group) && !SchoolClock.Instance.IsNight && Missing() is { } next
                && (next.Nature != Nature.Passer || World.Random.Next(Errands) == 0); i++)
            {
                Add(next, next.Nature is Nature.Keeper or Nature.Passer ? EndOfStreet : Home);
            }
        }
    }

    /// <summary>These people come even beyond the number in the settings.</summary>
    private void BringExpected()
    {
        string sought = SchoolClock.Instance.IsNight ? "" : World.First<Timetable>()?.Sought ?? "";
        foreach (string who in _all.Count == 0 ? [] : Absent.Where(w => w == sought || Appointment.Of(World, w) is not null).ToArray())
        {
            Add(_known.First(k => k.Who.Name == who));
        }
    }

    private (SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)? Missing()
    {
        foreach (var one in _all)
        {
            if (_there.GetValueOrDefault(one.Who) is null or { IsDestroyed: true })
            {
                return one;
            }
        }

        return null;
    }

    private void Add((SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature) one, Vector3? from = null, Gathering? group = null)
    {
        var (who, look, nature) = one;
        var spot = nature == Nature.Keeper ? World.Find("Counter_" + who.Spot) : who.Spot.Length > 0 ? World.Find("Place_" + who.Spot) : null;
        var home = nature is Nature.Keeper or Nature.Passer ? EndOfStreet : Home;
        var post = IsSchool ? who.Post : null;
        var heart = group?.Transform.Position ?? post?.At ?? spot?.Transform.Position ?? (nature == Nature.Passer ? SomeShop() : SomePlace());
        var lesson = nature == Nature.Student && World.First<Timetable>() is { } table && table.HasLesson(who.Name) ? Lessons.PlaceFor(World, table.Now, who.Class) : null;
        var expected = Appointment.Of(World, who.Name) is { } appointment ? World.Find(appointment.Place) : null;
        var there = (lesson ?? expected?.Get<Place>())?.Transform.Position
            ?? (nature == Nature.Student && !who.Stays && World.First<Timetable>() is { IsMeeting: true } yard ? yard.Yard : heart);

        // People who were there before the player are already at their favourite places.
        bool isAtPost = from is null && lesson is null && post is { } own && Acts.IsNear(there, own.At, Acts.PostReach);
        var person = Newcomer.Make(
            World,
            who,
            look,
            isAtPost || (nature == Nature.Keeper && from is null)
                ? heart
                : Acts.FreeSpot(World, from ?? there, group is not null ? 0.3f : who.Stays ? 1f : there == heart || lesson is not null || expected is not null ? 3f : 11f),
            nature == Nature.Keeper ? spot!.Transform.Rotation : isAtPost ? Angles.ToRotation(0f, post!.Value.Turn, 0f) : Angles.ToRotation(0f, World.Random.Next(360), 0f));
        _there[who] = person;
        if (nature == Nature.Student)
        {
            SchoolPeople.SetWays(person, _girls.Find(g => g.key == who.Key));
        }

        if (nature == Nature.Student && IsSchool)
        {
            var needs = person.Add<Needs>(n => (n.Manners, n.Likes) = (Temper.Of(person).Manners, who.Likes));
            if (lesson is not null)
            {
                needs.Settle();
            }
        }

        var mind = person.Add<Mind>(
            m => (m.Nature, m.Habits) = (nature,
                new()
                {
                    Home = home, Heart = heart, Turn = post?.Turn, Pastime = who.Does, Stays = who.Stays || group is not null, Class = nature == Nature.Student ? who.Class : "",
                    Lines = who.Lines, Posts = IsSchool ? who.Posts : [],
                }));
        if (isAtPost && mind.PostSeat() is { IsFree: true } seat)
        {
            person.Get<Sitter>()!.StayOn(seat);
        }
    }

    /// <summary>In front of the arrival point, so that the player sees people at once.</summary>
    private Vector3? BeforeArrival(int i) => World.Find("SPAWNING_POINT_PLAYER")?.Transform.Point(new Vector3(i % 2 == 0 ? -3.2f : 3.4f, 0f, 7f + (i * 2.2f)));

    private Vector3 SomeShop()
    {
        var shops = World.All<Counter>().ToArray();
        return shops[World.Random.Next(shops.Length)].Outside;
    }

    /// <summary>Chooses the places in turn, so that people spread.</summary>
    private Vector3 SomePlace()
    {
        var places = World.All<Place>().OrderBy(p => Vector3.Distance(p.Transform.Position, Heart)).Take(6).ToArray();
        return places.Length == 0 ? Heart : places[_there.Count % places.Length].Transform.Position;
    }

}
