/*
 * Shows a long list by making widgets only for the rows in view. Refresh sets the count and drops
 * the made rows; the next layout works out the range in view from the offset, removes rows outside
 * it, makes missing ones through MakeRow and places each by its index. Positions come from
 * arithmetic alone, so the rows must share one height.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A list of equally high entries. Only those in view exist as widgets. Call <see cref="Refresh"/> after the data changed.</summary>
public class ScrollList : ScrollView
{
    private readonly Dictionary<int, Widget> _rows = [];
    private Rect _inner;

    public int Count { get; private set; }

    public float RowHeight { get; set => Set(ref field, value); } = 48f;

    public float Gap { get; set => Set(ref field, value); } = 4f;

    /// <summary>The least width of an entry in a list with several columns; 0 for one column.</summary>
    public float CellWidth { get; set => Set(ref field, value); }

    public Func<int, Widget>? MakeRow { get; set; }

    private float RowDistance => RowHeight + Gap;

    public void Show<T>(IReadOnlyList<T> entries, Func<T, Widget> row)
    {
        // The list is read anew for each row, but Count is a copy, so pass Refresh the new count
        // after adding or removing entries.
        MakeRow = i => row(entries[i]);
        Refresh(entries.Count);
        ScrollToTop();
    }

    public void Refresh(int? count = null)
    {
        Count = count ?? Count;
        _rows.Clear();
        Children.Clear();
        InvalidateLayout();
    }

    public Widget? Reveal(int index)
    {
        // Brings _inner up to date before the entry's place is worked out. The second layout makes
        // the row, so that it can be returned.
        Interface?.Layout();
        Reveal(Place(index, _inner, Offset));
        Interface?.Layout();
        return _rows.GetValueOrDefault(index);
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float width = float.IsFinite(room.X) ? room.X : MathF.Max(240f, CellWidth);
        return new Vector2(width, MathF.Min(room.Y, TotalHeight(width)));
    }

    protected override void ArrangeContent(Rect inner)
    {
        inner = TotalHeight(inner.Width) > inner.Height + 0.5f ? inner with { Width = inner.Width - ScrollBarGutter } : inner;
        ContentLength = TotalHeight(inner.Width);
        float offset = Math.Clamp(Offset, 0f, MathF.Max(0f, ContentLength - inner.Height));
        _inner = inner;
        int columns = Columns(inner.Width);
        // With rows 52 apart, one column, an offset of 130 and a height of 200, first is 2 and
        // last is 6.
        int first = (int)(offset / RowDistance) * columns;
        int last = Math.Min(Count, ((int)((offset + inner.Height) / RowDistance) + 1) * columns) - 1;
        foreach (int index in _rows.Keys.ToArray())
        {
            if (index < first || index > last)
            {
                Children.RemoveQuietly(_rows[index]);
                _rows.Remove(index);
            }
        }

        for (int i = first; i <= last && MakeRow is not null; i++)
        {
            if (!_rows.TryGetValue(i, out var row))
            {
                _rows[i] = row = Make(i);
                // The rows from first to i - 1 are already in Children, so this position keeps the
                // children in index order.
                Children.InsertQuietly(i - first, row);
            }

            row.Arrange(Place(i, inner, offset), Engine.Anchor.Fill);
        }
    }

    private Widget Make(int index)
    {
        try
        {
            return MakeRow!(index);
        }
        catch (Exception e) when (Interface is not null)
        {
            Interface.Complain(this, e);
            // An empty widget takes the row's place, so one failing entry doesn't keep the others
            // from showing.
            return new Widget();
        }
    }

    private int Columns(float width) => CellWidth > 0f ? Math.Max(1, (int)((width + Gap) / (CellWidth + Gap))) : 1;

    /// <summary>
    /// Rounds the rows up and drops the gap after the last: 10 entries in 3 columns make 4 rows, 4
    /// * 52 - 4 = 204.
    /// </summary>
    private float TotalHeight(float width) => MathF.Max(0f, ((Count + Columns(width) - 1) / Columns(width) * RowDistance) - Gap);

    private Rect Place(int index, Rect inner, float offset)
    {
        int columns = Columns(inner.Width);
        float width = (inner.Width - (Gap * (columns - 1))) / columns;
        return new Rect(inner.X + (index % columns * (width + Gap)), inner.Y + (index / columns * RowDistance) - offset, width, RowHeight);
    }
}
