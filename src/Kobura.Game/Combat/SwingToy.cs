/*
 * Carries a swing to Sparring.Land on the avatar of its doer.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Combat;

[Deed("swing toy", PauseSeconds = 0.4f)]
public sealed record SwingToy : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Sparring>()?.Land();
}
