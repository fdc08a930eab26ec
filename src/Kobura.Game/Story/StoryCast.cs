/*
 * Puts the people of the current story into the active scene. OnStart reads the people, collects
 * the free spots and marks companions as present; OnFrame then looks for someone the story needs
 * here who isn't present, and Bring creates that person on a spot. If the current tale isn't the
 * one being played, or has no people, the component disables itself and may create ordinary
 * residents instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places.Maps;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>Creates the story's people in the player's scene, each as soon as the story needs them there.</summary>
[PartOf(Home.Map)]
public sealed class StoryCast : Component
{
    private const float CheckSeconds = 1f;

    /// <summary>
    /// Holds companions and all names handed to Bring, so that nobody is created twice.
    /// </summary>
    private readonly HashSet<string> _presentNames = [];
    private IReadOnlyList<StoryPerson> _people = [];
    private List<SceneObject> _spots = [];
    private float _secondsUntilCheck;
    /// <summary>
    /// True from the first person brought until a check finds nobody missing.
    /// </summary>
    private bool _isFilling;

    protected override void OnStart()
    {
        _people = Tale.Played == Tale.Now ? Tale.Now.ReadPeople(DialogueManager.Instance.Lua.Scripts) : [];
        Enabled = _people.Count > 0;
        if (!Enabled)
        {
            // In editions without this story, players can still visit its school, where they meet other students.
            if (Tale.Played is { HasManyPlaces: true } && Journey.To(World.ActiveScene.Name) is not null)
            {
                var arrival = (World.Find("SPAWNING_POINT_PLAYER")?.Transform ?? Transform).Position;
                World.Create("Residents").Add<Residents>(r => (r.ArrivalPlace, r.DefaultFavouritePlace) = (arrival, arrival));
            }

            return;
        }

        // Each spot is given away at most once; FreeSpot takes it off this list.
        _spots = [.. World.ActiveScene.Objects.Where(static o => o.Name.StartsWith("Spot_", StringComparison.Ordinal))];
        _presentNames.UnionWith(Companions.Instance.Names);
        World.Create("Companions").Add<Residents>(static r => r.HasOnlyCompanions = true);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        // With a window, nobody is created before navigation is ready; without one there is no
        // such wait.
        if (_secondsUntilCheck > 0f || (World.Get<Graphics>().HasWindow && !World.Get<Navigation>().IsReady))
        {
            return;
        }

        if (StoryPerson.In(_people, World.ActiveScene.Name, DialogueManager.Instance.Lua.Scripts).FirstOrDefault(p => !_presentNames.Contains(p.Name)) is { } person)
        {
            // Brings one person per check and leaves the timer run out, so the next frame checks
            // again. With three people missing, three frames bring them, and the fourth finds
            // nobody, starts the one-second pause and reports the change. The name is added before
            // Bring, so an unknown one isn't tried again each frame.
            _presentNames.Add(person.Name);
            Bring(person);
            _isFilling = true;
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        if (_isFilling)
        {
            // Quests whose targets are nearby come first, so new people can change the order.
            _isFilling = false;
            QuestManager.Instance.Changed?.Invoke();
        }
    }

    private void Bring(StoryPerson row)
    {
        if (SchoolPeople.Find(row.Name) is not { } who)
        {
            World.Log.WarnOnce($"Nobody is called \"{row.Name}\"");
            return;
        }

        var spot = FreeSpot(row.SpotName);
        // Without a free spot, a place is sought around the player's spawning point, or around
        // this component if the scene has none.
        var at = spot?.Position ?? Acts.FreeSpot(World, (World.Find("SPAWNING_POINT_PLAYER")?.Transform ?? Transform).Position, 5f);
        var person = Newcomer.Make(World, who, SchoolPeople.LookNow(who), at, spot?.Rotation ?? Quaternion.Identity);
        person.Add<Mind>(m => (m.Nature, m.Habits) = (Nature.Student, new() { ArrivalPlace = at, FavouritePlace = at, PastimeMovement = who.PastimeMovement, IsBoundToPlace = !row.IsStrolling, Lines = who.Lines }));
    }

    /// <summary>
    /// An empty name takes the first spot left; another name must match exactly. Null if there is
    /// none.
    /// </summary>
    private Transform? FreeSpot(string name)
    {
        var spot = _spots.Find(s => name.Length == 0 || s.Name == name);
        if (spot is not null)
        {
            _spots.Remove(spot);
        }

        return spot?.Transform;
    }
}
