using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>A pane of a <see cref="PaneBridge"/> gives way under somebody, and is gone for everybody.</summary>
[Deed("break pane", Every = 0.2f)]
public sealed record BreakPane(int Game, int Pane) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.First<GameField>()?.Round is PaneBridge bridge && bridge.Game.Number == Game)
        {
            bridge.Break(Pane);
        }
    }
}
