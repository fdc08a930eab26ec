/*
 * Holds numeric settings that stay 0 until StartValues calls StartLimits, so nothing should read
 * them before that.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static int MAX_NUMBER_OF_QUESTS, CAM_LEFT_POS_WM, CAM_LEFT_POS_QZ;

    public static float STATIC_SPEED_AI_IS_FOLLOWING;

    private static void StartLimits()
    {
        MAX_NUMBER_OF_QUESTS = 75;
        CAM_LEFT_POS_WM = CAM_LEFT_POS_QZ = 27;
        STATIC_SPEED_AI_IS_FOLLOWING = 3f;
    }
}
