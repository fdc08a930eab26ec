using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>Somebody starts a party game for the whole room. The first start counts; who comes later sees how the game goes.</summary>
/// <param name="Bits">The dice that all share.</param>
/// <param name="Seed">For games that draw more than bits.</param>
/// <param name="At">The moment of the start by the clock that all share.</param>
[Deed("start game", InTurn = true, Stays = true, Every = GameField.Pause)]
public sealed record StartGame(int Game, string Bits, int Seed, double At) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Hear(this, by);
}
