using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>The way out of every map. If a map doesn't end in time, the start scene opens without the loading scene.</summary>
public sealed class MapExit : Manager<MapExit>
{
    public void GoToStartMenu()
    {
        NotifyDepartures(goesOn: false);
        AllStaticMemberVariable.skipAdsOnce = false;
        GoTo(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());

        World.Interface.EndNotices();
    }

    public void Travel(string scene)
    {
        NotifyDepartures(goesOn: true);
        GoTo(scene);
    }

    private static void NotifyDepartures(bool goesOn)
    {
        foreach (var departure in Doors.All<Departure>())
        {
            departure.Leaves(goesOn);
        }
    }

    private void GoTo(string scene)
    {
        Engagements.Own?.EndAll();

        // Loading never begins while time stands still.
        AllStaticMemberVariable.normalizeTime();
        StopRoutines();
        StartRoutine(EnsureExit(World.ActiveScene));
        LoadingScene.Go(scene);
    }

    private IEnumerable<Wait> EnsureExit(Scene map)
    {
        yield return Wait.RealSeconds(AllStaticMemberVariable.AISettings.FORCE_EXIT());
        if (World.ActiveScene == map)
        {
            World.Log.Warn($"{map.Name} did not end in time and is left at once");
            World.LoadScene(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        }
    }
}
