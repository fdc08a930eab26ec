/*
 * Clicks a widget by driving the pointer, after scrolling it into view and laying out again.
 */
namespace Kobura.Engine;

public sealed partial class UserInterface
{
    public bool Click(Widget widget)
    {
        Layout();
        if (!widget.IsShown)
        {
            return false;
        }

        widget.Parent?.Reveal(widget.Area);
        Layout();
        MovePointer(widget.Area.Center);
        // Read before the press, as the click may change what lies there.
        bool reached = At(Pointer)?.IsInside(widget) == true;
        PressPointer();
        ReleasePointer();
        return reached;
    }

    public bool Click(string name) =>
        Click(Find(name) ?? throw new InvalidOperationException($"No widget \"{name}\" is on show"));
}
