using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>Finds the places of all people and things in quests, and the doors that lead there.</summary>
public sealed class StoryAtlas : Manager<StoryAtlas>
{
    /// <summary>Further away than any place.</summary>
    public const int Nowhere = 99;

    // Metres that a door adds to a way, for the wait behind it, and a locked door to which somebody has the key.
    private const float DoorMetres = 10f, LockedMetres = 1000f;

    /// <summary>Metres of a walk that each metre up or down counts for.</summary>
    private const float Climb = 3f;

    // Metres that another door must save to replace the chosen one; otherwise the way would switch between two.
    private const float Saving = 10f;

    private static readonly Lazy<ILookup<Ground, Way>> Ways = new(static () =>
        (from scene in PlacePlans.Scenes
         from door in PlacePlans.Of(scene).Doors
         let portal = SceneManagerStoryModus.Portals.GetValueOrDefault(door.Key)
         where portal is not null
         let exit = PlacePlans.Of(portal.Scene).Doors.FirstOrDefault(d => d.Entry == portal.Entry)
         let behind = exit?.At ?? PlacePlans.Of(portal.Scene).Start.At
         select new Way(portal, door.At, GroundAt(scene, door.At), behind, GroundAt(portal.Scene, behind))).ToLookup(static w => w.From));

    // The door that the present way takes first.
    private (Ground From, Ground To, string? Door) _kept;

    // The ways from where the player was when somebody asked last.
    private (long Frame, Ground Here, Vector3 Position) _asked;
    private Dictionary<Ground, (string? Door, int Doors, float Metres)> _ways = [];

    private IReadOnlyList<StoryPerson> _people = [];

    private Vector3 Position => Avatar.Own(World)?.Transform.Position ?? default;

    private Ground Here => GroundAt(World.ActiveScene.Name, Position);

    /// <summary>The scene where a person or thing is now; a scene is in itself. Null if they can't be met.</summary>
    public string? PlaceOf(string target) =>
        Tale.At(target) is not null ? target
        : StoryPerson.Find(_people, target, DialogueManager.Instance.Lua.Scripts)?.Place
            ?? KeyItemManager.Instance.Find(target)?.Place
            ?? PhotoSpot.All.FirstOrDefault(s => s.ObjectName == target)?.Scene
            ?? PlacePlans.Scenes.FirstOrDefault(s => PlacePlans.Of(s).Doors.Any(d => d.Key == target) || PlacePlans.Of(s).Spots.Any(p => p.Name == target));

    /// <summary>What leads on in a quest: to the nearest thing of many, if it is about many.</summary>
    public SceneObject? Toward(QuestHint hint)
    {
        var scripts = DialogueManager.Instance.Lua.Scripts;
        var many = hint.Seeks.Length == 0 ? []
            : hint.Seeks == PhotoSpot.Mark ? PhotoSpot.All
                .Where(s => PhotoArea.Around(hint.Target).Contains(s.Scene) && !s.IsTaken && s.IsThere && (Tale.Now.IsWide || s.Scene == GameState.World.ActiveScene.Name))
                .Select(static s => s.ObjectName)
            : KeyItemManager.Instance.Items.Where(i => i.Name.StartsWith(hint.Seeks, StringComparison.Ordinal)
                && i.IsWanted(scripts) && (i.Conversation.Length > 0 || i.Label(scripts).Length > 0))
                .Select(static i => i.Name);

        // One place after the other at school, or the flag would jump between its floors.
        return Toward((Tale.Now.IsWide ? many.MinBy(DistanceTo) : many.FirstOrDefault()) ?? hint.Target);
    }

    /// <summary>What leads to somebody or something: itself if one can walk there, else the next door on the shortest way. Null if nothing does.</summary>
    public SceneObject? Toward(string target)
    {
        // Outside the story the same people live at school.
        if (!Tale.Now.IsWide)
        {
            return Find(target);
        }

        var here = Here;
        if (GroundOf(target) is not { } ground || ground == here)
        {
            return Find(target);
        }

        var way = WayTo(ground);
        if ((_kept.From, _kept.To) != (here, ground) || _kept.Door is null || way.Metres + Saving < WayTo(ground, _kept.Door).Metres)
        {
            _kept = (here, ground, way.Door);
        }

        return _kept.Door is { } door ? World.Find(door) : null;
    }

    /// <summary>Somebody or something in the player's place, or what it is shut away in.</summary>
    public SceneObject? Find(string target) =>
        World.Find(target) ?? (KeyItemManager.Instance.Find(target) is { Behind.Length: > 0 } item ? World.Find(item.Behind) : null);

    /// <summary>How many doors lie between the player and a quest's target; on the same ground the nearer counts less.</summary>
    public float DistanceTo(string target) =>
        target.Length == 0 || GroundOf(target) is not { } ground ? Nowhere
        : ground != Here ? WayTo(ground).Doors
        : Find(target) is { } thing && Avatar.Own(World)?.Object is { } player ? MathF.Min(0.9f, Vector3.Distance(thing.Transform.Position, player.Transform.Position) / 1000f)
        : 0.9f;

    protected override void OnWake()
    {
        base.OnWake();
        ReadStories();
    }

    internal void ReadStories() => _people = [.. Tale.Told.SelectMany(static t => t.ReadPeople(DialogueManager.Instance.Lua.Scripts))];

    private static Ground GroundAt(string scene, Vector3 at) => new(scene, PlacePlans.Scenes.Contains(scene) ? PlacePlans.Of(scene).PlatformAt(at) : 0);

    private Ground? GroundOf(string target) =>
        PlaceOf(target) is not { } place ? null
        : place == World.ActiveScene.Name && Find(target) is { } thing ? GroundAt(place, thing.Transform.Position)
        : KeyItemManager.Instance.Find(target) is { IsPlaced: true } item ? GroundAt(place, item.At)
        : PlacePlans.Scenes.Contains(place) && PlacePlans.Of(place).Spots.FirstOrDefault(p => p.Name == target) is { Name: not null } spot ? GroundAt(place, spot.At)
        : new Ground(place, 0);

    /// <summary>The first door on the shortest way from the player to another ground, and how many doors and metres the way has.</summary>
    /// <param name="first">The door that it must take first; null for any.</param>
    private (string? Door, int Doors, float Metres) WayTo(Ground to, string? first = null)
    {
        var now = (World.Time.Frame, Here, Position);
        if (first is null && _asked != now)
        {
            // Each quest asks how far it is, and many times in the same frame.
            (_asked, _ways) = (now, WaysFrom(now.Here, now.Position, null));
        }

        return (first is null ? _ways : WaysFrom(now.Here, now.Position, first)).TryGetValue(to, out var way) ? way : (null, Nowhere, float.MaxValue);
    }

    /// <summary>The shortest ways from a point to all other grounds.</summary>
    private Dictionary<Ground, (string? Door, int Doors, float Metres)> WaysFrom(Ground here, Vector3 from, string? first)
    {
        bool hasWalls = !PlacePlans.IsOutside(here.Scene) && World.Get<Navigation>().IsReady;
        List<NavCorner> walked = [];
        var found = new Dictionary<Ground, (string? Door, int Doors, float Metres)>();
        var passed = new HashSet<string>();
        var next = new PriorityQueue<(Way Way, string First, int Doors), float>();
        Reach(here, from, "", 0, 0f);
        while (next.TryDequeue(out var step, out float metres))
        {
            found.TryAdd(step.Way.Behind, (step.First, step.Doors, metres));
            if (passed.Add(step.Way.Portal.Key))
            {
                Reach(step.Way.Behind, step.Way.Exit, step.First, step.Doors, metres);
            }
        }

        return found;

        void Reach(Ground ground, Vector3 at, string begun, int doors, float metres)
        {
            foreach (var way in Ways.Value[ground].Where(w => !passed.Contains(w.Portal.Key) && (begun.Length > 0 || first is null || w.Portal.Key == first)))
            {
                var walk = way.Door - at;
                float cost = new Vector2(walk.X, walk.Z).Length() + (Climb * MathF.Abs(walk.Y));
                if (hasWalls && begun.Length == 0)
                {
                    walked.Clear();
                    cost = World.Get<Navigation>().FindPath(at, way.Door, walked) == NavPathState.Missing ? cost : MathF.Max(cost, Wayfinder.Length(at, walked));
                }

                cost += StoryLocks.Instance.Says(way.Portal.Lock).Length > 0 ? LockedMetres : DoorMetres;
                next.Enqueue((way, begun.Length > 0 ? begun : way.Portal.Key, doors + 1), metres + cost);
            }
        }
    }

    /// <summary>A place, or a platform in it that one reaches only through other places.</summary>
    private readonly record struct Ground(string Scene, int Platform);

    /// <summary>A door from one ground to another, and where one comes out.</summary>
    private sealed record Way(StoryPortal Portal, Vector3 Door, Ground From, Vector3 Exit, Ground Behind);
}
