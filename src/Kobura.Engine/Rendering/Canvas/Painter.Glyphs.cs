/*
 * Draws the marks of a finished text layout, glyphs and icons alike, as quads cut from the glyph
 * atlas. Marks goes line by line and lays marker colours below the marks and underlines and
 * strikes above them. Glyph and Icon turn places into pixels and fetch a cell, and both end in
 * Field, which adds the quad to the draw list. The same path draws a rim when it is given a width,
 * as a thicker copy in one colour.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Painter
{
    /// <param name="rim">Width as a part of the text's size; 0 draws the text itself.</param>
    private void Marks(TextLayout layout, Vector2 at, Color color, float rim, int letters)
    {
        foreach (var line in layout.Lines)
        {
            // Skips lines outside the clip. The 4 units on each side leave room for marks that
            // reach past the line.
            if (!Sees(new Rect(at.X - 4f, at.Y + line.Top, MathF.Max(line.Width, layout.Size.X) + 8f, line.Height)))
            {
                continue;
            }

            Strokes(layout, line, at, color, rim, behind: true);
            for (int i = line.Start; i < Math.Min(line.End, letters); i++)
            {
                var mark = layout.Marks[i];
                // A rim has one colour throughout; the marks' own colours count just for the text
                // itself.
                var own = rim > 0f ? color : mark.Style.Color ?? color;
                var place = at + mark.At - new Vector2(0f, mark.Style.Rise);
                if (mark.Icon is null)
                {
                    Glyph(mark.Glyph, place, mark.Style, own, rim);
                }
                else if (Theme.Icon(mark.Icon) is { } shape)
                {
                    float size = mark.Style.Size * 1.1f;
                    // Centres the icon in its advance, with its middle 0.36 of the text size above
                    // the baseline. At size 20 the icon is 22 units large and its middle lies 7.2
                    // units up.
                    var corner = place + new Vector2((mark.Advance - size) / 2f, (-mark.Style.Size * 0.36f) - (size / 2f));
                    Icon(shape, (corner + _shift) * _scale, size * _scale, rim * size * _scale, own);
                }
            }

            Strokes(layout, line, at, color, rim, behind: false);
        }
    }

    private void Strokes(TextLayout layout, TextLayout.Line line, Vector2 at, Color color, float rim, bool behind)
    {
        // With a rim the loop ends at once, so these strokes aren't drawn twice. The index moves
        // in the inner loop, which takes a whole run of marks of equal style, so an underline has
        // no gaps between letters.
        for (int i = line.Start; i < line.End && rim <= 0f;)
        {
            var first = layout.Marks[i];
            var style = first.Style;
            float right = first.At.X;
            for (; i < line.End && layout.Marks[i].Style == style; i++)
            {
                right = layout.Marks[i].At.X + layout.Marks[i].Advance;
            }

            var from = at + first.At - new Vector2(0f, style.Rise);
            float width = right - first.At.X;
            float thick = MathF.Max(1f, style.Size * 0.07f);
            if (behind && style.MarkerColor is { } marker)
            {
                // The marker fills the line's full height and ignores Rise, unlike the two strokes
                // below.
                Fill(new Rect(from.X, at.Y + line.Top, width, line.Height), marker, 3f);
            }

            if (!behind && style.Underlined)
            {
                Fill(new Rect(from.X, from.Y + (style.Size * 0.12f), width, thick), style.Color ?? color);
            }

            if (!behind && style.Struck)
            {
                Fill(new Rect(from.X, from.Y - (style.Size * 0.3f), width, thick), style.Color ?? color);
            }
        }
    }

    private void Icon(IconShape shape, Vector2 corner, float size, float thicker, Color color)
    {
        if (shape.Behind is { } behind)
        {
            // Drawn first so that it ends up underneath; it may have a shape behind it in turn.
            Icon(behind, corner, size, thicker, color);
        }

        Field(atlas.Icon(shape), corner, size, thicker, thicker > 0f ? color : shape.Color ?? color, Matrix3x2.Identity);
    }

    private void Glyph(GlyphKey key, Vector2 at, TextStyle style, Color color, float rim)
    {
        if (atlas.Glyph(key) is not { } cell)
        {
            return;
        }

        // Y grows downwards, so the negative skew moves what is above the baseline to the right.
        // The slant comes before the turn.
        var form = style.Slanted ? Matrix3x2.CreateSkew(-0.2f, 0f) : Matrix3x2.Identity;
        form = style.Turn != 0f ? form * Matrix3x2.CreateRotation(-style.Turn * MathF.PI / 180f) : form;

        var pixel = (at + _shift) * _scale;
        float thicker = (rim + (key.Thick ? Fonts.ThickeningShare : 0f)) * style.Size * _scale;
        // Y is rounded to put baselines on whole pixels; X keeps its fraction so that letter
        // spacing stays even.
        Field(cell, new Vector2(pixel.X, MathF.Round(pixel.Y)), style.Size * _scale, thicker, color, form);
    }

    private void Field(GlyphAtlas.Cell cell, Vector2 origin, float size, float thicker, Color color, Matrix3x2 form)
    {
        // Pixels of the window from the edge of the shape to the end of its distance field.
        float spread = GlyphAtlas.FieldReachPixels * cell.Size.X * size / cell.Width;
        // For glyphs the spread is 7 * size / 48, so 3.5 pixels at a size of 24. Thickening stops
        // 0.6 pixels short of it, since the field holds no distances beyond its end.
        var shape = new Vector3(spread, MathF.Min(thicker, spread - 0.6f), (float)Kind.Glyph);
        color = color with { A = (byte)(color.A * _opacity) };
        list.Add(null, _clip, Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1));

        CanvasVertex Corner(int x, int y)
        {
            var at = origin + Vector2.Transform((cell.Corner + (cell.Size * new Vector2(x, y))) * size, form);
            // Given in pixels of the atlas, whereas images pass parts from 0 to 1.
            var part = new Vector2(cell.X + (x * cell.Width), cell.Y + (y * cell.Height));
            return new CanvasVertex(at, part, Vector2.Zero, Vector2.Zero, shape, color);
        }
    }
}
