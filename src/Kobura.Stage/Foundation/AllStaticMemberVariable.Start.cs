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

    /// <summary>Resets the values that must not survive a return to the start scene.</summary>
    public static void resetImportantStaticVariables() => IS_NIGHT = false;
}
