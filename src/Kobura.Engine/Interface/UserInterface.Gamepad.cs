/*
 * Turns a held stick or D-pad direction into repeated key presses, gives a gamepad player a focus
 * when there is none, and shows a hint for leaving long lists. OnLateFrame calls MoveByHolding,
 * KeepFocus and ShowSkipListHint in this order after the layout, so that the hint follows the
 * focus that the first two leave behind.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const double RepeatDelaySeconds = 0.4;

    private const double RepeatPauseSeconds = 0.11;

    // A side panel gets this time to restore the focus itself after it has rebuilt its list.
    private const double FocusRestoreSeconds = 0.3;

    /// <summary>
    /// If several are held, the first in this order wins.
    /// </summary>
    private static readonly Key[] PadDirections = [Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight];

    private readonly Panel _skipListHint = new()
    {
        Name = "way-out", Role = Roles.Hud, Anchor = Anchor.TopLeft, Padding = new Edges(8f, 3f), IsClickThrough = true, Visible = false,
        Children =
        {
            new Row
            {
                Gap = 6f, Across = Align.Center,
                Children = { KeyMark.Of(Key.PadRightTrigger), new Label("Skip the list", Roles.Caption) { Wrap = false } },
            },
        },
    };

    private bool _hasSkippedList;

    /// <summary>
    /// The direction of the previous frame; a different one counts as a new press.
    /// </summary>
    private Key _heldKey;

    // The widget that gets the focus back after a screen has closed. It may become visible again only a moment later.
    private Widget? _lastOpener;
    private double _repeatAt, _lastFocusAt;

    private void KeepFocus()
    {
        double now = World.Time.RealNow;
        if (!World.Input.UsesGamepad || Top is not { UsesEnter: false } top || _popup is not null
            || Focused is { IsShown: true, IsUsable: true } || (Focused is { } focused && IsBrieflyDisabled(focused)))
        {
            // The time moves along while a focus exists or isn't needed, so a side panel's 0.3
            // seconds start when the focus is lost.
            _lastFocusAt = now;
        }
        else if ((top.Kind != ScreenKind.Side || now - _lastFocusAt > FocusRestoreSeconds) && Reachable() is { Count: > 0 } all)
        {
            // The opener is taken only if it is reachable by now; otherwise it is dropped and the
            // first focus is used.
            FocusByKey(_lastOpener is not null && all.Contains(_lastOpener) ? _lastOpener : FirstFocus(all));
            _lastOpener = null;
        }
    }

    private void ShowSkipListHint()
    {
        var list = World.Input.UsesGamepad && ShowsFocus && !_hasSkippedList && _popup is null && Focused is { IsShown: true } on
            ? ScrollView.Around(on, static s => !s.Sideways) : null;
        _skipListHint.Visible = list is not null && list.ContentLength > 2f * list.Area.Height && Beyond(list) is not null;
        if (_skipListHint.Visible && !(list!, list!.Area).Equals(_skipListHint.Data))
        {
            _skipListHint.Data = (list, list.Area);
            var at = PlaceForHint(list, _skipListHint.Measure(Size));
            _skipListHint.Margin = new Edges(at.X, at.Y, 0f, 0f);
        }
    }

    private Vector2 PlaceForHint(ScrollView list, Vector2 size)
    {
        const float Gap = 8f;
        var panel = list.Area;
        for (var around = list.Parent; around is not null; around = around.Parent)
        {
            // Ends with the outermost filled widget that is narrower than the window, so the hint
            // goes beside the whole panel.
            panel = around.Style.Fill.A > 0 && around.Area.Width < Size.X ? around.Area : panel;
        }

        float y = list.Area.Bottom - size.Y;
        // At the list's bottom, left of the panel before right, then the same at its top. If no
        // place is free, the hint covers the bottom of the list.
        List<Vector2> places = [new(panel.X - Gap - size.X, y), new(panel.Right + Gap, y), new(panel.X - Gap - size.X, list.Area.Y), new(panel.Right + Gap, list.Area.Y)];
        return FirstFree(places, size) ?? new Vector2(list.Area.Center.X - (size.X / 2f), y);
    }

    private void MoveByHolding()
    {
        double now = World.Time.RealNow;
        var stick = DirectionOf(new Vector2(World.Input.Axis("Pad.X"), World.Input.Axis("Pad.Y")));
        var way = stick != Key.None ? stick : Array.Find(PadDirections, World.Input.IsHeld);
        way = way == Key.None && _popup is PadKeyboard letters ? letters.HeldEraseButton : way;
        bool isNew = way != _heldKey;
        _heldKey = way;
        // A list over the game receives the D-pad, but not the stick, which moves the player.
        bool hears = HasKeyboard || (stick == Key.None && Focused is { IsShown: true });
        if (way == Key.None || !hears)
        {
            // A stick that is held for walking doesn't choose in a dialog that opens.
            _repeatAt = double.PositiveInfinity;
        }
        else if (isNew || now >= _repeatAt)
        {
            // A press at 10.0 repeats from 10.4, then about every 0.11 seconds.
            _repeatAt = now + (isNew ? RepeatDelaySeconds : RepeatPauseSeconds);

            // A stick that is still held from walking doesn't choose buttons beside a conversation.
            bool isStray = stick != Key.None && Focused is null && Top is { UsesEnter: true };
            // A new D-pad direction only starts the timer here; a new stick direction is also
            // pressed at once.
            if ((!isNew || stick != Key.None) && !isStray)
            {
                Press(way, repeats: !isNew);
            }
        }
    }

    /// <summary>
    /// Below 0.55 the stick counts as released. With equal axes the vertical one wins: (0.5, 0.5)
    /// has a length of 0.71 and gives PadUp.
    /// </summary>
    private static Key DirectionOf(Vector2 stick) => stick.Length() < 0.55f ? Key.None
        : MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? (stick.X > 0f ? Key.PadRight : Key.PadLeft)
        : stick.Y > 0f ? Key.PadUp : Key.PadDown;
}
