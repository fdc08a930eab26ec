namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static string MP_PLAYERS_USER_NAME = "";

    /// <summary>The player's profile; null or empty until the server has sent it.</summary>
    public static BasicUser? basicUser;

    public static bool IS_ADMIN, IS_MOD, IS_ADFREE;

    /// <summary>Others can't turn new players into animals.</summary>
    public static bool noobProtection => basicUser?.isNoob == 1;

    public static bool PLAYER_LAUNCHED_SINGLE_PLAYER, BANNED_FROM_BUILDING_AND_DSTRIBUTIONS, SILENT_MODE;

    /// <summary>Whether the player has been welcomed since the start of the game.</summary>
    public static bool iwasHere;

    /// <summary>Whether the server has switched off the breaks for adverts.</summary>
    public static bool TRICK_IS_ACTIVATED;

    public static int PLAYER_LOYALTY, PLAYER_LOYALTY_TOTAL_COLLECTED;

    public static List<BasicUser.EggPet> eggPets = [];
    public static string[]? ACCOMPLISHED_MISSIONS;

    public static bool HAS_ACCOMPLISHED_MISSION(string id) => ACCOMPLISHED_MISSIONS?.Contains(id) == true;

    /// <summary>Whether the session's single advert is still due, and whether the next advert of the start scene is left out.</summary>
    public static bool showAdsOnce, skipAdsOnce;

    public static string AD_TYPE = "";

    public static bool OUTFIT_PLUS_PLUS_UNLOCKED;

    private static void StartAccount()
    {
        MP_PLAYERS_USER_NAME = "GuestGirlAI";
        basicUser = BUILD_KX ? new BasicUser() : null;
        IS_ADFREE = BUILD_QVR;
        ACCOMPLISHED_MISSIONS = [];
        showAdsOnce = skipAdsOnce = true;
        AD_TYPE = "1";
        OUTFIT_PLUS_PLUS_UNLOCKED = DEPLOY_FOR_AMAZON || BUILD_QUESSA_QZ;
    }
}
