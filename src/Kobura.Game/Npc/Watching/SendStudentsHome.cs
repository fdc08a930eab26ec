using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

/// <summary>
/// All people of the map go, and nobody comes any more as long as who wants that is there. Nobody does it who only stands in for a host whose connection is broken.
/// </summary>
[Deed("send students home", MasterOnly = true, Stays = true)]
public sealed record SendStudentsHome : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Player is not { } player || by.World.Room?.Rules(player) == true)
        {
            by.World.First<Residents>()?.SendHome(by.IsMe ? 0 : by.Player!.Account);
        }
    }
}
