/*
 * Paints a named shape in the middle of its area, in its own Color or else in the inherited ink.
 * Size counts for the measured content, the least width and the painting alike.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Icon : Widget
{
    public Icon()
    {
    }

    public Icon(string shape, float size = 24f)
    {
        Shape = shape;
        Size = size;
    }

    public string Shape { get; set => Set(ref field, value); } = "";

    public float Size { get; set => Set(ref field, value); } = 24f;

    /// <summary>Null takes the colour of the text around it.</summary>
    public Color? Color { get; set => Set(ref field, value); }

    /// <summary>
    /// A size of 24 with insets of 16 in sum gives at least 40, so the padding doesn't take room
    /// from the shape.
    /// </summary>
    protected internal override float LeastWidth => MathF.Max(base.LeastWidth, Size + Inset.Sum.X);

    protected override Vector2 MeasureContent(Vector2 room) => new(Size);

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        painter.Icon(Shape, Area.Center, Size, Color ?? Ink);
    }
}
