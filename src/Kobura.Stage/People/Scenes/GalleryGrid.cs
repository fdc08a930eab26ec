using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>Places in rows, seen from the front: the first at the top left.</summary>
internal readonly record struct GalleryGrid(int Columns, int Rows, float Width, float Height)
{
    public Vector3 this[int i] => new(((Columns - 1) / 2f * Width) - (i % Columns * Width), (Rows - 1 - (i / Columns)) * Height, 0f);
}
