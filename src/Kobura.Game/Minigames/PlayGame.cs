using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>
/// Tells that a player has joined a round of a party game or left it. The message describes the whole round, so that
/// players who come later can watch. The order in which the server receives these messages decides where each player starts.
/// </summary>
[Deed("play game", InTurn = true, Stays = true)]
public sealed record PlayGame(int Game, string Bits, int Seed, double Start, int Ground, int Starter, bool IsIn) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Hear(this, by);
}
