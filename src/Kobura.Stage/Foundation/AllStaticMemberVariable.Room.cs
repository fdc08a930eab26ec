namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>The player's clan, and the number of days since the last visit.</summary>
    [GameStateHolder]
    public static class MP_CLASS
    {
        public static string MP_LAST_TIME_PLAYED = "";

        public static string MP_CLAN_NAME = "", MP_CLAN_ABBREVIATION = "", MP_CLAN_MEMBER_RANK = "", MP_CLAN_FLAG_DIRECOTRY_NAME = "";
    }
}
