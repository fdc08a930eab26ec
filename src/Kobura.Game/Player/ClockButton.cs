using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>A button beside the clock of a map. Mark a static field of this type with [Listed].</summary>
/// <param name="Face">The present look of the button; null to hide it.</param>
public sealed record ClockButton(string Name, Func<World, ClockFace?> Face, Action<World> Press)
{
    /// <summary>Whether the menus always lead to the button's goal anyway, so that the pause menu needn't repeat the button.</summary>
    public bool HasDoor { get; init; }
}
