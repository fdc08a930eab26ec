/*
 * Paints a rounded patch of one colour, with a border that gets stronger while the pointer is over
 * it.
 */
using System.Numerics;

namespace Kobura.Engine;

public class ColorSpot : Widget
{
    public ColorSpot()
    {
    }

    public ColorSpot(Color color, Action? clicked = null)
    {
        Color = color;
        Clicked = clicked;
    }

    public Color Color { get; set => Set(ref field, value); } = Color.White;

    protected override Vector2 MeasureContent(Vector2 room) => new(28f);

    protected override void Paint(Painter painter, Style style)
    {
        // Follows the shorter side: a spot of 46 by 46 gets a radius of 13.8.
        float radius = MathF.Min(Area.Width, Area.Height) * 0.3f;
        painter.Fill(Area, Color, radius);
        painter.Border(Area, Color.Black.WithAlpha(IsHovered ? 0.4f : 0.12f), radius, 1.5f);
    }
}
