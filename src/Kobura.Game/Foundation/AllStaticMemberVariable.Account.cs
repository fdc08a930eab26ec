namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static string MP_PLAYERS_USER_NAME = "";
    public static string MP_PLAYERS_USER_GENDER = "";

    /// <summary>The profile; null until the server has sent one.</summary>
    public static BasicUser? basicUser;

    public static bool IS_ADMIN, IS_MOD, IS_ADFREE;

    /// <summary>A single-player map runs, without the rooms service.</summary>
    public static bool OFFLINE_MODE;

    public static bool
        PLAYER_LAUNCHED_SINGLE_PLAYER, MP_PLAYER_WAS_IN_ROOM_BEFORE, RECENTLY_JOINED_GAME, SHOW_RECONNECT_BUTTON,
        BANNED_FROM_CHAT, BANNED_FROM_BUILDING_AND_DSTRIBUTIONS, PLAYER_IS_MUTED, SILENT_MODE, DELETE_PREVENTION;

    /// <summary>The player was welcomed since the game started.</summary>
    public static bool iwasHere;

    /// <summary>The server asks for a restricted mode without advertising.</summary>
    public static bool TRICK_IS_ACTIVATED;

    /// <summary>Loyalty points now, and all that were ever collected.</summary>
    public static int PLAYER_LOYALTY, PLAYER_LOYALTY_TOTAL_COLLECTED;

    public static List<BasicUser.EggPet> eggPets = [];
    public static List<string> poseCategories = [];
    public static string[]? ACCOMPLISHED_MISSIONS;
    public static Dictionary<string, List<string>> filesDownloadedHash = [];

    /// <summary>Share code of the photo that the player reports.</summary>
    public static string REPORT_IMAGE = "";

    /// <summary>The version text with which the game enters the lobby: only players with the same one meet.</summary>
    public static string ANDROID_VERSION_TO_CONNECT_TO = "", KX_CONNECT_TO_ANDROID_FORCEFULLY = "", KX_CONNECT_TO_ANDROID_V = "", KX_MASTER = "", KX_MASTER_V = "";

    public static bool CONNECT_TO_ANDROID;

    public static bool showAdsOnce, skipAdsOnce, DO_TRIGGER_AD_NOW_TO_COMPLY;
    public static string AD_TYPE = "", INFO_AD = "";

    /// <summary>Help videos named by the server; null until it has been asked.</summary>
    public static string[]? YOUTUBE_LINKS;

    /// <summary>The extended outfit catalogue is open.</summary>
    public static bool OUTFIT_PLUS_PLUS_UNLOCKED;

    private static void StartAccount()
    {
        MP_PLAYERS_USER_NAME = "GuestGirlAI";
        basicUser = BUILD_KX ? new BasicUser() : null;
        IS_ADFREE = BUILD_QVR;
        ACCOMPLISHED_MISSIONS = [];
        REPORT_IMAGE = "IMAGE_SHARE_CODE";
        KX_CONNECT_TO_ANDROID_FORCEFULLY = KX_MASTER = "0";
        KX_CONNECT_TO_ANDROID_V = KX_MASTER_V = "133";
        showAdsOnce = skipAdsOnce = true;
        AD_TYPE = "1";
        INFO_AD = "Either you are offline or no ads are available. Try later again.";
        OUTFIT_PLUS_PLUS_UNLOCKED = DEPLOY_FOR_AMAZON || BUILD_QUESSA_QZ;
    }
}
