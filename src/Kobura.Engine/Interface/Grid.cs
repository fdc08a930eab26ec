/*
 * Lays out visible children row by row in columns of equal width. Measuring and arranging take the
 * same path: Cells settles the number and width of the columns, then Slots places the children
 * relative to the grid's corner. A row is as high as CellHeight or, if that is 0, as its highest
 * child.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Grid : Widget
{
    /// <summary>Number of columns; 0 makes as many as fit with <see cref="CellWidth"/>.</summary>
    public int Columns { get; set => Set(ref field, value); }

    public float CellWidth { get; set => Set(ref field, value); } = 160f;

    public float CellHeight { get; set => Set(ref field, value); }

    /// <summary>Null takes the theme's.</summary>
    public float? Gap { get; set => Set(ref field, value); }

    private float ActualGap => Gap ?? Style.Gap;

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var (columns, width) = Cells(room.X);
        float bottom = 0f;
        foreach (var (_, slot) in Slots(columns, width))
        {
            bottom = MathF.Max(bottom, slot.Bottom);
        }

        // One gap fewer than columns, hence the subtraction. The bottom comes from the slots, so
        // no gap follows the last row, and it is 0 without visible children.
        return new Vector2((columns * (width + ActualGap)) - ActualGap, bottom);
    }

    protected override void ArrangeContent(Rect inner)
    {
        var (columns, width) = Cells(inner.Width);
        foreach (var (child, slot) in Slots(columns, width))
        {
            child.Arrange(slot.Moved(new Vector2(inner.X, inner.Y)), Engine.Anchor.Fill);
        }
    }

    private (int Columns, float Width) Cells(float room)
    {
        // Endless room can't be divided, so all children get one row of CellWidth columns unless
        // Columns is set.
        if (!float.IsFinite(room))
        {
            return (Math.Max(1, Columns > 0 ? Columns : Children.Count), CellWidth);
        }

        // Each column brings one gap except the last, so a gap is added to the room first. With a
        // room of 400, a gap of 10 and cells of 160, 410 / 170 gives 2 columns, each widened to
        // 195. At least one column remains, however narrow the room.
        int columns = Columns > 0 ? Columns : Math.Max(1, (int)((room + ActualGap) / (CellWidth + ActualGap)));
        return (columns, MathF.Max(0f, (room - (ActualGap * (columns - 1))) / columns));
    }

    private List<(Widget Child, Rect Slot)> Slots(int columns, float width)
    {
        var shown = new List<(Widget, Rect)>(Children.Count);
        float y = 0f;
        float high = CellHeight;
        int start = 0;
        foreach (var child in Children)
        {
            if (!child.Visible)
            {
                continue;
            }

            // Counts only children already placed, so a hidden one leaves no hole.
            int column = shown.Count % columns;
            if (column == 0 && shown.Count > 0)
            {
                Close();
            }

            high = CellHeight > 0f ? CellHeight : MathF.Max(high, child.MeasureWithMargin(new Vector2(width, float.PositiveInfinity)).Y);
            // The height stays 0 until Close knows the highest child of the row.
            shown.Add((child, new Rect(column * (width + ActualGap), y, width, 0f)));
        }

        Close();
        return shown;

        // Gives the row's height to its slots, from start on, and moves y to the next row. The
        // last row needs its own call after the loop, as no later child closes it.
        void Close()
        {
            for (; start < shown.Count; start++)
            {
                shown[start] = (shown[start].Item1, shown[start].Item2 with { Height = high });
            }

            y += high + ActualGap;
            high = CellHeight;
        }
    }
}
