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

    public static void resetImportantStaticVariables() => IS_NIGHT = false;
}
