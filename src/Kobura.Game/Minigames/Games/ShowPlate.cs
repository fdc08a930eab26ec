using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <param name="Round">The start time, which identifies the round.</param>
/// <param name="Chipped">One bit for each cell, set if the cell is gone.</param>
[Deed("show plate", PauseSeconds = 0.5f, Stays = true)]
public sealed record ShowPlate(double Round, int Shape, long Chipped) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (!by.IsMe && SugarPlate.IsShape(Shape) && by.World.First<GameField>()?.Find(Round) is Honeycombs game)
        {
            game.Show(by, Shape, Chipped);
        }
    }
}
