namespace Kobura.Stage.Interface;

/// <summary>Which of its keys an action has there.</summary>
public enum ControlSlot
{
    Key,

    /// <summary>A second key or mouse button that does the same.</summary>
    Spare,
    Gamepad,
}
