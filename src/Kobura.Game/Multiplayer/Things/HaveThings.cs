namespace Kobura.Game.Multiplayer;

/// <summary>A player has these things of the map from now on, and no others. What two want goes to the first of them.</summary>
[Deed("have things", InTurn = true, Stays = true)]
public sealed record HaveThings(string[] Names) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<RoomThings>()?.Hear(by, Names);
}
