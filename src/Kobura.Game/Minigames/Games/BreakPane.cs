using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>A pane of a <see cref="PaneBridge"/> gives way under somebody, and is gone for everybody.</summary>
/// <param name="Round">When the round began.</param>
[Deed("break pane", Every = 0.2f, Reach = 2f, Stays = true, OfEverybody = true)]
public sealed record BreakPane(double Round, int Pane) : RoomDeed
{
    /// <summary>Nobody finds out for all from afar which panes hold.</summary>
    public override Vector3? Where(World world) => Find(world)?.PlaceOfPane(Pane);

    public override void Happen(Doer by) => Find(by.World)?.Break(Pane, by);

    private PaneBridge? Find(World world) => world.First<GameField>()?.Find(Round) as PaneBridge;
}
