using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>Finds the places of all people and things in quests, and the doors on the way there.</summary>
public sealed class StoryAtlas : Manager<StoryAtlas>
{
    public const int DoorCountIfUnreachable = 99;

    private const float DoorCostMetres = 10f;

    private const float LockedDoorCostMetres = 1000f;

    private const float WalkMetresPerClimbMetre = 3f;

    // Another door is chosen only if its way is this much shorter. Otherwise the choice would switch back and forth between two doors.
    private const float LeastSavedMetres = 10f;

    private static readonly Lazy<ILookup<Ground, Way>> Ways = new(static () =>
        (from scene in PlacePlans.Scenes
         from door in PlacePlans.Of(scene).Doors
         let portal = SceneManagerStoryModus.Portals.GetValueOrDefault(door.Key)
         where portal is not null
         let exit = PlacePlans.Of(portal.Scene).Doors.FirstOrDefault(d => d.Entry == portal.Entry)
         let behind = exit?.At ?? PlacePlans.Of(portal.Scene).Start.At
         select new Way(portal, door.At, GroundAt(scene, door.At), behind, GroundAt(portal.Scene, behind))).ToLookup(static w => w.From));

    private (Ground From, Ground To, string? Door) _chosenDoor;

    private (long Frame, Ground Here, Vector3 Position) _waysOrigin;
    private Dictionary<Ground, (string? Door, int Doors, float Metres)> _ways = [];

    private IReadOnlyList<StoryPerson> _people = [];

    private Vector3 Position => Avatar.Own(World)?.Transform.Position ?? default;

    private Ground Here => GroundAt(World.ActiveScene.Name, Position);

    /// <summary>The scene of a person, thing or place in a quest; null if the target is nowhere now.</summary>
    public string? SceneOf(string target) =>
        Tale.At(target) is not null ? target
        : StoryPerson.Find(_people, target, DialogueManager.Instance.Lua.Scripts)?.Scene
            ?? KeyItemManager.Instance.Find(target)?.Scene
            ?? PhotoSpot.All.FirstOrDefault(s => s.ObjectName == target)?.Scene
            ?? PlacePlans.Scenes.FirstOrDefault(s => PlacePlans.Of(s).Doors.Any(d => d.Key == target) || PlacePlans.Of(s).Spots.Any(p => p.Name == target));

    public SceneObject? Toward(QuestHint hint)
    {
        var scripts = DialogueManager.Instance.Lua.Scripts;
        var many = hint.ThingPrefix.Length == 0 ? []
            : hint.ThingPrefix == PhotoSpot.NamePrefix ? PhotoSpot.All
                .Where(s => PhotoArea.ScenesCountingFor(hint.Target).Contains(s.Scene) && !s.IsTaken && s.IsThere && (Tale.Now.HasManyPlaces || s.Scene == GameState.World.ActiveScene.Name))
                .Select(static s => s.ObjectName)
            : KeyItemManager.Instance.Items.Where(i => i.Name.StartsWith(hint.ThingPrefix, StringComparison.Ordinal)
                && i.IsPresent(scripts) && (i.ConversationTitle.Length > 0 || i.Label(scripts).Length > 0))
                .Select(static i => i.Name);

        // In a single map, quests show their things one after the other. With the nearest first, the flag that shows the way would jump between
        // floors.
        return Toward((Tale.Now.HasManyPlaces ? many.MinBy(DistanceTo) : many.FirstOrDefault()) ?? hint.Target);
    }

    /// <summary>
    /// The target itself if the player can walk to it within this scene, otherwise the first door on the shortest way to it. Null if there is no way.
    /// </summary>
    public SceneObject? Toward(string target)
    {
        if (!Tale.Now.HasManyPlaces)
        {
            return Find(target);
        }

        var here = Here;
        if (GroundOf(target) is not { } ground || ground == here)
        {
            return Find(target);
        }

        var way = WayTo(ground);
        if ((_chosenDoor.From, _chosenDoor.To) != (here, ground) || _chosenDoor.Door is null || way.Metres + LeastSavedMetres < WayTo(ground, _chosenDoor.Door).Metres)
        {
            _chosenDoor = (here, ground, way.Door);
        }

        return _chosenDoor.Door is { } door ? World.Find(door) : null;
    }

    public SceneObject? Find(string target) =>
        World.Find(target) ?? (KeyItemManager.Instance.Find(target) is { LockName.Length: > 0 } item ? World.Find(item.LockName) : null);

    /// <summary>Number of doors to other scenes on the way to a quest's target. Within this scene, a fraction that grows with the distance.</summary>
    public float DistanceTo(string target) =>
        target.Length == 0 || GroundOf(target) is not { } ground ? DoorCountIfUnreachable
        : ground != Here ? WayTo(ground).Doors
        : Find(target) is { } thing && Avatar.Own(World)?.Object is { } player ? MathF.Min(0.9f, Vector3.Distance(thing.Transform.Position, player.Transform.Position) / 1000f)
        : 0.9f;

    protected override void OnWake()
    {
        base.OnWake();
        ReadStories();
    }

    internal void ReadStories() => _people = [.. Tale.AllInEdition.SelectMany(static t => t.ReadPeople(DialogueManager.Instance.Lua.Scripts))];

    private static Ground GroundAt(string scene, Vector3 at) => new(scene, PlacePlans.Scenes.Contains(scene) ? PlacePlans.Of(scene).PlatformAt(at) : 0);

    private Ground? GroundOf(string target) =>
        SceneOf(target) is not { } place ? null
        : place == World.ActiveScene.Name && Find(target) is { } thing ? GroundAt(place, thing.Transform.Position)
        : KeyItemManager.Instance.Find(target) is { HasPosition: true } item ? GroundAt(place, item.At)
        : PlacePlans.Scenes.Contains(place) && PlacePlans.Of(place).Spots.FirstOrDefault(p => p.Name == target) is { Name: not null } spot ? GroundAt(place, spot.At)
        : new Ground(place, 0);

    /// <param name="first">The door that the way must take first; null for any.</param>
    private (string? Door, int Doors, float Metres) WayTo(Ground to, string? first = null)
    {
        var now = (World.Time.Frame, Here, Position);
        if (first is null && _waysOrigin != now)
        {
            (_waysOrigin, _ways) = (now, WaysFrom(now.Here, now.Position, null));
        }

        return (first is null ? _ways : WaysFrom(now.Here, now.Position, first)).TryGetValue(to, out var way) ? way : (null, DoorCountIfUnreachable, float.MaxValue);
    }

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
                float cost = new Vector2(walk.X, walk.Z).Length() + (WalkMetresPerClimbMetre * MathF.Abs(walk.Y));
                if (hasWalls && begun.Length == 0)
                {
                    walked.Clear();
                    cost = World.Get<Navigation>().FindPath(at, way.Door, walked) == NavPathState.Missing ? cost : MathF.Max(cost, Wayfinder.Length(at, walked));
                }

                cost += StoryLocks.Instance.Says(way.Portal.Lock).Length > 0 ? LockedDoorCostMetres : DoorCostMetres;
                next.Enqueue((way, begun.Length > 0 ? begun : way.Portal.Key, doors + 1), metres + cost);
            }
        }
    }

    /// <summary>A scene, or a platform in it that can only be reached through other scenes.</summary>
    private readonly record struct Ground(string Scene, int Platform);

    private sealed record Way(StoryPortal Portal, Vector3 Door, Ground From, Vector3 Exit, Ground Behind);
}
