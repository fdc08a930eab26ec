using Kobura.Game.Multiplayer;

namespace Kobura.Game.Island;

/// <summary>Starts a new round on the mushroom island for all players, once all monsters of the present one are beaten.</summary>
[Deed("call monsters", PauseSeconds = 5f)]
public sealed record CallMonsters : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.IsControlledHere && by.World.First<Invasion>() is { IsBeaten: true, IsQuiet: true } island)
        {
            island.Renew();
        }
    }
}
