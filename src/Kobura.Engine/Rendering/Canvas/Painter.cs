/*
 * Turns shapes given in interface units into quads of a draw list, in pixels. Begin resets all
 * state and must come before any drawing; after that, clips, layers and surfaces are pushed and
 * popped around what they affect. The shape methods pass through Pixels, Box and Add, which apply
 * shift and scale, drop what the clip hides, and multiply in the opacity. Each vertex carries its
 * position from the shape's centre, the half size, the radius and the kind, so the shape itself is
 * worked out from these numbers when the quad is drawn.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Places are in units of the interface, not in pixels.</summary>
public sealed partial class Painter(GlyphAtlas atlas, DrawList list)
{
    /// <summary>
    /// Holds the outer clips; the one in force is _clip, in pixels.
    /// </summary>
    private readonly Stack<Rect> _clips = new();
    private readonly Stack<(Vector2 Shift, float Opacity)> _layers = new();
    private Vector2 _shift;
    private float _opacity = 1f;
    private float _scale = 1f;
    private Rect _clip;

    public Theme Theme { get; private set; } = null!;

    public Fonts Fonts { get; private set; } = null!;

    public void Begin(Vector2 pixels, float scale, Theme theme, Fonts fonts)
    {
        (Theme, Fonts, _scale) = (theme, fonts, scale);
        _clip = new Rect(0f, 0f, pixels.X, pixels.Y);
        // Leftovers from an unfinished picture would otherwise shift, hide or fade this one.
        _clips.Clear();
        _layers.Clear();
        _surfaces.Clear();
        (_shift, _opacity) = (Vector2.Zero, 1f);
        list.Clear();
    }

    public bool Sees(Rect place) => _clip.Touches(Pixels(place));

    public void PushClip(Rect place)
    {
        _clips.Push(_clip);
        // The intersection means an inner clip can't show more than the outer one. The place is
        // converted with the present shift, so a layer pushed later doesn't move the clip.
        _clip = _clip.Intersection(Pixels(place));
    }

    public void PopClip() => _clip = _clips.Pop();

    public void PushLayer(Vector2 shift, float opacity)
    {
        _layers.Push((_shift, _opacity));
        _shift += shift;
        // Opacities multiply: a layer of 0.5 within one of 0.5 draws at 0.25.
        _opacity *= opacity;
    }

    public void PopLayer() => (_shift, _opacity) = _layers.Pop();

    /// <summary>
    /// Noted before a piece of drawing and handed to PopTo afterwards, which removes whatever was
    /// left pushed.
    /// </summary>
    internal (int Clips, int Layers, int Surfaces) Depth => (_clips.Count, _layers.Count, _surfaces.Count);

    /// <summary>
    /// Removes entries but adds none, so a stack already below the given depth stays as it is.
    /// PopClip and PopLayer also bring back the values from before the push.
    /// </summary>
    internal void PopTo((int Clips, int Layers, int Surfaces) depth)
    {
        while (_clips.Count > depth.Clips)
        {
            PopClip();
        }

        while (_layers.Count > depth.Layers)
        {
            PopLayer();
        }

        while (_surfaces.Count > depth.Surfaces)
        {
            _surfaces.Pop();
        }
    }

    /// <summary>
    /// Painted from back to front: shadow, lip, fill, border.
    /// </summary>
    public void Surface(Rect place, Style style)
    {
        if (style.ShadowWidth > 0f && style.Fill.A > 0)
        {
            Shadow(place, style.ShadowColor, style.Radius, style.ShadowWidth);
        }

        if (style.LipHeight > 0f)
        {
            Fill(place, style.LipColor, style.Radius);
            // The lip colour fills the whole place and the rest covers all but its lower edge:
            // with a height of 40 and a lip of 4, fill and border take the upper 36.
            place = place with { Height = place.Height - style.LipHeight };
        }

        // A clear upper colour may still fade into a visible lower one.
        if (style.Fill.A > 0 || style.FillEnd is not null)
        {
            Fill(place, style.Fill, style.Radius, style.FillEnd);
        }

        if (style.BorderWidth > 0f && style.Border.A > 0)
        {
            Border(place, style.Border, style.Radius, style.BorderWidth);
        }
    }

    /// <summary>
    /// The lower corners take the second colour, which blends from top to bottom. The room of 1
    /// adds a pixel around the box.
    /// </summary>
    public void Fill(Rect place, Color color, float radius = 0f, Color? bottom = null) =>
        Box(Pixels(place), new Corners(color, color, bottom ?? color, bottom ?? color), radius, 0f, Kind.Fill, 1f);

    public void Gradient(Rect place, Color topLeft, Color topRight, Color bottomRight, Color bottomLeft, float radius) =>
        Box(Pixels(place), new Corners(topLeft, topRight, bottomRight, bottomLeft), radius, 0f, Kind.Fill, 0f);

    public void Knob(Vector2 at, Color color)
    {
        var place = new Rect(at.X - 9f, at.Y - 9f, 18f, 18f);
        Shadow(place, Color.Black.WithAlpha(0.35f), 9f, 4f);
        Fill(place, color, 9f);
        Border(place, Color.White, 9f, 2.5f);
    }

    /// <summary>
    /// At least one pixel, so thin borders don't vanish at small scales.
    /// </summary>
    public void Border(Rect place, Color color, float radius, float width) =>
        Box(Pixels(place), new Corners(color), radius, MathF.Max(1f, width * _scale), Kind.Border, 1f);

    public void Shadow(Rect place, Color color, float radius, float size)
    {
        // Moves the shadow down by about a third of its size, as if light came from above.
        var box = Pixels(place with { Y = place.Y + (size * 0.35f) });
        // The size is also the room around the box, or the soft edge would be cut off.
        Box(box, new Corners(color), radius, size * _scale, Kind.Shadow, size * _scale);
    }

    private Rect Pixels(Rect place)
    {
        // Edges are rounded, not sizes, so places that touch share an edge without gap or overlap.
        // At a scale of 1.25, places from 0 to 10 and 10 to 20 become 0 to 12 and 12 to 25.
        float left = MathF.Round((place.X + _shift.X) * _scale);
        float top = MathF.Round((place.Y + _shift.Y) * _scale);
        return new Rect(
            left, top, MathF.Round((place.Right + _shift.X) * _scale) - left, MathF.Round((place.Bottom + _shift.Y) * _scale) - top);
    }

    private void Box(Rect box, Corners colors, float radius, float extra, Kind kind, float room)
    {
        if (box.Width <= 0f || box.Height <= 0f || !_clip.Touches(box.Grown(room)))
        {
            return;
        }

        // Taken from the box before it grows, so the shape keeps its size within the larger quad.
        var half = box.Size / 2f;
        float r = MathF.Min(radius * _scale, MathF.Min(half.X, half.Y));
        Add(null, box.Grown(room), new Rect(0f, 0f, 0f, 0f), half, new Vector3(r, extra, (float)kind), colors);
    }

    private void Add(Texture? texture, Rect area, Rect part, Vector2 half, Vector3 shape, Corners colors)
    {
        var center = area.Center;
        list.Add(
            texture,
            _clip,
            Corner(area.X, area.Y, part.X, part.Y, colors.TopLeft),
            Corner(area.Right, area.Y, part.Right, part.Y, colors.TopRight),
            Corner(area.Right, area.Bottom, part.Right, part.Bottom, colors.BottomRight),
            Corner(area.X, area.Bottom, part.X, part.Bottom, colors.BottomLeft));

        CanvasVertex Corner(float x, float y, float u, float v, Color color)
        {
            var at = new Vector2(x, y);
            // The third value runs from the centre, which lets a corner lie beyond half where the
            // quad has grown.
            return new CanvasVertex(at, new Vector2(u, v), at - center, half, shape, color with { A = (byte)(color.A * _opacity) });
        }
    }

    private readonly record struct Corners(Color TopLeft, Color TopRight, Color BottomRight, Color BottomLeft)
    {
        public Corners(Color all)
            : this(all, all, all, all)
        {
        }
    }

    /// <summary>
    /// The values go into the vertices as numbers, so a change of order changes what is sent for
    /// each kind.
    /// </summary>
    private enum Kind
    {
        Fill,
        Border,
        Shadow,
        Glyph,
        Image,
    }
}
