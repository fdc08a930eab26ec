using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

/// <summary>How a <see cref="Journey"/> begins.</summary>
internal static class JourneyStart
{
    /// <summary>Leaves for the map, alone.</summary>
    public static void Begin(this Journey journey) => LeavingLoss.Ask(GameState.World, () =>
    {
        AllStaticMemberVariable.skipAdsOnce = true;
        QuessaStatistics.Instance.postGeneral("Storymode (Single Player)");
        QuessaStatistics.Instance.postStat(DoStats.GAMES_STORYMODE);
        MapExit.Instance.Travel(journey.Scene);
    });
}
