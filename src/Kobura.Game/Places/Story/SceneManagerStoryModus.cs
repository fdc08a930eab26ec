using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Places.Story;

/// <summary>Leads from one place of the story to the next, and remembers at which door the player arrives.</summary>
public sealed class SceneManagerStoryModus : Manager<SceneManagerStoryModus>
{
    private static readonly Lazy<IReadOnlyDictionary<string, StoryPortal>> Table = new(static () =>
        TextTable.Read("portals").Rows.Select(static r => new StoryPortal(r)).ToDictionary(static p => p.Key));

    private string _nextEntry = "";
    private string _nextScene = "";
    private (Vector3 At, float Yaw)? _nextPosition;

    public static IReadOnlyDictionary<string, StoryPortal> Portals => Table.Value;

    /// <summary>The way behind a door; null for an unknown name.</summary>
    internal StoryPortal? getProperName(string name)
    {
        if (!Portals.TryGetValue(name, out var portal))
        {
            World.Log.WarnOnce($"The door \"{name}\" leads nowhere");
        }

        return portal;
    }

    internal void Enter(StoryPortal portal) => Go(portal.Scene, portal.Entry);

    /// <summary>Without an entry, the player appears at the place's starting point.</summary>
    public void Go(string scene, string entry = "")
    {
        if (_nextScene == scene && World.ActiveScene.Name != scene)
        {
            return;
        }

        (_nextScene, _nextEntry, _nextPosition) = (scene, entry, null);
        AllStaticMemberVariable.skipAdsOnce = true;
        MapExit.Instance.Travel(scene);
    }

    /// <summary>Whether <see cref="Go"/> led to the present place.</summary>
    public bool HasTravelled { get; private set; }

    public void ReturnTo(string scene, Vector3 at, float yaw)
    {
        Go(scene);
        _nextPosition = (at, yaw);
    }

    public void RebuildPlace()
    {
        var here = Avatar.Own(World)!.Object;
        Go(World.ActiveScene.Name);
        _nextPosition = (here.Get<Sitter>()?.StandingPlace ?? here.Transform.Position, here.Transform.WorldAngles.Y);
    }

    /// <summary>To be called only once for each arrival, since the door is forgotten afterwards.</summary>
    internal (Vector3 At, float Yaw) ArrivalIn(PlacePlan plan)
    {
        var (entry, stay) = _nextScene == plan.Scene ? (_nextEntry, _nextPosition) : ("", null);
        HasTravelled = _nextScene == plan.Scene;
        (_nextScene, _nextPosition) = ("", null);
        if (stay is { } place)
        {
            return place;
        }

        return plan.Doors.FirstOrDefault(d => entry.Length > 0 && d.Entry == entry) is { } door ? (door.Arrival, door.Yaw) : plan.Start;
    }
}
