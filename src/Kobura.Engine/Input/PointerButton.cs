/*
 * The order matters, as Input.KeyOf adds the value to Key.MouseLeft.
 */
namespace Kobura.Engine;

public enum PointerButton
{
    Left,
    Right,
    Middle,
}
