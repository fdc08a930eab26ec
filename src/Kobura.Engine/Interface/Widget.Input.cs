using System.Numerics;

namespace Kobura.Engine;

public partial class Widget
{
    /// <summary>Called when it is clicked, or chosen with Enter. Anything that has one can be clicked.</summary>
    public Action? Clicked
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    /// <summary>Called while it is dragged, with the way since the last call in reference units.</summary>
    public Action<Vector2>? Dragged { get; set; }

    /// <summary>Called when a drag of it ends, with the widget that it was dropped on, or null.</summary>
    public Action<Widget?>? Dropped { get; set; }

    /// <summary>Only to look at: the pointer reaches through it, and through all that it holds, to the game.</summary>
    public bool IsPicture { get; set; }

    /// <summary>True if the keyboard can be on it.</summary>
    public virtual bool CanFocus => Clicked is not null;

    /// <summary>Where the keyboard is while it is on this widget: all of it, unless it has several things to choose from.</summary>
    protected internal virtual Rect FocusArea => Area;

    public bool IsFocused => Interface?.Focused == this;

    /// <summary>True if Enter and the space bar do what a click does.</summary>
    protected virtual bool IsClickedByKeys => Clicked is not null;

    /// <summary>True if the pointer does not reach through it to the game.</summary>
    protected internal virtual bool TakesPointer => Clicked is not null || KeepsDrag || Tip is not null || Style.Fill.A > 0;

    /// <summary>True if it takes only the pointer's main button, and the game hears of the others over it.</summary>
    protected internal virtual bool LeavesOtherButtons => false;

    /// <summary>True if it is a text field, which keeps all keys from the game while the keyboard is on it.</summary>
    protected internal virtual bool TakesText => false;

    /// <summary>True if a drag that begins on it is its own; otherwise the drag scrolls the list around it.</summary>
    protected internal virtual bool KeepsDrag => Dragged is not null || Dropped is not null;

    protected internal virtual void OnPointerDown(Vector2 at) { }

    /// <summary>The pointer moved with its button down, wherever it is now.</summary>
    protected internal virtual void OnPointerDrag(Vector2 at, Vector2 by) => Dragged?.Invoke(by);

    protected internal virtual void OnPointerUp(Vector2 at) => Dropped?.Invoke(Interface?.At(at, except: this));

    protected internal virtual void OnClick() => Clicked?.Invoke();

    /// <summary>The wheel turned above it, or a drag on it that it does not use; says whether it scrolled.</summary>
    protected internal virtual bool OnScroll(Vector2 by) => false;

    /// <summary>A key while the keyboard is on it; says whether it used the key.</summary>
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

    /// <summary>The topmost widget at that point that takes the pointer, or null.</summary>
    internal Widget? Hit(Vector2 at, Widget? except = null)
    {
        if (!_visible || IsPicture || this == except || (ClipsChildren && !Area.Contains(at)))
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

    /// <summary>True if nothing of its children shows outside it.</summary>
    protected virtual bool ClipsChildren => false;

    /// <summary>Scrolls so that this part of the window comes into view.</summary>
    protected internal virtual void Reveal(Rect area) => Parent?.Reveal(area);
}
