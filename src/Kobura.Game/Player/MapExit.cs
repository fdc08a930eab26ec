using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// The way out of every map. It frees the player from whatever holds them, and watches that the map really ends: if
/// something keeps it, the start scene is entered without the loading scene.
/// </summary>
public sealed class MapExit : Manager<MapExit>
{
    /// <summary>Back to the start menu. Followers stay behind.</summary>
    public void Leave()
    {
        Tell(goesOn: false);
        AllStaticMemberVariable.skipAdsOnce = false;
        GoTo(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());

        // What the map has said means nothing in the menu.
        World.Interface.EndNotices();
    }

    /// <summary>On to another map, together with the player's followers.</summary>
    public void Travel(string scene)
    {
        Tell(goesOn: true);
        GoTo(scene);
    }

    private static void Tell(bool goesOn)
    {
        foreach (var departure in Doors.All<Departure>())
        {
            departure.Leaves(goesOn);
        }
    }

    private void GoTo(string scene)
    {
        Engagements.Own?.EndAll();

        // Loading counts in game time: in a frozen map it would never begin.
        AllStaticMemberVariable.normalizeTime();
        StopRoutines();
        StartRoutine(Watch(World.ActiveScene));
        LoadingScene.Go(scene);
    }

    private IEnumerable<Wait> Watch(Scene map)
    {
        yield return Wait.RealSeconds(AllStaticMemberVariable.AISettings.FORCE_EXIT());
        if (World.ActiveScene == map)
        {
            World.Log.Warn($"{map.Name} did not end in time and is left at once");
            World.LoadScene(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        }
    }
}
