using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A list of any length whose rows have one height. Only the rows in view exist: they are made by the given function
/// when they come into view and dropped when they leave it. Call <see cref="Refresh"/> after the data changed.
/// </summary>
public class ScrollList : ScrollView
{
    private readonly Dictionary<int, Widget> _rows = [];

    /// <summary>Number of entries.</summary>
    public int Count { get; private set; }

    public float RowHeight { get; set => Set(ref field, value); } = 48f;

    public float Gap { get; set => Set(ref field, value); } = 4f;

    /// <summary>Makes the row for an entry.</summary>
    public Func<int, Widget>? MakeRow { get; set; }

    private float Pitch => RowHeight + Gap;

    /// <summary>Shows these entries from the top.</summary>
    public void Show<T>(IReadOnlyList<T> entries, Func<T, Widget> row)
    {
        MakeRow = i => row(entries[i]);
        Refresh(entries.Count);
        ScrollToTop();
    }

    /// <summary>Makes the rows in view anew, and stays where it is.</summary>
    public void Refresh(int? count = null)
    {
        Count = count ?? Count;
        _rows.Clear();
        Children.Clear();
        InvalidateLayout();
    }

    /// <summary>Scrolls so that this entry is in view, and returns its row.</summary>
    public Widget? Reveal(int index)
    {
        Interface?.Layout();
        var place = new Rect(Inner.X, Inner.Y - Offset + (index * Pitch), Inner.Width, RowHeight);
        Reveal(place);
        Interface?.Layout();
        return _rows.GetValueOrDefault(index);
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float height = MathF.Max(0f, (Count * Pitch) - Gap);
        return new Vector2(float.IsFinite(room.X) ? room.X : 240f, MathF.Min(room.Y, height));
    }

    protected override void ArrangeContent(Rect inner)
    {
        ContentHeight = MathF.Max(0f, (Count * Pitch) - Gap);
        float most = MathF.Max(0f, ContentHeight - inner.Height);
        float offset = Math.Clamp(Offset, 0f, most);
        int first = Math.Max(0, (int)(offset / Pitch));
        int last = Math.Min(Count - 1, (int)((offset + inner.Height) / Pitch));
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
                _rows[i] = row = MakeRow(i);
                Children.InsertQuietly(i - first, row);
            }

            row.Arrange(new Rect(inner.X, inner.Y + (i * Pitch) - offset, inner.Width, RowHeight), Engine.Anchor.Fill);
        }
    }
}
