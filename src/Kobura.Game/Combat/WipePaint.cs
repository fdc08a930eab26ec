/*
 * Wipes paint splashes and spills around a point 0.4 m ahead of the doer's avatar; without an
 * avatar nothing happens.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Places;

namespace Kobura.Game.Combat;

[Deed("wipe paint", PauseSeconds = 1f)]
public sealed record WipePaint : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Transform is { } at)
        {
            var hand = at.Position + (at.Forward * 0.4f);
            Splashes.Of(by.World).Wipe(hand);
            Litter.WipeSpills(by.World, hand);
        }
    }
}
