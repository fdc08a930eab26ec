namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    private static void StartValues()
    {
        GAME = GAME_SET.QZ;
        StartAccount();
        StartLimits();
        StartPlayer();
        StartOptions();
    }

    /// <summary>What a return to the start scene clears; all else stays as it was.</summary>
    public static void resetImportantStaticVariables()
    {
        IS_NIGHT = false;
        playerIsCurrentlyDoingStealthKill = false;
        SPELL_CASTED = playerIsCurrentlyDriving = false;
        G_ACTION = GAction.NONE;
        MIYANE_RIDES_A_HORSE = false;
        MP_CLASS.MAP_SHARING_ALLOWED = true;
    }
}
