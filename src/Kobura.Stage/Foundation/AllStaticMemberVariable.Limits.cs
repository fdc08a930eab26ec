namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Value of <see cref="Saves.JSONConfig.CAM_OFFCENTER_N"/> for a view over the right shoulder, by edition. It has no unit.</summary>
    public static int CAM_LEFT_POS_WM, CAM_LEFT_POS_QZ;

    /// <summary>Speed of students who follow the player, in metres a second.</summary>
    public static float STATIC_SPEED_AI_IS_FOLLOWING;

    private static void StartLimits()
    {
        CAM_LEFT_POS_WM = CAM_LEFT_POS_QZ = 27;
        STATIC_SPEED_AI_IS_FOLLOWING = 3f;
    }
}
