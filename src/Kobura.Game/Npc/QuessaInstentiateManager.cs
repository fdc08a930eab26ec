using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>
/// Brings the girls, as the player has dressed them, and some more students into a map. They come in the morning and are
/// gone at night.
/// </summary>
public sealed class QuessaInstentiateManager : Component
{
    private const float BetweenArrivals = 4f;

    /// <summary>How many enter a map in one frame.</summary>
    private const int Together = 4;

    private readonly Dictionary<string, SceneObject> _girls = [];
    private List<JSONQuessa> _list = [];

    /// <summary>Where students come from who aren't there yet when the map begins.</summary>
    public Vector3 Home { get; set; }

    /// <summary>What those like to be near to who have no place of their own.</summary>
    public Vector3 Heart { get; set; }

    protected override void OnStart()
    {
        int most = SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE;
        _list = [.. SaveGame.Instance.openJSONQuessas().jsonQuessasList.Where(static g => g.spawn)];

        // Their clothes and hair are made meanwhile.
        foreach (var girl in _list.Take(most))
        {
            World.Get<PeopleWorkshop>().Ask(SchoolPeople.LookOf(girl));
        }

        StartRoutine(LetIn(most));
    }

    private IEnumerable<Wait> LetIn(int most)
    {
        // The ground is surveyed first. A frame that somebody sees can't wait for that.
        bool isSeen = World.Get<Graphics>().HasWindow;
        if (isSeen)
        {
            yield return Wait.Until(() => World.Get<Navigation>().IsReady);
        }

        for (int i = 0; i < most && !SchoolClock.Instance.IsNight; i++)
        {
            Add(atHome: false);
            if (isSeen && i % Together == 0)
            {
                yield return Wait.Frame;
            }
        }

        while (true)
        {
            yield return Wait.Seconds(BetweenArrivals);
            if (!SchoolClock.Instance.IsNight && World.Live<StudentDay>().Count < most)
            {
                Add(atHome: true);
            }
        }
    }

    /// <summary>The girls come first, in the order of their list.</summary>
    private void Add(bool atHome)
    {
        var next = _list.Find(g => _girls.GetValueOrDefault(g.key) is null or { IsDestroyed: true });
        var person = SchoolPeople.Girls.FirstOrDefault(g => g.Key == next?.key);
        var heart = person is not null && World.Find("Place_" + person.Spot) is { } spot ? spot.Transform.Position : SomePlace();
        var student = World.Create(person?.Name ?? "Student");
        student.Transform.SetPositionAndRotation(Free(atHome ? Home : heart), Angles.ToRotation(0f, World.Random.Next(360), 0f));
        student.Tag = AllStaticMemberVariable.Tag.RESPAWN;
        student.Layer = AllStaticMemberVariable.Layer.NPCc;
        if (next is null || person is null)
        {
            PersonBuilder.Build(student, Students.Look(World.Live<Person>().Count));
        }
        else
        {
            _girls[next.key] = student;
            PersonBuilder.Build(student, SchoolPeople.LookOf(next));
            student.Add<ConversationTrigger>(t => t.Conversation = "Dialogue/" + next.key);
        }

        student.Add<AICharacterControl>();
        student.Add<Greeting>();
        student.Add<StudentDay>(s => (s.Home, s.Heart, s.Stays, s.Lines) = (Home, heart, person?.Stays == true, person?.Lines ?? s.Lines));
    }

    /// <summary>One place after the other, so that nobody stands alone and no place is crowded.</summary>
    private Vector3 SomePlace()
    {
        var places = World.All<Place>().OrderBy(p => Vector3.Distance(p.Transform.Position, Heart)).Take(6).ToArray();
        return places.Length == 0 ? Heart : places[World.Live<StudentDay>().Count % places.Length].Transform.Position;
    }

    private Vector3 Free(Vector3 near) => World.Get<Navigation>().RandomPoint(near, 3f, out var spot) ? spot : near;
}
