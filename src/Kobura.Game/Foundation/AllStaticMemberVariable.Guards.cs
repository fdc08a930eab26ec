/*
 * Names the own player's object and turns down actions while time in a room runs too fast, with
 * Refuse showing the reason.
 */
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Name of the own player's object.</summary>
    public static string gimmePlayersName() => "Player_" + MP_PLAYERS_USER_NAME;

    /// <summary>
    /// Only a speed-up counts: in a room 1.2 is refused, while 1.05 or slow motion at 0.5 passes.
    /// </summary>
    public static bool timeScaleAbNormal() => Refuse(GameState.World.Room is not null && GameState.World.Time.Scale >= 1.1f, "Set the time back to normal first");

    public static void normalizeTime() => GameState.World.Time.Scale = 1f;

    /// <summary>
    /// Returns the condition unchanged, so true tells the caller to stop.
    /// </summary>
    private static bool Refuse(bool refused, string message)
    {
        if (refused)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(message);
        }

        return refused;
    }
}
