namespace Kobura.Stage.Interface;

/// <summary>The places for an action's keys.</summary>
public enum ControlSlot
{
    Key,

    /// <summary>A second key or mouse button for the same action.</summary>
    Spare,
    Gamepad,
}
