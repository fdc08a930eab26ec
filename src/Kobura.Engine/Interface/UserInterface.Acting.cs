namespace Kobura.Engine;

public sealed partial class UserInterface
{
    /// <summary>Moves the pointer onto a widget and clicks, scrolling it into view first. Returns false if the widget is hidden or covered.</summary>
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

    /// <summary>Clicks the widget with that name. Throws if none is visible.</summary>
    public bool Click(string name) =>
        Click(Find(name) ?? throw new InvalidOperationException($"No widget \"{name}\" is on show"));
}
