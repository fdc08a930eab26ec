/*
 * Draws text into a new Picture, pixel by pixel. Draw lays the text out and makes a picture with a
 * rim around it, then lets DrawAll go over the marks once for the outline, if there is one, and
 * once for the text above it. Glyphs and icons both end in DrawField, which reads depths from the
 * atlas and mixes the color into the picture through Over.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>Text as a picture, for signs and names in the 3D world.</summary>
public sealed class TextPictures(Fonts fonts, GlyphAtlas atlas, Func<string, IconShape?> icons)
{
    /// <summary>Size and width are in pixels.</summary>
    public Picture Draw(
        string text, float size, Color color, Color? outline = null, bool bold = true, bool rich = false, float width = float.PositiveInfinity)
    {
        var style = new TextStyle(size, bold);
        var pieces = rich ? RichText.Read(text, style) : [new RichText.Piece(text, style)];
        var layout = TextLayout.Create(fonts, pieces, width, align: Align.Center);
        // The rim leaves room for the outline and one more pixel for soft edges. An outline 2.4
        // pixels thick gives a rim of 4 on each side.
        float rim = outline is null ? 1f : MathF.Ceiling(size * Fonts.RimShare) + 1f;
        var picture = new Picture(
            Math.Clamp((int)MathF.Ceiling(layout.Size.X + (2f * rim)), 1, 4096), Math.Clamp((int)MathF.Ceiling(layout.Size.Y + (2f * rim)), 1, 4096));
        if (outline is { } edge)
        {
            // This has to come before the text, or the outline would cover the letters. It ignores
            // the colors from tags.
            DrawAll(picture, layout, rim, edge, size * Fonts.RimShare, plain: true);
        }

        DrawAll(picture, layout, rim, color, 0f, plain: false);
        return picture;
    }

    private void DrawAll(Picture picture, TextLayout layout, float rim, Color color, float thicker, bool plain)
    {
        foreach (var mark in layout.Marks)
        {
            var own = plain ? color : mark.Style.Color ?? color;
            // The picture's y goes down, so a positive rise is subtracted.
            var at = mark.At + new Vector2(rim, rim - mark.Style.Rise);
            if (mark.Icon is not null)
            {
                if (icons(mark.Icon) is { } shape)
                {
                    // The icon's box begins 0.9 of the size above the base line and is 1.1 high.
                    // At size 20 it reaches from 18 above to 4 below.
                    DrawIcon(picture, shape, at - new Vector2(0f, mark.Style.Size * 0.9f), mark.Style.Size * 1.1f, own, thicker);
                }
            }
            else if (atlas.Glyph(mark.Glyph) is { } cell)
            {
                DrawField(picture, cell, at, mark.Style.Size, own, thicker + (mark.Glyph.Thick ? Fonts.ThickeningShare * mark.Style.Size : 0f));
            }
        }
    }

    /// <summary>
    /// Shapes behind are drawn first, the deepest one at the start. In the outline's pass the
    /// outline color wins over the shape's own.
    /// </summary>
    private void DrawIcon(Picture picture, IconShape shape, Vector2 corner, float size, Color color, float thicker)
    {
        if (shape.Behind is { } behind)
        {
            DrawIcon(picture, behind, corner, size, color, thicker);
        }

        DrawField(picture, atlas.Icon(shape), corner, size, thicker > 0f ? color : shape.Color ?? color, thicker);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawField(Picture picture, GlyphAtlas.Cell cell, Vector2 origin, float size, Color color, float thicker)
    {
        var corner = origin + (cell.Corner * size);
        // Atlas pixels for one pixel of the picture. A cell 40 wide that stands for half the size,
        // drawn at size 20, covers 10 pixels and has a scale of 4.
        float scale = cell.Width / (cell.Size.X * size);
        float spread = GlyphAtlas.FieldReachPixels / scale;
        // Keeps the box around the glyph from being filled. Where the depth is as low as -spread,
        // the cover comes to -0.1 at most, so nothing is drawn.
        thicker = MathF.Min(thicker, spread - 0.6f);
        int right = Math.Min(picture.Width, (int)MathF.Ceiling(corner.X + (cell.Width / scale)));
        int bottom = Math.Min(picture.Height, (int)MathF.Ceiling(corner.Y + (cell.Height / scale)));
        for (int y = Math.Max(0, (int)corner.Y); y < bottom; y++)
        {
            for (int x = Math.Max(0, (int)corner.X); x < right; x++)
            {
                // Taken at the middle of the pixel and turned into pixels of the picture.
                float depth = atlas.Depth(cell, new Vector2(x + 0.5f - corner.X, y + 0.5f - corner.Y) * scale) * spread;
                // The edge is one pixel wide: depth 0 without thickening gives half cover, and 0.5
                // gives full cover.
                float cover = Math.Clamp(depth + thicker + 0.5f, 0f, 1f) * color.A / 255f;
                if (cover > 0f)
                {
                    picture[x, y] = Over(picture[x, y], color, cover);
                }
            }
        }
    }

    /// <summary>
    /// Cover has to be above 0, or the division fails on a clear pixel. Over a clear pixel the
    /// share is 1, so the new color comes out unmixed, with the cover as its alpha. The alpha from
    /// Lerp is replaced.
    /// </summary>
    private static Color Over(Color below, Color above, float cover)
    {
        float under = below.A / 255f * (1f - cover);
        float all = cover + under;
        return Color.Lerp(below, above, cover / all) with { A = (byte)MathF.Round(all * 255f) };
    }
}
