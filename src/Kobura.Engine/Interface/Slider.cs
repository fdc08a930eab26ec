/*
 * Lets the player pick a number between Least and Most by pointer or with the left and right keys.
 * Both ways go through Value, which rounds to Step, clamps, repaints and calls Changed if the
 * number differs. Settled follows when the pointer is released or after a key step, so costly work
 * can wait for it. Paint and MoveTo share the same geometry and must be changed together.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Slider : Widget
{
    private float _value;

    public Slider()
    {
    }

    public Slider(float least, float most, float value, Action<float>? changed = null)
    {
        Least = least;
        Most = most;
        // Taken as given, without clamping or a call to Changed.
        _value = value;
        Changed = changed;
    }

    public float Least { get; set => Set(ref field, value); }

    public float Most { get; set => Set(ref field, value); } = 1f;

    public float Step { get; set; }

    public Action<float>? Changed { get; set; }

    public Action<float>? Settled { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetSilently(value);
            // Compares after rounding and clamping, so a drag within one step doesn't call
            // Changed.
            if (_value != before)
            {
                Changed?.Invoke(_value);
            }
        }
    }

    public override bool CanFocus => true;

    protected override string DefaultRole => Roles.Slider;

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    /// <summary>
    /// An empty or reversed range counts as 0, which also avoids a division by zero.
    /// </summary>
    private float FilledShare => Most > Least ? Math.Clamp((_value - Least) / (Most - Least), 0f, 1f) : 0f;

    public void SetSilently(float value)
    {
        // Steps count from Least: with Least 0 and Step 5, 12 becomes 10.
        value = Step > 0f ? Least + (MathF.Round((value - Least) / Step) * Step) : value;
        // Math.Clamp throws if its lower bound is above the upper, so the bounds are put in order
        // first.
        _value = Math.Clamp(value, MathF.Min(Least, Most), MathF.Max(Least, Most));
        Repaint();
    }

    protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

    protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

    protected internal override void OnPointerUp(Vector2 at) => Settled?.Invoke(_value);

    protected internal override bool OnKey(KeyPress key)
    {
        // Without a Step, a key moves by a twentieth of the range.
        float step = Step > 0f ? Step : (Most - Least) / 20f;
        switch (key.Key)
        {
            case Key.Left:
                Value -= step;
                break;
            case Key.Right:
                Value += step;
                break;
            default:
                return false;
        }

        Settled?.Invoke(_value);
        return true;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 160f), 24f);

    protected override void Paint(Painter painter, Style style)
    {
        var inner = Area.Inside(Inset);
        var track = new Rect(inner.X, inner.Center.Y - 4f, inner.Width, 8f);
        // The knob's radius is 11, so its centre stays that far from both ends and the knob never
        // sticks out of a track at least 22 wide.
        float x = track.X + 11f + (FilledShare * MathF.Max(0f, track.Width - 22f));
        painter.Fill(track, style.Fill, 4f);
        painter.Fill(track with { Width = x - track.X }, style.Accent, 4f);
        var knob = new Rect(x - 11f, inner.Center.Y - 11f, 22f, 22f);
        painter.Shadow(knob, style.ShadowColor, 11f, 4f);
        painter.Fill(knob, Color.White, 11f);
        painter.Border(knob, style.Accent, 11f, 3f);
    }

    private void MoveTo(Vector2 at)
    {
        var inner = Area.Inside(Inset);
        // Reverses the knob position in Paint: on a track 160 wide, 80 from its left gives 69 /
        // 138 = 0.5. The lower bound of 1 prevents a division by zero.
        float part = (at.X - inner.X - 11f) / MathF.Max(1f, inner.Width - 22f);
        Value = Least + (Math.Clamp(part, 0f, 1f) * (Most - Least));
    }
}
