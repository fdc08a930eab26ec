using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class Sprinting : AvatarPart
{
    private const float Lasts = 20f;

    private bool _runs;

    [MenuAction("SKILL", "V3", Custom = Customs.Shortcuts)]
    public void Sprint()
    {
        if (!Skill.Sprint.IsOwned)
        {
            Tell("Unlock Kobura's Sprint: start menu, Skills", MotionTextManager.DoColor.Orange);
        }
        else if (_runs)
        {
            Tell("Cooldown Sprint");
        }
        else if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            StartRoutine(Run(legs));
        }
    }

    private IEnumerable<Wait> Run(ThirdPersonUserControl legs)
    {
        _runs = true;
        Tell("SPRINT!", MotionTextManager.DoColor.Green);
        legs.increaseSpeedSkill();
        yield return Wait.Seconds(Lasts);
        legs.defaultSpeed();
        _runs = false;
        Tell("Normal Speed");
        Tell("Sprint is ready");
    }
}
