using Kobura.Stage;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>
/// Decides whether an advert comes when a screen requests one. There is none soon after
/// another one, for players without adverts, and while the server has switched them off.
/// </summary>
[GameStateHolder]
public static class AdsEngine
{
    /// <summary>Least seconds between two adverts, and before the first one.</summary>
    public const double Distance = 240d;

    // Type of adverts of an account that gets none.
    private const string None = "3";
    private static double _last;

    static AdsEngine() => GameState.SetStartValues(typeof(AdsEngine));

    /// <summary>Shows an advert if one is allowed now, and returns whether it did.</summary>
    public static bool ShowAd()
    {
        double now = GameState.World.Time.RealNow;
        if (TRICK_IS_ACTIVATED || IS_ADFREE || AD_TYPE == None || now - _last < Distance)
        {
            return false;
        }

        _last = now;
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

    /// <summary>Counts a click, and requests an advert after every <paramref name="limit"/> clicks.</summary>
    public static void CountClick(ref int counter, int limit)
    {
        if (++counter >= limit)
        {
            counter = 0;
            ShowAd();
        }
    }

    /// <summary>Requests an advert, unless <see cref="skipAdsOnce"/> is set, which this resets.</summary>
    public static void showADS_Engine()
    {
        if (!skipAdsOnce)
        {
            ShowAd();
        }

        skipAdsOnce = false;
    }

    /// <summary>As <see cref="showADS_Engine"/>, but only until this method has shown an advert.</summary>
    public static void showADS_OncePerSession_Engine()
    {
        showAdsOnce = showAdsOnce && (skipAdsOnce || !ShowAd());
        skipAdsOnce = false;
    }
}
