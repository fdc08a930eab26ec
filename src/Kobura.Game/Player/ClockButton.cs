using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// A button beside the clock, which every map has. Mark a static field of this type with [Listed]. Buttons with a lower order are further from
/// the clock.
/// </summary>
/// <param name="Name">Name of the button's widget.</param>
/// <param name="Face">The present look of the button; null to hide it.</param>
/// <param name="Press">The action of the button.</param>
public sealed record ClockButton(string Name, Func<World, ClockFace?> Face, Action<World> Press)
{
    /// <summary>Whether the menus always lead to the button's goal anyway, so that the pause menu needn't repeat the button.</summary>
    public bool HasDoor { get; init; }
}
