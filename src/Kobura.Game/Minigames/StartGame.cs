using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Minigames;

/// <param name="Bits">Random bits of this round, read by <see cref="SharedDice"/>.</param>
/// <param name="Seed">Random seed for games that need more than these bits.</param>
/// <param name="At">Time of the start by the shared clock. It identifies the round.</param>
[Deed("start game", InTurn = true, PauseSeconds = 1f)]
public sealed record StartGame(int Game, string Bits, int Seed, double At, int Ground) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<GameField>()?.Hear(this, by);

    public override void Refused(World world, RoomRefusal why) => world.First<GameField>()?.Fail(why);
}
