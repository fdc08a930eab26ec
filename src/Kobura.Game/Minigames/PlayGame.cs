using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>
/// A player takes part in a round of a party game, or is out of it. It tells all about the round, so that latecomers can watch. The server's order
/// decides about the places.
/// </summary>
[Deed("play game", InTurn = true, Stays = true)]
public sealed record PlayGame(int Game, string Bits, int Seed, double Start, int Ground, int Starter, bool IsIn) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Hear(this, by);
}
