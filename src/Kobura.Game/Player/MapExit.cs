using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>
/// The way out of every map. It frees the player from whatever holds them, and watches that the map really ends: if
/// something keeps it, the start scene is entered without the loading scene.
/// </summary>
public sealed class MapExit : Manager<MapExit>
{
    public void Leave()
    {
        Engagements.Own?.EndAll();
        AllStaticMemberVariable.OFFLINE_MODE = AllStaticMemberVariable.skipAdsOnce = false;

        // Loading counts in game time: in a frozen map it would never begin.
        AllStaticMemberVariable.normalizeTime();
        StopRoutines();
        StartRoutine(Watch(World.ActiveScene));
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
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
