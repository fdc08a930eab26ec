/*
 * Turns presses and drags into a position from 0 to 1 on both axes and reports it through Moved.
 * ColorPicker supplies the hue and reads the position back. Setting a property here neither raises
 * Moved nor asks for a repaint.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>One hue with its saturation (to the right) and brightness (upwards).</summary>
internal sealed class ColorField : Widget
{
    public Vector2 Position { get; set; }

    public float Hue { get; set; }

    public Action? Moved { get; set; }

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

    protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 220f), 150f);

    protected override void Paint(Painter painter, Style style)
    {
        var full = Color.FromHsv(Hue, 1f, 1f);
        painter.Gradient(Area, Color.White, full, full, Color.White, 12f);
        // Laid over the first gradient, this darkens the colours towards the bottom, where
        // brightness is 0.
        painter.Gradient(Area, Color.Clear, Color.Clear, Color.Black, Color.Black, 12f);
        painter.Knob(new Vector2(Area.X + (Position.X * Area.Width), Area.Y + ((1f - Position.Y) * Area.Height)), Color.FromHsv(Hue, Position.X, Position.Y));
    }

    private void MoveTo(Vector2 at)
    {
        // Y is flipped because the screen counts downwards: in a field 200 by 150, a point 50
        // right and 30 down gives (0.25, 0.8). Drags beyond the edge are clamped, and the least
        // size of 1 prevents a division by zero.
        Position = new Vector2(
            Math.Clamp((at.X - Area.X) / MathF.Max(1f, Area.Width), 0f, 1f), 1f - Math.Clamp((at.Y - Area.Y) / MathF.Max(1f, Area.Height), 0f, 1f));
        Moved?.Invoke();
    }
}
