/*
 * Draws laid-out text, single lines, icons and images at places given in interface units. Text and
 * icons first go through Legible and BareRim, which change them just where no solid surface lies
 * below, and then draw a rim pass followed by the normal pass. Single lines are measured,
 * shortened if needed and placed by their baseline. Images end in Add, and NineSlice is built from
 * nine of them.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Painter
{
    public void Text(TextLayout layout, Vector2 at, Color color, Color? outline = null, int letters = int.MaxValue)
    {
        // A caller who gives an outline has taken care of contrast, so the colour stays as it is.
        color = outline is null ? Legible(color) : color;
        if ((outline ?? BareRim(color)) is { } rim)
        {
            // The whole rim comes before the text, or the rim of one letter would cover its
            // neighbour.
            Marks(layout, at, rim, Fonts.RimShare, letters);
        }

        Marks(layout, at, color, 0f, letters);
    }

    public void Text(string text, Rect place, Style style, Color color, Align align)
    {
        if (text.Length == 0 || !Sees(place))
        {
            return;
        }

        float width = Fonts.Measure(text, style.TextSize, style.Bold);
        // One unit of tolerance keeps text that fits but for rounding from being shortened.
        if (width > place.Width + 1f)
        {
            text = Shorten(text, place.Width, style);
            width = Fonts.Measure(text, style.TextSize, style.Bold);
        }

        float x = place.X + (align == Align.Center ? (place.Width - width) / 2f : align == Align.End ? place.Width - width : 0f);
        // The baseline for a line centred in the place: at a size of 20 it lies (1.0 - 0.66) * 20
        // = 6.8 units below the centre.
        float y = place.Center.Y + ((Fonts.BaseLine - (Fonts.LineHeight / 2f)) * style.TextSize);
        color = Legible(color);
        if (BareRim(color) is { } rim)
        {
            Line(text, new Vector2(x, y), style, rim, Fonts.RimShare);
        }

        Line(text, new Vector2(x, y), style, color, 0f);
    }

    public void Icon(string name, Vector2 center, float size, Color color)
    {
        if (name.Length > 0 && Theme.Icon(name) is { } shape)
        {
            var at = ((center + _shift) * _scale) - new Vector2(size * _scale / 2f);
            // Whole pixels keep the icon from blurring differently from place to place.
            at = new Vector2(MathF.Round(at.X), MathF.Round(at.Y));
            color = Legible(color);
            // A shape with another one behind it gets no rim.
            if (shape.Behind is null && BareRim(color) is { } rim)
            {
                Icon(shape, at, size * _scale, size * _scale * 0.06f, rim);
            }

            Icon(shape, at, size * _scale, 0f, color);
        }
    }

    /// <param name="part">Part of the texture, whose corners are (0, 0) and (1, 1).</param>
    public void Image(Texture texture, Rect place, Rect part, Color tint, float radius)
    {
        var box = Pixels(place);
        if (box.Width > 0f && box.Height > 0f && _clip.Touches(box))
        {
            var half = box.Size / 2f;
            // A radius above half the shorter side is cut to it, which gives round ends.
            float r = MathF.Min(radius * _scale, MathF.Min(half.X, half.Y));
            Add(texture, box, part, half, new Vector3(r, 0f, (float)Kind.Image), new Corners(tint));
        }
    }

    public void NineSlice(Texture texture, Rect place, Edges slices, Color tint)
    {
        Span<float> xs = [place.X, place.X + slices.Left, place.Right - slices.Right, place.Right];
        Span<float> ys = [place.Y, place.Y + slices.Top, place.Bottom - slices.Bottom, place.Bottom];
        // The slices are units on the screen and pixels in the texture: a left slice of 12 on a
        // texture 48 wide ends at 0.25. Corners keep their size, while the parts between them
        // stretch.
        Span<float> us = [0f, slices.Left / texture.Width, 1f - (slices.Right / texture.Width), 1f];
        Span<float> vs = [0f, slices.Top / texture.Height, 1f - (slices.Bottom / texture.Height), 1f];
        for (int y = 0; y < 3; y++)
        {
            for (int x = 0; x < 3; x++)
            {
                // Slices of 0, or a place smaller than its slices, give cells without a positive
                // size, which Image skips.
                var cell = new Rect(xs[x], ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]);
                Image(texture, cell, new Rect(us[x], vs[y], us[x + 1] - us[x], vs[y + 1] - vs[y]), tint, 0f);
            }
        }
    }

    private void Line(string text, Vector2 at, Style style, Color color, float rim)
    {
        var set = new TextStyle(style.TextSize);
        GlyphKey last = default;
        foreach (var rune in text.EnumerateRunes())
        {
            var glyph = Fonts.Find(rune.Value, style.Bold);
            // Kerning goes before the glyph and the advance after it, in step with Fonts.Measure;
            // otherwise centred and shortened text would miss its place.
            at.X += glyph.KerningAfter(last) * style.TextSize;
            Glyph(glyph, at, set, color, rim);
            at.X += glyph.Advance * style.TextSize;
            last = glyph;
        }
    }

    private string Shorten(string text, float width, Style style)
    {
        // May fall below 0 in a very narrow place; then no letter fits and the ellipsis remains
        // alone.
        width -= Fonts.Measure("…", style.TextSize, style.Bold);
        int length = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            // Goes on by whole runes, so a surrogate pair isn't cut in two.
            int next = length + rune.Utf16SequenceLength;
            // Measures from the start each time so that kerning within the kept text counts.
            if (Fonts.Measure(text[..next], style.TextSize, style.Bold) > width)
            {
                break;
            }

            length = next;
        }

        return text[..length].TrimEnd() + "…";
    }
}
