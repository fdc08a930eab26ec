using Kobura.Stage;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>
/// Short breaks between two screens. Screens request them at fitting moments, and this class decides whether one comes.
/// There is none in the restricted mode, for players without breaks, or soon after another one.
/// </summary>
[GameStateHolder]
public static class AdsEngine
{
    /// <summary>Seconds between two breaks, and before the first one.</summary>
    public const double Distance = 240d;

    // Type of adverts of an account that gets none.
    private const string None = "3";
    private static double _last;

    static AdsEngine() => GameState.SetStartValues(typeof(AdsEngine));

    /// <summary>Shows a break if one is allowed now. Returns whether it did.</summary>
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

    /// <summary>Requests a break, but only in some cases.</summary>
    public static void ShowAd30()
    {
        if (getXPercentChance(29))
        {
            ShowAd();
        }
    }

    /// <summary>Counts a click, and requests a break after every <paramref name="limit"/> clicks.</summary>
    public static void CountClick(ref int counter, int limit)
    {
        if (++counter >= limit)
        {
            counter = 0;
            ShowAd();
        }
    }

    /// <summary>Requests a break on the way to another scene. <see cref="skipAdsOnce"/> skips the next one.</summary>
    public static void showADS_Engine()
    {
        if (!skipAdsOnce)
        {
            ShowAd();
        }

        skipAdsOnce = false;
    }

    /// <summary>Requests a break on the way to another scene, but only once in each run of the game.</summary>
    public static void showADS_OncePerSession_Engine()
    {
        showAdsOnce = showAdsOnce && (skipAdsOnce || !ShowAd());
        skipAdsOnce = false;
    }
}
