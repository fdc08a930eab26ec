using System.Numerics;

namespace Kobura.Engine;

public partial class Widget
{
    public Action? Clicked
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    /// <summary>Takes the distance since the last call, in units.</summary>
    public Action<Vector2>? Dragged { get; set; }

    /// <summary>Called when the player lets go of this widget. Takes the other widget under the pointer, or null.</summary>
    public Action<Widget?>? Dropped { get; set; }

    public bool IsClickThrough { get; set; }

    public virtual bool CanFocus => Clicked is not null;

    protected internal virtual Rect FocusArea => Area;

    public bool IsFocused => Interface?.Focused == this;

    protected virtual bool IsClickedByKeys => Clicked is not null;

    protected internal virtual bool TakesPointer => Clicked is not null || KeepsDrag || Tip is not null || Style.Fill.A > 0;

    /// <summary>Whether the widget takes only the pointer's main button and leaves the other buttons to the game.</summary>
    protected internal virtual bool LeavesOtherButtons => false;

    protected internal virtual bool TakesText => false;

    /// <summary>Whether the widget handles drags itself. Otherwise a drag scrolls the list around it.</summary>
    protected internal virtual bool KeepsDrag => Dragged is not null || Dropped is not null;

    protected internal virtual void OnPointerDown(Vector2 at) { }

    protected internal virtual void OnPointerDrag(Vector2 at, Vector2 by) => Dragged?.Invoke(by);

    protected internal virtual void OnPointerUp(Vector2 at) => Dropped?.Invoke(Interface?.At(at, except: this));

    protected internal virtual void OnClick() => Clicked?.Invoke();

    protected internal virtual bool OnScroll(Vector2 by) => false;

    protected internal virtual bool OnKey(KeyPress key)
    {
        if (key.Key is Key.Enter or Key.KeypadEnter or Key.Space && IsClickedByKeys)
        {
            Interface?.Clicking?.Invoke(this);
            OnClick();
            return true;
        }

        return false;
    }

    protected internal virtual void OnText(string text) { }

    protected internal virtual void OnFocus(bool on) { }

    internal Widget? Hit(Vector2 at, Widget? except = null)
    {
        if (!_visible || IsClickThrough || this == except || (ClipsChildren && !Area.Contains(at)))
        {
            return null;
        }

        for (int i = Children.Count - 1; i >= 0; i--)
        {
            if (Children[i].Hit(at, except) is { } hit)
            {
                return hit;
            }
        }

        return TakesPointer && Area.Contains(at) ? this : null;
    }

    protected virtual bool ClipsChildren => false;

    protected internal virtual void Reveal(Rect area) => Parent?.Reveal(area);
}
