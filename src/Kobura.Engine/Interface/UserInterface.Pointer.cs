/*
 * Passes pointer moves, presses, releases and scrolling to the widgets. PressPointer stores the
 * hit widget in _pressed, MovePointer then sends it the drags, and ReleasePointer clicks it if the
 * pointer is still on it. Once a ScrollView has taken over a drag, it is in _scrolled and the
 * release doesn't click. Hit tests need a current layout, so moves, presses and scrolls call
 * Layout first, which also updates the hovered widget under a resting pointer.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const float DragThreshold = 8f;

    private const double ReactionSeconds = 0.5;

    private const float RestTolerance = 24f;

    private Widget? _hovered;
    private Widget? _pressed;
    private Widget? _scrolled;
    private Vector2 _pointer = new(-1f, -1f);
    private Vector2 _pressedAt;
    private double _restsSince;
    private double _lastPress = double.NegativeInfinity;

    // When the hovered widget appeared under a resting pointer; long past if the player moved the pointer to it.
    private double _appearedAt = double.NegativeInfinity;

    // A rebuilt list replaces its buttons, but not their names.
    private (Screen? Screen, string? Name) _hoveredName;

    public Vector2 Pointer => _pointer;

    public bool HasPointer => _pressed is not null || _hovered is not null;

    /// <summary>
    /// True before the first press as well, since _lastPress starts at minus infinity. Presses that
    /// PressPointer refuses don't count.
    /// </summary>
    internal bool IsPointerIdle => World.Time.RealNow - _lastPress > ReactionSeconds;

    internal bool KeepsOtherButtons => HasPointer && _hovered?.LeavesOtherButtons != true;

    public bool IsHeld(Widget around) => _pressed?.IsInside(around) == true;

    public void MovePointer(Vector2 to)
    {
        Layout();
        var by = to - _pointer;
        _pointer = to;
        if (_pressed is { } held)
        {
            Guard(held, w => Drag(w, to, by));
        }

        Hover(since: double.NegativeInfinity);
    }

    private void Hover(double since)
    {
        var under = At(_pointer);
        if (under != _hovered)
        {
            // A replacement with the same name keeps the earlier time: a button hovered since 10.0
            // and rebuilt at 12.0 can be clicked at 12.1. Unnamed widgets don't match.
            if (under is { Name.Length: > 0 } && (under.Screen, under.Name) == _hoveredName)
            {
                since = Math.Min(since, _appearedAt);
            }

            (_hovered, _hoveredName, _appearedAt) = (under, (under?.Screen, under?.Name), since);
            HideTip();
            Repaint();
        }
    }

    private void AllowClicksAfterScroll()
    {
        // Layout may date a widget that slid under the pointer to now, so the reset has to come
        // after it.
        Layout();
        _appearedAt = double.NegativeInfinity;
    }

    /// <summary>
    /// Returns false only if there is neither a popup nor a widget under the pointer.
    /// </summary>
    public bool PressPointer()
    {
        Layout();
        HideTip();
        ShowsFocus = false;
        var hit = PressedAt(_pointer);
        // A refused click restarts the wait of a button that ignores hasty clicks: if it appears
        // at 5.0 and is clicked at 5.2, it refuses until 5.7. On a new screen the wait ends 0.5
        // seconds after ShownAt, or sooner once the pointer is 24 units away.
        if ((hit is Button { IgnoresHastyClicks: true } && World.Time.RealNow - _appearedAt < ReactionSeconds)
            || (hit?.Screen is { PointerWhenShown: { } at } screen && _lastPress < screen.ShownAt && World.Time.RealNow - screen.ShownAt < ReactionSeconds
                && Vector2.Distance(at, _pointer) < RestTolerance))
        {
            // The click was meant for the widget that was under the pointer before. A player who keeps clicking hasn't noticed the new one yet.
            _appearedAt = World.Time.RealNow;
            return true;
        }

        _lastPress = World.Time.RealNow;
        // A press outside the popup only closes it; the widget below gets nothing.
        if (_popup is not null && (hit is null || !hit.IsInside(_popup)))
        {
            ClosePopup();
            return true;
        }

        _pressed = hit;
        _scrolled = null;
        _pressedAt = _pointer;
        if (hit is null)
        {
            Focus(null);
            return false;
        }

        Focus(hit.IsUsable && hit.CanFocus ? hit : null);
        // A clicked text field or a widget of another kind of screen clears this; a widget without
        // a screen leaves it.
        _clickedHudWidget = hit.Screen is { } over ? over.Kind == ScreenKind.Hud && !hit.TakesText ? hit : null : _clickedHudWidget;
        if (hit.IsUsable)
        {
            Guard(hit, w => w.OnPointerDown(_pointer));
        }

        Repaint();
        return true;
    }

    public void ReleasePointer()
    {
        if (_pressed is not { } held)
        {
            return;
        }

        _pressed = null;
        Repaint();
        if (_scrolled is not null)
        {
            AllowClicksAfterScroll();
        }

        if (!held.IsUsable)
        {
            return;
        }

        Guard(held, w => w.OnPointerUp(_pointer));
        // The click needs a release over the same widget, or over a decoration of the same button.
        if (_scrolled is null && PressedAt(_pointer) == held)
        {
            if (held.CanFocus)
            {
                Clicking?.Invoke(held);
            }

            Guard(held, static w => w.OnClick());
        }
    }

    /// <summary>A button also takes clicks on its decorations, such as a badge.</summary>
    private Widget? PressedAt(Vector2 at)
    {
        var hit = At(at);
        // Only a hit that neither takes the focus nor keeps drags looks for a button around it;
        // without one it remains the hit.
        var button = hit is { CanFocus: false, KeepsDrag: false } ? hit.Parent : null;
        while (button is not (null or Button))
        {
            button = button.Parent;
        }

        return button ?? hit;
    }

    /// <summary>Returns whether the pointer is over a widget, even if nothing scrolled.</summary>
    public bool ScrollPointer(Vector2 by)
    {
        Layout();
        var under = At(_pointer);
        bool scrolls = false;
        for (var w = under; w is not null && !scrolls; w = w.Parent)
        {
            Guard(w, w => scrolls = w.OnScroll(by));
        }

        if (scrolls)
        {
            AllowClicksAfterScroll();
        }

        return under is not null;
    }

    internal bool IsHovered(Widget widget) => _hovered == widget && _pressed is null;

    internal bool IsPressed(Widget widget) => _pressed == widget && _scrolled is null && _hovered == widget;

    internal void Forget(Widget gone)
    {
        // _hoveredName stays, so that Hover can recognise a rebuilt widget.
        _hovered = _hovered?.IsInside(gone) == true ? null : _hovered;
        _pressed = _pressed?.IsInside(gone) == true ? null : _pressed;
        _scrolled = _scrolled?.IsInside(gone) == true ? null : _scrolled;
        if (Focused?.IsInside(gone) == true)
        {
            Focus(null);
        }

        if (_popupOwner?.IsInside(gone) == true)
        {
            ClosePopup();
        }
    }

    private void Drag(Widget held, Vector2 to, Vector2 by)
    {
        if (_scrolled is not null)
        {
            _scrolled.OnScroll(by);
            return;
        }

        if (!held.KeepsDrag)
        {
            if (Vector2.Distance(to, _pressedAt) > DragThreshold)
            {
                for (var w = held; w is not null && _scrolled is null; w = w.Parent)
                {
                    // The first scroll covers the whole way since the press, so the content
                    // catches up with the pointer: after moves of 5 and 5 units it gets 10, later
                    // only each new step. If no list accepts it, the next move tries again.
                    _scrolled = w is ScrollView && w.OnScroll(to - _pressedAt) ? w : null;
                }
            }

            return;
        }

        if (held.IsUsable)
        {
            held.OnPointerDrag(to, by);
        }
    }

    public Widget? At(Vector2 at, Widget? except = null)
    {
        for (int i = _overlay.Children.Count - 1; i >= 0; i--)
        {
            if (_overlay.Children[i].Hit(at, except) is { } hit)
            {
                return hit;
            }
        }

        for (int i = _screens.Count - 1; i >= 0; i--)
        {
            if (_screens[i].Root.Hit(at, except) is { } hit)
            {
                return hit;
            }

            // Lower screens are reached only through Hud and Side screens; any other kind takes
            // the pointer even where none of its widgets is hit.
            if (_screens[i].Kind is not (ScreenKind.Hud or ScreenKind.Side))
            {
                return _screens[i].Root;
            }
        }

        return null;
    }

    /// <summary>
    /// An exception in a widget is logged, and the caller goes on.
    /// </summary>
    private void Guard(Widget widget, Action<Widget> act)
    {
        try
        {
            act(widget);
        }
        catch (Exception e)
        {
            Complain(widget, e);
        }
    }

    internal void Complain(Widget widget, Exception e) => World.Log.Error($"{widget} of {widget.Screen?.GetType().Name} failed", e);
}
