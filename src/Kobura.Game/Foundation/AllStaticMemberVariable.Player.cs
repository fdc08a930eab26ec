/*
 * Holds the shared state of what the own player is doing: movement locks, sitting, driving,
 * riding, carrying and party games. Other code sets and reads these static fields directly, so a
 * flag stays set until something clears it. freePlayer clears the locks and activities together,
 * while resetGAction ends only the current G_ACTION.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static bool
        canDrag, currentlyDragging, isPlayerinCorrectPostion, meStealthDone,
        playerCannotMoveJoystick, playerCannotMoveJoystickAndCamera, playerCannotMoveCamera, blockNewUIDialogueForFewSeconds,
        currentlyZoomingExtern, playerIsCurrentlySitting,
        playerIsCurrentlyDriving, playerIsCurrentlyDoingStealthKill, playerIsCurrentlTalkingNPC,
        doGlobaloutput, blockBecauseOfAsyncThread, stealhKillEnabled,
        removeRagdollsFromTheGame, SPELL_CASTED, CURRNETLY_AIMING, CURRNETLY_W_EQUIPPED,         PLAYER_HAS_MORPHED, PLAYER_HAS_JOINED_PVP, SURVIVING_MODE_IS_ON, IS_NIGHT;

    public static bool
        MIYANE_RIDES_A_HORSE, MIYANE_RIDES_A_DRAGON, HORSE_SPEED_1, HORSE_SPEED_2, HORSE_SPEED_3, HORSE_JUMP, HORSE_SPEED_U_TURN,
        STORY_MODE_INSTANTIATED_ALREADY_ONE_INSTANCE_HORSE, refreshHorsePositionOnece;

    /// <summary>Networked object of the partner to whom friendship is offered; 0 for none.</summary>
    public static int PROPOSAL_PARTNER_VIEW_ID;

    public static string GIVEN_GIFT = "";
    /// <summary>
    /// Holds a single value, so starting one of these actions replaces the one before.
    /// </summary>
    public static GAction G_ACTION;
    public static bool PLAYING_PARTY_GAME, PLAYING_PARTY_GAME_TIMEOUT;

    public enum GAction
    {
        /// <summary>
        /// As the first member it has the value 0, which is also what G_ACTION holds before
        /// anything is assigned.
        /// </summary>
        NONE,
        PUSH_CART,
        PLAYER_CARRYS_PLAYER,
        PLAYER_IS_BEING_CARRIED,
        PLAYER_IS_BEING_CARRIED_IN_BASKET,
        PLAYER_DRAGS_NPCS,
        PLAYER_USES_SLIDERS,
        PLAYER_CARRYS_PLAYER_PIGGY_BACK,
    }

    public static void resetGAction() => G_ACTION = GAction.NONE;

    /// <summary>Ends all that may hold the player, so that a map begins and ends with an avatar that can walk.</summary>
    public static void freePlayer()
    {
        // All three movement locks are cleared together, since one left set could still hold the
        // joystick or the camera.
        playerCannotMoveJoystick = playerCannotMoveJoystickAndCamera = playerCannotMoveCamera = SPELL_CASTED = false;
        playerIsCurrentlySitting = playerIsCurrentlyDriving = playerIsCurrentlyDoingStealthKill = playerIsCurrentlTalkingNPC = false;
        currentlyDragging = false;
        blockNewUIDialogueForFewSeconds = false;
        // The riding flags are not touched here; resetImportantStaticVariables clears
        // MIYANE_RIDES_A_HORSE on the return to the start scene.
        G_ACTION = GAction.NONE;
    }

    /// <summary>
    /// The one flag of this group that must begin as true; the others rely on the default, false.
    /// </summary>
    private static void StartPlayer() => refreshHorsePositionOnece = true;
}
