using System.Numerics;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <param name="Round">The start time, which identifies the round.</param>
/// <param name="At">Position relative to the middle of the drum's foot.</param>
[Deed("roll marble", PauseSeconds = 0.15f, Stays = true)]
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
