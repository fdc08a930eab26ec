using Kobura.Game.Multiplayer;

namespace Kobura.Game.Island;

/// <summary>A player on the quiet mushroom island calls more monsters, for all players.</summary>
[Deed("call monsters", Every = 5f)]
public sealed record CallMonsters : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.IsOurs && by.World.First<Invasion>() is { IsBeaten: true, IsQuiet: true } island)
        {
            island.Renew();
        }
    }
}
