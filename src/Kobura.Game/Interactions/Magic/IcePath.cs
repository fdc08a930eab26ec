/*
 * Lets the player cast ice ahead. Cast refuses during the pause, otherwise it starts the casting,
 * and its callback starts the pause and issues the CastIce deed.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class IcePath : AvatarPart
{
    private const float CastSeconds = 1.2f;

    [MenuAction("UTIL_LVL3_THROW", "V1", Needs = Bars.Spells)]
    public void Cast()
    {
        if (IsPauseRunning(nameof(Cast)))
        {
            Tell(Refusal(nameof(Cast)));
            return;
        }

        Object.Get<Casting>()?.Begin(CastSeconds, () =>
        {
            // The pause lacks the casting time: 15 - 1.2 = 13.8 seconds, which makes 15 from the
            // start of the spell.
            StartPause(15f - CastSeconds, "You can cast ice again");
            World.Do(new CastIce(Transform.Position + Transform.Forward, Transform.Forward, World.Get<RoomDeeds>().Now));
        });
    }
}
