/*
 * Turns the pointer's offset from the middle into a vector no longer than 1. Pressing and dragging
 * go through MoveTo, and letting go returns the stick to zero. All of them end in Put, which keeps
 * Value, the input axes and the picture in step.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// An on-screen joystick. It gives the axes "NAME.X" (right is positive) and "NAME.Y" (up is positive) of
/// <see cref="Input"/>, from -1 to 1, where NAME is its <see cref="Widget.Name"/>.
/// </summary>
public class Joystick : Widget
{
    public Joystick()
    {
    }

    public Joystick(string name) => Name = name;

    public Vector2 Value { get; private set; }

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    /// <summary>
    /// The offset that counts as a full push, 44.8 for a width of 140. It is at least 1 because
    /// MoveTo divides by it.
    /// </summary>
    private float Reach => MathF.Max(1f, Area.Width * 0.32f);

    protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

    protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

    protected internal override void OnPointerUp(Vector2 at) => Put(Vector2.Zero);

    protected override Vector2 MeasureContent(Vector2 room) => new(140f);

    protected override void Paint(Painter painter, Style style)
    {
        float r = Area.Width / 2f;
        painter.Fill(Area, Color.White.WithAlpha(0.22f), r);
        painter.Border(Area, Color.White.WithAlpha(0.6f), r, 2f);
        var at = Area.Center + (new Vector2(Value.X, -Value.Y) * Reach);
        float k = r * 0.42f;
        painter.Fill(new Rect(at.X - k, at.Y - k, 2f * k, 2f * k), Color.White.WithAlpha(0.85f), k);
    }

    private void MoveTo(Vector2 at)
    {
        var way = (at - Area.Center) / Reach;
        // Screen positions grow downwards but the axis grows upwards. Paint turns the sign back.
        way.Y = -way.Y;
        // Shorter offsets keep their length, so a light push stays light. This also keeps a zero
        // vector away from Normalize, which would give NaN.
        Put(way.Length() > 1f ? Vector2.Normalize(way) : way);
    }

    private void Put(Vector2 value)
    {
        Value = value;
        Interface?.World.Input.SetAxis(Name + ".X", value.X);
        Interface?.World.Input.SetAxis(Name + ".Y", value.Y);
        Repaint();
    }
}
