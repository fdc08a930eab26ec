/*
 * Ties the buttons of the menu's pages to what they do, through one table keyed by mode and
 * button. The table is static, so its entries receive the menu as an argument instead of capturing
 * one. Actions that the party map forbids are wrapped in OutsideParties, which checks at the press
 * and either tells the player or runs the action. SpeedUpTime adds a limit of its own, on the
 * number of players.
 */
using Kobura.Game.Foundation;
using Kobura.Game.Poses;

namespace Kobura.Game.Player;

/// <summary>What the buttons do, page by page. Other parts of the game add theirs with <see cref="Answer"/>.</summary>
public sealed partial class ActionMenu
{
    /// <summary>
    /// Mode is a page key as given to Enter. The two "*_STAGE" keys therefore serve every
    /// interaction between two players, whose own word is passed to Enter separately.
    /// LeaveInvitation sits on V1 for the one who is asked and on V2 for the one who asks.
    /// </summary>
    private static readonly (string Mode, string Button, Action<ActionMenu> Act)[] Actions =
    [
        (EXAMINE, "V3", static m => m.npcsInteraction()),
        (EXAMINE, "V4", static m => m.examine()),
        (NearbyList, "V2", static m => m.hideSelectionManager()),
        (UTIL, "V1", static _ => UIOptions.Instance.uiButtonDynamicOptions("AIM_EGO")),
        (UTIL, "V4", static _ => UIOptions.Instance.uiButtonDynamicOptions("AIM_EGO_PHONE")),
        (U_LVL_2_FIGHT, "V1", static m => m.doFightWeapons()),
        (U_LVL_2_FIGHT, "V4", static _ => UIOptions.Instance.Spar()),
        (UTIL_MORE_LVL3, "V1", static _ => PhoneCameraManager.Instance.OnClick_TakePictureScreenshot()),
        (UTIL_MORE_LVL3, "V4", static _ => Eye?.SwingsRound = !Eye.SwingsRound),
        (UTIL_MORE_LVL4, "V1", static m => m.GatherEnergy()),
        (UTIL_MORE_LVL4, "V3", static m => m.ThrowEnergy()),
        (UTIL_MORE_LVL4, "V4", static m => m.doScepters()),
        (UTIL_MORE_LVL5, "V1", static m => m.doInstruments()),
        (UTIL_MORE_LVL5, "V3", static m => m.doStrokes()),
        (UTIL_MORE_LVL5, "V4", static m => m.doFlashlight()),
        (UTIL_MORE_LVL6, "V1", static m => m.doRings()),
        (UTIL_MORE_LVL7, "V1", static m => m.OutsideParties(m.doTeleport)),
        (UTIL_MORE_LVL8, "V1", static m => m.doCustomizations()),
        (UTIL_MORE_LVL10, "V1", static m => m.SpinCamera()),
        (UTIL_MORE_LVL12_FAST, "V1", static m => m.OutsideParties(m.SpeedUpTime)),
        (UTIL_MORE_LVL12_FAST, "V2", static _ => AllStaticMemberVariable.normalizeTime()),
        (U_LVL_3_THROW, "V1", static m => m.CastIce()),
        (U_LVL_3_THROW, "V3", static m => m.RaiseShield()),
        (U_LVL_3_THROW, "V4", static m => m.ThrowShoe()),
        (MORE, "V1", static m => m.OutsideParties(m.TakeOff)),
        (FLY, "V1", static m => m.Land()),
        (FLY, "V3", static _ => FlyingController.logicOnClick_FlyingDown()),
        (FLY, "V4", static m => m.OutsideParties(m.TakeOff)),
        (POSE, "V1", static m => m.doCustomPose()),
        (POSE, "V3", static m => m.doPoses()),
        (POSE, "V4", static m => m.doEmo()),
        ("*_STAGE_1", "V1", static m => m.LeaveInvitation()),
        ("*_STAGE_2", "V2", static m => m.LeaveInvitation()),
    ];

    /// <summary>In the map of the party games some actions would spoil the game.</summary>
    private void OutsideParties(Action act)
    {
        // Asked at each press, not when the table is built, so the answer follows the map that is
        // loaded then.
        if (AllStaticMemberVariable.isPartyGameLoaded())
        {
            Tell("Disabled in PartyGames");
        }
        else
        {
            act();
        }
    }

    private void SpeedUpTime()
    {
        // The limit itself is still allowed: with a limit of 4, four tagged players pass and a
        // fifth brings the refusal.
        int most = AllStaticMemberVariable.AISettings.BLOCK_FAST_IN_ROOMS_BIGGER_THAN();
        if (World.FindAllTagged(AllStaticMemberVariable.Tag.PLAYER).Count > most)
        {
            Tell($"Not working in games with more than {most} Players");
        }
        else
        {
            // Doubles the speed of the world's time and starts no timer to end it; V2 on the same
            // page calls normalizeTime.
            World.Time.Scale = 2f;
        }
    }
}
