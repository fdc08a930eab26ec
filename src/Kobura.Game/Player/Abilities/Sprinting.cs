using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>Lets the player run much faster for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Sprinting : AvatarPart
{
    private const float Lasts = 20f;
    private bool _runs;

    [MenuAction("SKILL", "V3", OutsideParties = true)]
    public void Sprint()
    {
        if (!Skill.Sprint.IsOwned)
        {
            Tell("This is a skill to buy: start menu, Skills");
        }
        else if (_runs)
        {
            Tell("You are sprinting already");
        }
        else if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            StartRoutine(Run(legs));
        }
    }

    private IEnumerable<Wait> Run(ThirdPersonUserControl legs)
    {
        _runs = true;
        legs.increaseSpeedSkill();
        yield return Wait.Seconds(Lasts);
        legs.defaultSpeed();
        _runs = false;
        Tell("You run as usual again");
    }
}
