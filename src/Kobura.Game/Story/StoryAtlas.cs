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

    /// <summary>The roof and the open top of the bridge: from up there no stairs lead down to the yard.</summary>
    private static readonly string[] High = ["CubePositionBuildingBFloor5Roof", "CubePositionFloor3LeftDoor", "CubePositionBuildingBFloor3OnBridge"];

    private static readonly Lazy<ILookup<string, (string Door, string Scene)>> Ways = new(static () =>
        (from scene in PlacePlans.Scenes
         from door in PlacePlans.Of(scene).Doors
         where SceneManagerStoryModus.Portals.TryGetValue(door.Key, out var portal) && !High.Contains(portal.Entry)
         select (scene, (door.Key, SceneManagerStoryModus.Portals[door.Key].Scene))).ToLookup(static w => w.scene, static w => w.Item2));

    private IReadOnlyList<StoryPerson> _people = [];

    /// <summary>The scene where somebody or something is now; a scene is in itself. Null for who can't be met.</summary>
    public string? PlaceOf(string target) =>
        StoryPlaces.IsStory(target) ? target
        : StoryPerson.Find(_people, target, DialogueManager.Instance.Lua.Scripts)?.Place
            ?? KeyItemManager.Instance.Find(target)?.Place
            ?? PhotoSpot.All.FirstOrDefault(s => s.ObjectName == target)?.Scene
            ?? Ways.Value.FirstOrDefault(w => w.Any(d => d.Door == target))?.Key
            ?? PlacePlans.Scenes.FirstOrDefault(s => PlacePlans.Of(s).Spots.Any(p => p.Name == target));

    /// <summary>Name of the next door on the shortest way from the player's place to another one; null if there is none.</summary>
    public string? DoorTo(string place) => Way(place).Door;

    /// <summary>Somebody or something in the player's place, or what it is shut away in.</summary>
    public SceneObject? Find(string target) =>
        World.Find(target) ?? (KeyItemManager.Instance.Find(target) is { Behind.Length: > 0 } item ? World.Find(item.Behind) : null);

    /// <summary>How many doors lie between the player and whatever a quest speaks of; in the same place the nearer counts less.</summary>
    public float DistanceTo(string target) =>
        target.Length == 0 || PlaceOf(target) is not { } place ? Nowhere
        : place != World.ActiveScene.Name ? Way(place).Doors
        : Find(target) is { } thing && UIOptions.Instance.targetPlayer is { } player ? MathF.Min(0.9f, Vector3.Distance(thing.Transform.Position, player.Transform.Position) / 1000f)
        : 0.9f;

    protected override void OnWake()
    {
        base.OnWake();
        _people = StoryPerson.Read(DialogueManager.Instance.Lua.Scripts);
    }

    private (string? Door, int Doors) Way(string place)
    {
        var first = new Dictionary<string, (string Door, int Doors)>();
        var next = new Queue<string>([World.ActiveScene.Name]);
        while (next.TryDequeue(out string? scene))
        {
            foreach (var (door, behind) in Ways.Value[scene])
            {
                var before = first.GetValueOrDefault(scene, (door, 0));
                if (behind != World.ActiveScene.Name && first.TryAdd(behind, (before.Item1, before.Item2 + 1)))
                {
                    next.Enqueue(behind);
                }
            }
        }

        return first.TryGetValue(place, out var way) ? way : (null, Nowhere);
    }
}
