namespace Kobura.Stage.Interface;

public enum ControlSlot
{
    Key,

    /// <summary>A second key or mouse button for the same action.</summary>
    Spare,
    Gamepad,
}
