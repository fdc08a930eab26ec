/*
 * Draws an on/off switch with a label to its left and flips it on a click. OnClick assigns Value,
 * which stores and repaints through SetSilently and then calls Changed; SetSilently alone calls no
 * handler. MeasureContent and Paint share the track's size, so a change to it reaches both.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Toggle : Widget
{
    private const float TrackWidth = 44f;
    private const float TrackHeight = 26f;
    private bool _value;

    public Toggle()
    {
    }

    public Toggle(string text, bool value = false, Action<bool>? changed = null)
    {
        Text = text;
        _value = value;
        Changed = changed;
    }

    public string Text { get; set => Set(ref field, value ?? ""); } = "";

    public Action<bool>? Changed { get; set; }

    public bool Value
    {
        get => _value;
        set
        {
            // Assigning the present value does nothing, so a handler that writes it back causes no
            // loop.
            if (_value != value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    public override bool CanFocus => true;

    protected override string DefaultRole => Roles.Toggle;

    protected override bool IsSelected => _value;

    protected internal override bool TakesPointer => true;

    public void SetSilently(bool value)
    {
        _value = value;
        Repaint();
    }

    protected internal override void OnClick()
    {
        // Flips before the base call, so whatever that runs sees the new value.
        Value = !Value;
        base.OnClick();
    }

    protected override bool IsClickedByKeys => true;

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float text = Text.Length == 0 || Interface is null ? 0f : Interface.Fonts.Measure(Translate(Text), Style.TextSize, Style.Bold) + Style.Gap + 1f;
        // At text size 16 the track's 26 outweighs 22.4; at 20 the text's 28 wins.
        return new Vector2(TrackWidth + text, MathF.Max(TrackHeight, Style.TextSize * 1.4f));
    }

    protected override void Paint(Painter painter, Style style)
    {
        var inner = Area.Inside(Inset);
        var track = new Rect(inner.Right - TrackWidth, inner.Center.Y - (TrackHeight / 2f), TrackWidth, TrackHeight);
        float on = painter.Glide(this, _value ? 1f : 0f);
        painter.Fill(track, Color.Lerp(style.Fill, style.Accent, on), TrackHeight / 2f);
        // The knob is 20 wide and travels 18, from 3 to 21, which leaves 3 units at either end of
        // the track.
        var knob = new Rect(track.X + 3f + (on * (TrackWidth - TrackHeight)), track.Y + 3f, TrackHeight - 6f, TrackHeight - 6f);
        painter.Fill(knob, IsUsable ? Color.White : Color.White.WithAlpha(0.7f), knob.Height / 2f);
        var room = inner with { Width = MathF.Max(0f, track.X - inner.X - 4f) };
        painter.Text(Translate(Text), room, ShrunkToFit(Translate(Text), room.Width, style), style.TextColor ?? Ink, Align.Start);
    }
}
