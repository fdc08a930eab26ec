using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;

namespace Kobura.Game.Story;

/// <summary>Knows in which place of the story everything is that quests speak of, and which door leads there.</summary>
public sealed class StoryAtlas : Manager<StoryAtlas>
{
    /// <summary>Further away than any place.</summary>
    public const int Nowhere = 99;

    private static readonly Lazy<ILookup<Ground, (string Door, Ground Behind)>> Ways = new(static () =>
        (from scene in PlacePlans.Scenes
         from door in PlacePlans.Of(scene).Doors
         let portal = SceneManagerStoryModus.Portals.GetValueOrDefault(door.Key)
         where portal is not null
         let exit = PlacePlans.Of(portal.Scene).Doors.FirstOrDefault(d => d.Entry == portal.Entry)
         select (From: GroundAt(scene, door.At), Way: (door.Key, exit is null ? new Ground(portal.Scene, 0) : GroundAt(portal.Scene, exit.At)))).ToLookup(static w => w.From, static w => w.Way));

    private IReadOnlyList<StoryPerson> _people = [];

    private Ground Here => GroundAt(World.ActiveScene.Name, Avatar.Own(World)?.Object is { } player ? player.Transform.Position : default);

    /// <summary>The scene where somebody or something is now; a scene is in itself. Null for who can't be met.</summary>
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
            : hint.Seeks == PhotoSpot.Mark ? PhotoArea.All.First(a => a.Scenes.Contains(hint.Target)).Spots.Where(static s => !s.IsTaken && s.IsThere).Select(static s => s.ObjectName)
            : KeyItemManager.Instance.Items.Where(i => i.Name.StartsWith(hint.Seeks, StringComparison.Ordinal) && i.IsWanted(scripts) && (i.Conversation.Length > 0 || i.Label(scripts).Length > 0)).Select(static i => i.Name);
        return Toward(many.MinBy(DistanceTo) ?? hint.Target);
    }

    /// <summary>What leads to somebody or something: itself if one can walk there, else the next door on the shortest way. Null if nothing does.</summary>
    public SceneObject? Toward(string target)
    {
        // Outside the story the same people live at school.
        if (!Tale.Now.IsWide)
        {
            return Find(target);
        }

        var ground = GroundOf(target);
        return ground is null || ground == Here ? Find(target) : Way(ground.Value).Door is { } door ? World.Find(door) : null;
    }

    /// <summary>Somebody or something in the player's place, or what it is shut away in.</summary>
    public SceneObject? Find(string target) =>
        World.Find(target) ?? (KeyItemManager.Instance.Find(target) is { Behind.Length: > 0 } item ? World.Find(item.Behind) : null);

    /// <summary>How many doors lie between the player and whatever a quest speaks of; on the same ground the nearer counts less.</summary>
    public float DistanceTo(string target) =>
        target.Length == 0 || GroundOf(target) is not { } ground ? Nowhere
        : ground != Here ? Way(ground).Doors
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

    private (string? Door, int Doors) Way(Ground to)
    {
        var here = Here;
        var first = new Dictionary<Ground, (string Door, int Doors)>();
        var next = new Queue<Ground>([here]);
        while (next.TryDequeue(out var ground))
        {
            foreach (var (door, behind) in Ways.Value[ground])
            {
                var before = first.GetValueOrDefault(ground, (door, 0));
                if (behind != here && first.TryAdd(behind, (before.Item1, before.Item2 + 1)))
                {
                    next.Enqueue(behind);
                }
            }
        }

        return first.TryGetValue(to, out var way) ? way : (null, Nowhere);
    }

    /// <summary>A place, or a platform in it that one reaches only through other places.</summary>
    private readonly record struct Ground(string Scene, int Platform);
}
