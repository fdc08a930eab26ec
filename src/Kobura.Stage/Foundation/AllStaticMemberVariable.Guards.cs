/*
 * Builds the player's prefixed name, such as "Player_GuestGirlAI", and sets the world's time back
 * to normal speed.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static string gimmePlayersName() => "Player_" + MP_PLAYERS_USER_NAME;

    public static void normalizeTime() => GameState.World.Time.Scale = 1f;
}
