/*
 * Lets the player's own avatar run faster for 20 seconds once the skill is unlocked. Run raises
 * the speed, waits and restores it, and _isSprinting keeps a second sprint from starting
 * meanwhile.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class Sprinting : AvatarPart
{
    private const float SprintSeconds = 20f;

    private bool _isSprinting;

    [MenuAction("SKILL", "V3", Custom = Customs.Shortcuts)]
    public void Sprint()
    {
        if (!Skill.Sprint.IsOwned)
        {
            Tell("Unlock Kobura's Sprint: start menu, Skills", MotionTextManager.DoColor.Orange);
        }
        else if (_isSprinting)
        {
            // The cooldown is the sprint itself; the next one can start as soon as it ends.
            Tell("Cooldown Sprint");
        }
        else if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            StartRoutine(Run(legs));
        }
    }

    private IEnumerable<Wait> Run(ThirdPersonUserControl legs)
    {
        // Set before the wait, so that a press during the sprint finds it.
        _isSprinting = true;
        Tell("SPRINT!", MotionTextManager.DoColor.Green);
        legs.increaseSpeedSkill();
        yield return Wait.Seconds(SprintSeconds);
        legs.defaultSpeed();
        _isSprinting = false;
        Tell("Normal Speed");
        Tell("Sprint is ready");
    }
}
