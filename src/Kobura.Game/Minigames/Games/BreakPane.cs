using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <param name="Round">The start time, which identifies the round.</param>
[Deed("break pane", PauseSeconds = 0.2f, Stays = true)]
public sealed record BreakPane(double Round, int Pane) : RoomDeed
{
    public override void Happen(Doer by) => (by.World.First<GameField>()?.Find(Round) as PaneBridge)?.Break(Pane, by);
}
