using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Names something that may come when the map has already begun, such as what players call or place, so that everybody's game
/// means the same by it: its seats can be had by one at a time.
/// </summary>
public sealed class RoomName : Component
{
    /// <summary>The same in all games; set it when the component is added.</summary>
    public string Name { get; init; } = "";

    protected override void OnStart() => World.First<RoomThings>()?.Welcome(this);
}
