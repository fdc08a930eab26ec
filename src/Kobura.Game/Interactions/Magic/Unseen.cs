using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>Lets the player go unseen for a minute.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Unseen : AvatarPart
{
    private const float CastTime = 1.5f, Lasts = 60f, Pause = 5f;
    private Routine? _ends;

    [MenuAction("SKILL", "V4", OutsideParties = true)]
    public void Toggle()
    {
        if (Object.Get<Disguise>() is { IsUnseen: true })
        {
            Tell("Everybody can see you again");
            End();
        }
        else if (!Skill.Unseen.IsOwned)
        {
            Tell("This is a skill to buy: start menu, Skills");
        }
        else if (Disguise.HidesAsAnimal(Object))
        {
            Tell("Be yourself first");
        }
        else if (IsResting(nameof(Toggle)))
        {
            Tell("You need a moment before you can hide again");
        }
        else
        {
            Object.Get<Casting>()?.Begin(CastTime, () =>
            {
                World.Do(new BeUnseen(true));
                Tell("Nobody can see you now");
                _ends = StartRoutine(Wear());
            });
        }
    }

    private IEnumerable<Wait> Wear()
    {
        yield return Wait.Seconds(Lasts);
        _ends = null;
        End();
    }

    private void End()
    {
        _ends?.Stop();
        _ends = null;
        World.Do(new BeUnseen(false));
        Rest(Pause, "You can hide again", what: nameof(Toggle));
    }
}
