using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Painter
{
    /// <summary>A text whose lines are set already; <paramref name="at"/> is its top left.</summary>
    public void Text(TextLayout layout, Vector2 at, Color color, Color? outline = null)
    {
        if (outline is { } rim)
        {
            Marks(layout, at, rim, Fonts.Rim);
        }

        Marks(layout, at, color, 0f);
    }

    /// <summary>One line of text in the middle of a place's height; what is too long ends in "…".</summary>
    public void Text(string text, Rect place, Style style, Color color, Align align)
    {
        if (text.Length == 0 || !Sees(place))
        {
            return;
        }

        float width = Fonts.Measure(text, style.TextSize, style.Bold);
        if (width > place.Width + 1f)
        {
            text = Cut(text, place.Width, style);
            width = Fonts.Measure(text, style.TextSize, style.Bold);
        }

        float x = place.X + (align == Align.Center ? (place.Width - width) / 2f : align == Align.End ? place.Width - width : 0f);
        float y = place.Center.Y + ((Fonts.BaseLine - (Fonts.LineHeight / 2f)) * style.TextSize);
        GlyphKey last = default;
        foreach (var rune in text.EnumerateRunes())
        {
            var glyph = Fonts.Find(rune.Value, style.Bold);
            x += glyph.KerningAfter(last) * style.TextSize;
            Glyph(glyph, new Vector2(x, y), style.TextSize, color);
            x += glyph.Advance * style.TextSize;
            last = glyph;
        }
    }

    /// <summary>An icon of the theme around a point; nothing if the theme has none of that name.</summary>
    public void Icon(string name, Vector2 center, float size, Color color)
    {
        if (name.Length > 0 && Theme.Icon(name) is { } shape)
        {
            var at = ((center + _shift) * _scale) - new Vector2(size * _scale / 2f);
            Field(atlas.Icon(shape), new Vector2(MathF.Round(at.X), MathF.Round(at.Y)), size * _scale, 0f, color);
        }
    }

    /// <summary>A part of a texture, from (0, 0) to (1, 1), with rounded corners.</summary>
    public void Image(Texture texture, Rect place, Rect part, Color tint, float radius)
    {
        var box = Pixels(place);
        if (box.Width > 0f && box.Height > 0f && _clip.Touches(box))
        {
            var half = box.Size / 2f;
            float r = MathF.Min(radius * _scale, MathF.Min(half.X, half.Y));
            Add(texture, box, part, half, new Vector3(r, 0f, (float)Kind.Image), new Corners(tint));
        }
    }

    /// <summary>A texture whose borders keep their size while its middle is stretched.</summary>
    public void Sliced(Texture texture, Rect place, Edges slices, Color tint)
    {
        Span<float> xs = [place.X, place.X + slices.Left, place.Right - slices.Right, place.Right];
        Span<float> ys = [place.Y, place.Y + slices.Top, place.Bottom - slices.Bottom, place.Bottom];
        Span<float> us = [0f, slices.Left / texture.Width, 1f - (slices.Right / texture.Width), 1f];
        Span<float> vs = [0f, slices.Top / texture.Height, 1f - (slices.Bottom / texture.Height), 1f];
        for (int y = 0; y < 3; y++)
        {
            for (int x = 0; x < 3; x++)
            {
                var cell = new Rect(xs[x], ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]);
                Image(texture, cell, new Rect(us[x], vs[y], us[x + 1] - us[x], vs[y + 1] - vs[y]), tint, 0f);
            }
        }
    }

    /// <summary>Draws glyphs and icons; a rim of some width, in parts of the text's size, has one colour only.</summary>
    private void Marks(TextLayout layout, Vector2 at, Color color, float rim)
    {
        foreach (var line in layout.Lines)
        {
            if (!Sees(new Rect(at.X - 4f, at.Y + line.Top, line.Width + 8f, line.Height)))
            {
                continue;
            }

            for (int i = line.Start; i < line.End; i++)
            {
                var mark = layout.Marks[i];
                var own = rim > 0f ? color : mark.Style.Color ?? color;
                if (mark.Icon is null)
                {
                    Glyph(mark.Glyph, at + mark.At, mark.Style.Size, own, rim);
                }
                else if (Theme.Icon(mark.Icon) is { } shape)
                {
                    float size = mark.Style.Size * 1.1f;
                    var corner = at + mark.At + new Vector2((mark.Advance - size) / 2f, (-mark.Style.Size * 0.36f) - (size / 2f));
                    Field(atlas.Icon(shape), (corner + _shift) * _scale, size * _scale, rim * size * _scale, own);
                }
            }
        }
    }

    private void Glyph(GlyphKey key, Vector2 at, float size, Color color, float rim = 0f)
    {
        if (atlas.Glyph(key) is { } cell)
        {
            // The base line lies on a whole pixel: horizontal strokes stay sharp.
            var pixel = (at + _shift) * _scale;
            Field(cell, new Vector2(pixel.X, MathF.Round(pixel.Y)), size * _scale, (rim + (key.Thick ? 0.02f : 0f)) * size * _scale, color);
        }
    }

    private void Field(GlyphAtlas.Cell cell, Vector2 origin, float size, float thicker, Color color)
    {
        var corner = origin + (cell.Corner * size);
        var area = new Rect(corner.X, corner.Y, cell.Size.X * size, cell.Size.Y * size);
        const float Pixel = 1f / GlyphAtlas.Side;
        var part = new Rect(cell.X * Pixel, cell.Y * Pixel, cell.Width * Pixel, cell.Height * Pixel);

        // Pixels of the window over which the field runs from the edge to nothing.
        float spread = GlyphAtlas.Spread * area.Width / cell.Width;
        Add(null, area, part, Vector2.Zero, new Vector3(spread, MathF.Min(thicker, spread - 0.6f), (float)Kind.Glyph), new Corners(color));
    }

    private string Cut(string text, float width, Style style)
    {
        width -= Fonts.Measure("…", style.TextSize, style.Bold);
        int length = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int next = length + rune.Utf16SequenceLength;
            if (Fonts.Measure(text[..next], style.TextSize, style.Bold) > width)
            {
                break;
            }

            length = next;
        }

        return text[..length].TrimEnd() + "…";
    }
}
