namespace Kobura.Stage;

/// <summary>Global state of the game, and small functions that all parts of the game use.</summary>
[GameStateHolder]
public static partial class AllStaticMemberVariable
{
    public static GAME_SET GAME;

    static AllStaticMemberVariable() => GameState.SetStartValues(typeof(AllStaticMemberVariable));

    /// <summary>"_AMAZON" marks an edition's build for another store.</summary>
    public enum GAME_SET
    {
        KX,
        KX_AMAZON,
        QZ,
        QZ_AMAZON,
        VW,
        VW_AMAZON,
        YH,
        YH_AMAZON,
        QVR,
        QVR_AMAZON,
        TEST,
        QEV,
        QEV_AMAZON,
    }

    public static bool BUILD_KX => GAME is GAME_SET.KX or GAME_SET.KX_AMAZON;

    public static bool BUILD_QUESSA_QZ => GAME is GAME_SET.QZ or GAME_SET.QZ_AMAZON;

    public static bool BUILD_VW => GAME is GAME_SET.VW or GAME_SET.VW_AMAZON;

    public static bool BUILD_YH => GAME is GAME_SET.YH or GAME_SET.YH_AMAZON;

    public static bool BUILD_QVR => GAME is GAME_SET.QVR or GAME_SET.QVR_AMAZON;

    public static bool BUILD_QEV => GAME is GAME_SET.QEV or GAME_SET.QEV_AMAZON;

    public static bool BUILD_VW_or_YH => BUILD_VW || BUILD_YH;

    public static bool BUILD_VW_or_YH_or_QVR => BUILD_VW_or_YH || BUILD_QVR;

    public static bool BUILD_VW_or_YH_or_QVR_or_QEV => BUILD_VW_or_YH_or_QVR || BUILD_QEV;

    public static bool BUILD_VW_or_QZ => BUILD_VW_or_YH_or_QVR_or_QEV || BUILD_QUESSA_QZ;

    public static bool NOT_KX => BUILD_VW_or_QZ;

    /// <summary>Whether this is a build for another store. Such builds of YH and QVR count as usual ones.</summary>
    public static bool DEPLOY_FOR_AMAZON =>
        GAME is GAME_SET.KX_AMAZON or GAME_SET.QZ_AMAZON or GAME_SET.VW_AMAZON or GAME_SET.QEV_AMAZON;

    public static string GET_SCENE_NAME_START_SCREEN() => BUILD_QEV ? SCENE_NAME_START_SCREEN_QEV : SCENE_NAME_START_SCREEN;

    /// <summary>Despite its name, the value for a view over the right shoulder. Its negative stands for the left one.</summary>
    public static int CAM_LEFT_POS() => BUILD_VW_or_QZ ? CAM_LEFT_POS_QZ : CAM_LEFT_POS_WM;

    public static string getOSVersion() => DEPLOY_FOR_AMAZON ? "android (fire)" : "android";

    public static class PATH
    {
        public const string JSON_QUESSAS_FILE_NAME_WM = "QuessasNewWM_9.json";
        public const string JSON_QUESSAS_FILE_NAME_QZ = "QuessasNewQZ_10.json";
        public const string JSON_QUESSAS_FILE_NAME_QVR = "QuessasNewQVR_001.json";

        public static string getJSONQuessas() =>
            BUILD_QUESSA_QZ ? JSON_QUESSAS_FILE_NAME_QZ : BUILD_QVR ? JSON_QUESSAS_FILE_NAME_QVR : JSON_QUESSAS_FILE_NAME_WM;
    }
}
