using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>A button beside the clock of a map. Mark a static field of this type with [Listed].</summary>
/// <param name="Face">Returns null while the button is hidden.</param>
public sealed record ClockButton(string Name, Func<World, ClockFace?> Face, Action<World> Press)
{
    public bool IsReachableInMenus { get; init; }
}
