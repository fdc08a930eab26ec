using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <param name="Round">The start time, which identifies the round.</param>
/// <param name="Eyes">The number on the dice; 0 puts the figure on the board.</param>
[Deed("move figure", PauseSeconds = 0.5f, Stays = true)]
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
