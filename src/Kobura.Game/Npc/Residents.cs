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

/// <summary>
/// Everybody who spends the day in a map: the girls, as the player has dressed them, the boys, and around the school also
/// teachers and townspeople. They come in the morning and are gone at night. When the hour jumps, all are at once where they would be by then.
/// </summary>
public sealed class Residents : Component
{
    /// <summary>Seconds between two arrivals at school.</summary>
    private const float BetweenArrivals = 2f;

    // On an outing they come in small groups, after so many seconds and up to ten more.
    private const float BetweenGroups = 12f;
    private const int Group = 3;

    /// <summary>Hours in one frame from which on the clock has jumped.</summary>
    private const float Jump = 0.1f;

    // Odds that a customer of the shops comes again: one in so many.
    private const int Errands = 8;

    /// <summary>How many enter a map in one frame.</summary>
    private const int Together = 4;

    /// <summary>How many are near the arrival in other places than the school, unless a group has gathered there.</summary>
    private const int Greeters = 4;

    /// <summary>Seconds to wait for a host with a broken connection. Without the wait everybody would come, and leave again once the host is back.</summary>
    private const float LongestBreak = 120f;

    private readonly Dictionary<SchoolPerson, SceneObject> _there = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _all = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _known = [];
    private List<JSONQuessa> _girls = [];
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _companions = [];
    private float _hour;

    // The account that sent everybody home, or 0; how long it hasn't been master; and the people who would be there otherwise.
    private long _sentHomeBy;
    private float _withoutThem;
    private IReadOnlyList<(SchoolPerson Who, EquippedKoburaTransfer Look, Nature Nature)> _sentHome = [];

    /// <summary>The place where later arrivals appear.</summary>
    public Vector3 Home { get; set; }

    /// <summary>The same for townspeople.</summary>
    public Vector3 EndOfStreet { get; set; }

    /// <summary>People of the school and its town come too, where quests look for them.</summary>
    public bool IsSchool { get; set; }

    /// <summary>Only the player's followers come.</summary>
    public bool IsEmpty { get; set; }

    /// <summary>What people without a place of their own like to be near to.</summary>
    public Vector3 Heart { get; set; }

    /// <summary>Whether all have come who were there before the player.</summary>
    public bool AreThere { get; private set; }

    /// <summary>Students who could come, but aren't there.</summary>
    public IEnumerable<string> Absent =>
        _known.Where(k => _there.GetValueOrDefault(k.Who) is null or { IsDestroyed: true }).Select(static k => k.Who.Name);

    /// <summary>Has an absent student come at once, to the player if no place is given.</summary>
    public void Call(string student, Vector3? to = null)
    {
        if (Absent.Contains(student) && (to ?? Avatar.Own(World)?.Transform.Position) is { } place)
        {
            Add(_known.First(k => k.Who.Name == student), place);
        }
    }

    /// <summary>Sends all away at once, and no others come.</summary>
    /// <param name="by">The account that wants it, if not the player's own. Everybody comes back once it has left for good or is no longer master.</param>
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

        // People without a class are the last to come.
        var students = girls.OrderBy(static g => g.p.Class == "?").Concat(SchoolPeople.Boys.Select(static b => (b, b.Look)))
            .Select(static s => (s.Item1, s.Item2, Nature.Student)).ToArray();
        var others = SchoolPeople.Teachers.Select(static t => (t, t.Look, Nature.Teacher))
            .Concat(SchoolPeople.Townspeople.Select(static t => (t, t.Look, t.Spot.Length > 0 ? Nature.Keeper : Nature.Passer)));
        _companions = [.. students.Concat(others).Where(static p => Companions.Instance.Names.Contains(p.Item1.Name))];

        // People needed by a quest come in addition to the invited ones.
        _all = IsEmpty ? [] :
        [
            .. students.Where(s => IsSchool || !s.Item1.Stays).OrderBy(s => Appointment.Of(World, s.Item1.Name) is not null).Take(most),
            .. IsSchool && most > 0 ? others : [],
        ];
        _known = students;
        _hour = SchoolClock.Instance.Hour;

        // Their clothes and hair are made meanwhile, first those that a quest needs.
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
        // Waits for the survey of the ground without holding up a visible frame.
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

    /// <summary>The player's quests need them, however few have been invited.</summary>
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

        // People who were there before the player are already at their post.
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

    /// <summary>At another place the player sees people at once.</summary>
    private Vector3? BeforeArrival(int i) => World.Find("SPAWNING_POINT_PLAYER")?.Transform.Point(new Vector3(i % 2 == 0 ? -3.2f : 3.4f, 0f, 7f + (i * 2.2f)));

    private Vector3 SomeShop()
    {
        var shops = World.All<Counter>().ToArray();
        return shops[World.Random.Next(shops.Length)].Outside;
    }

    /// <summary>One place after the other, so that no one stands alone and no place is crowded.</summary>
    private Vector3 SomePlace()
    {
        var places = World.All<Place>().OrderBy(p => Vector3.Distance(p.Transform.Position, Heart)).Take(6).ToArray();
        return places.Length == 0 ? Heart : places[_there.Count % places.Length].Transform.Position;
    }

}
