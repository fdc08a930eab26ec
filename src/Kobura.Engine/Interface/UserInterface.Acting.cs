namespace Kobura.Engine;

public sealed partial class UserInterface
{
    /// <summary>
    /// Moves the pointer onto a widget and clicks, scrolling it into view first. Says whether the click reached it: not if
    /// it is hidden or something lies over it.
    /// </summary>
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
        bool reached = At(Pointer)?.IsInside(widget) == true;
        PressPointer();
        ReleasePointer();
        return reached;
    }

    /// <summary>Clicks the widget with that name; throws if none is on show.</summary>
    public bool Click(string name) =>
        Click(Find(name) ?? throw new InvalidOperationException($"No widget \"{name}\" is on show"));
}
