using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>What is left of somebody's plate of sugar, for all to see.</summary>
/// <param name="Round">When the round began.</param>
/// <param name="Shape">Number of what is stamped into it.</param>
/// <param name="Chipped">A bit for each cell that is gone.</param>
[Deed("show plate", Every = 0.5f, Stays = true)]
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
