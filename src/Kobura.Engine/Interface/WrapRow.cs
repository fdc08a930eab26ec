/*
 * Places children from left to right and starts a new line when the next would pass the width.
 * Measuring and arranging both run Slots, so they agree when given the same width. Slots counts
 * from (0, 0), and ArrangeContent moves the result to the inner corner.
 */
using System.Numerics;

namespace Kobura.Engine;

public class WrapRow : Widget
{
    /// <summary>Null takes the theme's.</summary>
    public float? Gap { get; set => Set(ref field, value); }

    /// <summary>Null takes <see cref="Gap"/>.</summary>
    public float? LineGap { get; set => Set(ref field, value); }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var (_, slot) in Slots(room.X))
        {
            size = Vector2.Max(size, new Vector2(slot.Right, slot.Bottom));
        }

        return size;
    }

    protected override void ArrangeContent(Rect inner)
    {
        foreach (var (child, slot) in Slots(inner.Width))
        {
            child.Arrange(slot.Moved(new Vector2(inner.X, inner.Y)), Engine.Anchor.Fill);
        }
    }

    private List<(Widget Child, Rect Slot)> Slots(float width)
    {
        float gap = Gap ?? Style.Gap;
        var slots = new List<(Widget, Rect)>(Children.Count);
        float x = 0f;
        float y = 0f;
        float high = 0f;
        int first = 0;
        foreach (var child in Children)
        {
            if (!child.Visible)
            {
                continue;
            }

            var size = child.MeasureWithMargin(new Vector2(width, float.PositiveInfinity));
            // With width 100, gap 10 and children of 40, 40 and 30, the third would end at 130 and
            // wraps. The test for x keeps a child wider than the row from leaving an empty line
            // before it, and 0.01 absorbs rounding.
            if (x > 0f && x + size.X > width + 0.01f)
            {
                // Must run before the reset, as it uses the old first and high.
                EndLine();
                (x, y, high, first) = (0f, y + high + (LineGap ?? gap), 0f, slots.Count);
            }

            slots.Add((child, new Rect(x, y, size.X, size.Y)));
            x += size.X + gap;
            high = MathF.Max(high, size.Y);
        }

        EndLine();
        return slots;

        void EndLine()
        {
            for (int i = first; i < slots.Count; i++)
            {
                // Centres each child in its line: one 20 high in a line of 50 moves down by 15.
                slots[i] = (slots[i].Item1, slots[i].Item2.Moved(new Vector2(0f, (high - slots[i].Item2.Height) / 2f)));
            }
        }
    }
}
