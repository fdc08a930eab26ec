using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>Lets the player run much faster for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Sprinting : AvatarPart
{
    private const float Lasts = 8f;
    private const float Pause = 20f;

    [MenuAction("SKILL", "V3", OutsideParties = true)]
    public void Sprint()
    {
        if (Object.Get<ThirdPersonUserControl>() is { } legs && Rest(Pause, "You can sprint again"))
        {
            StartRoutine(Run());

            IEnumerable<Wait> Run()
            {
                legs.increaseSpeedSkill();
                yield return Wait.Seconds(Lasts);
                legs.defaultSpeed();
            }
        }
    }
}
