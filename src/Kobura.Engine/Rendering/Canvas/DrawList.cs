using System.Numerics;

namespace Kobura.Engine;

/// <summary>Rectangles to draw in order, with four corners each.</summary>
public sealed class DrawList
{
    private CanvasVertex[] _vertices = new CanvasVertex[4096];
    private int _menusAt = int.MaxValue;

    /// <summary>
    /// Successive rectangles with one texture (null for plain shapes and glyphs) and one clip, in pixels. Start and count are in corners.
    /// </summary>
    public readonly record struct Run(Texture? Texture, Rect Clip, int Start, int Count);

    public List<Run> Runs { get; } = [];

    public int Count { get; private set; }

    /// <summary>Index of the first corner that belongs to a page, a side panel or a dialog; <see cref="Count"/> if there are none.</summary>
    public int MenusAt => Math.Min(_menusAt, Count);

    public ReadOnlySpan<CanvasVertex> Vertices => _vertices.AsSpan(0, Count);

    public int Version { get; private set; }

    public void Clear()
    {
        Runs.Clear();
        (Count, _menusAt) = (0, int.MaxValue);
        Version++;
    }

    internal void BeginMenus() => _menusAt = MenusAt;

    public void Add(Texture? texture, Rect clip, CanvasVertex topLeft, CanvasVertex topRight, CanvasVertex bottomRight, CanvasVertex bottomLeft)
    {
        if (Count + 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, _vertices.Length * 2);
        }

        // Plain shapes and glyphs need no texture of their own, so they join any run.
        if (Runs.Count > 0 && Runs[^1] is var last && last.Clip == clip && (texture is null || last.Texture is null || texture == last.Texture))
        {
            Runs[^1] = last with { Texture = texture ?? last.Texture, Count = last.Count + 4 };
        }
        else
        {
            Runs.Add(new Run(texture, clip, Count, 4));
        }

        _vertices[Count++] = topLeft;
        _vertices[Count++] = topRight;
        _vertices[Count++] = bottomRight;
        _vertices[Count++] = bottomLeft;
    }
}
