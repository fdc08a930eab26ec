namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Name of the object for the player at this machine.</summary>
    public static string gimmePlayersName() => "Player_" + MP_PLAYERS_USER_NAME;

    public static void normalizeTime() => GameState.World.Time.Scale = 1f;
}
