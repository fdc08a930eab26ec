using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>Somebody's figure goes on over the board of <see cref="EelsAndEscalators"/>, for all to see.</summary>
/// <param name="Round">When the round began.</param>
/// <param name="From">The field where it stands.</param>
/// <param name="Eyes">What the dice shows; 0 puts it on the board.</param>
[Deed("move figure", Every = 0.5f, Stays = true)]
public sealed record MoveFigure(double Round, int From, int Eyes) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.First<GameField>()?.Find(Round) is EelsAndEscalators game && From is >= 0 and <= EelBoard.End && Eyes is >= 0 and <= 6)
        {
            game.Move(by, From, Eyes);
        }
    }
}
