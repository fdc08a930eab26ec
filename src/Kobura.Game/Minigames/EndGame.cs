using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>Somebody has won or lost a party game. They are still on its ground for a moment.</summary>
/// <param name="Start">Names the round.</param>
/// <param name="Caught">What they have caught, in games that count.</param>
[Deed("end game", InTurn = true)]
public sealed record EndGame(double Start, bool HasWon, int Caught) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Find(Start)?.Hear(this, by);
}
