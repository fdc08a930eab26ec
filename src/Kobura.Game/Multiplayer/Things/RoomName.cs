using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Names an object that appears after the map was loaded, such as a placed thing or a called ride. All games then use the same name for it, so that
/// only one player at a time can take each of its seats.
/// </summary>
public sealed class RoomName : Component
{
    /// <summary>Must be set when the component is added.</summary>
    public string Name { get; init; } = "";

    protected override void OnStart() => World.First<RoomThings>()?.Welcome(this);
}
