/*
 * Hands LeaveOrAsk the rest of the start as a callback, so the game is counted and the travel
 * begins only once that callback is run.
 */
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

internal static class JourneyStart
{
    public static void Begin(this Journey journey) => LeavingLoss.LeaveOrAsk(GameState.World, () =>
    {
        AllStaticMemberVariable.skipAdsOnce = true;
        QuessaStatistics.Instance.postGeneral("Storymode (Single Player)");
        QuessaStatistics.Instance.postStat(DoStats.GAMES_STORYMODE);
        MapExit.Instance.Travel(journey.Scene);
    });
}
