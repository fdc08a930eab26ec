/*
 * Sets slowDown on whoever enters the trigger zone and clears it on leaving; objects without a
 * ThirdPersonUserControl are passed over.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Mysteries;

public sealed class QVRTrigger_SlowDownPlayerNearWalls : Component
{
    protected override void OnStart()
    {
        var zone = Object.GetOrAdd<TriggerZone>();
        zone.Entered = static who => who.Get<ThirdPersonUserControl>()?.slowDown = true;
        zone.Left = static who => who.Get<ThirdPersonUserControl>()?.slowDown = false;
    }
}
