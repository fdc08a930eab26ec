/*
 * Decides when an advert may appear. The other methods are different occasions that all end in
 * ShowAd, which refuses for players without adverts and within the pause since the last one.
 */
using Kobura.Stage;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

[GameStateHolder]
public static class AdsEngine
{
    public const double LeastPauseSeconds = 240d;

    private const string None = "3";
    private static double _lastAdvertSeconds;

    static AdsEngine() => GameState.SetStartValues(typeof(AdsEngine));

    public static bool ShowAd()
    {
        double now = GameState.World.Time.RealNow;
        // After an advert at 300 seconds, the next can come at 540 at the earliest.
        if (TRICK_IS_ACTIVATED || IS_ADFREE || AD_TYPE == None || now - _lastAdvertSeconds < LeastPauseSeconds)
        {
            return false;
        }

        _lastAdvertSeconds = now;
        IAdverts.Usual.Show(GameState.World, seen: null);
        return true;
    }

    public static void ShowAd30()
    {
        if (getXPercentChance(29))
        {
            ShowAd();
        }
    }

    public static void CountClick(ref int counter, int limit)
    {
        if (++counter >= limit)
        {
            // With a limit of 3, the third click resets the counter, even if ShowAd then refuses.
            counter = 0;
            ShowAd();
        }
    }

    public static void showADS_Engine()
    {
        if (!skipAdsOnce)
        {
            ShowAd();
        }

        skipAdsOnce = false;
    }

    public static void showADS_OncePerSession_Engine()
    {
        // Stays true while the advert is skipped or refused, and turns false once one was shown.
        // The skip is used up by this call either way.
        showAdsOnce = showAdsOnce && (skipAdsOnce || !ShowAd());
        skipAdsOnce = false;
    }
}
