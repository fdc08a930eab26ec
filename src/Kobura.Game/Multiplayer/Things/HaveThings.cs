namespace Kobura.Game.Multiplayer;

/// <summary>A player has these things of the map from now on, and no others. What two want goes to the first of them.</summary>
[Deed("have things", InTurn = true, Stays = true, OfEverybody = true)]
public sealed record HaveThings(string[] Names) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is { } avatar)
        {
            by.World.First<RoomThings>()?.Hear(avatar, Names);
        }
    }
}
