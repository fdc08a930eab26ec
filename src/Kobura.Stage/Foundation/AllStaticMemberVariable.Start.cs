namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    private static void StartValues()
    {
        GAME = GAME_SET.QZ;
        StartAccount();
        StartLimits();
        StartOptions();
    }

    /// <summary>What a return to the start scene clears; all else stays as it was.</summary>
    public static void resetImportantStaticVariables() => IS_NIGHT = false;
}
