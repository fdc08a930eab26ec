namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Name of the own player's object.</summary>
    public static string gimmePlayersName() => "Player_" + MP_PLAYERS_USER_NAME;

    public static void normalizeTime() => GameState.World.Time.Scale = 1f;
}
