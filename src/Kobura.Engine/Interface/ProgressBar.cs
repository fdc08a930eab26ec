/*
 * Shows Value, held between 0 and 1, as the filled share of a bar, which Paint takes from the
 * painter's Glide.
 */
using System.Numerics;

namespace Kobura.Engine;

public class ProgressBar : Widget
{
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            Repaint();
        }
    }

    protected override string DefaultRole => Roles.Progress;

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 160f), 0f);

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        float part = painter.Glide(this, Value);
        if (part > 0f)
        {
            // The filling is at least as wide as the bar is high, leaving room for its round ends:
            // 1% of 200 x 10 is drawn 10 wide, not 2.
            painter.Fill(Area with { Width = MathF.Max(MathF.Min(Area.Height, Area.Width), Area.Width * part) }, style.Accent, style.Radius);
        }
    }
}
