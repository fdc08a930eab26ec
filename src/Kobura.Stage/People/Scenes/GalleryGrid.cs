using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>Places in rows, seen from the front: the first at the top left.</summary>
internal readonly record struct GalleryGrid(int Columns, int Rows, float ColumnWidth, float RowHeight)
{
    public Vector3 this[int i] => new(((Columns - 1) / 2f * ColumnWidth) - (i % Columns * ColumnWidth), (Rows - 1 - (i / Columns)) * RowHeight, 0f);
}
