using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    /// <summary>Units that the pointer must move with its button down until that is a drag.</summary>
    private const float DragStart = 8f;

    // Seconds that a player needs to notice something new under the pointer, and units that a hand may move the pointer meanwhile.
    private const double Surprise = 0.5;
    private const float Tremble = 24f;

    private Widget? _hovered;
    private Widget? _pressed;
    private Widget? _scrolled;
    private Vector2 _pointer = new(-1f, -1f);
    private Vector2 _pressedAt;
    private double _restsSince;
    private double _lastPress = double.NegativeInfinity;

    // Since when something new is under a resting pointer, and what it is. Unset if the player moved the pointer or the list.
    private double _cameUnder = double.NegativeInfinity;
    private (Screen? Screen, string? Name) _under;

    /// <summary>Where the pointer is, in units.</summary>
    public Vector2 Pointer => _pointer;

    /// <summary>True while the pointer is over a widget and not over the game.</summary>
    public bool HasPointer => _pressed is not null || _hovered is not null;

    /// <summary>True if the player hasn't clicked for a moment: a screen that opens now wasn't asked for.</summary>
    internal bool IsPointerIdle => World.Time.RealNow - _lastPress > Surprise;

    /// <summary>The same for all but its main button.</summary>
    internal bool KeepsOtherButtons => HasPointer && _hovered?.LeavesOtherButtons != true;

    /// <summary>Whether the pointer presses something inside this widget.</summary>
    public bool IsHeld(Widget around) => _pressed?.IsInside(around) == true;

    /// <summary>Moves the pointer; places are in units of the interface.</summary>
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
            if (under is { Name.Length: > 0 } && (under.Screen, under.Name) == _under)
            {
                // A list that was made anew has the same button there.
                since = Math.Min(since, _cameUnder);
            }

            (_hovered, _under, _cameUnder) = (under, (under?.Screen, under?.Name), since);
            HideTip();
            Repaint();
        }
    }

    /// <summary>After a scroll the pointer is over something else.</summary>
    private void SeeMoved()
    {
        Layout();
        _cameUnder = double.NegativeInfinity;
    }

    /// <summary>Presses the main button where the pointer is; says whether a widget took it.</summary>
    public bool PressPointer()
    {
        Layout();
        HideTip();
        ShowsFocus = false;
        var hit = PressedAt(_pointer);
        if ((hit is Button { IsGrave: true } && World.Time.RealNow - _cameUnder < Surprise)
            || (hit?.Screen is { CameUnder: { } at } screen && _lastPress < screen.ShownAt && World.Time.RealNow - screen.ShownAt < Surprise
                && Vector2.Distance(at, _pointer) < Tremble))
        {
            // The click was meant for what was there before.
            return true;
        }

        _lastPress = World.Time.RealNow;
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
        _clickedOverGame = hit.Screen is { } over ? over.Kind == ScreenKind.Hud && !hit.TakesText ? hit : null : _clickedOverGame;
        if (hit.IsUsable)
        {
            Guard(hit, w => w.OnPointerDown(_pointer));
        }

        Repaint();
        return true;
    }

    /// <summary>Lets the main button go; a widget that was pressed and is still under the pointer is clicked.</summary>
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
            SeeMoved();
        }

        if (!held.IsUsable)
        {
            return;
        }

        Guard(held, w => w.OnPointerUp(_pointer));
        if (_scrolled is null && PressedAt(_pointer) == held)
        {
            if (held.CanFocus)
            {
                Clicking?.Invoke(held);
            }

            Guard(held, static w => w.OnClick());
        }
    }

    /// <summary>A button takes clicks on what lies on it only to be looked at, such as a badge.</summary>
    private Widget? PressedAt(Vector2 at)
    {
        var hit = At(at);
        var button = hit is { CanFocus: false, KeepsDrag: false } ? hit.Parent : null;
        while (button is not (null or Button))
        {
            button = button.Parent;
        }

        return button ?? hit;
    }

    /// <summary>Turns the wheel, in units; says whether a widget took it.</summary>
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
            SeeMoved();
        }

        return under is not null;
    }

    internal bool IsHovered(Widget widget) => _hovered == widget && _pressed is null;

    internal bool IsPressed(Widget widget) => _pressed == widget && _scrolled is null && _hovered == widget;

    /// <summary>Drops a widget that is hidden or taken away from all that points to it.</summary>
    internal void Forget(Widget gone)
    {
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

    /// <summary>A drag that its widget has no use for scrolls the list around it, as a finger would.</summary>
    private void Drag(Widget held, Vector2 to, Vector2 by)
    {
        if (_scrolled is not null)
        {
            _scrolled.OnScroll(by);
            return;
        }

        if (!held.KeepsDrag)
        {
            if (Vector2.Distance(to, _pressedAt) > DragStart)
            {
                for (var w = held; w is not null && _scrolled is null; w = w.Parent)
                {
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

    /// <summary>The widget under a point, or under another one there. Pages and dialogs let nothing through to what lies below them.</summary>
    public Widget? At(Vector2 at, Widget? except = null)
    {
        for (int i = _above.Children.Count - 1; i >= 0; i--)
        {
            if (_above.Children[i].Hit(at, except) is { } hit)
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

            if (_screens[i].Kind is not (ScreenKind.Hud or ScreenKind.Side))
            {
                return _screens[i].Root;
            }
        }

        return null;
    }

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

    /// <summary>A fault in one widget is logged and never stops the game. The others go on around it.</summary>
    internal void Complain(Widget widget, Exception e) => World.Log.Error($"{widget} of {widget.Screen?.GetType().Name} failed", e);
}
