namespace Kobura.Engine;

/// <summary>A mouse button; a touch is the left one.</summary>
public enum PointerButton
{
    Left,
    Right,
    Middle,
}
