using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// A button beside the clock, which every map has. Mark a static one with [Listed]; the lower its order, the farther it stands from the
/// clock.
/// </summary>
/// <param name="Name">Name of its widget.</param>
/// <param name="Face">How it looks now; null while there is nothing to press.</param>
/// <param name="Press">What it does.</param>
public sealed record ClockButton(string Name, Func<World, ClockFace?> Face, Action<World> Press)
{
    /// <summary>The menus lead there anyway, at all times.</summary>
    public bool HasDoor { get; init; }
}
