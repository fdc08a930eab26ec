namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static int
        MAX_NUMBER_OF_QUESTS, MAX_NUMBER_OF_BLOOD_SPLATTER, MAX_RANGE_INSTENTIATION, CUSTOMIZATION_LIMIT, ENERGY_BLAST_POWER,
        MY_CHARACTER_SCALE, PHYSICS_HAIR_IMPACT, SPONGE_RANGE, SPONGE_EFFECT, CAM_LEFT_POS_WM, CAM_LEFT_POS_QZ, TIME;

    /// <summary>Drags that begin in the rightmost part of the window, one in so many, leave the camera alone.</summary>
    public static float FACTORY_Y;

    public static float
        STATIC_SPEED_AI_IS_FOLLOWING, STATIC_SPEED_AI_NORMAL_WALKING, STATIC_SPEED_AI_IS_ESCAPING,
        STATIC_STOPPING_DISTANCE_AI_IS_FOLLOWING, STATIC_STOPPING_DISTANCE_AI;

    public static string KEY_HAIR_DEFAULT_VW = "", CURRENT_DAY = "";

    /// <summary>The usual width of the strip that leaves the camera alone.</summary>
    public static void defaultFACTORY_Y() => FACTORY_Y = 15f;

    /// <summary>A wide strip, while a list lies there.</summary>
    public static void increaseFACTORY_Y() => FACTORY_Y = 2.3f;

    private static void StartLimits()
    {
        MAX_NUMBER_OF_QUESTS = 75;
        MAX_NUMBER_OF_BLOOD_SPLATTER = 25000;
        MAX_RANGE_INSTENTIATION = 7000;
        CUSTOMIZATION_LIMIT = 15;
        ENERGY_BLAST_POWER = 200;
        MY_CHARACTER_SCALE = 100;
        PHYSICS_HAIR_IMPACT = 20;
        SPONGE_RANGE = 1;
        SPONGE_EFFECT = 10;
        CAM_LEFT_POS_WM = 27;
        defaultFACTORY_Y();
        STATIC_SPEED_AI_IS_FOLLOWING = 3f;
        STATIC_SPEED_AI_NORMAL_WALKING = 0.6f;
        STATIC_SPEED_AI_IS_ESCAPING = 3.7f;
        STATIC_STOPPING_DISTANCE_AI_IS_FOLLOWING = 1.5f;
        STATIC_STOPPING_DISTANCE_AI = 0.4f;
        KEY_HAIR_DEFAULT_VW = "HAIR_STYLE_3_X0";
        CURRENT_DAY = "MONDAY";
    }
}
