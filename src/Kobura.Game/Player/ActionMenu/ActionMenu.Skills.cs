/*
 * Starts and stops flying through FlyingController and shows the menu page that fits.
 */
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>Flying.</summary>
public sealed partial class ActionMenu
{
    private void TakeOff()
    {
        if (AllStaticMemberVariable.DISABLED_E_BLAST_SHARING)
        {
            Tell("Disabled in this Room Setting");
            return;
        }

        FlyingController.logicOnClick_StartFlying();
        // The start may not succeed, so the page changes only once the flag is set.
        if (AllStaticMemberVariable.PLAYER_IS_FLYING)
        {
            makeFly();
        }
    }

    private void Land()
    {
        FlyingController.logicOnClick_StopFlying();
        Enter(MORE);
    }
}
