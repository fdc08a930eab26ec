/*
 * Paints the full circle of hues as a strip and lets the player choose one by pressing or
 * dragging. Both pointer events go to MoveTo, which turns the x position into Hue in degrees and
 * then calls Moved. Paint places the knob from the same Hue, and setting Hue directly doesn't call
 * Moved.
 */
using System.Numerics;

namespace Kobura.Engine;

internal sealed class HueBar : Widget
{
    public float Hue { get; set; }

    public Action? Moved { get; set; }

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

    protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 220f), 18f);

    protected override void Paint(Painter painter, Style style)
    {
        const int Gradients = 6;
        for (int i = 0; i < Gradients; i++)
        {
            // Neighbouring colours lie 60 degrees apart, where just one colour channel changes, so
            // a plain blend passes through the hues between them.
            var from = Color.FromHsv(i * 60f, 1f, 1f);
            var to = Color.FromHsv((i + 1) * 60f, 1f, 1f);
            var part = new Rect(Area.X + (i * Area.Width / Gradients), Area.Y + 3f, Area.Width / Gradients, Area.Height - 6f);
            painter.Gradient(part, from, to, to, from, 0f);
        }

        painter.Knob(new Vector2(Area.X + (Hue / 360f * Area.Width), Area.Center.Y), Color.FromHsv(Hue, 1f, 1f));
    }

    private void MoveTo(Vector2 at)
    {
        // The upper limit keeps Hue below 360, as a full turn would be red again, like 0. A press
        // 50 into a bar 200 wide gives 0.25 * 360 = 90. The least width of 1 prevents a division
        // by zero.
        Hue = Math.Clamp((at.X - Area.X) / MathF.Max(1f, Area.Width), 0f, 0.9999f) * 360f;
        Moved?.Invoke();
    }
}
