/*
 * Builds the addresses for server calls from the current server address and a path, which depends
 * on the edition or is fixed.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public const string URL = "/api/marvostVPS/mySQL_MarvostMultiplayerVPS.php";
    public const string URL_QZ = "/api/qzVPS/mySQL_QZ_MarvostMultiplayerVPS.php";
    public const string URL_QEV = "/api/qevVPS/mySQL_QEV_MarvostMultiplayerVPS.php";
    public const string URL_VW = "/api/vwVPS/mySQL_VW_MarvostMultiplayerVPS.php";
    public const string URL_YH = "/api/vurVPS/mySQL_VUR_MarvostMultiplayerVPS.php";
    public const string URL_QVR = "/api/qvrVPS/mySQL_QVR_MarvostMultiplayerVPS.php";
    public const string URL_TCG = "/api/tcgVPS/mySQL_TCG_MarvostMultiplayerVPS.php";

    /// <summary>
    /// Evaluated on each call, so it follows changes of GAME and of the server address. Builds for
    /// another store share their edition's path; KX, KX_AMAZON and TEST match no case and get URL.
    /// </summary>
    public static string CALL_URL() => GameState.ServerAddress + (
        BUILD_VW ? URL_VW : BUILD_QUESSA_QZ ? URL_QZ : BUILD_QEV ? URL_QEV : BUILD_YH ? URL_YH : BUILD_QVR ? URL_QVR : URL);

    /// <summary>Address for actions that all editions share.</summary>
    public static string CALL_URL_QZ() => GameState.ServerAddress + URL_QZ;

    public static string CALL_URL_TCG() => GameState.ServerAddress + URL_TCG;
}
