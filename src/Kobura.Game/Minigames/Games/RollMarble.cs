using System.Numerics;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>Somebody's marble is there now, for all to see.</summary>
/// <param name="Round">When the round began.</param>
/// <param name="At">From the middle of the drum's foot.</param>
[Deed("roll marble", Every = 0.15f, Stays = true)]
public sealed record RollMarble(double Round, Vector3 At) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.World.First<GameField>()?.Find(Round) is Marbles game)
        {
            game.Show(by, At);
        }
    }
}
