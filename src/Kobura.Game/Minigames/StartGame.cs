using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Minigames;

/// <summary>A player starts a party game for the whole room. All free players go with it.</summary>
/// <param name="Bits">The dice that all share.</param>
/// <param name="Seed">For games that draw more than bits.</param>
/// <param name="At">The moment of the start by the clock that all share. It names the round.</param>
/// <param name="Ground">A ground that was free then.</param>
[Deed("start game", InTurn = true, Every = 1f)]
public sealed record StartGame(int Game, string Bits, int Seed, double At, int Ground) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Hear(this, by);

    public override void Refused(World world, RoomRefusal why) => world.First<GameField>()?.Fail(why);
}
