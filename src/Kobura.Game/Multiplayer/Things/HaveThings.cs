namespace Kobura.Game.Multiplayer;

/// <summary>Sends the complete list of things that a player holds or uses. If two players want the same thing, the first one gets it.</summary>
[Deed("have things", InTurn = true, Stays = true)]
public sealed record HaveThings(string[] Names) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<RoomThings>()?.Hear(by, Names);
}
