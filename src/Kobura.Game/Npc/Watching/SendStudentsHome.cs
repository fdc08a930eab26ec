using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

/// <summary>
/// All people of the map go, and nobody comes any more. They stay away for the whole visit, so nobody does it who only stands in for a host whose connection
/// is broken, or whom the player has blocked or hidden.
/// </summary>
[Deed("send students home", MasterOnly = true, Stays = true)]
public sealed record SendStudentsHome : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Player is not { } player || (by.World.Room?.Rules(player) == true && !Prank.IsAvoided(by.World, player.Account)))
        {
            by.World.First<Residents>()?.SendHome();
        }
    }
}
