/*
 * Switches the player's stealth on and off. Toggle ends a running stealth, breaks off a running
 * casting or begins a new one, in that order. After the casting, the BeUnseen deed, the pause and
 * the Wear timer start together. Wear, Toggle and EndEarly all finish through End.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class Unseen : AvatarPart
{
    // Counted from the start of the spell.
    private const float CastSeconds = 1.5f, EndSeconds = 60f, ReadySeconds = 65f;
    private const string Gesture = "ai/Stealth1";
    private Routine? _ends;

    [MenuAction("SKILL", "V4", Custom = Customs.Magic)]
    public void Toggle()
    {
        // Comes before the pause check, because the pause is still running while the player is
        // unseen.
        if (Object.Get<Disguise>() is { IsUnseen: true })
        {
            Tell("Stealth has been deactivated");
            End();
        }
        else if (Object.Get<Casting>()?.BreakOff(Gesture) == true)
        {
            // The casting shows its own message.
        }
        else if (!Skill.Unseen.IsOwned)
        {
            Tell("Unlock Kobura's Stealth: start menu, Skills", MotionTextManager.DoColor.Orange);
        }
        else if (Disguise.HidesAsAnimal(Object))
        {
            Tell("You can't use Stealth now", MotionTextManager.DoColor.Orange);
        }
        else if (IsPauseRunning(nameof(Toggle)))
        {
            Tell("Cooldown Stealth");
        }
        else
        {
            Object.Get<Casting>()?.Begin(CastSeconds, () =>
            {
                World.Do(new BeUnseen(true));
                Tell("STEALTH!", MotionTextManager.DoColor.Green);
                // 65 - 1.5 = 63.5 seconds from here. Stealth left to run out ends 5 seconds before
                // the pause does.
                StartPause(ReadySeconds - CastSeconds, "Stealth is ready", what: nameof(Toggle));
                _ends = StartRoutine(Wear());
            }, Gesture);
        }
    }

    internal void EndEarly()
    {
        // Without a running timer there is nothing to end, and no deed is sent.
        if (_ends is not null)
        {
            End();
        }
    }

    private IEnumerable<Wait> Wear()
    {
        yield return Wait.Seconds(EndSeconds - CastSeconds);
        // Cleared first, so that End doesn't stop the routine it is called from.
        _ends = null;
        End();
    }

    private void End()
    {
        _ends?.Stop();
        _ends = null;
        World.Do(new BeUnseen(false));
    }
}
