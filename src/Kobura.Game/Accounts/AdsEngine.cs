using Kobura.Stage;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>
/// Short breaks between two screens. Screens ask for one at any fitting moment; here it is decided whether it comes: never in the restricted mode or for
/// players who are free of them, and never soon after another one.
/// </summary>
[GameStateHolder]
public static class AdsEngine
{
    /// <summary>Seconds between two breaks, and before the first one.</summary>
    public const double Distance = 240d;

    private const string None = "3";
    private static double _last;

    static AdsEngine() => GameState.SetStartValues(typeof(AdsEngine));

    /// <summary>Shows a break if one may come now; says whether it did.</summary>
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

    /// <summary>The same in 29 of a hundred cases.</summary>
    public static void ShowAd30()
    {
        if (getXPercentChance(29))
        {
            ShowAd();
        }
    }

    /// <summary>For lists and shops: counts a click, and asks for a break after every <paramref name="limit"/> of them.</summary>
    public static void CountClick(ref int counter, int limit)
    {
        if (++counter >= limit)
        {
            counter = 0;
            ShowAd();
        }
    }

    /// <summary>A break on the way to another scene. The one after <see cref="skipAdsOnce"/> was set falls away.</summary>
    public static void showADS_Engine()
    {
        if (!skipAdsOnce)
        {
            ShowAd();
        }

        skipAdsOnce = false;
    }

    /// <summary>The same, but only one in each run of the game.</summary>
    public static void showADS_OncePerSession_Engine()
    {
        showAdsOnce = showAdsOnce && (skipAdsOnce || !ShowAd());
        skipAdsOnce = false;
    }
}
