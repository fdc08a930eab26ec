using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const float ArrowScroll = 48f;

    private const float StickScrollPerSecond = 900f;

    // How far up or down a widget may lie for Left or Right to reach it, as a share of its distance to the side.
    private const float MostSideSlope = 0.6f;

    private const float OtherRowPenalty = 400f;

    // Players who read on with Enter may press it once too often.
    private const double IgnoredEnterSeconds = 0.7;

    private static readonly Vector2 PageScroll = new(0f, 360f);

    private double _ignoresEnterUntil = double.NegativeInfinity;

    public Widget? Focused { get; private set; }

    public bool ShowsFocus { get; private set; }

    public TextField? WrittenField => Focused as TextField ?? _popupOwner as TextField;

    public bool HasKeyboard => Focused?.TakesText == true || Top is not null || _popup is not null || FocusedHud is not null;

    public Screen? FocusedHud => _focusedHud is { IsDestroyed: false, Root.Visible: true } && Top is null ? _focusedHud : null;

    private Screen? _focusedHud;

    /// <summary>Enter and the space bar don't click this widget again, but belong to the game.</summary>
    private Widget? _clickedHudWidget;

    public void Focus(Widget? widget)
    {
        if (widget == Focused)
        {
            return;
        }

        if (World.Input.UsesGamepad)
        {
            HideTip();
        }

        var before = Focused;
        Focused = widget;
        if (before is not null)
        {
            Guard(before, static w => w.OnFocus(false));
        }

        if (widget is not null)
        {
            Guard(widget, static w => w.OnFocus(true));
        }

        Repaint();
    }

    /// <summary>Null returns the keys to the game.</summary>
    public void FocusHud(Screen? hud)
    {
        _focusedHud = hud;
        Focus(null);
        if (hud is not null)
        {
            MoveFocus(1);
        }
    }

    /// <summary>Returns whether the key is kept from the game.</summary>
    public bool Press(Key key, bool shift = false, bool control = false, bool repeats = false)
    {
        Layout();
        var press = new KeyPress(Meaning(key), shift, control) { ActualKey = key, IsRepeat = repeats };
        bool keeps = HasKeyboard;
        try
        {
            return GiveToFocused(press) || Navigate(press) || (Top ?? FocusedHud)?.OnKey(press) == true || Command(press) || TurnTabs(press) || SkipList(press)
                || keeps;
        }
        catch (Exception e)
        {
            World.Log.Error($"The key {key} failed in {(Top ?? FocusedHud)?.GetType().Name}", e);
            return true;
        }
    }

    /// <summary>For mouse buttons other than the left one. Only the focused widget or the popup may use them.</summary>
    internal bool PressFocused(Key key) => GiveToFocused(new KeyPress(key));

    public bool Type(string text)
    {
        if (Focused is not { TakesText: true, IsUsable: true } field)
        {
            return false;
        }

        Guard(field, w => w.OnText(text));
        return true;
    }

    private bool Command(KeyPress press) =>
        press.Control && Top is null && Focused?.TakesText != true && _screens.Exists(s => s.Root.Visible && s.OnCommand(press));

    private bool GiveToFocused(KeyPress press)
    {
        bool used = false;
        if (press.Key is Key.Enter or Key.KeypadEnter or Key.Space && World.Time.RealNow < _ignoresEnterUntil && Focused is Button)
        {
            return true;
        }

        bool isForGame = Focused == _clickedHudWidget && press.Key is Key.Enter or Key.KeypadEnter or Key.Space;
        if (Focused is { IsUsable: true } focused && !isForGame)
        {
            Guard(focused, w => used = w.OnKey(press));
        }

        if (!used && _popup is { } popup)
        {
            Guard(popup, w => used = w.OnKey(press));
        }

        return used;
    }

    private static Key Meaning(Key key) => key switch
    {
        Key.PadSouth => Key.Enter,
        Key.PadEast => Key.Escape,
        Key.PadUp => Key.Up,
        Key.PadDown => Key.Down,
        Key.PadLeft => Key.Left,
        Key.PadRight => Key.Right,
        _ => key,
    };

    private bool Navigate(KeyPress press)
    {
        switch (press.Key)
        {
            case Key.Escape:
                return GoBack();
            case Key.Tab:
                return MoveFocus(press.Shift ? -1 : 1);
            case Key.Up:
                return MoveFocus(-Vector2.UnitY, press.IsRepeat);
            case Key.Down:
                return MoveFocus(Vector2.UnitY, press.IsRepeat);
            case Key.Left:
                return MoveFocus(-Vector2.UnitX, press.IsRepeat);
            case Key.Right:
                return MoveFocus(Vector2.UnitX, press.IsRepeat);
            case Key.PageUp:
                return ScrollPage(PageScroll);
            case Key.PageDown:
                return ScrollPage(-PageScroll);
            default:
                return false;
        }
    }

    private bool TurnTabs(KeyPress press)
    {
        int step = press.Key == Key.PadLeftShoulder ? -1 : press.Key == Key.PadRightShoulder ? 1 : 0;
        var tabs = step == 0 ? null : Top?.Root.Tree().OfType<Tabs>().FirstOrDefault(static t => t.IsShown && t.Children.Count > 1);
        if (tabs is null)
        {
            return false;
        }

        int next = tabs.Index + step;
        while (tabs.Children.ElementAtOrDefault(next) is { Visible: false } or { IsUsable: false })
        {
            next += step;
        }

        if (tabs.Children.ElementAtOrDefault(next) is { } tab)
        {
            bool isOnThem = Focused?.IsInside(tabs) == true;
            tabs.Index = next;
            if (isOnThem)
            {
                FocusByKey(tab);
            }
        }
        return true;
    }

    private bool SkipList(KeyPress press)
    {
        var next = press.Key == Key.PadRightTrigger && Focused is { } on && ScrollView.Around(on, static s => !s.Sideways) is { } list ? Beyond(list) : null;
        if (next is not null)
        {
            _hasSkippedList = true;
            FocusByKey(next);
        }

        return next is not null;
    }

    private Widget? Beyond(ScrollView list)
    {
        var all = Reachable();
        return Below(list, all) ?? all.Where(w => w.Screen == list.Screen && !w.IsSecondary && !w.IsInside(list) && w.Area.Center.Y < list.Area.Y).MaxBy(static w => w.Area.Y);
    }

    private static Widget? Below(ScrollView list, List<Widget> all) =>
        all.Where(w => w.Screen == list.Screen && !w.IsInside(list) && w.Area.Center.Y > list.Area.Bottom).MinBy(static w => (w.Area.Y, w.Area.X));

    private bool GoBack()
    {
        if (_popup is not null)
        {
            ClosePopup();
            return true;
        }

        if (Focused?.TakesText == true && Focused.Screen?.Kind == ScreenKind.Hud)
        {
            Focus(null);
            return true;
        }

        if (FocusedHud is { } entered)
        {
            entered.OnBack();
            return true;
        }

        if (Top is not { } top)
        {
            return false;
        }

        Clicking?.Invoke(top.Root);
        top.OnBack();
        return true;
    }

    private bool MoveFocus(int step)
    {
        var all = Reachable();
        if (all.Count == 0)
        {
            return false;
        }

        int at = Focused is null ? -1 : all.IndexOf(Focused);
        if (at >= 0 && ScrollView.Around(Focused!, static s => !s.Sideways) is { } list)
        {
            // The list scrolls before the focus leaves it, so that no row is skipped.
            int next = at + step;
            if ((next < 0 || next >= all.Count || !all[next].IsInside(list)) && list.OnScroll(new Vector2(0f, -step * (Focused!.Area.Height + ArrowScroll))))
            {
                Layout();
                all = Reachable();
                at = all.IndexOf(Focused!);
            }
        }

        FocusByKey(at < 0 && step > 0 ? FirstFocus(all) : all[(Math.Max(at, 0) + step + all.Count) % all.Count]);
        return true;
    }

    private bool MoveFocus(Vector2 direction, bool isHeld)
    {
        var all = Reachable();
        if (all.Count == 0)
        {
            return false;
        }

        if (Focused is not { } from || !(all.Contains(from) || IsBrieflyDisabled(from)))
        {
            // The main button already looks focused, so moving starts from there.
            var first = FirstFocus(all);
            FocusByKey(first.Role == Roles.Primary && Nearest(first, [.. all.Where(w => w.Screen == first.Screen)], direction) is { } next ? next : first);
            return true;
        }

        // After a scroll the focus continues with a visible widget.
        if (ScrollView.Around(from, static s => !s.Sideways) is { } left && !left.Area.Touches(from.Area)
            && all.Where(w => w.IsInside(left) && left.Area.Contains(w.Area.Center)).MinBy(w => w.Area.Y * (direction.Y < 0f ? -1f : 1f)) is { } seen)
        {
            FocusByKey(seen);
            return true;
        }

        var best = direction.X == 0f ? Nearest(from, [.. all.Where(w => w.Screen == from.Screen)], direction) : null;
        if (best is null && direction.X == 0f && LongTextOf(from.Screen) is { } text)
        {
            text.OnScroll(-direction * ArrowScroll);
            return true;
        }

        // Moving up or down past the end of a side panel doesn't lead to the menu behind it.
        best ??= direction.X == 0f && from.Screen?.Kind == ScreenKind.Side ? null : Nearest(from, all, direction);
        if (ScrollView.Around(from, s => s.Sideways == (direction.X != 0f)) is { } list && (best is null || !best.IsInside(list))
            && list.OnScroll(-direction * (MathF.Abs(Vector2.Dot(from.Area.Size, direction)) + ArrowScroll)))
        {
            // While the list continues, the focus moves to its next row, not past its end. After scrolling, the old row may be gone or
            // may have been made anew, so the nearest row is taken.
            var before = from.Area.Center;
            Layout();
            List<Widget> rows = [.. Reachable().Where(w => w.IsInside(list))];
            best = rows.Contains(from) ? Nearest(from, rows, direction) ?? from : rows.MinBy(w => Vector2.DistanceSquared(w.Area.Center, before));
        }

        // If nothing lies to the right of a row, Right leads to the widget below the list. So nobody has to pass all rows.
        best ??= direction.X > 0f && !isHeld && ScrollView.Around(from, static s => !s.Sideways) is { } above ? Below(above, all) : null;
        if (best is not null)
        {
            FocusByKey(Redirect(from, best));
        }
        else if (!ScrollPage(-direction * ArrowScroll) && !isHeld && direction.X == 0f && from.Screen?.Kind is ScreenKind.Page or ScreenKind.Dialog)
        {
            // At the end of a menu, a new press leads to its other end.
            FocusByKey(all.Where(w => w.Screen == from.Screen).OrderBy(static w => w.IsSecondary)
                .ThenBy(w => VisibleY(w) * direction.Y).ThenBy(w => w.Area.Center.Y * direction.Y).First());
        }

        return true;
    }

    private static float VisibleY(Widget widget) =>
        ScrollView.Around(widget, static s => !s.Sideways) is { Area: var list } ? Math.Clamp(widget.Area.Center.Y, list.Y, list.Bottom) : widget.Area.Center.Y;

    /// <summary>The focus enters a row of tabs at the chosen tab, and goes from a side panel to the button that opened the panel.</summary>
    private Widget Redirect(Widget from, Widget next)
    {
        if (next.Parent is Tabs tabs && !from.IsInside(tabs))
        {
            return tabs.Children.ElementAtOrDefault(tabs.Index) is { CanFocus: true, IsUsable: true, IsShown: true } chosen ? chosen : next;
        }

        return from.Screen is { Kind: ScreenKind.Side } left && next.Screen != left
            && _openers.TryGetValue(left, out var opener) && opener is { IsShown: true, IsUsable: true } ? opener : next;
    }

    private static ScrollView? LongTextOf(Screen? screen) => screen?.Root.Tree().OfType<ScrollView>()
        .FirstOrDefault(static v => v is { IsShown: true, Sideways: false } && v.ContentLength > v.Area.Height && !v.Tree().Any(static w => w.CanFocus && w.IsUsable));

    private bool ScrollPage(Vector2 by)
    {
        for (var w = Focused?.Parent; w is not null; w = w.Parent)
        {
            if (w.OnScroll(by))
            {
                return true;
            }
        }

        return FocusRoots().SelectMany(static s => s.Tree()).OfType<ScrollView>().Any(v => v.IsShown && v.OnScroll(by));
    }

    /// <summary>The part that the scroll views around the widget show, or the whole area if they show none of it.</summary>
    private static Rect VisibleArea(Widget widget, Rect? part = null)
    {
        var whole = part ?? widget.Area;
        var seen = whole;
        for (var list = ScrollView.Around(widget); list is not null; list = ScrollView.Around(list))
        {
            seen = seen.Intersection(list.Area);
        }

        return seen is { Width: > 0f, Height: > 0f } ? seen : whole;
    }

    private Widget? Nearest(Widget entry, List<Widget> all, Vector2 direction)
    {
        var from = VisibleArea(entry, entry.FocusArea);
        Widget? best = null;
        float least = float.MaxValue;
        foreach (var w in all)
        {
            var area = VisibleArea(w);
            var way = area.Center - from.Center;
            float ahead = Vector2.Dot(way, direction);
            if (w == entry || ahead <= 1f || (w.IsSecondary && area.Contains(from.Center)))
            {
                continue;
            }

            // A widget within the width of a wide entry is below it, not beside it. A widget that surrounds the entry isn't beside it either.
            bool isWithin = direction.X > 0f ? area.Right <= from.Right : direction.X < 0f && area.X >= from.X;
            if ((isWithin && !w.IsInside(entry)) || (direction.X != 0f && area.Contains(from.Center) && !w.IsInside(entry) && !entry.IsInside(w)))
            {
                continue;
            }

            // A wider widget above or below the entry isn't beside it.
            if (direction.X != 0f && area.X <= from.X && area.Right >= from.Right && (area.Center.Y < from.Y || area.Center.Y > from.Bottom))
            {
                continue;
            }

            float aside = direction.X == 0f
                ? MathF.Max(0f, MathF.Max(area.X - from.Right, from.X - area.Right))
                : MathF.Max(0f, MathF.Max(area.Y - from.Bottom, from.Y - area.Bottom));

            // In another row, only a widget with its middle outside the entry's width can be beside it.
            if (direction.X != 0f && aside > 0f && (ahead < from.Width / 2f || aside > ahead * MostSideSlope))
            {
                continue;
            }

            float row = direction.X != 0f && aside > 0f ? OtherRowPenalty : 0f;
            float distance = ahead + row + (aside * 3f) + (MathF.Abs(way.X * direction.Y) + MathF.Abs(way.Y * direction.X)) * 0.1f;
            if (distance < least)
            {
                (best, least) = (w, distance);
            }
        }

        return best;
    }

    private Widget FirstFocus(List<Widget> all) =>
        (_popup is null && (Top ?? FocusedHud)?.FirstFocus is { } begin && all.Contains(begin) ? begin : null)
        ?? (_popup is null && Top is { Kind: ScreenKind.Page or ScreenKind.Dialog } top && !all.Exists(static w => w.TakesText)
            ? all.Find(w => w.Screen == top && !w.IsSecondary && w.Role == Roles.Primary) : null)
        ?? all.Find(w => !w.IsSecondary && w.Screen == Top) ?? all.Find(static w => !w.IsSecondary) ?? all[0];

    /// <summary>For example during a request to the server. The widget keeps the focus.</summary>
    private bool IsBrieflyDisabled(Widget widget) =>
        widget is { IsShown: true, IsUsable: false } && (_popup is null ? widget.Screen is { } screen && (screen == Top || screen == FocusedHud) : widget.IsInside(_popup));

    public void FocusByKey(Widget widget)
    {
        ShowsFocus = true;
        Focus(widget);
        widget.Parent?.Reveal(widget.Area);
    }

    private List<Widget> Reachable() =>
        [.. FocusRoots().SelectMany(static s => s.Tree()).Where(static w => w.CanFocus && w.IsUsable && w.IsShown)];

    private List<Widget> FocusRoots()
    {
        List<Widget> scopes = [];
        if (_popup is not null)
        {
            scopes.Add(_popup);
        }
        else if (Top is { } top)
        {
            int lowest = _screens.IndexOf(top);
            while (lowest > 0 && _screens[lowest].Kind is ScreenKind.Hud or ScreenKind.Side)
            {
                lowest--;
            }

            scopes.AddRange(_screens.Skip(lowest).Where(static s => s.Kind != ScreenKind.Hud).Select(static s => s.Root));
        }

        else if (FocusedHud is { } entered)
        {
            scopes.Add(entered.Root);
        }

        return scopes;
    }
}
