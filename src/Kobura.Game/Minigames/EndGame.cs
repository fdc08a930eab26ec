using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <param name="Start">The start time, which identifies the round.</param>
/// <param name="Caught">Number of animals that the player has caught; 0 in games that don't count them.</param>
[Deed("end game", InTurn = true)]
public sealed record EndGame(double Start, bool HasWon, int Caught) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Find(Start)?.Hear(this, by);
}
